import { setPlaylist } from '#library/songs/meeting-playlist'
import type { MediaPlaylistEntry } from '#model/media-records'
import type { MasterEvent, SetlistItem } from '#model/running-order-records'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { addEvent, editActiveEvent, getActiveEvent, setEvents } from './setlists'

/** Players are this window's own. */
const storable = (entries: readonly MediaPlaylistEntry[]): MediaPlaylistEntry[] =>
  entries.map((entry) => ('videoEl' in entry ? { ...entry, videoEl: null } : entry))

export function setMediaPlaylist(entries: MediaPlaylistEntry[], selected = -1): void {
  state.eventVideosPlaylist = entries
  state.activeEventVideoIdx = selected
  raise('playlist', 'clip')
}

/** An item that came into both lists at once is one clip: what is changed of it in the playlist holds here, too. */
function withSameClips(items: SetlistItem[], entries: readonly MediaPlaylistEntry[]): SetlistItem[] {
  const byId = new Map(entries.map((entry) => [entry.id, entry]))
  return items.map((item) => {
    const entry = item.kind === 'video' ? byId.get(item.videoData?.id) : undefined
    return entry && item.kind === 'video' && item.videoData !== entry ? { ...item, videoData: entry } : item
  })
}

/** Each setlist has a media playlist of its own, which is there again at the next start. */
export function keepMediaPlaylist(): void {
  state.eventVideosPlaylist = getActiveEvent()?.mediaPlaylist ?? []
  if (state.IS_COMPANION_CONTROL_WIN) return
  let kept = state.eventVideosPlaylist
  on(['playlist', 'clip'], () => {
    const entries = state.eventVideosPlaylist
    if (entries === kept) return
    kept = entries
    const event = getActiveEvent()
    if (event) editActiveEvent({ mediaPlaylist: storable(entries), items: withSameClips(event.items, entries) })
  })
}

/** What a setlist takes along when another one comes into use. */
export const savePlaylistsSnapshotIntoCurrentEvent = (): void =>
  editActiveEvent({ worshipPlaylist: state.worshipPlaylist, mediaPlaylist: storable(state.eventVideosPlaylist) })

/** A setlist from elsewhere may have none: then what was there stays. */
export function restorePlaylistsFromActiveEvent(): void {
  const { worshipPlaylist, mediaPlaylist } = getActiveEvent() ?? {}
  if (worshipPlaylist) setPlaylist(worshipPlaylist)
  if (mediaPlaylist) setMediaPlaylist(mediaPlaylist)
}

function clearPlaylists(): void {
  setPlaylist([])
  setMediaPlaylist([])
}

/** What is on air stays there. */
export function beginEvent(name: string): void {
  savePlaylistsSnapshotIntoCurrentEvent()
  addEvent(name)
  state.previewWorshipItem = null
  clearPlaylists()
}

export function useEvent(id: string): void {
  savePlaylistsSnapshotIntoCurrentEvent()
  setEvents(state.events, id)
  restorePlaylistsFromActiveEvent()
}

export function deleteEvent(event: MasterEvent): void {
  const others = state.events.filter((each) => each !== event)
  setEvents(others, others[0]?.id ?? '')
  if (others.length > 0) restorePlaylistsFromActiveEvent()
  else clearPlaylists()
}

export function emptyActiveEvent(): void {
  editActiveEvent({ items: [], worshipPlaylist: [], mediaPlaylist: [] })
  clearPlaylists()
}

/** A setlist with its playlists as a file, to keep or to send. */
export function packageOfActiveEvent(): File | undefined {
  savePlaylistsSnapshotIntoCurrentEvent()
  const event = getActiveEvent()
  if (!event) return undefined
  const content = { type: 'ZOLVAVJ_EVENT_PACKAGE_V60', exportedAt: new Date().toISOString(), event }
  const name = `${(event.name || 'evento').replaceAll(/\s+/g, '_')}.json`
  return new File([JSON.stringify(content, null, 2)], name, { type: 'application/json' })
}
