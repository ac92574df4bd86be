/*
 * Turns a command name and unchecked arguments from a phone into what the desk's own controls do.
 * The name is looked up in one table, whose entries check the arguments they need and, for
 * switches, compare what the phone had seen with how things stand now. A tap whose target is gone
 * or whose view is out of date changes nothing, yet it is still answered, so the phone does not
 * wait in vain. Handlers that load something return its promise, and the answer then waits for it.
 * State is read at the moment of the tap, not when the table is built.
 */
import { versionInUse } from '#library/bible/versions'
import { itemsNow } from '#library/setlists/setlists'
import { findSong } from '#library/songs/song-library'
import { isCarouselOnAir, isMediaOnAir } from '#live/media/is-on-air'
import { comingFor } from '#live/media/on-its-way'
import { triggerMasterEventItem } from '#live/running-order/fire-item'
import { isSetlistItemCurrentlyOnAir } from '#live/running-order/on-air'
import { takeOnAir } from '#live/switcher/take'
import { goLiveWithSlideItem } from '#live/worship/go-live'
import { goLiveWithBibleVerse, previewBibleVerse } from '#live/worship/verses'
import type { PhoneCommands } from '#model/phones/phone-commands'
import { actions } from '#state/actions'
import { type Press, pressedOutside } from '#state/press'
import { state } from '#state/state'
import { answerTap } from './answered-taps'
import { findPassage } from './find-passage'
import { isTimerRunning, isVideoPlaying } from './snapshot'

/** From the network: whatever a phone has sent. */
type Args = Readonly<Record<string, unknown>>
/** Answers a promise where something has to load. */
type Command = (press: Press, args: Args) => unknown

/**
 * Anything that is not a string becomes empty, so callers need only one test for missing, blank
 * and malformed values.
 */
const text = (value: unknown): string => (typeof value === 'string' ? value.trim() : '')

/** For commands that mean nothing without this argument. */
const withText =
  (name: string, run: (press: Press, value: string, args: Args) => unknown): Command =>
  (press, args) => {
    const value = text(args[name])
    return value ? run(press, value, args) : undefined
  }

const withNumber =
  (name: string, run: (press: Press, value: number, args: Args) => unknown): Command =>
  (press, args) => {
    const value = args[name]
    // Refuses '2', 2.5 and NaN, but lets 0 through, which is the first place or slide. Negative
    // integers pass too, so the range is left to the handler.
    return Number.isInteger(value) ? run(press, value as number, args) : undefined
  }

/** Two people who press at once mean the same: who had not seen yet what is on air would take it off again. */
const isAsSeen = ({ seen }: Args, now: boolean | number): boolean => typeof seen !== typeof now || seen === now

const toggle =
  (now: () => boolean | number, act: (press: Press) => void): Command =>
  (press, args) => {
    // With black off, two taps that both say false switch it once: the second finds true and is
    // dropped. A tap without seen always acts, since there is nothing to compare.
    if (isAsSeen(args, now())) act(press)
  }

/** The setlist may have been sorted since the phone has drawn it. */
function fireItem(press: Press, place: number, args: Args): unknown {
  const items = itemsNow()
  const id = text(args.id)
  // The id decides when there is one. If it is not found, the place is not used instead, because
  // another item may stand there by now.
  const item = id ? items.find((each) => each.id === id) : items[place]
  if (!item || !isAsSeen(args, isSetlistItemCurrentlyOnAir(item))) return undefined
  // Hands back what the item returns, so that one that loads delays the answer to the tap.
  return triggerMasterEventItem(press, item, { goLive: true, stay: true })
}

function putSongOnAir(press: Press, id: string, { type }: Args): void {
  const kind = type === 'text' ? 'text' : 'song'
  // The list that the phone named is searched first, then both, so an id is found even with a
  // missing or wrong type. Any type but 'text' counts as a song.
  const found = findSong(kind, id) ?? findSong('song', id) ?? findSong('text', id)
  if (found) goLiveWithSlideItem(press, found, kind)
}

function showPassage(press: Press, query: string, { goLive }: Args): void {
  const verses = findPassage(query)
  // A query that finds nothing leaves both program and preview as they are.
  if (verses.length === 0) return
  // Only a real true goes on air; a missing value or the text 'true' leads to the preview.
  if (goLive === true) goLiveWithBibleVerse(press, verses, versionInUse())
  else previewBibleVerse(verses, versionInUse())
}

function jumpInDeck(press: Press, slide: number, { presId }: Args): void {
  const { presentationsDb, livePresentationState } = state
  const isThere = (id: unknown) => presentationsDb.some((deck) => deck.id === id)
  // What a phone names and is gone must not bring another deck on air.
  const last = isThere(livePresentationState.presId) ? livePresentationState.presId : presentationsDb[0]?.id
  // A named deck comes first, then the one on air if the library still has it, then the first of
  // the library. With an empty library there is no id and nothing happens.
  const id = text(presId) || last
  if (id && isThere(id)) actions.jumpToPresentationSlide?.(press, slide, id, true)
}

function launchMedia(press: Press, id: string, args: Args): unknown {
  if (args.kind === 'carousel') return switchCarousel(press, id, args)
  const item = state.videoLoopsBank.find((each) => each.id === id)
  // An unknown id or an outdated view ends the chain before the launch. Otherwise the promise of
  // the launch is returned, and the tap is answered after it.
  return item && isAsSeen(args, isMediaOnAir(item)) && actions.launchMediaObjectToLive?.(press, item)
}

function switchCarousel(press: Press, id: string, args: Args): void {
  if (!isAsSeen(args, isCarouselOnAir(id))) return
  // One that is on air can be stopped even if it is no longer among the saved ones; starting needs
  // a saved one.
  if (isCarouselOnAir(id)) actions.stopFolderSlideshow?.(press)
  else if (state.savedCarousels.some((carousel) => carousel.id === id)) actions.startSavedCarouselLive?.(press, id)
}

const playOrPause = toggle(isVideoPlaying, () => actions.playOrPauseProgramVideo?.())

/** A phone that has not seen yet what it launched means that. */
function playOrPauseVideo(press: Press, args: Args): unknown {
  const coming = args.seen === undefined ? comingFor('video') : undefined
  // Waiting for the load matters: only then does isVideoPlaying tell of the launched film, and not
  // of what was there before. If the load fails, nothing is toggled.
  return coming ? coming.loading.then(() => playOrPause(press, args)) : playOrPause(press, args)
}

function toggleNotice(_press: Press, { kind, value, visible }: Args): void {
  if (kind === 'vehicles' || kind === 'kids') {
    actions.handleIncomingRemoteRoleTrigger?.(kind, text(value), visible === true)
  } else if (kind === 'ticker') {
    // New words are set before the visibility, so the ticker does not appear with the old ones. An
    // empty value keeps the words it has.
    if (text(value)) actions.editNotice?.('ticker', { text: text(value) })
    actions.toggleNotice?.('ticker', visible === true)
  }
}

function toggleStageMessage(_press: Press, { text: message, visible }: Args): void {
  if (text(message)) actions.editStageMessage?.({ text: text(message) })
  // Anything but true hides the message, also when the phone sends no visible at all.
  actions.toggleStageMessage?.(visible === true)
}

/** The operator has chosen how much one press is. */
export const stepStageTimer = (sign: number): void =>
  actions.adjustStageTimerSec?.(sign * 60 * state.stageTimerStepMins)

function switchOverlay(press: Press, id: string, args: Args): void {
  // The id of an ordinary scene is refused here, since it must not be switched as an overlay.
  const isThere = state.presets.some((preset) => preset.id === id && preset.isOverlay)
  if (isThere && isAsSeen(args, state.activeOverlayIds.includes(id))) actions.toggleOverlay?.(press, id)
}

const isInstalled = (version: string) => state.BIBLE_VERSIONS_LIST.includes(version)

/** Another song may have come on air since the phone has drawn its slides. */
const isTextThere = (refId: unknown) => !text(refId) || refId === state.liveWorshipState.refId

/**
 * The type demands an entry for each key of PhoneCommands, so a command added there does not
 * compile until it is handled here.
 */
const commands: Readonly<Record<keyof PhoneCommands, Command>> = {
  take: toggle(takeOnAir, (press) => actions.takePreviewToProgram?.(press)),
  logo: toggle(
    () => state.isLogoMode,
    (press) => actions.toggleLogo?.(press),
  ),
  blackout: toggle(
    () => state.isBlackout,
    (press) => actions.toggleBlackout?.(press),
  ),
  // A flash has no lasting state to compare, so each tap gives one.
  flash: () => actions.flash?.(),
  overlays_master: toggle(
    () => state.masterOverlaysEnabled,
    () => actions.setMasterOverlays?.(!state.masterOverlaysEnabled),
  ),
  panic_clean: (press) => actions.panicCleanAllAndGoToLogo?.(press),
  setlist_trigger: withNumber('idx', fireItem),
  overlay_toggle: withText('id', switchOverlay),
  preset_live: withText('id', (press, id) => actions.takeScene?.(press, id)),

  song_go_live: withText('id', putSongOnAir),
  // Steps are relative and are not checked against seen: two people who tap once each ask for two
  // steps.
  slide_next: () => actions.stepWorshipSlide?.(1),
  slide_prev: () => actions.stepWorshipSlide?.(-1),
  slide_jump: withNumber(
    'idx',
    (press, idx, { refId }) => isTextThere(refId) && actions.jumpToWorshipSlide?.(press, idx),
  ),
  slide_hide_f9: toggle(
    () => state.liveWorshipState.hideMainText,
    () => actions.toggleHideMainLyrics?.(),
  ),
  slide_close: (press) => actions.closeLiveWorshipSong?.(press),
  bible_version: withText('ver', (_press, ver) => isInstalled(ver) && actions.switchLiveBibleVersion?.(ver)),
  bible_query_go: withText('query', showPassage),

  pres_next: (press) => actions.stepPresentationSlide?.(press, 1),
  pres_prev: (press) => actions.stepPresentationSlide?.(press, -1),
  pres_close: () => actions.closeLivePresentation?.(),
  pres_start: withText('presId', (press, id, { slideIdx }) =>
    actions.goLiveWithPresentation?.(press, id, Math.trunc(Number(slideIdx)) || 0),
  ),
  pres_goto: withNumber('slideIdx', jumpInDeck),

  media_trigger: withText('id', launchMedia),
  pgm_vid_playpause: playOrPauseVideo,
  pgm_vid_restart: () => actions.restartProgramVideo?.(),
  pgm_vid_stop: (press) => actions.goesOnAir?.(press, 'endOfMedia'),

  notice_toggle: toggleNotice,
  stage_timer_playpause: toggle(isTimerRunning, () => actions.playOrPauseStageTimer?.()),
  stage_timer_stop: () => actions.stopAndDisableStageTimer?.(),
  stage_timer_add: withNumber('sec', (_press, sec) => stepStageTimer(sec < 0 ? -1 : 1)),
  stage_msg_toggle: toggleStageMessage,
}

/** Does what was tapped on a phone, as the desk's own control would. */
export function executeRemoteMobileCommand(cmd: string, args: Args = {}): void {
  // Object.hasOwn keeps inherited names such as 'constructor' out. The command runs before
  // answerTap is called, so if it throws, the tap is not noted as answered.
  if (Object.hasOwn(commands, cmd)) answerTap(args.tap, commands[cmd as keyof PhoneCommands](pressedOutside(), args))
}
