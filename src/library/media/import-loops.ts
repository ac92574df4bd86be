import type { MediaFile } from '#model/bridge'
import { detectMediaAssetType, isVideoFile } from '#model/media-types'
import { saveToStorage } from '#state/save'
import { state } from '#state/state'
import { type AddedFile, addMediaBankItem } from './bank'
import { forgetClip } from './clip-memory'
import { sceneOfLoop } from './loop-scenes'

/** Adds videos as loops whatever they were before. Answers the scene of the last one. */
function addLoops(files: readonly AddedFile[]): string | undefined {
  let last: string | undefined
  for (const file of files) {
    forgetClip(file.name.trim().replace(/\.[^.]+$/, ''))
    const item = addMediaBankItem({ ...file, kind: 'loop' })
    if (item) last = sceneOfLoop(item)?.id
  }
  saveToStorage()
  return last
}

/** A file of a picked folder goes into the folder that held it. */
function folderOf({ webkitRelativePath }: File): string {
  const { activeFolder } = state
  const chosen = ['', 'Todos', 'Favoritos'].includes(activeFolder) ? 'Loops' : activeFolder
  return webkitRelativePath.split('/').at(-2) ?? chosen
}

/** Files from a picker serve until the desk closes. */
export const importDirectLoopsIntoMainCatalog = (files: readonly File[]): string | undefined =>
  addLoops(
    files.filter(isVideoFile).map((file) => ({
      name: file.name,
      mimeType: file.type,
      url: URL.createObjectURL(file),
      folder: folderOf(file),
    })),
  )

const isVideo = ({ name, mediaType }: MediaFile) => (mediaType ?? detectMediaAssetType(name)) === 'video'

/** The host remembers the folder: its loops are there again after a restart. Answers nothing when none was picked. */
export async function importLoopsFolder(): Promise<string | undefined> {
  const picked = await window.morvaneDesktop?.pickMediaFolder('loops')
  return picked?.ok ? addLoops(picked.files.filter(isVideo)) : undefined
}

/** Brings back the folders that were imported before. The second console shows their loops by their scenes. */
export async function reloadMediaFolders(): Promise<void> {
  if (state.IS_COMPANION_CONTROL_WIN) return
  const folders = await window.morvaneDesktop?.loadSavedMediaFolders()
  for (const file of folders?.loops.filter(isVideo) ?? []) addMediaBankItem({ ...file, kind: 'loop' })
}
