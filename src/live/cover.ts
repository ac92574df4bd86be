/*
 * Takes the logo or the blackout off; a call while that cover is not on returns early, without a
 * second event or broadcast.
 */
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { broadcastState } from './live-sync'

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
  raise('logo')
  broadcastState()
}
