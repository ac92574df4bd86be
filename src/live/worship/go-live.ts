import { findSong } from '#library/songs/song-library'
import { isCalledOff } from '#live/switcher/off-air'
import { broadcastState } from '#live/windows/live-sync'
import { clamp } from '#model/basics/arithmetic'
import {
  type BiblePassage,
  liveWorshipAtStart,
  type PreviewWorshipItem,
  type Song,
  type WorshipItemType,
} from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { takeBackground } from './background'
import { startTempo } from './tempo'
import { textFieldsOf } from './text-fields'

/** A text that comes in is seen from its first frame on. */
const ENTERING = 0.02

/** What a text brings along in place of what its song says. */
export interface TextLook {
  themeId?: string
  bgPresetId?: string
}

/**
 * Puts a song, text or passage on air in place of the one before, from this slide on, with the background it asks for.
 * Of a song or text that is what the library has of it by now, whatever record of it the caller still holds.
 */
export function goLiveWithSlideItem(
  press: Press,
  itemObj: Song | BiblePassage | null | undefined,
  itemType: WorshipItemType = 'song',
  { themeId, bgPresetId, slideIdx = 0 }: TextLook & { slideIdx?: number } = {},
): void {
  if (!itemObj || isCalledOff(press, 'text')) return
  const item: Song & Partial<BiblePassage> = findSong(itemType, itemObj.id) ?? itemObj
  const text = textFieldsOf(item)
  const before = state.liveWorshipState
  state.liveWorshipState = {
    ...liveWorshipAtStart(),
    ...text,
    active: true,
    masterFadeAlpha: ENTERING,
    slideFadeMs: before.slideFadeMs,
    itemType,
    slideIdx: clamp(slideIdx, 0, Math.max(0, text.slides.length - 1)),
    themeId: themeId || item.defaultThemeId || before.themeId || state.worshipThemes[0]?.id || '',
    streamThemeId: item.defaultStreamThemeId ?? '',
    autoStyleOverride: item.autoStyleOverride ?? '',
    // Also when there are none: the other console would keep those of the passage before.
    verseObjects: item.verseObjects,
    bibleVersion: item.bibleVersion,
  }
  state.previewWorshipItem = null
  if (itemType !== 'verse') state.editingWorshipItem = { id: item.id, catType: itemType }
  startTempo(item)
  actions.resetAutoBarsPhaseOnSlideChange?.()
  broadcastState()
  actions.goesOnAir?.(press, 'text')
  raise('worship')
  emitInternalEventForAutomation('on_song_start', { name: item.title, type: itemType })
  takeBackground(press, bgPresetId || item.bgPresetId)
}

/** Puts what is prepared on air from this slide on, as it looks in preview. */
export const launchPrepared = (
  press: Press,
  { rawObj, itemType, themeId, bgPresetId, autoStyleOverride }: PreviewWorshipItem,
  slideIdx: number,
): void => goLiveWithSlideItem(press, { ...rawObj, autoStyleOverride }, itemType, { themeId, bgPresetId, slideIdx })
