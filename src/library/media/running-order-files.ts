import { mapChanged, withFields } from '#model/basics/plain-data'
import type { MediaBankItem, MediaFileEntry, MediaPlaylistEntry } from '#model/media/media-records'
import type { SetlistItem } from '#model/setlists/running-order-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { isMediaAssetOffline } from './offline'
import { findClip, isFileEntry, isSameClip } from './same-clip'

type Edit = (entry: MediaFileEntry) => MediaFileEntry

const editPlaylist = (entries: readonly MediaPlaylistEntry[], edit: Edit) =>
  mapChanged(entries, (entry) => (isFileEntry(entry) ? edit(entry) : entry))

/** An item of a setlist carries the mark itself, too. */
function editSetlistItem(item: SetlistItem, edit: Edit): SetlistItem {
  if (item.kind !== 'video' || !item.videoData || !isFileEntry(item.videoData)) return item
  const isMarked = item._markedOffline || item.videoData._markedOffline
  const videoData = edit(withFields(item.videoData, { _markedOffline: isMarked }))
  return withFields(item, { videoData, _markedOffline: videoData._markedOffline })
}

/** Changes the files of all setlists and of their playlists. */
function editFiles(edit: Edit): void {
  state.eventVideosPlaylist = editPlaylist(state.eventVideosPlaylist, edit)
  const events = mapChanged(state.events, (event) =>
    withFields(event, {
      items: mapChanged(event.items, (item) => editSetlistItem(item, edit)),
      mediaPlaylist: event.mediaPlaylist && editPlaylist(event.mediaPlaylist, edit),
    }),
  )
  if (events !== state.events) {
    state.events = events
    void save('events')
  }
  raise('playlist', 'setlists')
}

/** The running order keeps the entries of a deleted file, and shows that they can't be played any more. */
export function markAsGone(item: MediaBankItem): void {
  /** Another file of that name may still be there. */
  const isGone = (entry: MediaFileEntry) =>
    isSameClip(item, entry) && !state.videoLoopsBank.some(({ url }) => url === entry.url)
  editFiles((entry) => (isGone(entry) ? { ...entry, _markedOffline: true } : entry))
}

const withFileOf = (entry: MediaFileEntry, { id, url }: MediaBankItem): MediaFileEntry =>
  withFields(entry, { url, liveRefId: id, _markedOffline: undefined })

/** Files that come in again can be played again wherever the running order names them. */
export function markAsBack(items: readonly MediaBankItem[]): void {
  // The second console has a bank of its own, which lacks what was picked in the main one.
  if (items.length === 0 || state.IS_COMPANION_CONTROL_WIN) return
  editFiles((entry) => {
    const item = isMediaAssetOffline(entry) && findClip(items, entry)
    return item ? withFileOf(entry, item) : entry
  })
}

/**
 * For an entry whose file is not where it was, say on another computer: the one of that name in the bank takes its
 * place in the whole running order. Answers the entry as it is then, or nothing when the bank has none.
 */
export function findMovedFile(gone: MediaFileEntry): MediaFileEntry | undefined {
  const bank = state.videoLoopsBank
  if (state.IS_COMPANION_CONTROL_WIN || bank.some(({ url }) => url === gone.url)) return undefined
  const item = findClip(bank, gone)
  if (!item) return undefined
  editFiles((entry) => (entry.url === gone.url ? withFileOf(entry, item) : entry))
  return withFileOf(gone, item)
}
