import { scheduleLightBroadcastState } from '#live/windows/live-sync'
import type { MainNoticesState } from '#model/notices/notice-records'
import type { StageControlState } from '#model/stage/stage-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

/** Changes the notices, in the hall with the next frame: a hundred phones may ask at once. */
export function changeNotices(change: (before: Readonly<MainNoticesState>) => MainNoticesState): void {
  state.mainNoticesState = change(state.mainNoticesState)
  save('mainNoticesState')
  raise('notices')
  scheduleLightBroadcastState()
}

/** Changes what only the people on the platform see. */
export function changeStage(change: (before: Readonly<StageControlState>) => StageControlState): void {
  state.stageControlState = change(state.stageControlState)
  save('stageControlState')
  raise('stage')
  scheduleLightBroadcastState()
}
