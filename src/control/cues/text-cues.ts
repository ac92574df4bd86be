/*
 * Lists songs, texts and Bible passages as cues, reading the libraries, the meeting's playlist and
 * the favourites at each call. Firing leads to the worship functions for air or preview. All of
 * them tell the same event, so a rule can part them only by name.
 */
import { versesIn } from '#library/bible/kept-passage'
import { libraryOf } from '#library/songs/song-library'
import { goLiveWithSlideItem } from '#live/worship/go-live'
import { previewWorshipSlideItem } from '#live/worship/preview'
import { goLiveWithBibleVerse, previewBibleVerse } from '#live/worship/verses'
import type { BibleVerseRow } from '#model/bible/bible-records'
import type { Song, SongType } from '#model/songs/worship-records'
import { state } from '#state/state'
import type { Cue } from './cue'

const texts = {
  song: { badge: 'CANCIÓN', name: 'Canción' },
  text: { badge: 'TEXTO', name: 'Texto' },
}

/**
 * Author 'Ana' and key 'G' give 'Ana · Tono G'. With neither the result is '', and the cue shows
 * its number of slides.
 */
const aboutSong = ({ author, key }: Song) => [author, key && `Tono ${key}`].filter(Boolean).join(' · ')

/**
 * Binds the type now but reads the library when the inner function is called, so the catalogue can
 * hold it from the start and still list new songs.
 */
export const songCues = (type: SongType) => (): Cue[] =>
  libraryOf(type).map((song) => ({
    cueId: `${type}:${song.id}`,
    badge: texts[type].badge,
    name: song.title || texts[type].name,
    sub: (type === 'song' && aboutSong(song)) || `${song.slides.length} slides`,
    outTrigger: 'on_song_start',
    filterName: song.title,
    fire: (press, goLive) => (goLive ? goLiveWithSlideItem(press, song, type) : previewWorshipSlideItem(song, type)),
  }))

interface Passage {
  title: string
  verses: BibleVerseRow | readonly BibleVerseRow[]
  version?: string
  themeId?: string
  bgPresetId?: string
}

/**
 * Holds what meeting and favourite passages have in common; the caller adds the id, the badge and
 * the line behind the name.
 */
const passageCue = ({
  title,
  verses,
  version,
  themeId,
  bgPresetId,
}: Passage): Omit<Cue, 'cueId' | 'badge' | 'sub'> => ({
  name: title || 'Cita Bíblica',
  outTrigger: 'on_song_start',
  filterName: title,
  fire(press, goLive) {
    // An empty list shows nothing and leaves the screen as it is. A favourite stored without
    // verses comes here as [].
    if (Array.isArray(verses) && verses.length === 0) return
    // Favourites bring neither theme nor background, so both are undefined for them.
    const look = { themeId, bgPresetId }
    if (goLive) goLiveWithBibleVerse(press, verses, version || 'NTV', look)
    else previewBibleVerse(verses, version || 'NTV', look)
  },
})

/** The passages of the meeting, and then the favourite ones that are not among them. */
export function bibleCues(): Cue[] {
  const inMeeting = state.worshipPlaylist.filter((entry) => entry.type === 'verse')
  // Compared by title alone: a favourite named like a passage of the meeting is left out, even if
  // its version differs.
  const favourites = state.quickFavoritesDock.filter(
    ({ kind, name }) => kind === 'verse' && !inMeeting.some(({ title }) => title === name),
  )
  return [
    ...inMeeting.map((entry, index) => ({
      ...passageCue({ ...entry, verses: versesIn(entry) }),
      cueId: `bib_wp:${entry.id || index}`,
      badge: 'BIBLIA',
      sub: 'En Playlist de Reunión',
    })),
    ...favourites.map(({ uid, name, verseList = [], version }, index) => ({
      ...passageCue({ title: name, verses: verseList, version }),
      cueId: `bib_fav:${uid || index}`,
      badge: 'BIBLIA FAV',
      sub: 'En Favoritos Rápidos',
    })),
  ]
}
