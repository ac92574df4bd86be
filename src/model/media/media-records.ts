export type MediaFit = 'contain' | 'blur_mirror' | 'cover' | 'stretch'
export type MediaType = 'video' | 'image' | 'audio' | 'live'
export type MediaKind = 'loop' | 'media' | 'image' | 'audio' | 'live'
/** The tabs of the media bank. */
export type MediaBankTab = 'loops' | 'media' | 'images' | 'audio' | 'live_in' | 'slideshow'

/** How a clip stands in the picture and how it plays. */
export interface MediaClipSettings {
  fitMode: MediaFit
  /** Offset in a frame of 1280 x 720. */
  posX: number
  posY: number
  scale: number
  scaleX: number
  scaleY: number
  rot: number
  speed: number
  /** Fractions of the length. */
  trimIn: number
  trimOut: number
  volume: number
  audioEnabled: boolean
  visualEnabled: boolean
  loopItem: boolean
  /** A still that stays on top whatever else goes on air. */
  pinAsOverlay: boolean
}

export const clipSettingsAtStart = (): MediaClipSettings => ({
  fitMode: 'contain',
  posX: 0,
  posY: 0,
  scale: 1,
  scaleX: 1,
  scaleY: 1,
  rot: 0,
  speed: 1,
  trimIn: 0,
  trimOut: 1,
  volume: 1,
  audioEnabled: true,
  visualEnabled: true,
  loopItem: false,
  pinAsOverlay: false,
})

export interface MediaBankItem extends Partial<MediaClipSettings> {
  id: string
  name: string
  url: string
  kind?: MediaKind
  mediaType?: MediaType
  folder?: string
  thumbDataUrl?: string
  duration?: number
  naturalW?: number
  naturalH?: number
  favorite?: boolean
  /** No player could open the file. */
  isUnreadable?: boolean
  liveSubType?: 'cam' | 'screen'
  videoEl?: HTMLVideoElement | null
}

/** What is remembered of a clip by its place. */
export type RememberedClip = Partial<Omit<MediaClipSettings, 'pinAsOverlay'>> &
  Pick<MediaBankItem, 'folder' | 'kind' | 'favorite'> & {
    /** The file's place on another computer, under which all the rest is remembered for both. */
    sameAs?: string
  }

/** A copy of a bank item in the running order; `liveRefId` names the item it was copied from. */
export interface MediaFileEntry extends MediaBankItem {
  liveRefId?: string
  _markedOffline?: boolean
  /** Shown by a carousel, which has a place of its own on the stream. */
  isAnnouncement?: boolean
}

/** A carousel in the running order. */
export interface MediaCarouselEntry extends Omit<CarouselProfile, 'loop'> {
  carouselId: string
  mediaType: 'carousel'
  loopItem?: boolean
}

export type MediaPlaylistEntry = MediaFileEntry | MediaCarouselEntry

/** What is on air: a copy of the launched item with the settings it went out with. */
export interface OnAirMedia extends Partial<MediaClipSettings> {
  id?: string
  name?: string
  url?: string
  mediaType?: MediaType
  liveRefId?: string
  carouselId?: string
  isAnnouncement?: boolean
  /** On the monotonic clock. */
  launchedAt?: number
}

/** What follows a video that does not loop. */
export type EndAction =
  'back_to_preset' | 'go_specific_preset' | 'next_video' | 'loop_one' | 'go_logo' | 'go_black' | 'hold_last'

export interface VideoEnd {
  choice: EndAction
  /** The scene that follows where one was chosen. */
  presetId: string
}

export type CarouselTransition = 'fade' | 'push_left' | 'push_up' | 'swipe' | 'zoom' | 'cut'

export type CarouselEnd =
  'back_to_preset' | 'go_logo' | 'go_black' | 'go_preset' | 'go_video' | 'go_song' | 'go_setlist' | 'hold_last'

export interface CarouselSettings {
  folder: string
  imgDurationSec: number
  transType: CarouselTransition
  transMs: number
  orderMode: 'sequential' | 'shuffle'
  loop: boolean
  useStageTimer: boolean
  totalMins: number
  totalSecs: number
  linkedOverlayId: string
  endAction: CarouselEnd
  endPresetId: string
  /** What tells a clip that follows: its id is new after each start. */
  endTargetName?: string
  endTargetUrl?: string
  endTargetType?: MediaType
}

/** A saved carousel of announcements. */
export interface CarouselProfile extends Partial<CarouselSettings> {
  id: string
  name: string
}

/** The carousel that runs, or would run next. */
export interface FolderSlideshowState extends Partial<CarouselSettings> {
  active: boolean
  currentIndex: number
  carouselId?: string
}

export const slideshowAtStart = (): FolderSlideshowState => ({
  active: false,
  folder: 'Todas',
  imgDurationSec: 7,
  orderMode: 'sequential',
  loop: true,
  endAction: 'back_to_preset',
  endPresetId: '',
  currentIndex: 0,
})

/** The move from one picture of a carousel to the next. */
export interface CarouselTransitionState {
  active: boolean
  progress: number
  durationMs: number
  type: CarouselTransition
  prevSnapshotCanvas: HTMLCanvasElement | null
}

export const carouselTransitionAtStart = (): CarouselTransitionState => ({
  active: false,
  progress: 1,
  durationMs: 300,
  type: 'fade',
  prevSnapshotCanvas: null,
})

export interface PresentationSlide {
  index: number
  label: string
  dataUrl: string
  notes?: string
}

export interface PresentationDeck {
  id: string
  title: string
  kindBadge: 'PDF' | 'PPTX' | 'IMGS'
  createdAt: number
  slideCount: number
  slides: PresentationSlide[]
}

/** The addresses of what the running carousel plays in this pass, what it has switched on, and when its time is over. */
export interface CarouselRun {
  addresses: readonly string[]
  overlayId: string
  hasStageTimer: boolean
  endsAt: number
}

/** The slide deck on air; it stays active while it fades out. */
export interface LivePresentationState {
  active: boolean
  closing: boolean
  alpha: number
  slideFadeAlpha: number
  prevSlideUrl: string
  curSlideUrl: string
  nextSlideUrl: string
  notes: string
  presId: string
  title: string
  slideIdx: number
  totalSlides: number
  fitMode: MediaFit
  transType: 'fade' | 'cut' | 'push' | 'swipe'
  transMs: number
  autoAdvanceSec: number
}

/** How decks are shown. */
export type DeckLook = Pick<LivePresentationState, 'fitMode' | 'transType' | 'transMs' | 'autoAdvanceSec'>

export const livePresentationAtStart = (): LivePresentationState => ({
  active: false,
  closing: false,
  alpha: 0,
  slideFadeAlpha: 1,
  prevSlideUrl: '',
  curSlideUrl: '',
  nextSlideUrl: '',
  notes: '',
  presId: '',
  title: '',
  slideIdx: 0,
  totalSlides: 0,
  fitMode: 'contain',
  transType: 'fade',
  transMs: 400,
  autoAdvanceSec: 0,
})
