/*
 * Decides which media the bank shows and holds the search text and the selection. Tab, folder and
 * query are set through the functions here, which store the value first and then raise 'bank', so
 * listeners read the new one. shownItems narrows the tab's items by folder and query, and the
 * selection is built on that list.
 */
import { getActiveCarouselProfile, mediaOfFolder } from '#live/carousel/profiles'
import { finder } from '#model/basics/finder'
import type { MediaBankItem, MediaBankTab } from '#model/media/media-records'
import { tabKeyToKind } from '#model/media/media-types'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { createSelection } from '#ui/lists/selection'

let query = ''

export const searched = (): string => query

/**
 * A grid scrolled far down would otherwise open the new, perhaps shorter, list somewhere in its
 * middle.
 */
function showFromTop(): void {
  element('videoLoopsGrid').scrollTop = 0
  raise('bank')
}

export function searchFor(text: string): void {
  query = text.trim()
  showFromTop()
}

export function showTab(tab: MediaBankTab): void {
  state.activeMediaBankTab = tab
  showFromTop()
}

export function showFolder(folder: string): void {
  state.activeMediaFolder = folder
  showFromTop()
}

const names: Partial<Record<MediaBankTab, string>> = { media: 'Videos', images: 'Imágenes', audio: 'Audio / Música' }

/** What the tab holds, in which new files are filed. */
export const nameOfTab = (): string => names[state.activeMediaBankTab] ?? 'Loops'

/**
 * An empty folder name counts like a missing one, so such items can be found under "General".
 */
export const folderOf = ({ folder }: MediaBankItem): string => folder || 'General'

/** What the tab shows of all folders. */
export function itemsOfTab(): MediaBankItem[] {
  if (state.activeMediaBankTab === 'slideshow') return mediaOfFolder(getActiveCarouselProfile().folder)
  const kind = tabKeyToKind(state.activeMediaBankTab)
  // An item without a kind counts as a loop.
  return state.videoLoopsBank.filter((item) => (item.kind ?? 'loop') === kind)
}

export function shownItems(): MediaBankItem[] {
  // On these tabs other tools stand in place of the folders.
  const tab = state.activeMediaBankTab
  // With "Todas" the folder test below lets everything through. On other tabs an item without a
  // folder is compared as "General", so it is left out while "Domingo" is shown.
  const folder = tab === 'slideshow' || tab === 'live_in' ? 'Todas' : state.activeMediaFolder
  const isFound = finder(query)
  return itemsOfTab().filter(
    (item) =>
      (folder === 'Todas' || folderOf(item) === folder) &&
      // Announcements are chosen by their folder.
      isFound(item.name, tab === 'slideshow' ? undefined : folderOf(item)),
  )
}

export const selection = createSelection(shownItems, () => raise('bank'))

/**
 * Looked up in the whole bank and not in shownItems, so selected items hidden by a search or
 * another folder still count. They come in the order of the bank, not of the clicks.
 */
export const selectedItems = (): MediaBankItem[] => state.videoLoopsBank.filter(({ id }) => selection.ids.has(id))

on('bank', () => selection.keepOnly(state.videoLoopsBank))
