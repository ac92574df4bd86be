/*
 * Checks the planned times of a rundown of two blocks, where the second may have a fixed time, and
 * the texts that times are shown as. Start, first length and fixed time vary, so each case sets
 * where the first block ends against where the second wants to begin.
 */
import { expect, test } from 'vitest'
import { productionAtStart } from './production-records'
import { computeScheduleSummary } from './schedule'
import { formatHMS, formatHMSLabeled, secondsToTimeStr } from './time-texts'

const plan = (eventStartTime: string, firstSec: number, fixedTime: string) =>
  computeScheduleSummary({
    ...productionAtStart(),
    eventStartTime,
    rundown: [
      { id: 'a', title: 'ALABANZA', durationSec: firstSec },
      { id: 'b', title: 'ANUNCIOS', durationSec: 1800, hasFixedTime: true, fixedTime },
    ],
  })

// The fourth and fifth cases sit on the limit: after 18:00, 05:59:59 is tomorrow's, but 06:00:00
// is today's and so overlaps by 12:00:01. In the last one an empty fixed time counts as none.
test.each([
  ['19:00:00', 1800, '19:20:00', '19:20:00', 'Superposición: inicia 00:10:00 antes (19:30:00)'],
  ['19:00:00', 1800, '20:00:00', '20:00:00', 'Bache libre: 00:30:00 sin asignar (19:30:00)'],
  ['23:00:00', 1800, '00:15:00', '00:15:00', 'Bache libre: 00:45:00 sin asignar (23:30:00)'],
  ['18:00:01', 0, '05:59:59', '05:59:59', 'Bache libre: 11:59:58 sin asignar (18:00:01)'],
  ['18:00:01', 0, '06:00:00', '06:00:00', 'Superposición: inicia 12:00:01 antes (18:00:01)'],
  ['19:00:00', 1800, '19:30:00', '19:30:00', ''],
  ['19:00:00', 1800, '', '19:30:00', ''],
])('from %s, after %d s, a block at "%s" begins at %s: "%s"', (start, first, fixed, begins, warning) => {
  const { cues, hasWarning } = plan(start, first, fixed)
  expect(cues[1]).toMatchObject({ calcStartStr: begins, warningMsg: warning })
  expect(hasWarning).toBe(warning !== '')
})

test('the event ends after the sum of its blocks, whatever the gaps between them', () => {
  // Two blocks of 1800 s end at 20:00:00 by their sum; the half-hour gap moves just the cursor.
  expect(plan('19:00:00', 1800, '20:00:00')).toMatchObject({ endStr: '20:00:00', cursorEndStr: '20:30:00' })
})

test('times read as the crew reads them', () => {
  // Overtime gets its plus on request, and hours run past 24.
  expect([formatHMS(-65, true), formatHMS(-65), formatHMS(360_000)]).toEqual(['+00:01:05', '00:01:05', '100:00:00'])
  // Times of day wrap round midnight in both directions.
  expect([secondsToTimeStr(90_000), secondsToTimeStr(-60)]).toEqual(['01:00:00', '23:59:00'])
  expect(formatHMSLabeled(3900)).toBe('01hs 05mm 00ss')
})
