import { isTimeOver } from '#model/notices/hide-by-time'
import { noticeOperations } from '#model/notices/notice-operations'
import { noticeKeys } from '#model/notices/notice-records'
import { stageOperations } from '#model/stage/stage-operations'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { changeNotices, changeStage } from './change'
import { handleIncomingRemoteRoleTrigger } from './requests'
import { hideAllNotices, mirrorNoticesToPrompter, setNoticeRamp } from './settings'

type Operation<R> = (before: Readonly<R>, ...args: never[]) => R

/** The operations of a record, each by its name and without the record. */
const offered = <R>(operations: object, change: (operation: (before: Readonly<R>) => R) => void) =>
  Object.fromEntries(
    Object.entries(operations as Record<string, Operation<R>>).map(([name, operation]) => [
      name,
      (...args: never[]) => change((before) => operation(before, ...args)),
    ]),
  )

/** Everything of the notices and of what the platform sees by name, for phones, cues and the second console. */
export function offerNoticeActions(): void {
  Object.assign(actions, offered(noticeOperations, changeNotices), offered(stageOperations, changeStage), {
    handleIncomingRemoteRoleTrigger,
    setNoticeRamp,
    mirrorNoticesToPrompter,
    hideAllNotices,
  } satisfies Partial<typeof actions>)
}

/** Takes off the air what has been there for its time. */
export function runNoticesStageTick(): void {
  const due = noticeKeys.filter((key) => isTimeOver(state.mainNoticesState[key]))
  if (due.length > 0) {
    changeNotices((before) => due.reduce((notices, key) => noticeOperations.toggleNotice(notices, key, false), before))
  }
  if (isTimeOver(state.stageControlState.message)) {
    changeStage((before) => stageOperations.toggleStageMessage(before, false))
  }
}

export function watchNoticeTimes(): void {
  setInterval(runNoticesStageTick, 400)
}
