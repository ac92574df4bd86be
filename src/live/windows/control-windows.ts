import { endRun } from '#live/carousel/run'
import { leaveAirToDeckElsewhere } from '#live/decks/close'
import { emitLivePresentationSync } from '#live/decks/tell'
import { leaveAirToOtherConsole } from '#live/media/other-console'
import { setMaster } from '#live/screens/edit-screens'
import { endBlackout, endLogo } from '#live/switcher/cover'
import { goesOnAir, moveOn } from '#live/switcher/off-air'
import { setMasterOverlays, showOverlays, turnOffAllOverlays } from '#live/switcher/overlays'
import { pressForSecond } from '#live/switcher/press-together'
import { elsewhere } from '#live/switcher/stop-media'
import { fadeOutTime } from '#live/switcher/switcher'
import { isPreviewNew } from '#live/switcher/take'
import { followAirInPreview, takeForSecond } from '#live/switcher/take-for-second'
import { followSongInPreview } from '#live/worship/edit-song'
import { wordsAreJoined, wordsComeFromThere } from '#live/worship/written-by-both'
import {
  type Ask,
  type CompanionCommand,
  type CompanionSyncWorship,
  type Covers,
  LIVE_SYNC_CHANNEL,
  type LiveSyncMessage,
  type StateUpdate,
} from '#model/desk/messages'
import { mirroredFields, mirroredTopics } from '#model/desk/state-fields'
import { followCountdown } from '#model/scenes/countdown'
import { logoOf } from '#outputs/window/merge-update'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { store } from '#state/store'
import { withScenesOfThisRun } from '#state/take-over'
import { runAsked } from './ask-main'
import { onMessage } from './channel'
import { keepOnAir } from './kept-on-air'
import { broadcastState, post, scheduleLightBroadcastState, textIsKnown } from './live-sync'

/** Whoever is the second console has this lock, until it is closed or breaks down. */
const LOCK = 'second console'

/** Joins the other windows: the main console answers and obeys, the second one follows. Answers once all have been told. */
export async function joinLiveSync(): Promise<void> {
  onMessage((message) => {
    if (leaveAirToOtherConsole(message) && state.folderSlideshowState.active) {
      // The next announcement would cover what has come from there, also one that loads already.
      endRun()
      moveOn()
    }
    if (message.type === 'PRES_SYNC') leaveAirToDeckElsewhere(message.state)
    if (message.type === 'REQUEST_FULL_SYNC') answerFullSync()
    if (state.IS_COMPANION_CONTROL_WIN) {
      if (message.type === 'STATE_UPDATE') mirror(message)
      else if (message.type === 'PANIC') goesOnAir('panicElsewhere')
      else if (message.type === 'MAIN_STARTS') answerStart()
    } else if (message.type === 'COMPANION_CMD') {
      obey(message)
    } else if (message.type === 'COMPANION_SYNC_WORSHIP') {
      takeOverText(message)
    }
  })
  store.onChange((_keys, elsewhere) => {
    if (!elsewhere) return
    followSongInPreview()
    if (state.IS_COMPANION_CONTROL_WIN) return
    wordsAreJoined()
    // The second console may have stored a scene that is on air.
    scheduleLightBroadcastState()
  })
  if (!state.IS_COMPANION_CONTROL_WIN) {
    await announceStart()
    return
  }
  void navigator.locks?.request(LOCK, () => new Promise(() => {}))
  post({ type: 'REQUEST_FULL_SYNC' })
  addEventListener('pagehide', endVideoWithWindow)
}

/** Outputs would keep the last frame of the second console's video. Its messenger closes with it, too early to tell them. */
function endVideoWithWindow(): void {
  if (!state.isEventVideoOnAir) return
  const message: LiveSyncMessage = { type: 'VIDEO_SYNC', active: false, fadeOutMs: fadeOutTime() }
  new BroadcastChannel(LIVE_SYNC_CHANNEL).postMessage(message)
  state.isEventVideoOnAir = false
  keepOnAir()
}

/** Outputs outlive a console that starts anew, and would go on showing what it played before. */
export async function announceStart(): Promise<void> {
  broadcastState()
  const { held = [] } = (await navigator.locks?.query()) ?? {}
  if (held.some(({ name }) => name === LOCK)) post({ type: 'MAIN_STARTS' })
  else endWhatNobodyPlays()
}

/** The main console forgot what plays here when it ended. It hears of that first, and then takes away what neither plays. */
function answerStart(): void {
  answerFullSync()
  post({ type: 'COMPANION_CMD', cmd: 'end_the_rest' })
}

/** Windows go on with nothing but what a console plays. */
export function endWhatNobodyPlays(): void {
  // What comes back after a crash has never left them.
  if (!state.isEventVideoOnAir && !elsewhere.video) post({ type: 'VIDEO_SYNC', active: false })
  if (!state.isProgramAudioOnAir && !elsewhere.audio) post({ type: 'AUDIO_SYNC', active: false })
  if (!state.isEventImageOnAir && !elsewhere.image) post({ type: 'IMAGE_SYNC', active: false })
  post({ type: 'LIVE_FRAME_SYNC', active: false })
  if (!elsewhere.deck) emitLivePresentationSync()
}

/** The whole state, which only the main console tells, and then what plays. */
function answerFullSync(): void {
  if (!state.IS_COMPANION_CONTROL_WIN) broadcastState()
  if (state.isEventVideoOnAir) actions.emitLiveProgramVideoSync?.()
  if (state.isEventImageOnAir) actions.emitLiveProgramImageSync?.()
  if (state.isProgramAudioOnAir) actions.emitLiveProgramAudioSync?.()
  if (state.livePresentationState.active) emitLivePresentationSync()
}

function obey(command: CompanionCommand): void {
  switch (command.cmd) {
    case 'take_preset':
      // Without the scene the take would put on air whatever stands in preview; the answer tells what is there instead.
      if (!command.scene && !state.presets.some(({ id }) => id === command.presetId)) {
        broadcastState()
        return
      }
      if (command.goLive) takeForSecond(command.presetId, command.scene)
      else actions.preparePresetInPreview?.(command.presetId)
      return
    case 'toggle_overlay':
      showOverlays(command.activeOverlayIds ?? [])
      followCountdown(state, command.countdownSync)
      broadcastState()
      return
    case 'set_countdown':
      followCountdown(state, command.countdownSync)
      broadcastState()
      return
    case 'set_master_overlays':
      setMasterOverlays(command.enabled)
      return
    case 'clear_overlays':
      turnOffAllOverlays()
      return
    case 'set_master':
      setMaster(command.changes)
      return
    case 'ask':
      answer(command)
      return
    case 'uncover':
      command.from === 'logo' ? endLogo() : endBlackout()
      return
    case 'end_the_rest':
      endWhatNobodyPlays()
  }
}

const coverOf: Partial<Record<string, keyof Covers>> = { toggleLogo: 'isLogoMode', toggleBlackout: 'isBlackout' }

/** Who had not seen yet what is on air meant the same as the other operator. */
function answer(ask: Ask): void {
  const cover = coverOf[ask.action]
  if (cover && ask.seen[cover] !== state[cover]) broadcastState()
  else pressForSecond(() => runAsked(ask))
}

function takeOverText({ liveWorshipState }: CompanionSyncWorship): void {
  const wasActive = state.liveWorshipState.active
  if (liveWorshipState.slides) wordsComeFromThere()
  state.liveWorshipState = { ...state.liveWorshipState, ...liveWorshipState }
  raise('worship')
  broadcastState()
  if (!wasActive && state.liveWorshipState.active) goesOnAir('textOf2ndConsole')
}

/** The second console shows what the main one has on air. Stored scenes reach it by the store: here they may be older than its own. */
function mirror(update: StateUpdate): void {
  const hadText = state.liveWorshipState.active
  const isPrepared = isPreviewNew() || state.variantsFollow === 'preview'
  Object.assign(state, Object.fromEntries(mirroredFields.map((field) => [field, update[field]])), {
    liveProgramPresetId: update.programScene.id,
    presets: withScenesOfThisRun(state.presets, update.presets),
  })
  if (update.logoDataUrl !== undefined) state.logoSource = { ...logoOf(update, state.logoSource), label: 'Logo' }
  textIsKnown()
  if (!isPrepared && isPreviewNew()) followAirInPreview()
  if (!hadText && state.liveWorshipState.active && state.folderSlideshowState.active) actions.stopFolderSlideshow?.()
  followCountdown(state, update.countdownSync)
  raise(...mirroredTopics, 'presets', 'setlists')
}
