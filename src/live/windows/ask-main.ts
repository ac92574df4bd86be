import { getSelectedPresentationDeck } from '#library/decks/decks'
import { ownSettings } from '#library/media/clip-settings'
import { getCurrentlyEditedMediaObject } from '#library/media/open-item'
import { deckOnAir } from '#live/decks/show-slide'
import { withDeckOf } from '#live/decks/with-deck'
import { typeOf } from '#live/media/is-on-air'
import { findMedia } from '#live/media/launch'
import { pressForSecond } from '#live/switcher/press-together'
import { switcher, withSwitcher } from '#live/switcher/switcher'
import { takesFromSecond } from '#live/switcher/take-from-second'
import type { Ask, Covers } from '#model/desk/messages'
import type { MediaPlaylistEntry } from '#model/media/media-records'
import { noticeOperations } from '#model/notices/notice-operations'
import { stageOperations } from '#model/stage/stage-operations'
import { actions, type MainActions, type Presses } from '#state/actions'
import { askedBy, type Press, pressedHere, pressedInSecond } from '#state/press'
import { state } from '#state/state'
import { broadcastState, post } from './live-sync'

const all = <Operations extends object>(operations: Operations) =>
  Object.fromEntries(Object.keys(operations).map((name) => [name, true])) as Record<keyof Operations, true>

/** These are told first who pressed. */
const presses: Record<keyof Presses, true> = {
  takeScene: true,
  toggleOverlay: true,
  turnOffAllOverlays: true,
  toggleLogo: true,
  toggleBlackout: true,
  panicCleanAllAndGoToLogo: true,
  goesOnAir: true,
  closeLiveWorshipSong: true,
  goLiveWithPresentation: true,
  jumpToPresentationSlide: true,
  stepPresentationSlide: true,
  launchMediaObjectToLive: true,
  connectCamera: true,
  stopLiveProgramVideo: true,
  startSavedCarouselLive: true,
  stepCarousel: true,
  stopFolderSlideshow: true,
}

const asked: Record<keyof MainActions, true> = {
  ...presses,
  setMaster: true,
  takeStep: true,
  tellEvent: true,
  flash: true,
  stepWorshipSlide: true,
  toggleHideMainLyrics: true,
  setMasterOverlays: true,
  addToCountdown: true,
  scrubCountdown: true,
  pauseCountdown: true,
  restartCountdown: true,
  loadVideoAhead: true,
  playOrPauseProgramVideo: true,
  restartProgramVideo: true,
  scrubProgramVideo: true,
  switchProgramVideoSound: true,
  switchProgramVideoLoop: true,
  chooseEndAction: true,
  stopLiveProgramAudio: true,
  playOrPauseProgramAudio: true,
  restartProgramAudio: true,
  scrubProgramAudio: true,
  switchProgramAudioLoop: true,
  clearLiveImage: true,
  editMediaOnAir: true,
  setMediaVolumeOnAir: true,
  closeLivePresentation: true,
  setDeckLook: true,
  loadSlideAhead: true,
  handleIncomingRemoteRoleTrigger: true,
  setNoticeRamp: true,
  mirrorNoticesToPrompter: true,
  hideAllNotices: true,
  ...all(noticeOperations),
  ...all(stageOperations),
}
const names = Object.keys(asked) as Asked[]

type Asked = keyof MainActions

/** Without the press, which each console has its own of. */
type ArgsOf<A extends Asked> = A extends keyof Presses
  ? Parameters<Presses[A]> extends [unknown, ...infer Args]
    ? Args
    : never
  : Parameters<MainActions[A]>

/** A clip as it is set here. */
function asSetHere(object: MediaPlaylistEntry | string | undefined): MediaPlaylistEntry | undefined {
  const item = typeof object === 'string' ? findMedia(object) : object
  if (!item || item.mediaType === 'carousel') return item
  if (typeOf(item) !== 'image') actions.pauseMediaPreview?.()
  const isOpen = item.id === getCurrentlyEditedMediaObject()?.id
  return { ...item, ...(isOpen && ownSettings(state.mediaPvwTransform)) }
}

const shownDeck = () => getSelectedPresentationDeck()?.id ?? ''

/** What the main one has to be told in place of what only this console knows. */
const inFull: { [A in Asked]?: (...args: ArgsOf<A>) => ArgsOf<A> } = {
  launchMediaObjectToLive: (object, force) => [asSetHere(object), force],
  goLiveWithPresentation: (presId, slide) => [presId || shownDeck(), slide],
  jumpToPresentationSlide: (index, presId, goLive) => [index, presId || shownDeck(), goLive],
}

/** Without a deck on air, its slides are stepped in this console's preview. */
const isForPreview: { [A in Asked]?: (...args: ArgsOf<A>) => boolean } = {
  jumpToPresentationSlide: (_, presId, goLive) => !goLive && deckOnAir()?.id !== (presId || shownDeck()),
  stepPresentationSlide: () => !deckOnAir(),
}

/** A slider that shows what the main console has would jump back under the hand. */
const alsoHere: readonly Asked[] = ['setMaster']

type Run = (...args: unknown[]) => unknown

function asking(action: Asked): Run {
  const runHere = actions[action] as Run | undefined
  const isHere = isForPreview[action] as Run | undefined
  const tell = (inFull[action] ?? ((...args: unknown[]) => args)) as (...args: unknown[]) => unknown[]
  return (...all) => {
    const args = action in presses ? all.slice(1) : all
    if (isHere?.(...args)) return runHere?.(...all)
    if (alsoHere.includes(action)) runHere?.(...all)
    const { isLogoMode, isBlackout } = state
    const seen = { isLogoMode, isBlackout }
    // A deck may have been read since.
    const { at } = action in presses ? (all[0] as Press) : pressedHere()
    const pressed = { at, seen, switcher: { ...switcher } }
    post({ type: 'COMPANION_CMD', cmd: 'ask', action, args: tell(...args), ...pressed })
    return true
  }
}

/** In the second console: from now on these actions run in the main one. */
export function askMainConsole(): void {
  Object.assign(
    actions,
    Object.fromEntries(names.map((action) => [action, asking(action)])),
    takesFromSecond(asking('takeScene')),
  )
}

const coverOf: Partial<Record<string, keyof Covers>> = { toggleLogo: 'isLogoMode', toggleBlackout: 'isBlackout' }

/** In the main console: does what the second one asks for. An operator who had not seen yet what is on air meant the same as the other one. */
export function runAsked({ action, args, at, seen, switcher: theirs }: Omit<Ask, 'cmd'>): void {
  const name = names.find((each) => each === action)
  const cover = coverOf[action]
  if (!name) return
  if (cover && seen[cover] !== state[cover]) {
    broadcastState()
    return
  }
  const press = pressedInSecond((text) => post({ type: 'REFUSAL', text }), { at })
  const act = () => pressForSecond(press, name, name in presses ? [press, ...args] : args)
  const run = () => withSwitcher(theirs, () => askedBy(press, act))
  // One that was imported there a moment ago may have to be read first.
  if (name === 'goLiveWithPresentation') withDeckOf(press, { id: String(args[0]) }, run)
  else run()
}
