import { post } from '#live/windows/live-sync'
import { raise } from '#state/hub'
import { state } from '#state/state'

/** Something else takes the place of the program video: it goes without a fade. */
export function stopVideoAtOnce(): void {
  if (!state.isEventVideoOnAir) return
  state.programVideoEl?.pause()
  state.isEventVideoOnAir = false
  post({ type: 'VIDEO_SYNC', active: false })
  raise('playlist')
}

/** Also lets go of a camera or screen on air. */
export function stopVideoAndCamera(): void {
  const wasHere = state.isEventVideoOnAir
  stopVideoAtOnce()
  if (!wasHere) return
  if (state.programVideoEl) state.programVideoEl.srcObject = null
  post({ type: 'LIVE_FRAME_SYNC', active: false })
}

/** The video goes on in silence; its sound does not come back by itself. */
export function muteVideo(): void {
  const { isEventVideoOnAir, activePgmVideoItem: item, programVideoEl } = state
  if (!isEventVideoOnAir || !item || item.audioEnabled === false) return
  state.activePgmVideoItem = { ...item, audioEnabled: false }
  if (programVideoEl) programVideoEl.muted = true
  raise('playlist')
}

/** Takes the loose picture off air; a pinned one stays over whatever comes. */
export function clearUnpinnedLiveImage(): void {
  if (!state.activePgmImageItem?.pinAsOverlay) clearLiveImage()
}

export function clearLiveImage(): void {
  if (!state.isEventImageOnAir) return
  state.isEventImageOnAir = false
  post({ type: 'IMAGE_SYNC', active: false })
  raise('playlist')
}
