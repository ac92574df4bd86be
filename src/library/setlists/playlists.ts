import { jsonFile } from '#library/json-file'
import { setPlaylist } from '#library/songs/meeting-playlist'
import { chance } from '#model/basics/chance'
import type { MediaPlaylistEntry } from '#model/media/media-records'
import type { MasterEvent } from '#model/setlists/running-order-records'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { addEvent, editActiveEvent, getActiveEvent, setEvents } from './setlists'

export function setMediaPlaylist(entries: MediaPlaylistEntry[], selected = -1): void {
  state.eventVideosPlaylist = entries
  state.activeEventVideoIdx = selected
  raise('playlist', 'clip')
}

/** The selected entry stays selected, wherever it stands then. */
export function setKeepingSelection(entries: MediaPlaylistEntry[]): void {
  const selected = state.eventVideosPlaylist[state.activeEventVideoIdx]
  setMediaPlaylist(entries, selected ? entries.findIndex(({ id }) => id === selected.id) : -1)
}

/** What a setlist takes along when another one comes into use, or when it leaves in a file. */
export const savePlaylistsSnapshotIntoCurrentEvent = (): void =>
  editActiveEvent({ worshipPlaylist: state.worshipPlaylist, mediaPlaylist: state.eventVideosPlaylist })

/** A setlist from elsewhere may have none: then what was there stays. */
function restorePlaylistsFromActiveEvent(): void {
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
  addEvent(name, { worshipPlaylist: [], mediaPlaylist: [] })
  state.previewWorshipItem = null
  clearPlaylists()
}

export function useEvent(id: string): void {
  savePlaylistsSnapshotIntoCurrentEvent()
  setEvents(state.events, id)
  restorePlaylistsFromActiveEvent()
}

/** Puts these setlists in place of all others, the first one in use. */
export function replaceEvents(events: MasterEvent[]): void {
  setEvents(events, events[0]?.id ?? '')
  if (events.length > 0) restorePlaylistsFromActiveEvent()
  else clearPlaylists()
}

const isInUse = ({ id }: MasterEvent) => id === getActiveEvent()?.id

/** The other console may have changed it, or use another one, since the operator was asked. */
export function deleteEvent(event: MasterEvent): void {
  const others = state.events.filter(({ id }) => id !== event.id)
  if (isInUse(event)) replaceEvents(others)
  else setEvents(others)
}

export function emptyEvent(event: MasterEvent): void {
  const empty = { items: [], worshipPlaylist: [], mediaPlaylist: [] }
  setEvents(state.events.map((each) => (each.id === event.id ? { ...each, ...empty } : each)))
  if (isInUse(event)) clearPlaylists()
}

/** A setlist with its playlists as a file, to keep or to send. */
export function packageOfActiveEvent(): File | undefined {
  savePlaylistsSnapshotIntoCurrentEvent()
  const event = getActiveEvent()
  if (!event) return undefined
  const content = { type: 'ZOLVAVJ_EVENT_PACKAGE_V60', exportedAt: new Date(chance.wallClock()).toISOString(), event }
  return jsonFile(event.name || 'evento', content)
}
