import type { MediaFile } from '#model/desk/bridge'
import type { MediaBankItem } from '#model/media/media-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'

/** Where the files are that are all in the bank, and how a video gets from there to where it was wanted. */
function whereTheyAre(files: readonly MediaFile[], wanted: string): string | undefined {
  const addresses = new Set(files.map(({ url }) => url))
  const known = state.videoLoopsBank.filter(({ url }) => addresses.has(url))
  if (known.length < addresses.size) return undefined
  const isLoop = ({ kind }: MediaBankItem) => kind === 'loop'
  const areLoops = wanted === 'loops' ? known.every(isLoop) : known.some(isLoop)
  return areLoops ? '🌌 Overlays & Loops. Ahí ⇄ pasa un loop a Media.' : '🎬 Media. Ahí ⇄ pasa un video a Loops.'
}

/**
 * The media files of a folder, which the host remembers for this kind. None when the operator cancels; what failed, holds
 * none or brings nothing new is told.
 */
export async function pickFolder(kind: string): Promise<readonly MediaFile[]> {
  const picked = await window.morvaneDesktop?.pickMediaFolder(kind)
  if (picked?.ok === false && picked.error) actions.showAlert?.(`⚠️ ${picked.error}`)
  const where = picked?.ok && whereTheyAre(picked.files, kind)
  if (picked?.ok && picked.files.length === 0)
    actions.showAlert?.('📁 Esa carpeta no tiene videos, imágenes ni audios. Si están en subcarpetas, elegí cada una.')
  else if (where) showStatusHint(`📁 Los archivos de esa carpeta ya están en ${where}`)
  return picked?.files ?? []
}
