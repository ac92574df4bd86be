/*
 * Starts the console by running a list of named steps in one pass, in the order of the list. Some
 * steps fill shared objects that later ones rely on, such as the page that drawings read and the
 * table of actions. The frame loop comes last, when the job for network viewers has already been
 * added.
 */
import { loadTypeFamilies } from '#core/draw/type-families'
import { joinLiveSync } from '#core/live/control-windows'
import { addFrameJob, startMainLoop } from '#core/live/frame-loop'
import { pushActiveBrowserAndNdiFrames } from '#core/live/frame-push'
import { offerSwitcherActions } from '#core/live/switcher-actions'
import { reportLoad } from '#core/live/telemetry'
import { actions } from '#core/state/actions'
import { state } from '#core/state/state'
import { showAlert } from './dialogs/messages'
import { getLinkedBgForOverlay } from './home/catalogue/layer-links'
import { updateMonitorAspectRatioCSS } from './home/monitors'
import { preparePresetInPreview } from './home/prepare-preset'
import { fillPage } from './page-of-console'
import { mountShell } from './shell/shell'
import { showLoad } from './shell/status-bar'

/**
 * How the console starts, from top to bottom. Each step finds everything above it in place;
 * a step that fails is logged, and the others still run.
 */
export const bootSteps: readonly (readonly [name: string, run: () => void])[] = [
  ['drawing', fillPage],
  ['type families', () => void loadTypeFamilies()],
  ['actions', offerActions],
  ['screens', mountShell],
  ['monitor shape', updateMonitorAspectRatioCSS],
  ['other windows', joinLiveSync],
  ['first scene', () => preparePresetInPreview(state.liveProgramPresetId)],
  ['network viewers', () => addFrameJob(pushActiveBrowserAndNdiFrames)],
  ['machine load', () => reportLoad(showLoad)],
  ['frame loop', startMainLoop],
]

/**
 * Puts functions of the console into the shared `actions` object, through which code can call them
 * without importing the console.
 */
function offerActions(): void {
  offerSwitcherActions()
  Object.assign(actions, {
    preparePresetInPreview,
    showAlert,
    // Gives only the id, or undefined when the overlay has no linked background.
    linkedBackgroundOf: (overlayId) => getLinkedBgForOverlay(overlayId)?.id,
  } satisfies Partial<typeof actions>)
}

export function boot(): void {
  for (const [name, run] of bootSteps) {
    // Stands inside the loop, so that an error ends its own step and not the start. It catches
    // only what is thrown while `run` is running, not what a step does later.
    try {
      run()
    } catch (error) {
      console.error(`Start: ${name} failed.`, error)
    }
  }
}
