import type { MediaType } from '#model/media/media-records'

/** What ushers and children's workers read while nobody would hear their call. */
export const NO_CONSOLE = 'La PC de la iglesia no está conectada'
/** What they read while the console is behind. */
export const TOO_MANY_COMMANDS = 'Demasiados comandos en espera'

/** What a call names, as phones and consoles write it. */
export const calledBy = { vehicles: 'plate', kids: 'number' } as const

/** What phones know of the desk: small enough to be asked for every second. */
export interface RemoteSnapshot {
  /** What this tells is how things are after these taps. */
  answeredTaps?: readonly string[]
  master: {
    pgmLabel: string
    /** Another number for each scene that comes on air. */
    takeOnAir: number
    isLogo: boolean
    isBlackout: boolean
    overlaysOn: boolean
    isVideoPlaying: boolean
  }
  eventName: string
  setlist: { id: string; name: string; kind: string; onAir: boolean }[]
  overlays: { id: string; name: string; active: boolean }[]
  presets: { id: string; name: string; folder: string; live: boolean }[]
  liveWorship: {
    active: boolean
    refId: string
    title: string
    slideIdx: number
    hideMainText: boolean
    slides: { tag: string; text: string }[]
  }
  songs: { id: string; title: string; author: string; type: 'song' | 'text' }[]
  activeBibleVersion: string
  bibleVersions: string[]
  presentations: { id: string; title: string; count: number }[]
  livePresentation: {
    active: boolean
    presId: string
    title: string
    slideIdx: number
    totalSlides: number
    currentNote: string
    curThumbUrl: string
    nextThumbUrl: string
  }
  media: { id: string; name: string; folder: string; kind: MediaType | 'loop' | 'carousel'; onAir: boolean }[]
  notices: {
    vehicles: { visible: boolean; plate: string }
    kids: { visible: boolean; number: string }
    ticker: { visible: boolean; text: string }
  }
  stage: { timerDisplay: string; timerActive: boolean; isTimerRunning: boolean; msgVisible: boolean }
}
