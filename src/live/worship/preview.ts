import { findSong } from '#library/songs/song-library'
import type { BiblePassage, Song, WorshipItemType } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import { state } from '#state/state'
import type { TextLook } from './go-live'
import { prepareTempo } from './tempo'
import { textFieldsOf } from './text-fields'

/**
 * Opens a song, text or passage in preview, and songs and texts in their editor; nobody but the operator sees it.
 * A style or background of its own place, say in the playlist, goes before the song's.
 */
export function previewWorshipSlideItem(
  itemObj: Song | BiblePassage | null | undefined,
  itemType: WorshipItemType = 'song',
  { themeId, bgPresetId }: TextLook = {},
): void {
  if (!itemObj) return
  const item: Song & Partial<BiblePassage> = findSong(itemType, itemObj.id) ?? itemObj
  const text = textFieldsOf(item)
  const firstWithText = text.slides.findIndex((slide) => !slide.isBlank && slide.text.trim())
  state.previewWorshipItem = {
    ...text,
    rawObj: item,
    itemType,
    slideIdx: Math.max(0, firstWithText),
    _explicitBlankSelected: false,
    themeId: themeId || item.defaultThemeId || '',
    streamThemeId: item.defaultStreamThemeId ?? '',
    bgPresetId: bgPresetId || item.bgPresetId || '',
    autoStyleOverride: item.autoStyleOverride ?? '',
    slideFadeMs: item.slideFadeMs ?? state.liveWorshipState.slideFadeMs,
    verseObjects: item.verseObjects,
    bibleVersion: item.bibleVersion,
  }
  if (itemType !== 'verse') state.editingWorshipItem = { id: item.id, catType: itemType }
  if (!state.liveWorshipState.active) prepareTempo(item)
  raise('worship')
}

/** Picks the slide that the preview shows; a blank one is shown as it is. */
export function pickPreviewSlide(index: number): void {
  const item = state.previewWorshipItem
  const slide = item?.slides[index]
  if (!item || !slide) return
  state.previewWorshipItem = { ...item, slideIdx: index, _explicitBlankSelected: slide.isBlank }
  raise('worship')
}

export function closePreview(): void {
  state.previewWorshipItem = null
  raise('worship')
}
