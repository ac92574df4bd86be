import { followMovedLoops } from '#library/media/moved-loops'
import { emitLivePresentationSync } from '#live/decks/tell'
import { isPreviewNew } from '#live/switcher/take'
import { followAirInPreview } from '#live/switcher/take-from-second'
import { followSongInPreview } from '#live/worship/edit-song'
import { wordsAreJoined, wordsComeFromThere } from '#live/worship/written-by-both'
import { type CompanionSyncWorship, isAboutMedia, type LiveSyncMessage, type StateUpdate } from '#model/desk/messages'
import { mirroredFields, mirroredTopics, stateFields } from '#model/desk/state-fields'
import { followCountdown } from '#model/scenes/countdown'
import { logoOf } from '#outputs/window/merge-update'
import { actions } from '#state/actions'
import { beforeLeaving } from '#state/before-leaving'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { store } from '#state/store'
import { withScenesOfThisRun } from '#state/take-over'
import { runAsked } from './ask-main'
import { onMessage } from './channel'
import { followHall } from './hall'
import { keepOnAir } from './kept-on-air'
import { broadcastState, post, scheduleLightBroadcastState, textIsKnown } from './live-sync'
import { holdMainConsole } from './main-console'
import { obeyProgram } from './obey-program'
import { followDesk, tellDesk, tellDeskAlways } from './tell-desk'
import { keepSteps, stepsAreStored } from './tell-step'

/** Joins the other windows: the main console answers and obeys, the second one follows. */
export function joinLiveSync(): void {
  // The next page puts on air what the host knows.
  if (!state.IS_COMPANION_CONTROL_WIN) beforeLeaving(keepOnAir)
  onMessage((message) => (state.IS_COMPANION_CONTROL_WIN ? follow(message) : answer(message)))
  store.onChange((keys, elsewhere) => {
    if (!elsewhere) {
      stepsAreStored(keys)
      return
    }
    keepSteps()
    followSongInPreview()
    if (state.IS_COMPANION_CONTROL_WIN) return
    wordsAreJoined()
    if (keys.includes(stateFields.presets.key)) followMovedLoops()
    // The second console may have stored a scene that is on air.
    scheduleLightBroadcastState()
  })
  if (state.IS_COMPANION_CONTROL_WIN) {
    post({ type: 'REQUEST_FULL_SYNC' })
    return
  }
  holdMainConsole()
  tellDeskAlways()
  announceStart()
}

function follow(message: LiveSyncMessage): void {
  switch (message.type) {
    case 'STATE_UPDATE':
      mirror(message)
      return
    case 'DESK_SYNC':
      followDesk(message)
      return
    case 'REFUSAL':
      actions.showAlert?.(message.text)
      return
    default:
      if (isAboutMedia(message)) followHall(message)
  }
}

function answer(message: LiveSyncMessage): void {
  if (message.type === 'REQUEST_FULL_SYNC') answerFullSync()
  else if (message.type === 'COMPANION_CMD') message.cmd === 'ask' ? runAsked(message) : obeyProgram(message)
  else if (message.type === 'COMPANION_SYNC_WORSHIP') takeOverText(message)
}

/** Outputs outlive a console that starts anew, and would go on showing what it played before. */
function announceStart(): void {
  broadcastState()
  // What comes back after a crash has never left them.
  if (!state.isEventVideoOnAir) post({ type: 'VIDEO_SYNC', active: false })
  if (!state.isProgramAudioOnAir) post({ type: 'AUDIO_SYNC', active: false })
  if (!state.isEventImageOnAir) post({ type: 'IMAGE_SYNC', active: false })
  post({ type: 'LIVE_FRAME_SYNC', active: false })
  emitLivePresentationSync()
  tellDesk()
}

/** The whole state, and then what plays. */
function answerFullSync(): void {
  broadcastState()
  if (state.isEventVideoOnAir) actions.emitLiveProgramVideoSync?.()
  if (state.isEventImageOnAir) actions.emitLiveProgramImageSync?.()
  if (state.isProgramAudioOnAir) actions.emitLiveProgramAudioSync?.()
  if (state.livePresentationState.active) emitLivePresentationSync()
  tellDesk()
}

function takeOverText({ liveWorshipState }: CompanionSyncWorship): void {
  if (liveWorshipState.slides) wordsComeFromThere()
  state.liveWorshipState = { ...state.liveWorshipState, ...liveWorshipState }
  raise('worship')
  broadcastState()
}

/** The second console shows what the main one has on air. Stored scenes reach it by the store: here they may be older than its own. */
function mirror(update: StateUpdate): void {
  const isPrepared = isPreviewNew() || state.variantsFollow === 'preview'
  Object.assign(state, Object.fromEntries(mirroredFields.map((field) => [field, update[field]])), {
    liveProgramPresetId: update.programScene.id,
    presets: withScenesOfThisRun(state.presets, update.presets),
  })
  if (update.logoDataUrl !== undefined) state.logoSource = { ...logoOf(update, state.logoSource), label: 'Logo' }
  textIsKnown()
  if (!isPrepared && isPreviewNew()) followAirInPreview()
  followCountdown(state, update.countdownSync)
  raise(...mirroredTopics, 'presets', 'setlists')
}
