import type { BibleVerseRow } from '#model/bible/bible-records'

export type WorshipItemType = 'song' | 'text' | 'verse'

/** The two libraries, of one form: songs, and free texts. */
export type SongType = Exclude<WorshipItemType, 'verse'>

/** One line of a slide as it stood in the editor, so that stage outputs can print chords above their words. */
export interface InterleavedLine {
  kind: 'lyric' | 'tag' | 'chords_plain'
  code?: string
  text: string
}

export interface Slide {
  /** The section: "VERSO 1", "CORO", "PUENTE" … */
  tag: string
  text: string
  isBlank: boolean
  /** Lines for the stage by tag code: chords, cues, comments. */
  metaTags: Record<string, string>
  bars?: number
  interleavedLines?: InterleavedLine[]
  editorRawBlock?: string
  verseRef?: string
}

/** A song, or a free text: an announcement, a reading, an outline. */
export interface Song {
  id: string
  title: string
  author?: string
  key?: string
  bpm?: string | number
  defaultThemeId?: string
  defaultStreamThemeId?: string
  bgPresetId?: string
  autoStyleOverride?: string
  slideFadeMs?: number
  slides: Slide[]
  /** Its slides were cut into short ones, or are to stay as long as they are. */
  keepsSlides?: boolean
  rawSlides?: string
  /** What a program that it was imported from sent for it. */
  midi?: { code: number; velocity: number }
  note?: string
}

/** A passage made of chosen verses; it goes on air as a song does. */
export interface BiblePassage {
  id: string
  title: string
  author: string
  verseObjects: BibleVerseRow[]
  bibleVersion: string
  slides: Slide[]
}

export interface CustomSlideTag {
  code: string
  label: string
  color: string
  font?: string
  /** Percent of the lyric size. */
  scalePct?: number
}

export interface SongPlaylistEntry {
  id: string
  type: 'song' | 'text'
  refId: string
  title: string
  themeId?: string
  bgPresetId?: string
}

export interface VersePlaylistEntry {
  id: string
  type: 'verse'
  verseList: BibleVerseRow[]
  verseObj?: BibleVerseRow
  version: string
  title: string
  themeId?: string
  bgPresetId?: string
}

export type WorshipPlaylistEntry = SongPlaylistEntry | VersePlaylistEntry

/** The song, text or passage that the operator looks at before it goes on air. */
export interface PreviewWorshipItem {
  rawObj: Song | BiblePassage
  itemType: WorshipItemType
  refId: string
  title: string
  authorOrRef: string
  key: string
  bpm: string | number
  slideIdx: number
  _explicitBlankSelected: boolean
  slides: Slide[]
  themeId: string
  streamThemeId: string
  bgPresetId: string
  autoStyleOverride: string
  slideFadeMs: number
  verseObjects?: BibleVerseRow[]
  bibleVersion?: string
}

/** The song, text or passage on air; it stays active while it fades out. */
export interface LiveWorshipState {
  active: boolean
  closing: boolean
  hideMainText: boolean
  masterFadeAlpha: number
  slideFadeAlpha: number
  prevSlideObj: Slide | null
  slideFadeMs: number
  itemType: WorshipItemType
  refId: string
  title: string
  authorOrRef: string
  key: string
  bpm: string | number
  slides: Slide[]
  slideIdx: number
  themeId: string
  streamThemeId?: string
  autoStyleOverride: string
  verseObjects?: BibleVerseRow[]
  bibleVersion?: string
}

export const liveWorshipAtStart = (): LiveWorshipState => ({
  active: false,
  closing: false,
  hideMainText: false,
  masterFadeAlpha: 0,
  slideFadeAlpha: 1,
  prevSlideObj: null,
  slideFadeMs: 380,
  itemType: 'song',
  refId: '',
  title: '',
  authorOrRef: '',
  key: '',
  bpm: '',
  slides: [],
  slideIdx: 0,
  themeId: 'th_adoracion_ocean',
  autoStyleOverride: '',
})

/** The metronome and what moves slides on by bars. */
export interface WorshipAutoBarsState {
  enabled: boolean
  bpm: number
  beatsPerBar: number
  defaultBars: number
  metronomeAudio: boolean
}

export const autoBarsAtStart = (): WorshipAutoBarsState => ({
  enabled: false,
  bpm: 120,
  beatsPerBar: 4,
  defaultBars: 4,
  metronomeAudio: false,
})
