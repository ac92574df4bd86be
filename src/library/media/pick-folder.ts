import type { MediaFile } from '#model/bridge'
import { actions } from '#state/actions'

/** The media files of a folder, which the host remembers for this kind. None when the operator cancels; what failed is told. */
export async function pickFolder(kind: string): Promise<readonly MediaFile[]> {
  const picked = await window.morvaneDesktop?.pickMediaFolder(kind)
  if (picked?.ok === false && picked.error) actions.showAlert?.(`⚠️ ${picked.error}`)
  return picked?.files ?? []
}
