/*
 * Changes settings that span all notices, and clears notices and stage message together; each
 * change goes through changeNotices or changeStage, which save and announce it.
 */
import { clamp } from '#model/basics/arithmetic'
import { noticeOperations } from '#model/notices/notice-operations'
import { stageOperations } from '#model/stage/stage-operations'
import { MIRROR_KEY } from '#state/load-notices'
import { save } from '#state/save'
import { state } from '#state/state'
import { store } from '#state/store'
import { changeNotices, changeStage } from './change'

export function setNoticeRamp(milliseconds: number): void {
  // Whole milliseconds from 120 to 2500: 300.7 gives 300, 50 gives 120, 9000 gives 2500. Zero or
  // no number gives 520.
  const animDurationMs = clamp(Math.trunc(milliseconds) || 520, 120, 2500)
  state.noticesAnimDurationMs = animDurationMs
  save('noticesAnimDurationMs')
  changeNotices((notices) => ({ ...notices, animDurationMs }))
}

export function mirrorNoticesToPrompter(mirrorToPrompter: boolean): void {
  store.write({ [MIRROR_KEY]: mirrorToPrompter ? '1' : '0' })
  changeNotices((notices) => ({ ...notices, mirrorToPrompter }))
}

/** The timer of the platform stays. */
export function hideAllNotices(): void {
  changeNotices(noticeOperations.hideNotices)
  // takeoverMode comes after the spread, so it wins over the old one.
  changeStage((before) => ({ ...stageOperations.toggleStageMessage(before, false), takeoverMode: 'normal' }))
}
