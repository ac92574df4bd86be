/*
 * Switches the logo, the blackout and the flash of the program. Logo and blackout follow one path:
 * the flag in state changes first, automation is told, then 'logo' is raised and the state is
 * broadcast to the windows. Media that the logo or the black covers is closed after that
 * broadcast, so the cover is sent out before what lies under it goes.
 */
import { actions } from '#state/actions'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { broadcastState } from './live-sync'
import { stopVideoAndCamera } from './stop-video'
import { readSwitcher } from './switcher'

/** Ends logo mode and blackout because something else goes on air. */
export function turnOffLogoModeIfActive(): void {
  // Read before anything changes. If only the blackout was on, it ends without an event for
  // automation.
  const { isLogoMode, isBlackout, logoSource } = state
  if (!isLogoMode && !isBlackout) return
  if (isLogoMode) {
    state.isLogoMode = false
    logoSource.videoEl?.pause()
    emitInternalEventForAutomation('on_logo_off')
  }
  state.isBlackout = false
  raise('logo')
  broadcastState()
}

export function toggleBlackout(): void {
  state.isBlackout = !state.isBlackout
  readSwitcher()
  if (state.isBlackout) actions.closeLiveWorshipSong?.()
  emitInternalEventForAutomation(state.isBlackout ? 'on_blackout_on' : 'on_blackout_off', { name: 'Blackout' })
  raise('logo')
  broadcastState()
  // Comes after the broadcast, so that the windows are told of the black before the presentation
  // closes.
  if (state.isBlackout) actions.closeLivePresentation?.(false)
}

export function toggleLogo(): void {
  const { logoSource } = state
  if (logoSource.type === 'none') {
    actions.showAlert?.(
      'Primero elegí o subí una Imagen, Video, Loop o Preset en la barra "🎬 Logo" de abajo a la derecha.',
    )
    return
  }
  state.isLogoMode = !state.isLogoMode
  readSwitcher()
  if (state.isLogoMode) actions.closeLiveWorshipSong?.({ skipLogo: true })
  emitInternalEventForAutomation(state.isLogoMode ? 'on_logo_on' : 'on_logo_off', { name: logoSource.label || 'Logo' })
  if (logoSource.videoEl) {
    if (state.isLogoMode) {
      // Each time the logo comes on its video starts from the beginning, wherever the pause left
      // it.
      logoSource.videoEl.currentTime = 0
      logoSource.videoEl.play().catch(() => {})
    } else {
      logoSource.videoEl.pause()
    }
  }
  raise('logo')
  broadcastState()
  if (state.isLogoMode) stopMediaUnderLogo()
}

/** Decks, videos, loose pictures and carousels go once the windows have the logo; program audio and overlays stay. */
function stopMediaUnderLogo(): void {
  actions.closeLivePresentation?.(false)
  stopVideoAndCamera()
  actions.clearUnpinnedLiveImage?.()
  actions.stopFolderSlideshow?.()
}

/** Nothing is broadcast: the flash lives in what the console itself draws. */
export function flash(): void {
  // Pressed again, the flash is back at full strength, whatever is left of the last one.
  state.flashAlpha = 1
  emitInternalEventForAutomation('on_flash', { name: state.flashStyle })
}
