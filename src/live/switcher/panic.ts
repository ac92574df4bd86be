import { changeNotices, changeStage } from '#live/notices/change'
import { broadcastState } from '#live/windows/live-sync'
import { noticeOperations } from '#model/notices/notice-operations'
import { stageOperations } from '#model/stage/stage-operations'
import type { Press } from '#state/press'
import { goesOnAir } from './off-air'
import { turnOffAllOverlays } from './overlays'

/** Takes everything off the program but the scene, and shows the logo if there is one. A blackout stays. */
export function panicCleanAllAndGoToLogo(press: Press): void {
  turnOffAllOverlays(press)
  changeNotices(noticeOperations.hideNotices)
  changeStage((before) => stageOperations.toggleStageMessage(before, false))
  goesOnAir(press, 'panic')
  broadcastState()
}
