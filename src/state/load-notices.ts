import { or } from '#model/basics/arithmetic'
import { stateFields } from '#model/desk/state-fields'
import { noticeOperations } from '#model/notices/notice-operations'
import { type MainNoticesState, type NoticeKey, type Notices, noticesAtStart } from '#model/notices/notice-records'
import { type StageControlState, stageControlAtStart } from '#model/stage/stage-records'
import { readNumber, readRecordLike, type Stored } from './stored-values'

/** Where the choice is also kept by itself. */
export const MIRROR_KEY = 'zolvavj_mirror_notices_prompter_v53'

const loadRamp = (stored: Stored) => readNumber(stored, stateFields.noticesAnimDurationMs.key) ?? 520

function loadMainNotices(stored: Stored): MainNoticesState {
  const start = noticesAtStart()
  const kept: Notices & Partial<MainNoticesState> = readRecordLike(stored, stateFields.mainNoticesState.key, start)
  const { fullSlide } = kept
  return noticeOperations.hideNotices({
    ...kept,
    fullSlide: {
      ...fullSlide,
      titleColor: or(fullSlide.titleColor, start.fullSlide.titleColor),
      subColor: or(fullSlide.subColor, start.fullSlide.subColor),
      titleScale: fullSlide.titleScale ?? 100,
      bodyScale: fullSlide.bodyScale ?? 100,
      subScale: fullSlide.subScale ?? 100,
    },
    animDurationMs: loadRamp(stored),
    mirrorToPrompter: kept.mirrorToPrompter ?? stored.text(MIRROR_KEY) === '1',
  })
}

/** A timer that ran when the desk closed runs on; the message is off. */
function loadStageControl(stored: Stored): StageControlState {
  const start = stageControlAtStart()
  const kept = readRecordLike(stored, stateFields.stageControlState.key, start)
  return {
    ...kept,
    clockColor: or(kept.clockColor, start.clockColor),
    timerColor: or(kept.timerColor, start.timerColor),
    overtimeBlinkSec: kept.overtimeBlinkSec ?? start.overtimeBlinkSec,
    message: { ...kept.message, blinkSec: kept.message.blinkSec ?? start.message.blinkSec, visible: false },
  }
}

/** Nothing that the operator had on the screens comes back by itself. */
export const loadNotices = (stored: Stored) => ({
  mainNoticesState: loadMainNotices(stored),
  noticesAnimDurationMs: loadRamp(stored),
  alertsSubTab: 'main_notices' as 'main_notices' | 'stage_control' | 'remote_qr',
  alertsPreviewSelectedTarget: 'vehicles' as NoticeKey,
  stageControlState: loadStageControl(stored),
  /** Minutes by which the timer and the running block are lengthened or shortened. */
  stageTimerStepMins: 1,
  rundownStepMins: 2,
})
