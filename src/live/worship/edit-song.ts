import { placeAfterEdit } from '#library/songs/place-after-edit'
import { findSong, putSong } from '#library/songs/song-library'
import { tagsWithThoseOf } from '#library/songs/typed-tags'
import { mapChanged, withFields } from '#model/plain-data'
import type { Song, SongType } from '#model/worship-records'
import { save } from '#state/save'
import { state } from '#state/state'
import { scheduleLightBroadcastState } from '../live-sync'

export type SongEdit = Partial<Omit<Song, 'id'>>

/**
 * The one way to change a song: its words, its title, its style or its background. The playlist, the preview and
 * what is on air follow; the style on air stays. Answers whether the store kept it.
 */
export async function editSong(type: SongType, id: string, changes: SongEdit): Promise<boolean> {
  const before = findSong(type, id)
  const song: Song = { title: '', slides: [], ...before, ...changes, id }
  const isKept = [putSong(type, song), nameInPlaylist(song), keepTags(song)]
  followInPreview(song, before)
  followOnAir(song, changes)
  return (await Promise.all(isKept)).every(Boolean)
}

function nameInPlaylist({ id, title }: Song): Promise<boolean> | true {
  const named = mapChanged(state.worshipPlaylist, (entry) =>
    entry.type !== 'verse' && entry.refId === id ? withFields(entry, { title }) : entry,
  )
  if (named === state.worshipPlaylist) return true
  state.worshipPlaylist = named
  return save('worshipPlaylist')
}

function keepTags({ slides }: Song): Promise<boolean> | true {
  const tags = tagsWithThoseOf(slides, state.customSlideTags)
  if (tags === state.customSlideTags) return true
  state.customSlideTags = tags
  return save('customSlideTags')
}

/** What both decks show of a song, with the slide at its new place. */
const shownOf = (song: Song, deck: { slides: Song['slides']; slideIdx: number }) => ({
  title: song.title,
  authorOrRef: song.author ?? '',
  key: song.key ?? '',
  bpm: song.bpm ?? '',
  slides: song.slides,
  slideIdx: placeAfterEdit(deck.slides, deck.slideIdx, song.slides),
})

/** A style or background that the preview has of its own, say from the playlist, stays until the song gets another. */
function followInPreview(song: Song, before?: Song): void {
  const item = state.previewWorshipItem
  if (item?.refId !== song.id) return
  const isNew = (field: 'defaultThemeId' | 'defaultStreamThemeId' | 'bgPresetId') => song[field] !== before?.[field]
  state.previewWorshipItem = {
    ...item,
    ...shownOf(song, item),
    rawObj: song,
    themeId: isNew('defaultThemeId') ? (song.defaultThemeId ?? '') : item.themeId,
    streamThemeId: isNew('defaultStreamThemeId') ? (song.defaultStreamThemeId ?? '') : item.streamThemeId,
    bgPresetId: isNew('bgPresetId') ? (song.bgPresetId ?? '') : item.bgPresetId,
  }
}

function followOnAir(song: Song, changes: SongEdit): void {
  const live = state.liveWorshipState
  if (!live.active || live.refId !== song.id) return
  state.liveWorshipState = {
    ...live,
    ...shownOf(song, live),
    streamThemeId: changes.defaultStreamThemeId ?? live.streamThemeId,
  }
  scheduleLightBroadcastState()
}
