import { actions } from '#state/actions'
import { state } from '#state/state'
import { endBlackout, endLogo } from './cover'
import { clearLiveImage, clearUnpinnedLiveImage, muteVideo, stopVideoAndCamera, stopVideoAtOnce } from './stop-media'

/** How each thing leaves the air, by the words of the table below. Those that are missing here ask for nothing. */
const ways = {
  blackout: { off: endBlackout },
  text: {
    /** Without the logo that the operator may want to follow it. */
    fades: () => actions.closeLiveWorshipSong?.({ skipLogo: true }),
    'by hand': () => actions.closeLiveWorshipSong?.(),
    'at once': () => actions.closeLiveWorshipSong?.({ immediate: true, skipLogo: true }),
  },
  deck: {
    fades: () => actions.closeLivePresentation?.(),
    'at once': () => actions.closeLivePresentation?.(true),
  },
  video: {
    cut: stopVideoAtOnce,
    'camera too': stopVideoAndCamera,
    muted: muteVideo,
    paused: () => state.programVideoEl?.pause(),
  },
  image: { off: clearUnpinnedLiveImage, 'pinned too': clearLiveImage },
  audio: { fades: () => actions.stopLiveProgramAudio?.() },
  carousel: {
    stops: () => {
      if (state.folderSlideshowState.active) actions.stopFolderSlideshow?.()
    },
    /** By the operator alone: one of its own clips may bring a scene when it ends. */
    pressed: () => {
      if (!keepsBlackout) ways.carousel.stops()
    },
  },
  logo: {
    off: endLogo,
    'on, if any': () => {
      if (state.logoSource.type !== 'none' && !state.isLogoMode) actions.toggleLogo?.()
    },
  },
}

type Ways = typeof ways
type Row<Media> = { [Index in keyof Media]: 'stays' | 'replaced' | keyof Ways[Media[Index] & keyof Ways] }

/** In the order in which they go: under the logo nobody sees the others leave. */
const media = ['blackout', 'text', 'deck', 'video', 'image', 'audio', 'carousel', 'logo'] as const

/** Who takes whom off the air. Overlays and notices outlive all but the panic. A carousel itself sees when a clip or picture takes its place. */
// biome-ignore format: it reads as a table
const table = {
  //                  blackout  text        deck        video         image         audio       carousel    logo
  take:              ['off',   'stays',    'fades',    'cut',        'off',        'stays',    'pressed',  'off'],
  text:              ['off',   'replaced', 'fades',    'stays',      'off',        'stays',    'stops',    'off'],
  textOf2ndConsole:  ['stays', 'replaced', 'fades',    'stays',      'off',        'stays',    'stops',    'stays'],
  chosenSlide:       ['off',   'stays',    'stays',    'stays',      'stays',      'stays',    'stays',    'off'],
  deck:              ['stays', 'fades',    'replaced', 'cut',        'off',        'stays',    'stops',    'stays'],
  image:             ['off',   'fades',    'fades',    'cut',        'replaced',   'stays',    'stays',    'off'],
  pinnedImage:       ['stays', 'stays',    'stays',    'stays',      'replaced',   'stays',    'stays',    'stays'],
  /** A video that is seen, a camera or a screen. One with sound is the next row, too. */
  video:             ['off',   'fades',    'fades',    'replaced',   'off',        'stays',    'stays',    'off'],
  soundOfVideo:      ['stays', 'stays',    'stays',    'replaced',   'stays',      'fades',    'stays',    'stays'],
  audio:             ['stays', 'stays',    'stays',    'muted',      'stays',      'replaced', 'stays',    'stays'],
  carousel:          ['off',   'stays',    'stays',    'stays',      'stays',      'stays',    'replaced', 'off'],
  endOfCarousel:     ['stays', 'stays',    'stays',    'cut',        'pinned too', 'stays',    'stays',    'stays'],
  lastOfCarousel:    ['stays', 'stays',    'stays',    'paused',     'stays',      'stays',    'stays',    'stays'],
  logo:              ['stays', 'fades',    'fades',    'camera too', 'off',        'stays',    'stops',    'stays'],
  blackout:          ['stays', 'by hand',  'fades',    'stays',      'stays',      'stays',    'stays',    'stays'],
  panic:             ['stays', 'at once',  'at once',  'camera too', 'pinned too', 'fades',    'stops',    'on, if any'],
} satisfies Record<string, Row<typeof media>>

let keepsBlackout = false

/** Runs what nobody has pressed: the action at the end of a video, a carousel's next step. It leaves a blackout on. */
export function byItself<Result>(follow: () => Result): Result {
  const before = keepsBlackout
  keepsBlackout = true
  try {
    return follow()
  } finally {
    keepsBlackout = before
  }
}

export const isByItself = (): boolean => keepsBlackout

/**
 * For what has to load before it goes on air: it then goes on as it would now, pressed or by itself.
 * A blackout that was pressed meanwhile stays on over it.
 */
export const laterAsNow = <Found extends unknown[], Result>(
  work: (...found: Found) => Result,
): ((...found: Found) => Result) => {
  const isQuiet = keepsBlackout
  const wasBlack = state.isBlackout
  return (...found) => (isQuiet || (state.isBlackout && !wasBlack) ? byItself(() => work(...found)) : work(...found))
}

let launches = 0

/** Tells whoever waits for something whether the operator has moved on. */
export const launchesSoFar = (): number => launches

/** The operator wants something else from now on: what still loads for the air must not come any more. */
export const moveOn = (): number => ++launches

/**
 * Takes off the air what gives way to this. Tell the windows first what comes:
 * what lay over it leaves them last, or they would show for a moment what was there before.
 */
export function goesOnAir(what: keyof typeof table): void {
  // Sound goes beside what is seen, and under a blackout goes on what was launched before it.
  if (what !== 'audio' && what !== 'soundOfVideo' && what !== 'blackout') moveOn()
  for (const [index, medium] of media.entries()) {
    // All else leaves with what the main console hears of.
    if (state.IS_COMPANION_CONTROL_WIN && medium !== 'blackout' && medium !== 'logo') continue
    if (medium === 'blackout' && keepsBlackout) continue
    const words: Partial<Record<string, () => void>> = ways[medium]
    words[table[what][index] as string]?.()
  }
}
