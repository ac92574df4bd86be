import type { AutomationEventName, AutomationMeta } from '#model/control/automation-records'
import type { DragStep, MasterPicture } from '#model/desk/messages'
import type {
  CarouselProfile,
  DeckLook,
  MediaClipSettings,
  MediaPlaylistEntry,
  VideoEnd,
} from '#model/media/media-records'
import type { noticeOperations } from '#model/notices/notice-operations'
import type { PackFilter } from '#model/packs/pack-catalogue'
import type { ScenePreset } from '#model/scenes/scene'
import type { QuickFavoriteItem, SetlistItem } from '#model/setlists/running-order-records'
import type { stageOperations } from '#model/stage/stage-operations'
import type { Press } from './press'

/** Operations on a record that the state holds: the record is already there. */
type On<Operations> = {
  [Name in keyof Operations]: Operations[Name] extends (before: never, ...args: infer Args) => unknown
    ? (...args: Args) => void
    : never
}

/** What puts something on air, takes it off or may be refused: it is told who pressed. */
export interface Presses {
  /** Puts a scene of the catalogue on air, or one as it was prepared in the second console. */
  takeScene: (press: Press, id: string, scene?: ScenePreset) => void
  /** Switches an overlay on or off air: alone, or beside those that are there. A background linked to it comes with it. */
  toggleOverlay: (press: Press, id: string, how?: { isStacked?: boolean; keepsBackground?: boolean }) => void
  turnOffAllOverlays: (press: Press) => void
  toggleLogo: (press: Press) => void
  toggleBlackout: (press: Press) => void
  panicCleanAllAndGoToLogo: (press: Press) => void
  /** Takes off the air what gives way to this. */
  goesOnAir: (press: Press, what: 'take' | 'text' | 'chosenSlide' | 'endOfMedia') => void

  /** Fades the text out, and then shows the logo if the operator has chosen that. */
  closeLiveWorshipSong: (press: Press, how?: { immediate?: boolean; skipLogo?: boolean }) => void

  /** Puts a deck on air, by its id, and answers whether it is there. */
  goLiveWithPresentation: (press: Press, presId: string, startIdx?: number) => boolean
  /** Shows a slide of a deck, or of the selected one, and answers whether it is on air. */
  jumpToPresentationSlide: (press: Press, index: number, presId?: string, goLiveIfOff?: boolean) => boolean
  /** Moves the deck on air by so many slides, or the one in preview, and answers whether there is one. */
  stepPresentationSlide: (press: Press, delta: number) => boolean

  /** Puts a clip, track, picture, camera or carousel on program, by its record or id; one that is there goes off unless forced. Answers whether it went on air. */
  launchMediaObjectToLive: (
    press: Press,
    item: MediaPlaylistEntry | string | undefined,
    forceTurnOn?: boolean,
  ) => Promise<boolean>
  /** Opens a camera, by its device and that of its sound, and puts it into the media bank. */
  connectCamera: (press: Press, chosen: { camera: string; microphone: string }) => void
  stopLiveProgramVideo: (press: Press, withFade?: boolean) => void
  startSavedCarouselLive: (press: Press, id: string, copy?: CarouselProfile) => void
  /** Shows another announcement of the carousel that runs. */
  stepCarousel: (press: Press, by: -1 | 1) => void
  /** Ends the carousel with its timers and its overlay; what it showed goes as `goesOnAir('endOfCarousel')` or `'lastOfCarousel'` says. */
  stopFolderSlideshow: (press: Press, keepsLast?: boolean) => void
}

/** What changes something on air that is there already. */
interface Adjustments extends On<typeof noticeOperations>, On<typeof stageOperations> {
  setMaster: (changes: Partial<MasterPicture>) => void
  /** Shows the hall what is dragged or typed before it is stored. */
  takeStep: (step: DragStep) => void
  /** Tells other programs what a console did. */
  tellEvent: (event: AutomationEventName, meta: AutomationMeta) => void
  flash: () => void
  /** Takes the text off the main screen alone, and brings it back. */
  toggleHideMainLyrics: () => void
  /** Moves the song, text or passage on air by so many slides. */
  stepWorshipSlide: (delta: number) => void
  setMasterOverlays: (enabled: boolean) => void
  /** Makes so many seconds more remain of the countdown on air, or less. */
  addToCountdown: (seconds: number) => void
  /** Goes to a part of the countdown on air, 0 to 100. */
  scrubCountdown: (percent: number) => void
  pauseCountdown: () => void
  restartCountdown: () => void

  /** A phone asks for a call: a plate, or a car as phones write it, or a child's number. */
  handleIncomingRemoteRoleTrigger: (target: string, value: string, visible: boolean) => void
  /** Milliseconds in which notices come and go. */
  setNoticeRamp: (milliseconds: number) => void
  /** Whether the platform's displays name the notices on air. */
  mirrorNoticesToPrompter: (isOn: boolean) => void
  /** Notices and the message to the platform, also where that fills a display. */
  hideAllNotices: () => void

  closeLivePresentation: (immediate?: boolean) => void
  /** Has the windows load a slide that is probably shown next. */
  loadSlideAhead: (presId: string, index?: number) => void
  /** How decks are shown from now on. */
  setDeckLook: (look: Partial<DeckLook>) => void

  /** Has a video ready that is probably launched next. */
  loadVideoAhead: (entry: MediaPlaylistEntry | undefined) => void
  playOrPauseProgramVideo: () => void
  restartProgramVideo: () => void
  /** Goes to a part of the video on air, 0 to 100. */
  scrubProgramVideo: (percent: number) => void
  /** Turns the sound of the video on air off or on; the clip keeps it. */
  switchProgramVideoSound: () => void
  switchProgramVideoLoop: () => void
  /** What follows a video that does not loop. */
  chooseEndAction: (chosen: Partial<VideoEnd>) => void
  stopLiveProgramAudio: (withFade?: boolean) => void
  playOrPauseProgramAudio: () => void
  restartProgramAudio: () => void
  scrubProgramAudio: (percent: number) => void
  switchProgramAudioLoop: () => void
  /** Takes the picture on air off, also one that is pinned. */
  clearLiveImage: () => void
  /** Gives the clip of this address what was changed of it, if it is on air. */
  editMediaOnAir: (url: string, changes: Partial<MediaClipSettings>) => void
  /** How loud the video and the track on air are, whichever they are. */
  setMediaVolumeOnAir: (volume: number) => void
}

/** What runs in the main console alone: the second one asks it to. */
export interface MainActions extends Presses, Adjustments {}

/**
 * What can be asked for by name, by a button, a key, a MIDI pad, a phone or a cue, and what a module
 * asks of one that stands above it. Whoever knows how puts its function here when the page starts;
 * in a window without that module the action is absent, and callers write `actions.flash?.()`.
 */
export interface Actions extends MainActions {
  takePreviewToProgram: (press: Press) => void
  preparePresetInPreview: (id: string, clickedExplicitly?: boolean) => void

  /** The background that goes on air with an overlay. */
  linkedBackgroundOf: (overlayId: string) => string | undefined
  /** Shows 0, 1, 2 or 4 monitors in the media view. */
  setHomeMonitorGridMode: (count: number) => void
  /** Opens the bar in which the logo is chosen. */
  showLogoBar: () => void
  /** Tells the operator something that stops what they asked for. */
  showAlert: (text: string) => void
  /** Confirms in a few words, over all else, what was just done. */
  showQuickToast: (message: string, borderColour?: string) => void

  jumpToWorshipSlide: (press: Press, index: number) => void
  /** Makes a Bible version the one in use, also of the passage on air. */
  switchLiveBibleVersion: (code: string) => void
  /** The metronome keeps it within what it can play. */
  setWorshipAutoBpm: (bpm: number) => void
  /** The bars of a slide are counted from the moment it is on air. */
  resetAutoBarsPhaseOnSlideChange: () => void
  /** Puts something at the end of the active setlist. */
  addMasterEventItem: (item: SetlistItem) => void
  /** Unfolds the bar of favourites. */
  showFavourites: () => void
  /** Pins something to the bar of favourites. */
  addOrToggleQuickFavoriteItem: (item: Omit<QuickFavoriteItem, 'uid'>) => void

  /** Opens the store of packs, with those of one kind. */
  openOnlinePacksStoreWithFilter: (filter?: PackFilter) => void
  /** Installs a style pack that another program handed over. */
  installParsedZolvapackObject: (pack: unknown) => void

  /** The same for what is open in preview; without it what is on air goes off. */
  sendOpenMediaToAir: (press: Press) => void
  /** Opens an entry of the media playlist in preview. */
  loadEventVideoByIndex: (index: number, autoPlay?: boolean) => void
  /** No further announcement comes; what is on air stays there. */
  endCarousel: () => void
  /** Silences the preview when something goes on air; a camera in it goes on. */
  pauseMediaPreview: () => void
  emitLiveProgramVideoSync: () => void
  emitLiveProgramImageSync: () => void
  emitLiveProgramAudioSync: () => void
}

export const actions: Partial<Actions> = {}
