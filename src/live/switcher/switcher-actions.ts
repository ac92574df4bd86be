/*
 * Puts the switcher's functions on the shared actions object, where other modules call them
 * without importing them.
 */
import { setMaster } from '#live/screens/edit-screens'
import { actions } from '#state/actions'
import { addToCountdown, pauseCountdown, restartCountdown, scrubCountdown } from './countdown-on-air'
import { flash, toggleBlackout, toggleLogo } from './master-toggles'
import { goesOnAir } from './off-air'
import { setMasterOverlays, toggleOverlayLiveNow, turnOffAllOverlays } from './overlays'
import { panicCleanAllAndGoToLogo } from './panic'
import { takePreviewToProgram, takeScene } from './take'

/** Everything of the switcher by name, for keys, pads, phones and cues. */
export function offerSwitcherActions(): void {
  // Has to run before joinPresses, which wraps the toggles and pauseCountdown as it finds them;
  // offering them again afterwards would overwrite the wrappers and let two simultaneous presses
  // undo each other.
  Object.assign(actions, {
    takePreviewToProgram,
    toggleLogo,
    toggleBlackout,
    flash,
    panicCleanAllAndGoToLogo,
    toggleOverlay: toggleOverlayLiveNow,
    takeScene,
    goesOnAir,
    setMaster,
    setMasterOverlays,
    turnOffAllOverlays,
    addToCountdown,
    scrubCountdown,
    pauseCountdown,
    restartCountdown,
  } satisfies Partial<typeof actions>)
}
