import { post } from '#live/windows/live-sync'
import type { MasterAction } from '#model/desk/messages'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { flash, toggleBlackout, toggleLogo } from './master-toggles'
import { setMasterOverlays, toggleOverlayLiveNow, turnOffAllOverlays } from './overlays'
import { panicCleanAllAndGoToLogo } from './panic'
import { isPressedAlready } from './press-together'
import { takePreviewToProgram } from './take'

/** The second console asks the main one, and shows what comes of it. */
const inMainConsole = (action: MasterAction, press: () => void) => () => {
  const { IS_COMPANION_CONTROL_WIN: isSecond, isLogoMode, isBlackout } = state
  if (isSecond) post({ type: 'COMPANION_CMD', cmd: 'press', action, seen: { isLogoMode, isBlackout } })
  else if (!isPressedAlready(action)) press()
}

/** Everything of the switcher by name, for keys, pads, phones and cues. */
export function offerSwitcherActions(): void {
  Object.assign(actions, {
    takePreviewToProgram,
    toggleLogo: inMainConsole('toggleLogo', toggleLogo),
    toggleBlackout: inMainConsole('toggleBlackout', toggleBlackout),
    flash: inMainConsole('flash', flash),
    panicCleanAllAndGoToLogo: inMainConsole('panicCleanAllAndGoToLogo', panicCleanAllAndGoToLogo),
    toggleOverlay: toggleOverlayLiveNow,
    setMasterOverlays,
    turnOffAllOverlays,
  } satisfies Partial<typeof actions>)
}
