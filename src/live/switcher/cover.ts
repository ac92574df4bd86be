/*
 * Takes the logo or the blackout off the air. Each function returns at once if its cover is
 * already off, so a repeated call raises no second event or broadcast.
 */
import { broadcastState } from '#live/windows/live-sync'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import { state } from '#state/state'

export function endLogo(): void {
  if (!state.isLogoMode) return
  state.isLogoMode = false
  state.logoSource.videoEl?.pause()
  emitInternalEventForAutomation('on_logo_off')
  raise('logo')
  broadcastState()
}

export function endBlackout(): void {
  if (!state.isBlackout) return
  state.isBlackout = false
  emitInternalEventForAutomation('on_blackout_off')
  raise('logo')
  broadcastState()
}
