import { formatBiblePassageSlide } from '#library/bible/passage'
import { clamp } from '#model/arithmetic'
import type { BibleVerseRow } from '#model/bible-records'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { broadcastState } from '../live-sync'
import { goLiveWithSlideItem } from './go-live'
import { previewWorshipSlideItem } from './preview'

/** Puts one verse or several on air as one passage, or opens it in preview. */
export function goLiveWithBibleVerse(
  verseOrList: BibleVerseRow | readonly BibleVerseRow[],
  versionCode = 'NTV',
  themeIdOverride = '',
  onlyPreview = false,
): void {
  const passage = formatBiblePassageSlide(verseOrList, versionCode)
  const show = onlyPreview ? previewWorshipSlideItem : goLiveWithSlideItem
  show(passage, 'verse', themeIdOverride)
}

/** The passage on air or in preview anew, in another version or with slides of another length. */
function rebuild({ verseObjects = [], bibleVersion }: { verseObjects?: BibleVerseRow[]; bibleVersion?: string }) {
  return formatBiblePassageSlide(verseObjects, bibleVersion ?? state.activeBibleVersion)
}

function rebuildPreview(bibleVersion?: string): void {
  const item = state.previewWorshipItem
  const passage = item?.itemType === 'verse' && rebuild({ ...item, ...(bibleVersion && { bibleVersion }) })
  if (!item || !passage) return
  const { title, author, slides } = passage
  const slideIdx = clamp(item.slideIdx, 0, slides.length - 1)
  state.previewWorshipItem = {
    ...item,
    rawObj: passage,
    title,
    authorOrRef: author,
    slides,
    slideIdx,
    bibleVersion: passage.bibleVersion,
  }
}

/** Makes a version the one in use. The passage on air fades over to it at the same part, the one in preview follows. */
export function switchLiveBibleVersion(newVer: string): void {
  state.activeBibleVersion = newVer
  const live = state.liveWorshipState
  const passage = live.active && live.itemType === 'verse' && rebuild({ ...live, bibleVersion: newVer })
  if (passage) {
    const { title, author, slides } = passage
    state.liveWorshipState = {
      ...live,
      prevSlideObj: live.slides[live.slideIdx] ?? null,
      slideFadeAlpha: 0.02,
      title,
      authorOrRef: author,
      bibleVersion: newVer,
      slides,
      slideIdx: clamp(live.slideIdx, 0, slides.length - 1),
    }
    broadcastState()
  }
  rebuildPreview(newVer)
  raise('bible', 'worship')
}

/** Cuts the passages on air and in preview anew after the length of slides was changed. */
export function rebuildLiveAndPreviewBibleSlidesOnCharLimitChange(): void {
  const live = state.liveWorshipState
  const passage = live.active && live.itemType === 'verse' && rebuild(live)
  if (passage) {
    const { slides } = passage
    state.liveWorshipState = { ...live, slides, slideIdx: clamp(live.slideIdx, 0, slides.length - 1) }
    broadcastState()
  }
  rebuildPreview()
  raise('worship')
}
