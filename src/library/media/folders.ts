import { mapChanged } from '#model/basics/plain-data'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { changeBankItems, removeBankItems } from './bank'

export const itemsOfFolder = (folder: string) =>
  state.videoLoopsBank.filter((item) => (item.folder || 'General') === folder)

/** Announcements go on from where their files are now. */
function followWithCarousels(from: string, to: string): void {
  const follow = <C extends { folder?: string }>(carousel: C): C =>
    carousel.folder === from ? { ...carousel, folder: to } : carousel
  state.savedCarousels = mapChanged(state.savedCarousels, follow)
  state.folderSlideshowState = follow(state.folderSlideshowState)
  void save('savedCarousels', 'folderSlideshowState')
  raise('carousel')
}

/** Deletes a folder of the bank with its files, or leaves them in "General". The catalogue's folder of that name stays. */
export function deleteMediaFolder(folder: string, withFiles: boolean): void {
  const items = itemsOfFolder(folder)
  state.mediaFolders = state.mediaFolders.filter((name) => name !== folder)
  void save('mediaFolders')
  state.activeMediaFolder = 'Todas'
  if (withFiles) {
    removeBankItems(items)
    return
  }
  changeBankItems(new Set(items.map(({ id }) => id)), { folder: 'General' })
  followWithCarousels(folder, 'General')
}
