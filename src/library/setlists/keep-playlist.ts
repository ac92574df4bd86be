import { findPickedFiles } from '#library/media/running-order-files'
import { mapChanged } from '#model/basics/plain-data'
import type { MediaPlaylistEntry } from '#model/media/media-records'
import type { SetlistItem } from '#model/setlists/running-order-records'
import { on } from '#state/hub'
import { state } from '#state/state'
import { setKeepingSelection } from './playlists'
import { editActiveEvent, getActiveEvent, itemsNow, needEvent } from './setlists'

/** An item that came into both lists at once is one clip: what is changed of it in the playlist holds here, too. */
function withSameClips(items: SetlistItem[], entries: readonly MediaPlaylistEntry[]): SetlistItem[] {
  const byId = new Map(entries.map((entry) => [entry.id, entry]))
  return mapChanged(items, (item) => {
    const entry = item.kind === 'video' ? byId.get(item.videoData?.id) : undefined
    return entry && item.kind === 'video' && item.videoData !== entry ? { ...item, videoData: entry } : item
  })
}

const none: MediaPlaylistEntry[] = []

/** Each setlist has a media playlist of its own, which is there again at the next start and in the other console. */
export function keepMediaPlaylist(): void {
  let kept = getActiveEvent()?.mediaPlaylist ?? none
  state.eventVideosPlaylist = kept
  on(['playlist', 'clip', 'setlists'], () => {
    const event = getActiveEvent()
    const stored = event ? event.mediaPlaylist : none
    const entries = state.eventVideosPlaylist
    if (stored && stored !== entries && entries === kept) {
      // The other console has changed it, or uses another setlist now.
      kept = stored
      setKeepingSelection(stored)
      return
    }
    kept = entries
    if (stored === entries) return
    if (entries.length > 0) needEvent()
    editActiveEvent({ mediaPlaylist: entries, items: withSameClips(itemsNow(), entries) })
  })
  if (!state.IS_COMPANION_CONTROL_WIN) on(['bank', 'setlists'], findPickedFiles)
}
