import { captureOf } from '#library/media/offline'
import type { Moment } from '#live/frames/frame-loop'
import { stopVideoAndCamera } from '#live/switcher/stop-media'
import { post } from '#live/windows/live-sync'
import { state } from '#state/state'
import { stepAudio } from './audio'
import { isAtOut } from './clip-player'
import { programSound } from './sound-way'
import { videoHasEnded } from './video-end'

/** Milliseconds between two levels that are told. */
const PAUSE = 75

let toldAt = 0

/** A job of the frame loop: ends clips at their Out marks, and measures how loud the program video is. */
export function stepProgramMedia({ now }: Pick<Moment, 'now'>): void {
  stepAudio()
  const { isEventVideoOnAir, programVideoEl: player, activePgmVideoItem: item } = state
  if (!isEventVideoOnAir || !player || !item) return
  if (item.mediaType === 'live') {
    // Unplugged, deleted, or no longer shared
    if (!captureOf(item)) stopVideoAndCamera()
  } else if (isAtOut(player, item)) {
    videoHasEnded()
  }
  state.liveProgramVuPct = programSound.level(player)
  if (now - toldAt <= PAUSE) return
  toldAt = now
  post({ type: 'VU_SYNC', vuLevel: state.liveProgramVuPct })
}
