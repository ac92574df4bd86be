import { getActiveWorshipTheme, type WorshipTheme } from '#model/songs/text-theme'
import { raise } from '#state/hub'
import { state } from '#state/state'

type Backdrop = 'live_bg' | 'checker' | 'black' | 'white'
export type Sample = 'verse' | 'font_test'

/** Shows the styles of every folder. */
export const ALL = 'Todas'
/** Stands for the scene on air. */
export const LIVE = '__LIVE__'

/** What is shown in the studio, for as long as the desk runs. */
export const studio = {
  selectedTextThemeId: '',
  activeTtFolderFilter: ALL,
  ttSampleMode: 'verse' as Sample,
  ttBackdropMode: 'live_bg' as Backdrop,
  ttPreviewBgPresetId: LIVE,
  ttShowMarginGuide: true,
}

export function show(changes: Partial<typeof studio>): void {
  Object.assign(studio, changes)
  raise('editor')
}

/** The style that is being edited: the first one when the chosen one is gone. */
export const chosenStyle = (): WorshipTheme | undefined =>
  getActiveWorshipTheme(state.worshipThemes, studio.selectedTextThemeId)

export const folderOf = ({ folder }: WorshipTheme): string => folder || 'General'

/** The folder whose styles are listed. */
export const shownFolder = (): string =>
  state.worshipThemeFolders.includes(studio.activeTtFolderFilter) ? studio.activeTtFolderFilter : ALL

/** Texts without a style of their own have the active one. */
export const isStyleActive = ({ id }: WorshipTheme): boolean =>
  getActiveWorshipTheme(state.worshipThemes, state.liveWorshipState.themeId)?.id === id

/** Whether the hall sees each change of this style. */
export const isStyleOnAir = (style: WorshipTheme): boolean => state.liveWorshipState.active && isStyleActive(style)
