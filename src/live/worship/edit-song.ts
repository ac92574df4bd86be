import { followSong } from '#library/setlists/follow-song'
import { placeAfterEdit } from '#library/songs/place-after-edit'
import { findSong, putSong } from '#library/songs/song-library'
import { tagsWithThoseOf } from '#library/songs/typed-tags'
import { scheduleLightBroadcastState } from '#live/windows/live-sync'
import type { PreviewWorshipItem, Song, SongType } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { placeOnAir } from './place-on-air'
import { textFieldsOf } from './text-fields'

export type SongEdit = Partial<Omit<Song, 'id'>>

/**
 * The one way to change a song: its words, its title, its style or its background. The playlist, the preview and
 * what is on air follow; only the stream takes another style while the text is on air. Answers whether the store kept it.
 */
export async function editSong(type: SongType, id: string, changes: SongEdit): Promise<boolean> {
  const before = findSong(type, id)
  const song: Song = { title: '', slides: [], ...before, ...changes, id }
  const isKept = [putSong(type, song), followSong(song, before), keepTags(song)]
  const look = newLookOf(song, before)
  followInPreview(type, song, look)
  followOnAir(song, look)
  return (await Promise.all(isKept)).every(Boolean)
}

/** Lets the preview and what is on air follow songs that an import has written over, by their ids. */
export function followImport(type: SongType, written: ReadonlyMap<string, unknown>): void {
  for (const id of new Set([state.previewWorshipItem?.refId, state.liveWorshipState.refId])) {
    const song = id && written.has(id) ? findSong(type, id) : undefined
    if (!song) continue
    followInPreview(type, song, {})
    followOnAir(song, {})
  }
  raise('worship')
}

function keepTags({ slides }: Song): Promise<boolean> | true {
  const tags = tagsWithThoseOf(slides, state.customSlideTags)
  if (tags === state.customSlideTags) return true
  state.customSlideTags = tags
  return save('customSlideTags')
}

/** The style and background of a song, by the names that decks have for them. */
const looks = {
  defaultThemeId: 'themeId',
  defaultStreamThemeId: 'streamThemeId',
  bgPresetId: 'bgPresetId',
  autoStyleOverride: 'autoStyleOverride',
} as const

type Look = Partial<Pick<PreviewWorshipItem, (typeof looks)[keyof typeof looks]>>

/** What this edit changed of the look: a deck may have one of its own, say from the playlist, that a new letter must not undo. */
function newLookOf(song: Song, before: Partial<Song> = {}): Look {
  const fields = Object.keys(looks) as (keyof typeof looks)[]
  const changed = fields.filter((field) => (song[field] ?? '') !== (before[field] ?? ''))
  return Object.fromEntries(changed.map((field) => [looks[field], song[field] ?? '']))
}

/** A song that was filed among the texts, too, goes on air as it is there. */
function followInPreview(itemType: SongType, song: Song, look: Look): void {
  const item = state.previewWorshipItem
  if (item?.refId !== song.id) return
  const slideIdx = placeAfterEdit(item.slides, item.slideIdx, song.slides)
  state.previewWorshipItem = { ...item, ...textFieldsOf(song), slideIdx, itemType, rawObj: song, ...look }
}

/** Brings to the song in preview what the other console has changed of it. */
export function followSongInPreview(): void {
  const { itemType = 'verse', refId = '', rawObj } = state.previewWorshipItem ?? {}
  const song = findSong(itemType, refId)
  if (song && song !== rawObj) followInPreview(itemType as SongType, song, newLookOf(song, rawObj as Song))
}

function followOnAir(song: Song, { streamThemeId }: Look): void {
  const live = state.liveWorshipState
  if (!live.active || live.refId !== song.id) return
  state.liveWorshipState = {
    ...live,
    ...textFieldsOf(song),
    slideIdx: placeOnAir(live.slides, live.slideIdx, song.slides),
    streamThemeId: streamThemeId ?? live.streamThemeId,
  }
  scheduleLightBroadcastState()
}

/** Puts on air what the library has of the song by now. */
export function followSongOnAir(): void {
  const { itemType, refId } = state.liveWorshipState
  const song = findSong(itemType, refId)
  if (!song) return
  followOnAir(song, {})
  raise('worship')
}
