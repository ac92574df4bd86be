import { actions } from '#state/actions'
import { moveOn, type Press } from '#state/press'
import { state } from '#state/state'
import { endBlackout, endLogo } from './cover'
import { clearLiveImage, clearUnpinnedLiveImage, muteVideo, stopVideoAndCamera, stopVideoAtOnce } from './stop-media'

/** How each thing leaves the air, by the words of the table below. Those that are missing here ask for nothing. */
const ways = {
  /** Not by itself, nor for what was pressed before it and has loaded since. */
  blackout: { off: ({ by, wasBlack }) => by !== 'nobody' && wasBlack && endBlackout() },
  text: {
    /** Without the logo that the operator may want to follow it. */
    fades: (press) => actions.closeLiveWorshipSong?.(press, { skipLogo: true }),
    'by hand': (press) => actions.closeLiveWorshipSong?.(press),
    'at once': (press) => actions.closeLiveWorshipSong?.(press, { immediate: true, skipLogo: true }),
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
    stops: stopCarousel,
    /** One of its own clips may bring a scene when it ends. */
    'if pressed': (press) => press.by !== 'nobody' && stopCarousel(press),
  },
  logo: {
    off: endLogo,
    'on, if any': (press) => {
      if (state.logoSource.type !== 'none' && !state.isLogoMode) actions.toggleLogo?.(press)
    },
  },
} satisfies Record<string, Record<string, (press: Press) => unknown>>

function stopCarousel(press: Press): void {
  if (state.folderSlideshowState.active) actions.stopFolderSlideshow?.(press)
}

type Ways = typeof ways
type Row<Media> = { [Index in keyof Media]: 'stays' | 'replaced' | keyof Ways[Media[Index] & keyof Ways] }

/** In the order in which they go: under the logo nobody sees the others leave. */
const media = ['blackout', 'text', 'deck', 'video', 'image', 'audio', 'carousel', 'logo'] as const

/** Who takes whom off the air. Overlays and notices outlive all but the panic. A carousel itself sees when a clip or picture takes its place. */
// biome-ignore format: it reads as a table
const table = {
  //                  blackout  text        deck        video         image         audio       carousel    logo
  take:              ['off',   'stays',    'fades',    'cut',        'off',        'stays',    'if pressed', 'off'],
  text:              ['off',   'replaced', 'fades',    'stays',      'off',        'stays',    'stops',    'off'],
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

/**
 * Takes off the air what gives way to this. Tell the windows first what comes:
 * what lay over it leaves them last, or they would show for a moment what was there before.
 */
export function goesOnAir(press: Press, what: keyof typeof table): void {
  // Sound goes beside what is seen, and under a blackout goes on what was launched before it.
  if (what !== 'audio' && what !== 'soundOfVideo' && what !== 'blackout') moveOn(press)
  for (const [index, medium] of media.entries()) {
    const words: Partial<Record<string, (press: Press) => unknown>> = ways[medium]
    words[table[what][index] as string]?.(press)
  }
}
