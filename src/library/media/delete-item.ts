import type { MediaBankItem, MediaPlaylistEntry } from '#model/media-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { removeBankItems, takeOutOfBank } from './bank'
import { isFileEntry, isSameClip } from './same-clip'

/** Deletes one item with the scene of a loop. */
export function deleteBankItem(item: MediaBankItem): void {
  removeBankItems([item])
  markAsGone(item)
}

/** Deletes what is open in preview. The scene of a loop stays in the catalogue. */
export function deleteOpenItem(item: MediaBankItem): void {
  takeOutOfBank([item])
  markAsGone(item)
}

/** The running order keeps its entries, and shows that they can't be played any more. */
function markAsGone(item: MediaBankItem): void {
  /** Another file of that name may still be there. */
  const isGone = (entry: MediaPlaylistEntry) =>
    isFileEntry(entry) && isSameClip(item, entry) && !state.videoLoopsBank.some(({ url }) => url === entry.url)
  state.eventVideosPlaylist = state.eventVideosPlaylist.map((entry) =>
    isGone(entry) ? { ...entry, _markedOffline: true } : entry,
  )
  state.events = state.events.map((event) => ({
    ...event,
    items: event.items.map((each) =>
      each.kind === 'video' && isGone(each.videoData) ? { ...each, _markedOffline: true } : each,
    ),
  }))
  void save('events')
  raise('playlist', 'setlists')
}
