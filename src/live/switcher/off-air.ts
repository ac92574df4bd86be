import { actions } from '#state/actions'
import { askedBy, overrules, type Press } from '#state/press'
import { state } from '#state/state'
import { endBlackout, endLogo } from './cover'
import { clearLiveImage, clearUnpinnedLiveImage, muteVideo, stopVideoAndCamera, stopVideoAtOnce } from './stop-media'

/** How each thing leaves the air, by the words of the table below. Those that are missing here ask for nothing. */
const ways = {
  /** Not by itself. */
  blackout: { off: ({ by }) => by !== 'nobody' && endBlackout() },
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
    fades: (press) => actions.stopLiveProgramVideo?.(press),
    cut: stopVideoAtOnce,
    'camera too': stopVideoAndCamera,
    'its own': () => state.activePgmVideoItem?.isAnnouncement && stopVideoAtOnce(),
    muted: muteVideo,
    paused: () => state.programVideoEl?.pause(),
  },
  image: {
    off: clearUnpinnedLiveImage,
    'pinned too': clearLiveImage,
    'its own': () => state.activePgmImageItem?.isAnnouncement && clearLiveImage(),
  },
  audio: { fades: () => actions.stopLiveProgramAudio?.() },
  carousel: {
    stops: stopCarousel,
    /** One of its own clips may bring a scene when it ends. */
    'if pressed': (press) => press.by !== 'nobody' && stopCarousel(press),
    /** Without what it shows, which goes by itself. */
    'goes no further': () => actions.endCarousel?.(),
    /** Where its own announcement is taken off: one that still loads goes on. */
    'with its own': ({ by }) => by !== 'nobody' && isAnnouncementOnAir() && actions.endCarousel?.(),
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

function isAnnouncementOnAir(): boolean {
  const { isEventVideoOnAir, activePgmVideoItem, activePgmImageItem } = state
  return (isEventVideoOnAir ? activePgmVideoItem : activePgmImageItem)?.isAnnouncement === true
}

type Ways = typeof ways
/** What is replaced or gone needs nothing more; a pinned picture can only be replaced. */
type Row<Media> = { [Index in keyof Media]: 'stays' | 'replaced' | 'gone' | keyof Ways[Media[Index] & keyof Ways] }

/** In the order in which they go: under the logo nobody sees the others leave. */
const media = ['blackout', 'text', 'deck', 'video', 'image', 'audio', 'carousel', 'logo'] as const

/**
 * Who takes whom off the air, also while one of them still loads: whatever comes first, the hall ends up as if each had been
 * there at once. Overlays and notices outlive all but the panic.
 */
// biome-ignore format: it reads as a table
const table = {
  //                  blackout  text        deck        video         image         audio       carousel           logo
  take:              ['off',   'stays',    'fades',    'cut',        'off',        'stays',    'if pressed',      'off'],
  text:              ['off',   'replaced', 'fades',    'stays',      'off',        'stays',    'stops',           'off'],
  chosenSlide:       ['off',   'stays',    'stays',    'stays',      'stays',      'stays',    'stays',           'off'],
  deck:              ['stays', 'fades',    'replaced', 'cut',        'off',        'stays',    'stops',           'stays'],
  image:             ['off',   'fades',    'fades',    'cut',        'replaced',   'stays',    'goes no further', 'off'],
  pinnedImage:       ['stays', 'stays',    'stays',    'stays',      'replaced',   'stays',    'stays',           'stays'],
  /** A video that is seen, a camera or a screen. One with sound is the next row, too. */
  video:             ['off',   'fades',    'fades',    'replaced',   'off',        'stays',    'goes no further', 'off'],
  soundOfVideo:      ['stays', 'stays',    'stays',    'replaced',   'stays',      'fades',    'goes no further', 'stays'],
  audio:             ['stays', 'stays',    'stays',    'muted',      'stays',      'replaced', 'stays',           'stays'],
  /** What was there stays until its first item has loaded. */
  carousel:          ['off',   'stays',    'stays',    'gone',       'gone',       'stays',    'replaced',        'off'],
  endOfCarousel:     ['stays', 'stays',    'stays',    'its own',    'its own',    'stays',    'stays',           'stays'],
  lastOfCarousel:    ['stays', 'stays',    'stays',    'paused',     'stays',      'stays',    'stays',           'stays'],
  logo:              ['stays', 'fades',    'fades',    'camera too', 'off',        'stays',    'stops',           'stays'],
  blackout:          ['stays', 'by hand',  'fades',    'stays',      'stays',      'stays',    'stays',           'stays'],
  panic:             ['stays', 'at once',  'at once',  'camera too', 'pinned too', 'fades',    'stops',           'on, if any'],
  /** All that plays, by one button. */
  endOfMedia:        ['stays', 'stays',    'stays',    'fades',      'pinned too', 'fades',    'stops',           'stays'],
  endOfVideo:        ['stays', 'stays',    'stays',    'gone',       'stays',      'stays',    'with its own',    'stays'],
  endOfImage:        ['stays', 'stays',    'stays',    'stays',      'gone',       'stays',    'with its own',    'stays'],
  endOfAudio:        ['stays', 'stays',    'stays',    'stays',      'stays',      'gone',     'stays',           'stays'],
} satisfies Record<string, Row<typeof media>>

type What = keyof typeof table
type Medium = (typeof media)[number]

/** What can be on air or on its way there. */
export type OnAir = Medium | 'pinnedImage' | 'soundOfVideo'

const mediumOf = (what: What): Medium | undefined =>
  what === 'pinnedImage' ? 'image' : what === 'soundOfVideo' ? 'video' : media.find((medium) => medium === what)

function wordFor(what: What, other: OnAir): string {
  const word = table[what][media.indexOf(mediumOf(other) as Medium)] as string
  return other === 'pinnedImage' && (word === 'off' || word === 'gone') ? 'stays' : word
}

/** Whether something that goes on air ends the other. */
export const ends = (what: What, other: OnAir): boolean =>
  !['stays', 'muted', 'paused', 'its own', 'with its own', 'on, if any'].includes(wordFor(what, other))

interface Came {
  press: Press
  what: What
}

/** Who has brought what is on air. */
const brought: Partial<Record<Medium, Press>> = {}

/** The last of each row that has come, once by somebody and once by itself. */
const came = new Map<string, Came>()

const cameSince = (press: Press) => [...came.values()].filter((each) => overrules(each.press, press))

/** Whether something has come that was pressed later and ends it: it must not come any more. */
export const isCalledOff = (press: Press, wanted: OnAir): boolean =>
  cameSince(press).some(({ what }) => ends(what, wanted))

/** An announcement comes for as long as its carousel has nothing newer, and nothing else takes its place. */
export const isAnnouncementOver = (press: Press, wanted: OnAir): boolean =>
  !state.folderSlideshowState.active ||
  brought.carousel?.number !== press.number ||
  cameSince(press).some(({ what }) => wordFor(what, wanted) === 'replaced')

/** What was pressed later stays, and what came with the same press. */
export function staysFor(press: Press, onAir: OnAir): boolean {
  const before = brought[mediumOf(onAir) as Medium]
  return before !== undefined && (before.number === press.number || overrules(before, press))
}

function giveWay(medium: Medium, { press, what }: Came): void {
  const words: Partial<Record<string, (press: Press) => unknown>> = ways[medium]
  const way = words[table[what][media.indexOf(medium)] as string]
  if (way && !staysFor(press, medium)) askedBy(press, () => way(press))
}

/**
 * Takes off the air what gives way to this, and this itself for what was pressed later. Tell the windows first what comes:
 * what lay over it leaves them last, or they would show for a moment what was there before.
 */
export function goesOnAir(press: Press, what: What): void {
  const row = `${what} ${press.by === 'nobody'}`
  const last = came.get(row)
  if (!last || overrules(press, last.press)) came.set(row, { press, what })
  const own = mediumOf(what)
  if (own && !staysFor(press, own)) brought[own] = press
  for (const medium of media) giveWay(medium, { press, what })
  if (own) for (const later of cameSince(press)) giveWay(own, later)
}
