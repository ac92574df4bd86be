/*
 * Carries a changed title, theme or background of a song into the copies held by playlists,
 * setlists and favourites. Titles go everywhere, but a look reaches only the current playlist and
 * the items of the active setlist. All three lists are replaced in the state before listeners are
 * told and the store is asked to keep them.
 */
import { signOf } from '#library/songs/meeting-playlist'
import { mapChanged, withFields } from '#model/basics/plain-data'
import type { MasterEvent, SetlistItem } from '#model/setlists/running-order-records'
import type { Song, WorshipPlaylistEntry } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { getActiveEvent } from './setlists'

interface Look {
  themeId?: string
  bgPresetId?: string
}

/**
 * A missing look and an empty one become the same, so they don't count as a change.
 */
const lookOf = ({ defaultThemeId = '', bgPresetId = '' }: Partial<Song>) => ({ themeId: defaultThemeId, bgPresetId })

/**
 * Brings a song's new name to wherever it was put for a meeting, and its new look to the meeting in use, where it
 * has no look of its own. Answers whether the store kept it.
 */
export async function followSong(song: Song, before: Partial<Song> = {}): Promise<boolean> {
  const [was, is] = [lookOf(before), lookOf(song)]
  if (song.title === before.title && was.themeId === is.themeId && was.bgPresetId === is.bgPresetId) return true

  const isOfSong = (item: { refId?: string }) => item.refId === song.id
  // With a change from "a" to "b", an item with "a" gets "b", while one with "c" has its own
  // choice and keeps it.
  const themeOf = ({ themeId = '' }: Look) => (themeId === was.themeId ? is.themeId : themeId)
  const backgroundOf = ({ bgPresetId = '' }: Look) => (bgPresetId === was.bgPresetId ? is.bgPresetId : bgPresetId)

  const inPlaylist = (entry: WorshipPlaylistEntry, isInUse: boolean): WorshipPlaylistEntry => {
    if (entry.type === 'verse' || !isOfSong(entry)) return entry
    const look = isInUse ? { themeId: themeOf(entry), bgPresetId: backgroundOf(entry) } : {}
    return withFields(entry, { title: song.title, ...look })
  }
  const inSetlist = (item: SetlistItem, isInUse: boolean): SetlistItem => {
    if ((item.kind !== 'song' && item.kind !== 'text') || !isOfSong(item)) return item
    return withFields(item, {
      name: `${signOf[item.kind]} ${song.title}`,
      themeId: isInUse ? themeOf(item) : item.themeId,
    })
  }
  // Found before the events are replaced, since inEvent recognises the active setlist by identity,
  // not by id.
  const inUse = getActiveEvent()
  const inEvent = (event: MasterEvent): MasterEvent =>
    withFields(event, {
      items: mapChanged(event.items, (item) => inSetlist(item, event === inUse)),
      worshipPlaylist: event.worshipPlaylist && mapChanged(event.worshipPlaylist, (entry) => inPlaylist(entry, false)),
    })

  state.worshipPlaylist = mapChanged(state.worshipPlaylist, (entry) => inPlaylist(entry, true))
  state.events = mapChanged(state.events, inEvent)
  // Favourites carry the bare title, without the sign that setlist items have before it.
  state.quickFavoritesDock = mapChanged(state.quickFavoritesDock, (item) =>
    isOfSong(item) ? withFields(item, { name: song.title }) : item,
  )
  raise('setlists', 'favourites')
  return save('worshipPlaylist', 'events', 'quickFavoritesDock')
}
