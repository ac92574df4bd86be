import { idsOfShown } from '#library/bible/kept-passage'
import { setPassageLook } from '#library/setlists/passage-look'
import { findSong } from '#library/songs/song-library'
import { setStreamSettings } from '#live/stream/stream-settings'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { broadcastState, scheduleLightBroadcastState } from '#live/windows/live-sync'
import type { PreviewWorshipItem } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { save } from '#state/save'
import { state } from '#state/state'
import { takeBackground } from './background'
import { editSong, type SongEdit } from './edit-song'

/** Changes the look of what is prepared; a song or text of the library keeps it, and a passage in the lists of the meeting. */
export function prepareLook(
  item: PreviewWorshipItem,
  look: Partial<Pick<PreviewWorshipItem, 'themeId' | 'bgPresetId' | 'autoStyleOverride'>>,
  kept: SongEdit = {},
): void {
  const { autoStyleOverride: _, ...ownLook } = look
  if (item.itemType === 'verse') setPassageLook(idsOfShown(item), ownLook)
  else if (findSong(item.itemType, item.refId)) editSong(item.itemType, item.refId, kept)
  if (state.previewWorshipItem) state.previewWorshipItem = { ...state.previewWorshipItem, ...look }
  raise('worship')
}

/** Changes how the text on air looks, and nothing that is kept. */
export function showLook(look: Partial<typeof state.liveWorshipState>): void {
  state.liveWorshipState = { ...state.liveWorshipState, ...look }
  raise('worship')
  broadcastState()
}

/** Makes a style the one on air, and the one that follows where nothing else is chosen. */
export function useStyle(themeId: string): void {
  state.activeStyleId = themeId
  save('activeStyleId')
  showLook({ themeId })
}

/** These three change what is prepared, and what is on air while nothing is. */
export function setTargetStyle(themeId: string): void {
  const item = state.previewWorshipItem
  if (item) prepareLook(item, { themeId }, { defaultThemeId: themeId })
  else useStyle(themeId)
}

export function setTargetEmphasis(autoStyleOverride: string): void {
  const item = state.previewWorshipItem
  if (item) prepareLook(item, { autoStyleOverride }, { autoStyleOverride })
  else showLook({ autoStyleOverride })
}

export function setTargetBackground(press: Press, bgPresetId: string): void {
  const item = state.previewWorshipItem
  if (!item) {
    takeBackground(press, bgPresetId)
    return
  }
  prepareLook(item, { bgPresetId }, { bgPresetId })
  if (bgPresetId) preparePresetInPreview(bgPresetId)
}

export function setSlideFade(slideFadeMs: number): void {
  state.liveWorshipState = { ...state.liveWorshipState, slideFadeMs }
  if (state.previewWorshipItem) state.previewWorshipItem = { ...state.previewWorshipItem, slideFadeMs }
  raise('worship')
  scheduleLightBroadcastState()
}

export function setCloseToLogo(isOn: boolean): void {
  state.closeSongGoToLogo = isOn
  save('closeSongGoToLogo')
  raise('worship')
}

const streamDefaults = {
  song: 'defaultSongStreamThemeId',
  text: 'defaultTextStreamThemeId',
  verse: 'defaultVerseStreamThemeId',
} as const

export type WorshipCategory = keyof typeof streamDefaults

/** What kind of text is on air, or would be chosen from the open tab. */
export function getCurrentWorshipCategoryContext(): WorshipCategory {
  const { active, closing, itemType } = state.liveWorshipState
  if (active && !closing) return itemType || 'song'
  return state.worshipLibSubTab === 'bible' ? 'verse' : state.worshipLibSubTab === 'texts' ? 'text' : 'song'
}

export const streamDefaultOf = (category: WorshipCategory): string =>
  state.streamOutputConfig[streamDefaults[category]] || (state.streamTextThemes[0]?.id ?? '')

export const setStreamDefault = (category: WorshipCategory, themeId: string): void =>
  setStreamSettings({ [streamDefaults[category]]: themeId })
