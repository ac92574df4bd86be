import { chance } from '#model/basics/chance'
import { type MinistryInfo, ministryAtStart } from '#model/ministry/ministry-records'
import {
  type MainNoticesState,
  type NoticeMotion,
  type NoticeMotions,
  noticesAtStart,
  noticesOutside,
} from '#model/notices/notice-records'
import type { CountdownClock } from '#model/scenes/countdown'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { type LogoSource, noLogo } from '#model/scenes/logo-source'
import type { ScenePreset } from '#model/scenes/scene'
import {
  type BusRouting,
  type OutputColor,
  type OutputScreen,
  outputColorAtStart,
  type SecondaryOutputProfile,
} from '#model/screens/output-records'
import type { WorshipTheme } from '#model/songs/text-theme'
import { type CustomSlideTag, type LiveWorshipState, liveWorshipAtStart } from '#model/songs/worship-records'
import { type StageControlState, type StageMessageState, stageControlAtStart } from '#model/stage/stage-records'
import { type StreamChannel, type StreamModeTransition, streamModesAtStart } from '#model/stream/stream-modes'
import {
  DEFAULT_STREAM_OUTPUT_CONFIG,
  type PipTemplate,
  type StreamOutputConfig,
  type StreamTextTheme,
} from '#model/stream/stream-records'

export type TransitionType = 'fade' | 'cut' | 'push' | 'swipe'
export type FlashStyle = 'white' | 'warm' | 'strobe' | 'inverse'

/** All that a window needs to show what is on air. Every window has one; drawings take nothing else. */
export interface ShownState extends CountdownClock {
  presets: ScenePreset[]
  programScene: ScenePreset
  /** The scene that goes away while a transition runs. */
  prevProgramScene: ScenePreset | null
  /** 0 to 1; 1 while none runs. */
  programTransition: number
  transitionType: TransitionType
  transitionDuration: number
  /** While on, the program shows the scene that is being edited. */
  editorLiveBroadcast: boolean
  /** Only where scenes are edited. */
  editorScene?: ScenePreset

  isBlackout: boolean
  blackoutAlpha: number
  isLogoMode: boolean
  logoModeAlpha: number
  logoSource: LogoSource
  flashAlpha: number
  flashDecayMs: number
  flashStyle: FlashStyle

  masterOverlaysEnabled: boolean
  activeOverlayIds: string[]
  /** How far each overlay is faded in, 0 to 1, in the order in which they began. */
  overlayAlphas: Map<string, number>

  masterWidth: number
  masterHeight: number
  screens: OutputScreen[]
  busRouting: BusRouting
  outputColor: OutputColor
  showTestCard: boolean

  liveWorshipState: LiveWorshipState
  worshipThemes: WorshipTheme[]
  customSlideTags: CustomSlideTag[]
  secondaryOutputsConfig: Record<string, SecondaryOutputProfile>

  streamOutputConfig: StreamOutputConfig
  streamTextThemes: StreamTextTheme[]
  streamPipTemplates: PipTemplate[]
  streamModeTransitions: Record<StreamChannel, StreamModeTransition>
  /** How far the small window of the stream has risen to make room for texts, as a part of the height. */
  pipLift: number
  ministryInfo: MinistryInfo
  /** The church's logo, or nothing. */
  ministryLogoDataUrl: string

  mainNoticesState: MainNoticesState
  noticesAnimDurationMs: number
  noticeMotions: NoticeMotions
  stageControlState: StageControlState
  /** The message to the stage comes and goes as the notices do. */
  stageMessageMotion: NoticeMotion<StageMessageState>
}

/** A black picture with nothing on air. */
export const nothingShown = (): ShownState => ({
  countdownEpoch: chance.monotonic(),
  countdownState: { paused: false, pausedElapsedSec: 0 },
  presets: [],
  programScene: { id: '', name: '', layers: [createBaseSolidLayer()] },
  prevProgramScene: null,
  programTransition: 1,
  transitionType: 'fade',
  transitionDuration: 800,
  editorLiveBroadcast: false,
  isBlackout: false,
  blackoutAlpha: 0,
  isLogoMode: false,
  logoModeAlpha: 0,
  logoSource: noLogo(),
  flashAlpha: 0,
  flashDecayMs: 400,
  flashStyle: 'white',
  masterOverlaysEnabled: true,
  activeOverlayIds: [],
  overlayAlphas: new Map(),
  masterWidth: 1920,
  masterHeight: 1080,
  screens: [],
  busRouting: { program: {}, overlays: {}, media: {} },
  outputColor: outputColorAtStart(),
  showTestCard: false,
  liveWorshipState: liveWorshipAtStart(),
  worshipThemes: [],
  customSlideTags: [],
  secondaryOutputsConfig: {},
  streamOutputConfig: { ...DEFAULT_STREAM_OUTPUT_CONFIG },
  streamTextThemes: [],
  streamPipTemplates: [],
  streamModeTransitions: streamModesAtStart(),
  pipLift: 0,
  ministryInfo: ministryAtStart(),
  ministryLogoDataUrl: '',
  mainNoticesState: { ...noticesAtStart(), mirrorToPrompter: false },
  noticesAnimDurationMs: 520,
  noticeMotions: noticesOutside(),
  stageControlState: stageControlAtStart(),
  stageMessageMotion: { progress: 0 },
})

/** The scene that program outputs show. */
export const getEffectiveProgramScene = (
  shown: Pick<ShownState, 'editorLiveBroadcast' | 'editorScene' | 'programScene'>,
): ScenePreset => (shown.editorLiveBroadcast && shown.editorScene) || shown.programScene
