// Runs in the consoles.
import { executeRemoteMobileCommand } from '#control/phones/commands'
import { executeExternalTrigger } from '#control/verbs'
import { programAudio } from '#live/media/program-audio'
import { switcher } from '#live/switcher/switcher'
import { runAsked } from '#live/windows/ask-main'
import { goLiveWithSlideItem } from '#live/worship/go-live'
import { chance } from '#model/basics/chance'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { noLogo } from '#model/scenes/logo-source'
import { actions } from '#state/actions'
import { on } from '#state/hub'
import { pressedHere, pressedInSecond, pressedOutside } from '#state/press'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { ANNOUNCEMENT, files, things } from './things.js'

/** @typedef {import('./things.js').Air} Air */
/** @typedef {import('./things.js').What} What */

const scene = (/** @type {string} */ id, isOverlay = false) => ({
  id,
  name: id,
  isOverlay,
  layers: isOverlay ? [] : [createBaseSolidLayer('#224466')],
})

const slides = ['uno', 'dos', 'tres'].map((text) => ({ tag: '', text, isBlank: false, metaTags: {} }))
const dataUrl = 'data:image/gif;base64,R0lGODlhAQABAAAAACw='

const ofKind = (/** @type {string} */ kind) =>
  Object.entries(things).flatMap(([name, thing]) => (thing.kind === kind ? name : []))

/** @returns {import('#model/media/media-records').MediaBankItem} */
function clip(/** @type {string} */ name, /** @type {string} */ url) {
  const thing = things[/** @type {keyof typeof things} */ (name)] ?? { kind: 'photo' }
  const isShort = name === 'short film'
  const isPicture = thing.kind === 'photo' || thing.kind === 'pinned'
  return {
    id: name,
    name,
    url,
    mediaType: thing.kind === 'film' ? 'video' : thing.kind === 'track' ? 'audio' : 'image',
    folder: name === ANNOUNCEMENT ? 'Avisos' : 'General',
    loopItem: !isPicture && !isShort,
    trimOut: isShort ? 0.05 : 1,
    audioEnabled: !('sounds' in thing) || thing.sounds,
    pinAsOverlay: thing.kind === 'pinned',
  }
}

/** All that has been on air. @type {Set<unknown>} */
const came = new Set()
on(['playlist', 'worship', 'decks', 'onAir', 'carousel'], () => {
  for (const name of Object.values(onAir())) came.add(name)
})

/** Files with addresses of their own for each course, so that none of them is there already. */
export function prepare(/** @type {Record<string, string>} */ addresses) {
  Object.assign(state, {
    videoLoopsBank: files.map((name) => clip(name, addresses[name] ?? '')),
    savedCarousels: [{ id: 'carousel', name: 'carousel', folder: 'Avisos', imgDurationSec: 600 }],
    presets: [...['start', ...ofKind('scene')].map((id) => scene(id)), scene('overlay', true)],
    songsDb: ofKind('song').map((id) => ({ id, title: id, slides })),
    presentationsDb: ofKind('deck').map((id) => ({
      id,
      title: id,
      kindBadge: 'PDF',
      createdAt: 0,
      slideCount: 3,
      slides: slides.map(({ text }, index) => ({ index, label: text, dataUrl })),
    })),
    logoSource: { ...noLogo(), type: 'preset', scene: scene('logo') },
    closeSongGoToLogo: false,
    extPresetAutoTake: true,
  })
  came.clear()
}

export const read = () => ({ air: onAir(), came: [...came], isSilent: isTrackSilent() })

function isTrackSilent() {
  const { player } = programAudio
  return state.isProgramAudioOnAir && (!player || player.paused || player.muted || player.volume === 0)
}

/** @returns {Air} */
function onAir() {
  const { liveWorshipState: text, livePresentationState: deck, folderSlideshowState: carousel } = state
  const film = state.isEventVideoOnAir ? state.activePgmVideoItem : undefined
  return {
    scene: state.liveProgramPresetId,
    black: state.isBlackout,
    logo: state.isLogoMode,
    overlay: state.activeOverlayIds.includes('overlay'),
    text: text.active && !text.closing ? text.refId : '',
    deck: deck.active && !deck.closing ? deck.presId : '',
    film: film?.name ?? '',
    isHeard: film !== undefined && film?.audioEnabled !== false && state.programVideoEl?.muted !== true,
    picture: (state.isEventImageOnAir && state.activePgmImageItem?.name) || '',
    track: (state.isProgramAudioOnAir && state.activePgmAudioItem?.name) || '',
    carousel: carousel.active ? (carousel.carouselId ?? '') : '',
  }
}

const songOf = (/** @type {string} */ id) => state.songsDb.find((song) => song.id === id)
const clipOf = (/** @type {string} */ id) => state.videoLoopsBank.find((item) => item.id === id)

/** Milliseconds until the main console hears of the second one's presses. */
const HEARD_LATE = 80

/** What the buttons and keys of a console call. @returns {[action: string, ...args: unknown[]]} */
function callOf(/** @type {What} */ what) {
  switch (what in things ? things[/** @type {keyof typeof things} */ (what)].kind : what) {
    case 'song':
      return ['song']
    case 'deck':
      return ['goLiveWithPresentation', what]
    case 'scene':
      return ['takeScene', what]
    case 'carousel':
      return ['launchMediaObjectToLive', { ...state.savedCarousels[0], carouselId: what, mediaType: 'carousel' }]
    case 'slide':
      return ['jumpToWorshipSlide', (state.liveWorshipState.slideIdx + 1) % 3]
    case 'overlay':
      return ['toggleOverlay', 'overlay', { isStacked: true }]
  }
  return hands[what] ?? ['launchMediaObjectToLive', clipOf(what)]
}

/** @type {Partial<Record<What, [action: string, ...args: unknown[]]>>} */
const hands = {
  'next slide': ['stepWorshipSlide', 1],
  blackout: ['toggleBlackout'],
  logo: ['toggleLogo'],
  panic: ['panicCleanAllAndGoToLogo'],
  'stop film': ['stopLiveProgramVideo'],
  'stop track': ['stopLiveProgramAudio'],
  'stop picture': ['clearLiveImage'],
  'stop carousel': ['stopFolderSlideshow'],
  'close song': ['closeLiveWorshipSong'],
  'close deck': ['closeLivePresentation'],
}

/** These are not told who pressed. */
const untold = ['stepWorshipSlide', 'stopLiveProgramAudio', 'clearLiveImage', 'closeLivePresentation']

/** @type {Partial<Record<string, (...args: any[]) => unknown>>} */
const offered = actions

function byHand(/** @type {import('#state/press').Press} */ press, /** @type {What} */ what) {
  const [action, ...args] = callOf(what)
  if (action === 'song') goLiveWithSlideItem(press, songOf(what))
  else offered[action]?.(...(untold.includes(action) ? [] : [press]), ...args)
}

/** What the second console does there and tells, or has the main one do. */
function bySecond(/** @type {What} */ what) {
  const at = chance.monotonic()
  const { isLogoMode, isBlackout } = state
  const [action, ...args] = callOf(what)
  const isText = action === 'song' || action === 'jumpToWorshipSlide'
  setTimeout(() => {
    if (isText) byHand(pressedInSecond(showStatusHint, { at }), what)
    else runAsked({ action, args, at, seen: { isLogoMode, isBlackout }, switcher })
  }, HEARD_LATE)
}

/** What a phone sends. @returns {[cmd: string, args?: Record<string, unknown>] | undefined} */
function tapOf(/** @type {What} */ what, /** @type {Air} */ { black, logo, overlay, film, picture, track, carousel }) {
  switch (what in things ? things[/** @type {keyof typeof things} */ (what)].kind : what) {
    case 'song':
      return ['song_go_live', { id: what, type: 'song' }]
    case 'deck':
      return ['pres_start', { presId: what }]
    case 'scene':
      return ['preset_live', { id: what }]
    case 'carousel':
      return ['media_trigger', { id: what, kind: 'carousel', seen: carousel === what }]
    case 'film':
    case 'track':
    case 'photo':
    case 'pinned':
      return ['media_trigger', { id: what, seen: [film, picture, track].includes(what) }]
    case 'slide':
      return ['slide_jump', { idx: (state.liveWorshipState.slideIdx + 1) % 3 }]
    case 'next slide':
      return ['slide_next']
    case 'blackout':
      return ['blackout', { seen: black }]
    case 'logo':
      return ['logo', { seen: logo }]
    case 'overlay':
      return ['overlay_toggle', { id: 'overlay', seen: overlay }]
    case 'panic':
      return ['panic_clean']
    case 'stop all media':
      return ['pgm_vid_stop']
    case 'close song':
      return ['slide_close']
    case 'close deck':
      return ['pres_close']
  }
  return undefined
}

/** What other programs send, by HTTP or OSC. @type {Partial<Record<What, [verb: string, arg?: string]>>} */
const calls = {
  blackout: ['blackout'],
  logo: ['logo'],
  overlay: ['overlay', 'overlay'],
  scene: ['preset', 'scene'],
  'other scene': ['preset', 'other scene'],
  'next slide': ['slide_next'],
}

/** What a press is about. Where that is '', there is no such button. @type {Partial<Record<What, (air: Air) => unknown>>} */
const aims = {
  blackout: ({ black }) => black,
  logo: ({ logo }) => logo,
  overlay: ({ overlay }) => overlay,
  slide: ({ text }) => text,
  'next slide': ({ text }) => text,
  // Also what still loads to follow it.
  'stop film': ({ film }) => film && 'any',
  'stop track': ({ track }) => track && 'any',
  'stop picture': ({ picture }) => picture,
  'stop carousel': ({ carousel }) => carousel,
  'stop all media': ({ film, picture, track }) => film + picture + track && 'any',
  'close song': ({ text }) => text,
  'close deck': ({ deck }) => deck,
}

/**
 * Answers what this console showed when it was pressed; nothing where there was no such button. Whoever saw
 * `before` means to change only that.
 * @returns {Air | undefined}
 */
export function press(
  /** @type {What} */ what,
  /** @type {import('./things.js').Who} */ who,
  /** @type {Air | undefined} */ before,
) {
  const seen = onAir()
  const aim = aims[what]
  if (aim && (aim(seen) === '' || (before && aim(before) !== aim(seen)))) return undefined
  if (who === 'phone') {
    const tap = tapOf(what, seen)
    if (!tap) return undefined
    executeRemoteMobileCommand(...tap)
  } else if (who === 'network') {
    const call = calls[what]
    if (!call) return undefined
    executeExternalTrigger(pressedOutside(), ...call)
  } else if (what === 'stop all media') return undefined
  else if (who === 'second' && !state.IS_COMPANION_CONTROL_WIN) bySecond(what)
  else byHand(pressedHere(), what)
  return seen
}

/** Takes everything off the air. */
export function clear() {
  const press = pressedHere()
  actions.panicCleanAllAndGoToLogo?.(press)
  if (state.isLogoMode) actions.toggleLogo?.(press)
  if (state.isBlackout) actions.toggleBlackout?.(press)
  actions.takeScene?.(press, 'start')
}
