import { editStreamPreset } from '#live/stream/stream-presets'
import { editStreamSettings, rememberStreamSettings } from '#live/stream/stream-settings'
import {
  DEFAULT_STREAM_OUTPUT_CONFIG,
  type StreamOutputConfig,
  type StreamTextTheme,
} from '#model/stream/stream-records'
import type { Writers } from '#ui/controls/rows'

/** With nothing set */
export const plainPreset: StreamTextTheme = { id: '', name: '' }

/** Each step shows on the stream. */
export const ofStream: Writers<StreamOutputConfig> = { drag: editStreamSettings, asNew: DEFAULT_STREAM_OUTPUT_CONFIG }
export const ofPreset: Writers<StreamTextTheme> = { drag: editStreamPreset, asNew: plainPreset }

/** What the studio's monitor shows concerns this desk alone. */
export const ofMonitor: Writers<StreamOutputConfig> = { drag: rememberStreamSettings }

/** Moves the small window, and shows it while it is moved. */
export const movePip = (changes: Partial<StreamOutputConfig>): void =>
  editStreamSettings({ ...changes, studioPreviewSampleMode: 'pip' })
