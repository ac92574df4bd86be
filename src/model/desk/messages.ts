import type {
  CarouselRun,
  DeckLook,
  FolderSlideshowState,
  LivePresentationState,
  MediaFit,
  VideoEnd,
} from '#model/media/media-records'
import type { MinistryInfo } from '#model/ministry/ministry-records'
import type { CountdownSync } from '#model/scenes/countdown'
import type { ScenePreset } from '#model/scenes/scene'
import type { LiveWorshipState } from '#model/songs/worship-records'
import type { FlashStyle, ShownState, TransitionType } from './shown-state'
import type { ToldField } from './state-fields'

/** Where all windows of the desk meet. */
export const LIVE_SYNC_CHANNEL = 'zolvavj_live_sync'

/** All that is on air. The main console sends one after every change; each window merges it over its own copy. */
export interface StateUpdate extends Pick<ShownState, ToldField> {
  type: 'STATE_UPDATE'
  logoScene: ScenePreset | null
  logoDataUrl: string
  logoVideoUrl: string
  logoFitMode: MediaFit
  logoIsBadge: boolean
  carouselActive: boolean
  countdownSync: CountdownSync
  /** The church's name alone: its profile holds pictures that no window shows. */
  ministryInfo: MinistryInfo
}

/** What output windows show of the snapshot that follows: a catalogue full of pictures takes a while on its way. */
interface ShownUpdate extends Omit<StateUpdate, 'type'> {
  type: 'SHOWN_UPDATE'
}

/** The text that the second console has changed on air. Its libraries reach the main one through the store. */
export interface CompanionSyncWorship {
  type: 'COMPANION_SYNC_WORSHIP'
  liveWorshipState: Partial<LiveWorshipState>
}

/** What all outputs have in common. */
export type MasterPicture = Pick<ShownState, 'masterWidth' | 'masterHeight' | 'outputColor' | 'showTestCard'>

/** What lies over the program. */
export type Covers = Pick<ShownState, 'isLogoMode' | 'isBlackout'>

/** How scenes, overlays and covers change, and how a flash looks: each console has its own. */
export interface Switcher {
  type: TransitionType
  milliseconds: string
  flashStyle: FlashStyle
  flashDecayMs: number
}

/** An action that the second console has the main one run, when and how it was pressed, and what was seen of the covers by then. */
export interface Ask {
  cmd: 'ask'
  action: string
  args: unknown[]
  at: number
  seen: Covers
  switcher: Switcher
}

/** What a drag in the second console has just changed of a record: these fields, before and now. */
export interface DragStep {
  field: 'worshipThemes' | 'presets' | 'streamTextThemes' | 'streamOutputConfig'
  id: string
  was: Readonly<Record<string, unknown>>
  is: Readonly<Record<string, unknown>>
}

/** What other programs send to have the main console do something. */
export type ProgramCommand =
  | { cmd: 'take_preset'; presetId: string; goLive: boolean }
  | { cmd: 'toggle_overlay'; ovId: string; activeOverlayIds?: string[]; countdownSync?: CountdownSync }
  | { cmd: 'pres_action'; sub: 'go' | 'jump' | 'close'; presId?: string; slideIdx?: number }
  | { cmd: 'master_btn'; btnId: string }

type CompanionCommand = { type: 'COMPANION_CMD' } & (Ask | ProgramCommand)

/** Why the main console does not do what the second one's operator has pressed. */
interface Refusal {
  type: 'REFUSAL'
  text: string
}

/** What the second console shows of the main one beside the picture: the carousel that runs, and what follows by itself. */
export interface DeskSync {
  type: 'DESK_SYNC'
  slideshow: Pick<FolderSlideshowState, 'active' | 'carouselId' | 'currentIndex'>
  carouselRun: CarouselRun
  videoEnd: VideoEnd
  deckLook: DeckLook
}

interface RequestFullSync {
  type: 'REQUEST_FULL_SYNC'
}

export interface Playback {
  elapsedSec: number
  effectiveDur: number
  remSec: number
  progressPct: number
  paused: boolean
  loopItem: boolean
  visualEnabled: boolean
  vuLevel: number
}

/** How a picture stands in the frame. */
export interface MediaPlacement {
  scale: number
  scaleX: number
  scaleY: number
  rot: number
  posX: number
  posY: number
  fitMode: MediaFit
  isAnnouncement?: boolean
}

export interface VideoOnAir extends Playback, MediaPlacement {
  type: 'VIDEO_SYNC'
  active: true
  name: string
  url: string
  currentTime: number
  /** When it stood there, in milliseconds of the monotonic clock, which all windows share. */
  toldAt: number
  /** When it went on air, on the same clock. */
  launchedAt: number
  duration: number
  audioEnabled: boolean
  speed: number
  /** A camera or a captured screen: its pictures travel as stills. */
  isLiveStream?: boolean
}

export type VideoSync = VideoOnAir | { type: 'VIDEO_SYNC'; active: false; fadeOutMs?: number }

export interface AudioOnAir extends Playback {
  type: 'AUDIO_SYNC'
  active: true
  name: string
  url: string
}

export type AudioSync = AudioOnAir | { type: 'AUDIO_SYNC'; active: false }

export type ImageSync =
  | ({ type: 'IMAGE_SYNC'; active: true; url: string; name: string; isSeeThrough?: boolean } & MediaPlacement)
  | { type: 'IMAGE_SYNC'; active: false }

export interface VuSync {
  type: 'VU_SYNC'
  vuLevel: number
}

export interface PresSync {
  type: 'PRES_SYNC'
  state: LivePresentationState | { active: false }
}

/** The slide that waits in preview: windows have it ready when it is taken. */
export interface PresAhead {
  type: 'PRES_AHEAD'
  slideUrl: string
}

/** The picture that will probably be launched next: windows have it ready by then. */
interface ImageAhead {
  type: 'IMAGE_AHEAD'
  url: string
  /** A large photo as the console has reduced it. */
  copy?: string
}

/** The clip that will probably be launched next: windows have it loaded by then. */
export interface VideoAhead {
  type: 'VIDEO_AHEAD'
  url: string
  /** Where it begins, as a part of its length. */
  trimIn: number
}

type LiveFrameSync =
  { type: 'LIVE_FRAME_SYNC'; active: true; name: string; frameUrl: string } | { type: 'LIVE_FRAME_SYNC'; active: false }

/** What is played or shown over the scenes. */
export type MediaMessage =
  VideoSync | AudioSync | ImageSync | PresSync | PresAhead | VideoAhead | ImageAhead | LiveFrameSync | VuSync

const mediaMessages: Record<MediaMessage['type'], true> = {
  VIDEO_SYNC: true,
  AUDIO_SYNC: true,
  VU_SYNC: true,
  IMAGE_SYNC: true,
  PRES_SYNC: true,
  PRES_AHEAD: true,
  VIDEO_AHEAD: true,
  IMAGE_AHEAD: true,
  LIVE_FRAME_SYNC: true,
}

export type LiveSyncMessage =
  | StateUpdate
  | ShownUpdate
  | CompanionSyncWorship
  | CompanionCommand
  | Refusal
  | DeskSync
  | RequestFullSync
  | MediaMessage

export const isAboutMedia = (message: LiveSyncMessage): message is MediaMessage => message.type in mediaMessages
