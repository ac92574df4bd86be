/*
 * Holds the start of a console as an ordered table of named steps, and the function that goes
 * through it. boot settles which of the two consoles it is in, passes over the steps marked for
 * the other and calls the rest one after the other without waiting, so work begun with void or a
 * timer ends while later steps are already running. Steps hand things on through shared objects:
 * fillPage completes the page that drawings read, offerActions fills the table of actions, and
 * frame jobs are added above the step that starts the loop.
 */
import { followRules, tellRules } from '#control/automation/run-rules'
import { connectBridgeWithoutHost } from '#control/bridge-socket'
import { keepDriveInStep } from '#control/drive/sync'
import { obeyHost } from '#control/host-commands'
import { answerEmergencyKeys } from '#control/keys/emergency-keys'
import { answerFunctionKeys } from '#control/keys/function-keys'
import { learnKeys } from '#control/keys/learn-key'
import { answerLiveKeys } from '#control/keys/live-keys'
import { answerPreviewKey } from '#control/keys/preview-key'
import { connectAndBindWebMidiDevices } from '#control/midi/devices'
import { keepRelayTold } from '#control/phones/relay-exchange'
import { keepHostTold } from '#control/phones/tell-host'
import { prepareNextSurface } from '#draw/surface'
import { loadTypeFamilies } from '#draw/type-families'
import { prepareVideoPictures } from '#draw/video-picture'
import { loadMassiveBibleFromIndexedDB } from '#library/bible/keep-bible'
import { reloadMediaFolders } from '#library/media/import-files'
import { shareBank } from '#library/media/share-bank'
import { getLinkedBgForOverlay } from '#library/scenes/layer-links'
import { keepMediaPlaylist } from '#library/setlists/keep-playlist'
import { prepareSearch } from '#library/songs/search-songs'
import { bringInDecks, offerDeckActions, startDecks } from '#live/decks/start-decks'
import { keepDraft } from '#live/editor/keep-draft'
import { openWhatIsPrepared } from '#live/editor/open-prepared'
import { addFrameJob, startMainLoop } from '#live/frames/frame-loop'
import { pushActiveBrowserAndNdiFrames } from '#live/frames/frame-push'
import { reportLoad } from '#live/frames/report-load'
import { restoreLogo } from '#live/logo/restore-logo'
import { offerMediaActions, startMedia } from '#live/media/start-media'
import { loadEventVideoByIndex } from '#live/media-preview/open'
import { previewPlayer } from '#live/media-preview/player'
import { offerNoticeActions, watchNoticeTimes } from '#live/notices/start-notices'
import { restoreOutputs, watchOutputs } from '#live/outputs/restore'
import { bringBackServerPorts } from '#live/outputs/server-ports'
import { installParsedZolvapackObject } from '#live/packs/install-pack'
import { offerRunningOrderActions } from '#live/running-order/running-order-actions'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { joinPresses } from '#live/switcher/press-together'
import { offerSwitcherActions } from '#live/switcher/switcher-actions'
import { askMainConsole } from '#live/windows/ask-main'
import { joinLiveSync } from '#live/windows/control-windows'
import { showHall } from '#live/windows/hall-picture'
import { keepClock } from '#live/windows/keep-clock'
import { bringBackOnAir, onAirBefore } from '#live/windows/kept-on-air'
import { takeStep } from '#live/windows/tell-step'
import { startMetronome } from '#live/worship/metronome/metronome'
import { offerWorshipActions } from '#live/worship/worship-actions'
import { actions } from '#state/actions'
import { emitInternalEventForAutomation } from '#state/automation'
import { state } from '#state/state'
import { showAlert } from '#ui/dialogs/messages'
import { followMasterShape } from '#ui/frame/monitor-size'
import { showQuickToast } from '#ui/frame/quick-toast'
import { openPacksModal } from '#views/packs/store-dialog'
import { fillPage } from './page-of-console'
import { mountShell } from './shell/shell'
import { showLoad } from './shell/status-bar'
import { checkForAppUpdates, syncRuntimeVersionBadge } from './updates/check'

/** Milliseconds. After a breakdown the machine has to bring back the picture in the hall first. */
const HALL_FIRST = 4000

/** Milliseconds: nobody waits for news of the program. */
const UPDATES_LATER = 2650

/**
 * How the console starts, from top to bottom. Each step finds everything above it in place;
 * a step that fails is logged, and the others still run. Those with a mark are for one of two consoles alone.
 */
const bootSteps: readonly (readonly [name: string, run: () => void, only?: 'main' | 'second'])[] = [
  ['drawing', fillPage],
  ['clock of all windows', keepClock, 'main'],
  ['type families', () => void loadTypeFamilies()],
  ['what was on air', () => onAirBefore && bringBackOnAir(onAirBefore), 'main'],
  ['actions', offerActions],
  ['presses of both operators', joinPresses, 'main'],
  ['actions of the main console', askMainConsole, 'second'],
  ['picture of the hall', showHall, 'second'],
  ['media playlist', keepMediaPlaylist],
  ['metronome', startMetronome],
  ['scene editor', openWhatIsPrepared],
  ['screens', mountShell],
  ['monitor shape', followMasterShape],
  ['keys to learn', learnKeys],
  ['emergency keys', answerEmergencyKeys],
  ['function keys', answerFunctionKeys],
  ['key of the media preview', answerPreviewKey],
  ['keys', answerLiveKeys],
  ['other windows', joinLiveSync],
  ['Bible', () => void loadMassiveBibleFromIndexedDB()],
  ['presentations', () => void startDecks(), 'main'],
  ['its presentations', () => void bringInDecks(), 'second'],
  ['first scene', () => preparePresetInPreview(state.liveProgramPresetId)],
  ['unsaved scene', keepDraft],
  ['song search', () => prepareSearch([...state.songsDb, ...state.freeTextsDb])],
  ['first film', () => void setTimeout(prepareVideoPictures, HALL_FIRST)],
  ['memory for it', () => addFrameJob(prepareNextSurface)],
  ['media bank of both', shareBank],
  ['media folders, and what plays', () => startMedia(reloadMediaFolders()), 'main'],
  ['network ports', () => void bringBackServerPorts(), 'main'],
  ['network viewers', () => addFrameJob(pushActiveBrowserAndNdiFrames), 'main'],
  ['notices that leave by themselves', watchNoticeTimes, 'main'],
  ['host', obeyHost],
  ['phones in the building', keepHostTold, 'main'],
  ['phones elsewhere', keepRelayTold, 'main'],
  ['open outputs', watchOutputs],
  ['outputs', restoreOutputs, 'main'],
  ['cues for other programs', followRules, 'main'],
  ['events for its cues', tellRules, 'second'],
  ['commands without a host', connectBridgeWithoutHost, 'main'],
  ['MIDI', () => void connectAndBindWebMidiDevices(true), 'main'],
  ['machine load', () => reportLoad(showLoad)],
  ['news for the host', tellFirstFrame, 'main'],
  ['frame loop', startMainLoop],
  ['logo', () => void restoreLogo(), 'main'],
  ["the church's Drive", keepDriveInStep, 'main'],
  ['running version', () => void syncRuntimeVersionBadge()],
  ['newer version', () => void setTimeout(checkForAppUpdates, UPDATES_LATER, true)],
]

/**
 * Runs above 'screens', so the table of actions is filled before the shell is mounted. boot
 * catches errors for a step as a whole: should one of these calls throw, the groups after it and
 * the assignment below are left out as well.
 */
function offerActions(): void {
  offerSwitcherActions()
  offerWorshipActions()
  offerDeckActions()
  offerMediaActions()
  offerRunningOrderActions()
  offerNoticeActions()
  // Writes into the object that other modules import, so they see these functions without
  // importing this module. The check at the end holds names and signatures to those of actions,
  // and Partial lets the rest of them come from elsewhere.
  Object.assign(actions, {
    preparePresetInPreview,
    takeStep,
    tellEvent: emitInternalEventForAutomation,
    // The caller gets nothing to wait for. A rejection therefore has to be caught here, or it
    // would surface as an unhandled one with no word of the pack.
    installParsedZolvapackObject: (pack) =>
      void installParsedZolvapackObject(pack).catch((error) => console.error('A pack was not installed:', error)),
    openOnlinePacksStoreWithFilter: openPacksModal,
    showAlert,
    showQuickToast,
    loadEventVideoByIndex,
    // Called through the player, so that pause keeps its receiver; the bare method would lose it
    // once it is called from actions.
    pauseMediaPreview: () => previewPlayer.pause(),
    // Hands out the id alone, and undefined where the overlay has no linked background.
    linkedBackgroundOf: (overlayId) => getLinkedBgForOverlay(overlayId)?.id,
  } satisfies Partial<typeof actions>)
}

/** The host returns to the pages before these, unless they draw. */
function tellFirstFrame(): void {
  // Lives in the closure of the job. Nothing here takes the job off again, so this flag is what
  // keeps the host from being told at every frame.
  let isTold = false
  // The call is made from a frame, not from the start itself. If the loop does not get going, the
  // host hears nothing, and that silence is its sign to go back.
  addFrameJob(() => {
    // In a plain browser there is no such object: the call is skipped and the flag is set all the
    // same.
    if (!isTold) window.morvaneDesktop?.consoleStands()
    isTold = true
  })
}

export function boot(): void {
  // Read once before the first step, so the flag in the state must be settled before boot is
  // called. A step that changed it would not alter which steps run.
  const here = state.IS_COMPANION_CONTROL_WIN ? 'second' : 'main'
  // A step without a mark takes the console at hand as its default and so passes the check below
  // in both. In the second console 'screens' gets 'second' and runs, while 'outputs' keeps 'main'
  // and is passed over.
  for (const [name, run, only = here] of bootSteps) {
    if (only !== here) continue
    // One try for each step and not one around the loop, so that a throw in 'song search' still
    // lets 'frame loop' run. It catches what is thrown before run returns; the rejection of a
    // promise begun with void goes past it.
    try {
      run()
    } catch (error) {
      // Logged with the name of the step and not thrown again. The test with a damaged store
      // listens to console.error, so a step that fails there makes it fail too.
      console.error(`Start: ${name} failed.`, error)
    }
  }
}
