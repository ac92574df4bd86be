import { endWhatNobodyPlays } from '#live/windows/control-windows'
import { broadcastState, post } from '#live/windows/live-sync'
import { noticeKeys } from '#model/notices/notice-records'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { goesOnAir } from './off-air'
import { turnOffAllOverlays } from './overlays'
import { elsewhere } from './stop-media'

function hideNotices(): void {
  const notices = { ...state.mainNoticesState }
  const hidden = noticeKeys.map((key) => [key, { ...notices[key], visible: false }])
  state.mainNoticesState = { ...notices, ...Object.fromEntries(hidden) }
  const { message } = state.stageControlState
  state.stageControlState = { ...state.stageControlState, message: { ...message, visible: false } }
  raise('notices', 'stage')
}

/** Takes everything off the program but the scene, and shows the logo if there is one. A blackout stays. */
export function panicCleanAllAndGoToLogo(): void {
  turnOffAllOverlays()
  hideNotices()
  goesOnAir('panic')
  broadcastState()
  post({ type: 'PANIC' })
  // The second console may be closed by now.
  elsewhere.audio = false
  endWhatNobodyPlays()
}
