import type { BibleVerseRow } from '#model/bible/bible-records'
import type { LiveWorshipState, PreviewWorshipItem, Song } from '#model/songs/worship-records'
import { state } from '#state/state'
import { referenceOf } from './reference'

/** A passage as the playlist, the setlist and the favourites have it. */
interface KeptPassage {
  verseList?: readonly BibleVerseRow[]
  verseObj?: BibleVerseRow
  version?: string
}

export const versesIn = ({ verseList = [], verseObj }: KeptPassage): readonly BibleVerseRow[] =>
  verseList.length === 0 && verseObj ? [verseObj] : verseList

export const passageId = (verses: readonly BibleVerseRow[], version = 'NTV'): string =>
  `verse_${referenceOf(verses)} (${version})`

export const idOfKept = (kept: KeptPassage): string => passageId(versesIn(kept), kept.version)

type Deck = Pick<LiveWorshipState | PreviewWorshipItem, 'itemType' | 'refId' | 'verseObjects' | 'bibleVersion'>

/** What the passage of a deck is kept as: in the version that it was opened in, and in the one that is read by now. */
export const idsOfShown = ({ itemType, refId, verseObjects = [], bibleVersion }: Deck): string[] =>
  itemType === 'verse' ? [refId, passageId(verseObjects, bibleVersion)] : []

export const isPassageShown = (deck: Deck, kept: KeptPassage): boolean => idsOfShown(deck).includes(idOfKept(kept))

/** The look that this passage was given in preview. It keeps that wherever it goes from there. */
export function lookInPreview(id: string): Pick<Song, 'defaultThemeId' | 'bgPresetId' | 'autoStyleOverride'> {
  const item = state.previewWorshipItem
  if (!item || !idsOfShown(item).includes(id)) return {}
  const { themeId: defaultThemeId, bgPresetId, autoStyleOverride } = item
  return { defaultThemeId, bgPresetId, autoStyleOverride }
}
