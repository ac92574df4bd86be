import { chance } from './chance'
import type { CountdownClock } from './countdown'
import { createBaseSolidLayer } from './layer-factory'
import { type LogoSource, noLogo } from './logo-source'
import {
  type CarouselTransitionState,
  carouselTransitionAtStart,
  type FolderSlideshowState,
  type LivePresentationState,
  livePresentationAtStart,
  type OnAirMedia,
  slideshowAtStart,
} from './media-records'
import { type MinistryInfo, ministryAtStart } from './ministry-records'
import {
  type MainNoticesState,
  type NoticeMotion,
  type NoticeMotions,
  noticesAtStart,
  noticesOutside,
} from './notice-records'
import {
  type BusRouting,
  type OutputColor,
  type OutputScreen,
  outputColorAtStart,
  type SecondaryOutputProfile,
} from './output-records'
import type { ScenePreset } from './scene'
import { type StageControlState, type StageMessageState, stageControlAtStart } from './stage-records'
import { type StreamChannel, type StreamModeTransition, streamModesAtStart } from './stream-modes'
import {
  DEFAULT_STREAM_OUTPUT_CONFIG,
  type PipTemplate,
  type StreamOutputConfig,
  type StreamTextTheme,
} from './stream-records'
import type { WorshipTheme } from './text-theme'
import { type CustomSlideTag, type LiveWorshipState, liveWorshipAtStart } from './worship-records'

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

  /** How far the program's video or picture is faded in. */
  eventVideoAlpha: number
  isEventVideoOnAir: boolean
  isEventVideoFadingOut: boolean
  activePgmVideoItem: OnAirMedia | null
  programVideoEl: HTMLVideoElement | null
  isEventImageOnAir: boolean
  activePgmImageItem: OnAirMedia | null
  activePgmImageEl: HTMLImageElement | null
  isProgramAudioOnAir: boolean
  activePgmAudioItem: OnAirMedia | null
  folderSlideshowState: FolderSlideshowState
  carouselTransitionState: CarouselTransitionState
  livePresentationState: LivePresentationState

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
  eventVideoAlpha: 0,
  isEventVideoOnAir: false,
  isEventVideoFadingOut: false,
  activePgmVideoItem: null,
  programVideoEl: null,
  isEventImageOnAir: false,
  activePgmImageItem: null,
  activePgmImageEl: null,
  isProgramAudioOnAir: false,
  activePgmAudioItem: null,
  folderSlideshowState: slideshowAtStart(),
  carouselTransitionState: carouselTransitionAtStart(),
  livePresentationState: livePresentationAtStart(),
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
