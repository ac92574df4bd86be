import type { MediaFile } from '#model/desk/bridge'
import type { MediaBankItem } from '#model/media/media-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'

/** How a video of these files gets to where it was wanted, when all are in the bank. */
function wayOfKnown(files: readonly MediaFile[], wanted: string): string | undefined {
  const addresses = new Set(files.map(({ url }) => url))
  const known = state.videoLoopsBank.filter(({ url }) => addresses.has(url))
  if (known.length < addresses.size) return undefined
  const isLoop = ({ kind }: MediaBankItem) => kind === 'loop'
  const areLoops = wanted === 'loops' ? known.every(isLoop) : known.some(isLoop)
  return areLoops ? 'En 🌌 Overlays & Loops, ⇄ pasa un loop a Videos.' : 'Ahí ⇄ pasa un video a Loops.'
}

/**
 * The media files of a folder, which the host remembers for this kind. None when the operator cancels; what failed, holds
 * none or brings nothing new is told.
 */
export async function pickFolder(kind: string): Promise<readonly MediaFile[]> {
  const picked = await window.morvaneDesktop?.pickMediaFolder(kind)
  if (picked?.ok === false && picked.error) actions.showAlert?.(`⚠️ ${picked.error}`)
  const way = picked?.ok && wayOfKnown(picked.files, kind)
  if (picked?.ok && picked.files.length === 0)
    actions.showAlert?.('📁 Esa carpeta no tiene videos, imágenes ni audios. Si están en subcarpetas, elegí cada una.')
  else if (way) showStatusHint(`📁 Los archivos de esa carpeta ya están en 🎬 Media. ${way}`)
  return picked?.files ?? []
}
