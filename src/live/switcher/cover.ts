import { broadcastState, post } from '#live/windows/live-sync'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import { state } from '#state/state'

/** What the second console puts on air would stay hidden in the hall: the cover there is the main one's. */
const tellUncovered = (from: 'logo' | 'blackout'): void =>
  state.IS_COMPANION_CONTROL_WIN ? post({ type: 'COMPANION_CMD', cmd: 'uncover', from }) : broadcastState()

export function endLogo(): void {
  if (!state.isLogoMode) return
  state.isLogoMode = false
  state.logoSource.videoEl?.pause()
  emitInternalEventForAutomation('on_logo_off')
  raise('logo')
  tellUncovered('logo')
}

export function endBlackout(): void {
  if (!state.isBlackout) return
  state.isBlackout = false
  emitInternalEventForAutomation('on_blackout_off')
  raise('logo')
  tellUncovered('blackout')
}
