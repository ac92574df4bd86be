import { mapChanged, withFields } from '#model/basics/plain-data'
import type { MediaBankItem, MediaFileEntry, MediaPlaylistEntry } from '#model/media/media-records'
import type { SetlistItem } from '#model/setlists/running-order-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { itemsNow } from '../setlists/setlists'
import { isMediaAssetOffline } from './offline'
import { findClip, hasSameName, isFileEntry, isSameClip, pairClips } from './same-clip'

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

const filesOf = (playlist: readonly MediaPlaylistEntry[], items: readonly SetlistItem[]): MediaFileEntry[] =>
  [...playlist, ...items.flatMap((item) => (item.kind === 'video' && item.videoData) || [])].filter(isFileEntry)

/** Changes the files of all setlists and of their playlists, each as those beside it allow. */
function editFiles(editAmong: (files: readonly MediaFileEntry[]) => Edit): void {
  const { eventVideosPlaylist, events } = state
  const playlist = editPlaylist(eventVideosPlaylist, editAmong(filesOf(eventVideosPlaylist, itemsNow())))
  const edited = mapChanged(events, (event) => {
    const edit = editAmong(filesOf(event.mediaPlaylist ?? [], event.items))
    return withFields(event, {
      items: mapChanged(event.items, (item) => editSetlistItem(item, edit)),
      mediaPlaylist: event.mediaPlaylist && editPlaylist(event.mediaPlaylist, edit),
    })
  })
  if (playlist === eventVideosPlaylist && edited === events) return
  state.eventVideosPlaylist = playlist
  if (edited !== events) {
    state.events = edited
    void save('events')
  }
  raise('playlist', 'setlists')
}

/** The running order keeps the entries of a deleted file, and shows that they can't be played any more. */
export function markAsGone(item: MediaBankItem): void {
  /** Another file of that name may still be there. */
  const isGone = (entry: MediaFileEntry) =>
    isSameClip(item, entry) && !state.videoLoopsBank.some(({ url }) => url === entry.url)
  editFiles(() => (entry) => (isGone(entry) ? { ...entry, _markedOffline: true } : entry))
}

const withFileOf = (entry: MediaFileEntry, { id, url }: MediaBankItem): MediaFileEntry =>
  withFields(entry, { url, liveRefId: id, _markedOffline: undefined })

/** Each file of a setlist that is gone gets one of its own: two pictures of one name stay two. */
function replaceGone(items: readonly MediaBankItem[], isGone: (entry: MediaFileEntry) => boolean): void {
  // The second console has a bank of its own, which lacks what was picked in the main one.
  if (items.length === 0 || state.IS_COMPANION_CONTROL_WIN) return
  editFiles((files) => {
    const gone = new Map(files.filter(isGone).map((entry) => [entry.url, entry]))
    if (gone.size === 0) return (entry) => entry
    const inUse = new Set(files.flatMap(({ url }) => (gone.has(url) ? [] : url)))
    const pairs = pairClips(
      [...gone.values()],
      items.filter(({ url }) => !inUse.has(url)),
    )
    return (entry) => {
      const item = isGone(entry) && pairs.get(gone.get(entry.url) ?? entry)
      return item ? withFileOf(entry, item) : entry
    }
  })
}

/** Files that come in again can be played again wherever the running order names them. */
export const markAsBack = (items: readonly MediaBankItem[]): void => replaceGone(items, isMediaAssetOffline)

/** Without a host a picked file has another address after each start: as soon as it is in the bank again, what was made with it plays it. */
export function findPickedFiles(): void {
  const addresses = new Set(state.videoLoopsBank.map(({ url }) => url))
  replaceGone(
    state.videoLoopsBank,
    ({ url, _markedOffline }) => !_markedOffline && url?.startsWith('blob:') && !addresses.has(url),
  )
}

/** Of two files that lie apart: what is known of both agrees. */
function looksSame(a: MediaFileEntry, b: MediaFileEntry): boolean {
  const looks = [
    'naturalW',
    'naturalH',
    'duration',
    ...(a.mediaType === 'image' ? ['thumbDataUrl' as const] : []),
  ] as const
  return looks.every((look) => !a[look] || !b[look] || a[look] === b[look])
}

/**
 * For an entry whose file is not where it was, say on another computer: the one of that name in the bank takes its
 * place in the whole running order. Answers the entry as it is then, or nothing when the bank has none.
 */
export function findMovedFile(gone: MediaFileEntry): MediaFileEntry | undefined {
  const bank = state.videoLoopsBank
  if (state.IS_COMPANION_CONTROL_WIN || bank.some(({ url }) => url === gone.url)) return undefined
  const item = findClip(bank, gone) ?? bank.find((each) => hasSameName(each, gone) && looksSame(each, gone))
  if (!item) return undefined
  editFiles(() => (entry) => (entry.url === gone.url ? withFileOf(entry, item) : entry))
  return withFileOf(gone, item)
}
