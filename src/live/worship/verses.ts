import { lookInPreview } from '#library/bible/kept-passage'
import { formatBiblePassageSlide } from '#library/bible/passage'
import { lacksPassage, withNewTexts } from '#library/bible/verse-text'
import { useVersion } from '#library/bible/versions'
import { placeOfSameWords } from '#library/songs/same-words'
import { broadcastState } from '#live/windows/live-sync'
import { clamp } from '#model/basics/arithmetic'
import type { BibleVerseRow } from '#model/bible/bible-records'
import type { BiblePassage, LiveWorshipState, PreviewWorshipItem } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { goLiveWithSlideItem, type TextLook } from './go-live'
import { previewWorshipSlideItem } from './preview'

function passageOf(verses: BibleVerseRow | readonly BibleVerseRow[], version: string): BiblePassage | undefined {
  const passage = formatBiblePassageSlide(verses, version)
  return passage && { ...passage, ...lookInPreview(passage.id) }
}

/** Puts one verse or several on air as one passage. */
export const goLiveWithBibleVerse = (
  press: Press,
  verseOrList: BibleVerseRow | readonly BibleVerseRow[],
  versionCode = 'NTV',
  look?: TextLook,
): void => goLiveWithSlideItem(press, passageOf(verseOrList, versionCode), 'verse', look)

/** Opens them in preview. */
export const previewBibleVerse = (
  verseOrList: BibleVerseRow | readonly BibleVerseRow[],
  versionCode = 'NTV',
  look?: TextLook,
): void => previewWorshipSlideItem(passageOf(verseOrList, versionCode), 'verse', look)

type Shown = Pick<LiveWorshipState | PreviewWorshipItem, 'slides' | 'slideIdx' | 'bibleVersion'>

/** What both decks show of a passage: the same words, or in another version the same part. */
const shownOf = ({ title, author, bibleVersion, slides }: BiblePassage, before: Shown) => ({
  title,
  authorOrRef: author,
  bibleVersion,
  slides,
  slideIdx:
    bibleVersion === before.bibleVersion
      ? placeOfSameWords(before.slides, before.slideIdx, slides)
      : clamp(before.slideIdx, 0, slides.length - 1),
})

/** What the hall reads, with its reference. */
const wordsOf = ({ slides, slideIdx }: Shown) => `${slides[slideIdx]?.text}\n${slides[slideIdx]?.verseRef}`

/** Makes the passages on air and in preview anew, in this version or, where it has none of them, their own. */
function rebuildPassages(version?: string, crossfade?: Partial<LiveWorshipState>): void {
  const anew = ({ verseObjects = [], bibleVersion = '' }: LiveWorshipState | PreviewWorshipItem) =>
    formatBiblePassageSlide(
      verseObjects,
      version && !lacksPassage(version, verseObjects.map(withNewTexts)) ? version : bibleVersion,
    )
  const { liveWorshipState: live, previewWorshipItem: item } = state

  const onAir = live.active && anew(live)
  if (onAir) {
    const shown = shownOf(onAir, live)
    const isNew = wordsOf(shown) !== wordsOf(live)
    state.liveWorshipState = { ...live, ...shown, ...(isNew && crossfade) }
    broadcastState()
  }
  const prepared = item && anew(item)
  if (prepared)
    state.previewWorshipItem = { ...item, ...shownOf(prepared, item), rawObj: { ...prepared, id: item.refId } }
  raise('worship')
}

/** Makes a version the one in use. What is on air fades over to it, at the same part of the passage. */
export function switchLiveBibleVersion(newVer: string): void {
  const { slides, slideIdx } = state.liveWorshipState
  useVersion(newVer)
  rebuildPassages(newVer, { prevSlideObj: slides[slideIdx] ?? null, slideFadeAlpha: 0.02 })
}

/** For after `verseMaxCharsPerSlide` was changed. */
export const rebuildLiveAndPreviewBibleSlidesOnCharLimitChange = (): void => rebuildPassages()
