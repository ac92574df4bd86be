import type { MediaFile } from '#model/bridge'
import { actions } from '#state/actions'

/** The media files of a folder, which the host remembers for this kind. None when the operator cancels; what failed or holds none is told. */
export async function pickFolder(kind: string): Promise<readonly MediaFile[]> {
  const picked = await window.morvaneDesktop?.pickMediaFolder(kind)
  if (picked?.ok === false && picked.error) actions.showAlert?.(`⚠️ ${picked.error}`)
  if (picked?.ok && picked.files.length === 0)
    actions.showAlert?.('📁 Esa carpeta no tiene videos, imágenes ni audios. Si están en subcarpetas, elegí cada una.')
  return picked?.files ?? []
}
