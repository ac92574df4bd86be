import { getSelectedPresentationDeck } from '#library/decks/decks'
import { ownSettings } from '#library/media/clip-settings'
import { getCurrentlyEditedMediaObject } from '#library/media/open-item'
import { deckOnAir } from '#live/decks/show-slide'
import { withDeckOf } from '#live/decks/with-deck'
import { typeOf } from '#live/media/is-on-air'
import { findMedia } from '#live/media/launch'
import { chance } from '#model/basics/chance'
import type { Ask } from '#model/desk/messages'
import type { MediaPlaylistEntry } from '#model/media/media-records'
import { noticeOperations } from '#model/notices/notice-operations'
import { stageOperations } from '#model/stage/stage-operations'
import { type Actions, actions, type MainActions } from '#state/actions'
import { state } from '#state/state'
import { post } from './live-sync'

const all = <Operations extends object>(operations: Operations) =>
  Object.fromEntries(Object.keys(operations).map((name) => [name, true])) as Record<keyof Operations, true>

const asked: Record<keyof MainActions, true> = {
  toggleLogo: true,
  toggleBlackout: true,
  flash: true,
  panicCleanAllAndGoToLogo: true,
  closeLiveWorshipSong: true,
  stepWorshipSlide: true,
  toggleHideMainLyrics: true,
  setMasterOverlays: true,
  turnOffAllOverlays: true,
  addToCountdown: true,
  scrubCountdown: true,
  pauseCountdown: true,
  restartCountdown: true,
  launchMediaObjectToLive: true,
  loadVideoAhead: true,
  connectCamera: true,
  stopLiveProgramVideo: true,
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
  startSavedCarouselLive: true,
  stepCarousel: true,
  stopFolderSlideshow: true,
  goLiveWithPresentation: true,
  jumpToPresentationSlide: true,
  stepPresentationSlide: true,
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
const inFull: { [A in Asked]?: (...args: Parameters<Actions[A]>) => Parameters<Actions[A]> } = {
  launchMediaObjectToLive: (object, force) => [asSetHere(object), force],
  goLiveWithPresentation: (presId, slide) => [presId || shownDeck(), slide],
  jumpToPresentationSlide: (index, presId, goLive) => [index, presId || shownDeck(), goLive],
}

/** Without a deck on air, its slides are stepped in this console's preview. */
const isForPreview: { [A in Asked]?: (...args: Parameters<Actions[A]>) => boolean } = {
  jumpToPresentationSlide: (_, presId, goLive) => !goLive && deckOnAir()?.id !== (presId || shownDeck()),
  stepPresentationSlide: () => !deckOnAir(),
}

type Run = (...args: unknown[]) => unknown

function asking(action: Asked): Run {
  const runHere = actions[action] as Run | undefined
  const isHere = isForPreview[action] as Run | undefined
  const tell = (inFull[action] ?? ((...args: unknown[]) => args)) as (...args: unknown[]) => unknown[]
  return (...args) => {
    if (isHere?.(...args)) return runHere?.(...args)
    const { isLogoMode, isBlackout } = state
    const seen = { isLogoMode, isBlackout }
    post({ type: 'COMPANION_CMD', cmd: 'ask', action, args: tell(...args), at: chance.wallClock(), seen })
    return true
  }
}

/** In the second console: from now on these actions run in the main one. */
export function askMainConsole(): void {
  Object.assign(actions, Object.fromEntries(names.map((action) => [action, asking(action)])))
}

/** In the main console: does what the second one asks for. */
export function runAsked({ action, args }: Pick<Ask, 'action' | 'args'>): void {
  const name = names.find((each) => each === action)
  const run = name && (actions[name] as Run | undefined)
  // One that was imported there a moment ago may have to be read first.
  if (name === 'goLiveWithPresentation') withDeckOf(String(args[0]), '', () => run?.(...args))
  else run?.(...args)
}
