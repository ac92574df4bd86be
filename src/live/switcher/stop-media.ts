import { post } from '#live/windows/live-sync'
import { raise } from '#state/hub'
import { state } from '#state/state'

/** What the other console has in the hall: its deck, its picture, its track, and the moments at which its video and the last one that ended were launched. */
export const elsewhere = {
  deck: false,
  image: false as false | 'loose' | 'pinned',
  audio: false,
  video: 0,
  ended: 0,
  /** Empty for a video that is only heard. */
  names: { deck: '', image: '', video: '' },
}

/** The name of what covers the program from there. */
export function seenElsewhere(): string {
  const { deck, image, video, names } = elsewhere
  return (deck && names.deck) || (image === 'loose' && names.image) || (video && names.video) || ''
}

/** Something else takes the place of the program video, whichever console plays it: it goes without a fade. */
export function stopVideoAtOnce(): void {
  if (!state.isEventVideoOnAir && !elsewhere.video) return
  if (elsewhere.video) Object.assign(elsewhere, { video: 0, ended: elsewhere.video })
  if (state.isEventVideoOnAir) state.programVideoEl?.pause()
  state.isEventVideoOnAir = false
  post({ type: 'VIDEO_SYNC', active: false })
  raise('playlist')
}

/** Also lets go of a camera or screen on air. */
export function stopVideoAndCamera(): void {
  const wasHere = state.isEventVideoOnAir
  stopVideoAtOnce()
  if (!wasHere) return
  letGoOfCamera()
  post({ type: 'LIVE_FRAME_SYNC', active: false })
}

function letGoOfCamera(): void {
  if (state.programVideoEl) state.programVideoEl.srcObject = null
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
  const isPinned = state.isEventImageOnAir ? state.activePgmImageItem?.pinAsOverlay : elsewhere.image === 'pinned'
  if (!isPinned) clearLiveImage()
}

export function clearLiveImage(): void {
  if (!state.isEventImageOnAir && !elsewhere.image) return
  elsewhere.image = false
  state.isEventImageOnAir = false
  post({ type: 'IMAGE_SYNC', active: false })
  raise('playlist')
}
