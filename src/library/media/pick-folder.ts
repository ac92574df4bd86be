import type { MediaFile } from '#model/desk/bridge'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'

const areAllInBank = (files: readonly MediaFile[]): boolean => {
  const known = new Set(state.videoLoopsBank.map(({ url }) => url))
  return files.every(({ url }) => known.has(url))
}

/**
 * The media files of a folder, which the host remembers for this kind. None when the operator cancels; what failed, holds
 * none or brings nothing new is told.
 */
export async function pickFolder(kind: string): Promise<readonly MediaFile[]> {
  const picked = await window.morvaneDesktop?.pickMediaFolder(kind)
  if (picked?.ok === false && picked.error) actions.showAlert?.(`⚠️ ${picked.error}`)
  if (picked?.ok && picked.files.length === 0)
    actions.showAlert?.('📁 Esa carpeta no tiene videos, imágenes ni audios. Si están en subcarpetas, elegí cada una.')
  else if (picked?.ok && areAllInBank(picked.files))
    showStatusHint('📁 Los archivos de esa carpeta ya están en 🎬 Media. Ahí ⇄ pasa un video a Loops, o de vuelta.')
  return picked?.files ?? []
}
