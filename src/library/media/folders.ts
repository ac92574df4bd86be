import { save } from '#state/save'
import { state } from '#state/state'
import { changeBankItems, removeBankItems } from './bank'

export const itemsOfFolder = (folder: string) =>
  state.videoLoopsBank.filter((item) => (item.folder || 'General') === folder)

/** Deletes a folder of the bank with its files, or leaves them in "General". The catalogue's folder of that name stays. */
export function deleteMediaFolder(folder: string, withFiles: boolean): void {
  const items = itemsOfFolder(folder)
  state.mediaFolders = state.mediaFolders.filter((name) => name !== folder)
  void save('mediaFolders')
  state.activeMediaFolder = 'Todas'
  if (withFiles) removeBankItems(items)
  else changeBankItems(new Set(items.map(({ id }) => id)), { folder: 'General' })
}
