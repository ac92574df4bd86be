/*
 * Switches the blackout and the logo and fires the flash, each by changing the shared state and
 * then telling automation. Both toggles read the chosen transition first and broadcast before
 * goesOnAir takes anything off, so the windows are told of the cover before what lies beneath it
 * leaves. Switching a cover off takes nothing else off the air.
 */
import { broadcastState } from '#live/windows/live-sync'
import { actions } from '#state/actions'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { goesOnAir } from './off-air'
import { readSwitcher, switcher } from './switcher'

export function toggleBlackout(press: Press): void {
  state.isBlackout = !state.isBlackout
  readSwitcher()
  raise('logo')
  broadcastState()
  if (state.isBlackout) goesOnAir(press, 'blackout')
  emitInternalEventForAutomation(state.isBlackout ? 'on_blackout_on' : 'on_blackout_off', { name: 'Blackout' })
}

export function toggleLogo(press: Press): void {
  const { logoSource } = state
  if (logoSource.type === 'none') {
    press.refuse('Primero elegí o subí una Imagen, Video, Loop o Preset en la barra "🎬 Logo" de abajo a la derecha.')
    if (press.by === 'operator') actions.showLogoBar?.()
    return
  }
  state.isLogoMode = !state.isLogoMode
  readSwitcher()
  raise('logo')
  broadcastState()
  if (state.isLogoMode) goesOnAir(press, 'logo')
  emitInternalEventForAutomation(state.isLogoMode ? 'on_logo_on' : 'on_logo_off', { name: logoSource.label || 'Logo' })
  if (logoSource.videoEl) {
    if (state.isLogoMode) {
      logoSource.videoEl.currentTime = 0
      // Pausing before playback has begun rejects this promise, as a browser's autoplay policy
      // can; the logo stays on regardless.
      logoSource.videoEl.play().catch(() => {})
    } else {
      logoSource.videoEl.pause()
    }
  }
}

/** Nothing is broadcast: the flash lives in what the console itself draws. */
export function flash(): void {
  const { flashStyle, flashDecayMs } = switcher
  Object.assign(state, { flashAlpha: 1, flashStyle, flashDecayMs })
  emitInternalEventForAutomation('on_flash', { name: state.flashStyle })
}
