import { broadcastState } from '#live/windows/live-sync'
import { actions } from '#state/actions'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { goesOnAir, isByItself } from './off-air'
import { isPressedThere, refusal } from './press-together'
import { readSwitcher } from './switcher'

export function toggleBlackout(): void {
  state.isBlackout = !state.isBlackout
  readSwitcher()
  raise('logo')
  broadcastState()
  if (state.isBlackout) goesOnAir('blackout')
  emitInternalEventForAutomation(state.isBlackout ? 'on_blackout_on' : 'on_blackout_off', { name: 'Blackout' })
}

/** At the end of a film nobody has pressed: a dialog would hold up the next press. */
function tellLogoMissing(): void {
  if (isByItself()) {
    showStatusHint('⚠️ Todavía no hay un logo: elegilo en la barra "🎬 Logo" de abajo a la derecha.')
    return
  }
  refusal()('Primero elegí o subí una Imagen, Video, Loop o Preset en la barra "🎬 Logo" de abajo a la derecha.')
  if (!isPressedThere()) actions.showLogoBar?.()
}

export function toggleLogo(): void {
  const { logoSource } = state
  if (logoSource.type === 'none') {
    tellLogoMissing()
    return
  }
  state.isLogoMode = !state.isLogoMode
  readSwitcher()
  raise('logo')
  broadcastState()
  if (state.isLogoMode) goesOnAir('logo')
  emitInternalEventForAutomation(state.isLogoMode ? 'on_logo_on' : 'on_logo_off', { name: logoSource.label || 'Logo' })
  if (logoSource.videoEl) {
    if (state.isLogoMode) {
      logoSource.videoEl.currentTime = 0
      logoSource.videoEl.play().catch(() => {})
    } else {
      logoSource.videoEl.pause()
    }
  }
}

/** Nothing is broadcast: the flash lives in what the console itself draws. */
export function flash(): void {
  state.flashAlpha = 1
  emitInternalEventForAutomation('on_flash', { name: state.flashStyle })
}
