import { type Actions, actions } from '#state/actions'
import { addToCountdown, pauseCountdown, restartCountdown, scrubCountdown } from './countdown-on-air'
import { flash, toggleBlackout, toggleLogo } from './master-toggles'
import { setMasterOverlays, toggleOverlayLiveNow, turnOffAllOverlays } from './overlays'
import { panicCleanAllAndGoToLogo } from './panic'
import { isPressedAlready } from './press-together'
import { takePreviewToProgram } from './take'

/** Two operators who press at once mean the same. */
const pressedOnce = (action: keyof Actions, press: () => void) => () => {
  if (!isPressedAlready(action)) press()
}

/** Everything of the switcher by name, for keys, pads, phones and cues. */
export function offerSwitcherActions(): void {
  Object.assign(actions, {
    takePreviewToProgram,
    toggleLogo: pressedOnce('toggleLogo', toggleLogo),
    toggleBlackout: pressedOnce('toggleBlackout', toggleBlackout),
    flash: pressedOnce('flash', flash),
    panicCleanAllAndGoToLogo: pressedOnce('panicCleanAllAndGoToLogo', panicCleanAllAndGoToLogo),
    toggleOverlay: toggleOverlayLiveNow,
    setMasterOverlays,
    turnOffAllOverlays,
    addToCountdown,
    scrubCountdown,
    pauseCountdown,
    restartCountdown,
  } satisfies Partial<typeof actions>)
}
