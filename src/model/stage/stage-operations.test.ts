import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { chance } from '#model/basics/chance'
import { stageOperations as on } from './stage-operations'
import { type StageControlState, stageControlAtStart } from './stage-records'
import { computeLiveStageTimerInfo } from './stage-timer'

/**
 * Shared by the tests and not set back between them, so expectations have to rest on differences
 * or on `now` itself, not on this start.
 */
let now = new Date('2026-05-03T11:00:00').getTime()
beforeEach(() => {
  vi.spyOn(chance, 'monotonic').mockImplementation(() => now)
})
afterEach(() => vi.restoreAllMocks())

const pass = (seconds: number) => {
  now += 1000 * seconds
}
const shown = (control: StageControlState) => computeLiveStageTimerInfo(control).display

test('a pause keeps fractions of a second, and a countdown runs past its end', () => {
  let control = on.startCountdown(stageControlAtStart(), 60)
  pass(10.4)
  control = on.playOrPauseStageTimer(control)
  expect(control.timer).toMatchObject({ status: 'paused', remainingSec: 49.6 })
  pass(500)
  // The 500 seconds of the pause do not count: 49.6 - 40 leaves 9.6 seconds when the countdown
  // goes on.
  control = on.playOrPauseStageTimer(on.adjustStageTimerSec(control, -40))
  expect(control.timer.targetEndMs - now).toBeCloseTo(9600)
  pass(20)
  // 20 seconds after 9.6 were left, the countdown is 10.4 past its end, and the display drops the
  // fraction.
  expect(shown(control)).toBe('+00:10')
  expect(shown(on.resetStageTimer(control))).toBe('01:00')
})

test('a stopped count-up goes on from what it had at its last pause', () => {
  let control = on.startCountUp(stageControlAtStart(), '')
  pass(30)
  control = on.playOrPauseStageTimer(control)
  control = on.stopAndDisableStageTimer(control)
  control = on.playOrPauseStageTimer(control)
  pass(5)
  expect(shown(control)).toBe('00:35')
  // The same record, not an equal one, must come back: adjusting leaves a count-up alone.
  expect(on.adjustStageTimerSec(control, 60)).toBe(control)
})

test('a stopped countdown leaves the displays that it fills; a clock there stays', () => {
  const takeoverAfterStop = (takeoverMode: StageControlState['takeoverMode']) =>
    on.stopAndDisableStageTimer(on.editStage(stageControlAtStart(), { takeoverMode })).takeoverMode
  expect([takeoverAfterStop('countdown'), takeoverAfterStop('clock')]).toEqual(['normal', 'clock'])
})

test('the running order goes from block to block and stays at its ends', () => {
  let control = on.playOrPauseRundown(stageControlAtStart())
  expect(control.timer).toMatchObject({ label: 'PREVIA & CUENTA REGRESIVA', durationSec: 300 })
  expect(on.stepRundown(control, -1).activeRundownIdx).toBe(0)
  control = on.stepRundown(control, 1)
  control = on.adjustRundown(control, 120)
  // The second block has 1500 seconds of its own, and 1500 + 120 = 1620, which is 27:00 as no time
  // has passed since its launch.
  expect([shown(control), control.rundown[1]?.durationSec]).toEqual(['27:00', 1620])
  expect(on.adjustRundown(control, -3000).rundown[1]?.durationSec).toBe(60)
  const empty = on.editStage(control, { rundown: [] })
  expect(on.stepRundown(empty, 1)).toBe(empty)
})

test('the running block stays the active one when another is deleted', () => {
  const control = on.launchRundownCueByIndex(stageControlAtStart(), 2)
  const active = ({ rundown, activeRundownIdx }: StageControlState) => rundown[activeRundownIdx]?.id
  // Deleting an earlier block lowers the active index by one and deleting a later one does not, so
  // ids are compared here and not indices.
  expect(['rd_1', 'rd_5'].map((id) => active(on.deleteRundownCue(control, id)))).toEqual(['rd_3', 'rd_3'])
})

test('a quick message shows its text in its colour', () => {
  const typed = on.editStageMessage(stageControlAtStart(), { text: ' Falta el coro ', colorKey: 'sky' })
  const control = on.addQuickTag(typed)
  const { id = '' } = control.message.quickTags.at(-1) ?? {}
  // The typed text and colour are overwritten before the tag is shown, so the expected ones can
  // come only from what the tag stored.
  const { message } = on.showQuickTag(on.editStageMessage(control, { text: '', colorKey: 'red' }), id)
  expect(message).toMatchObject({ visible: true, shownAt: now, text: 'Falta el coro', colorKey: 'sky' })
})
