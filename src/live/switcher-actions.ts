/*
 * Puts the switcher's functions into the shared `actions` table, so callers can reach them by name
 * without importing them.
 */
import { actions } from '#state/actions'
import { flash, toggleBlackout, toggleLogo } from './master-toggles'
import { setMasterOverlays, toggleOverlayLiveNow, turnOffAllOverlays } from './overlays'
import { panicCleanAllAndGoToLogo } from './panic'
import { takePreviewToProgram } from './take'

/** Everything of the switcher by name, for keys, pads, phones and cues. */
export function offerSwitcherActions(): void {
  // Entries already in the table stay. `satisfies` refuses a name that `actions` does not declare.
  Object.assign(actions, {
    takePreviewToProgram,
    toggleLogo,
    toggleBlackout,
    flash,
    panicCleanAllAndGoToLogo,
    toggleOverlay: toggleOverlayLiveNow,
    setMasterOverlays,
    turnOffAllOverlays,
  } satisfies Partial<typeof actions>)
}
