/*
 * Checks the text, state and label of the stage timer at fixed moments. The helper sets both
 * clocks to one time and lays a few timer fields over a running timer, so a row in the table names
 * only what matters to it. The last test lets the two clocks drift apart.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { chance } from '#model/basics/chance'
import { type StageTimerState, stageControlAtStart } from './stage-records'
import { computeLiveStageTimerInfo } from './stage-timer'

// Gives back the real clocks, so a time that one test sets can't reach the next.
afterEach(() => vi.restoreAllMocks())

const at = (time: string, timer: Partial<StageTimerState>) => {
  // Without a zone the text is read as local time, which fits the local hours that a time of day
  // is compared with.
  const now = new Date(`2026-05-03T${time}`).getTime()
  vi.spyOn(chance, 'wallClock').mockReturnValue(now)
  vi.spyOn(chance, 'monotonic').mockReturnValue(now)
  const control = stageControlAtStart()
  const { display, isOvertime, isWarning, label } = computeLiveStageTimerInfo({
    ...control,
    timer: { ...control.timer, active: true, status: 'running', label: '', ...timer },
  })
  return [display, isOvertime ? 'over' : isWarning ? 'warns' : '', label]
}
const noon = new Date('2026-05-03T12:00:00').getTime()

// The display rounds down but the states use the exact seconds: 120.6 left shows 02:00 without a
// warning, and -0.4 shows +00:00 as overtime. Times of day wrap at midnight: at 00:01 the time
// 23:50 is 85740 seconds ahead, more than 64800, so a day is taken off and 660 seconds of overtime
// remain. Exactly 64800, as from 02:00 to 20:00, still counts as ahead.
test.each<[string, Partial<StageTimerState>, string[]]>([
  ['12:00:00', { active: false }, ['35:00', '', 'EN ESPERA']],
  ['12:00:00', { targetEndMs: noon + 120_600 }, ['02:00', '', 'CUENTA REGRESIVA']],
  ['12:00:00', { targetEndMs: noon + 120_000 }, ['02:00', 'warns', 'CUENTA REGRESIVA']],
  ['12:00:00', { targetEndMs: noon - 400 }, ['+00:00', 'over', 'CUENTA REGRESIVA']],
  ['12:00:00', { targetEndMs: noon + 3_725_000, label: 'Prédica' }, ['01:02:05', '', 'Prédica']],
  ['12:00:00', { targetEndMs: noon, status: 'paused', remainingSec: 61 }, ['01:01', 'warns', 'CUENTA REGRESIVA']],
  ['12:00:10', { mode: 'countup', startedAtMs: noon, elapsedSec: 49.9 }, ['00:59', '', 'TIEMPO TRANSCURRIDO']],
  ['23:00:00', { mode: 'target_time', targetClockStr: '20:00:00' }, ['+03:00:00', 'over', 'HASTA 20:00:00']],
  ['02:00:00', { mode: 'target_time', targetClockStr: '20:00:00' }, ['18:00:00', '', 'HASTA 20:00:00']],
  ['00:01:00', { mode: 'target_time', targetClockStr: '23:50:00' }, ['+11:00', 'over', 'HASTA 23:50:00']],
  ['23:00:00', { mode: 'target_time', targetClockStr: '06:00' }, ['07:00:00', '', 'HASTA 06:00']],
])('at %s a timer with %o shows %o', (time, timer, expected) => {
  expect(at(time, timer)).toEqual(expected)
})

test('when the clock is set, only a timer that waits for a time of day follows', () => {
  const running = { targetEndMs: noon + 300_000, targetClockStr: '12:05:00' }
  // Called only to set both clocks to noon; the result is not needed.
  at('12:00:00', {})
  vi.spyOn(chance, 'wallClock').mockReturnValue(noon - 600_000)
  const { timer, ...control } = stageControlAtStart()
  const shown = (mode: StageTimerState['mode']) =>
    computeLiveStageTimerInfo({ ...control, timer: { ...timer, ...running, active: true, status: 'running', mode } })
      .display
  // The countdown still has 300 seconds on the monotonic clock, while from 11:50 on the wall clock
  // to 12:05 there are 900.
  expect([shown('countdown'), shown('target_time')]).toEqual(['05:00', '15:00'])
})
