/*
 * Checks which lines linesOf gives for a plate's items, with the shared countdown replaced by
 * fixed elapsed seconds and put back after each test.
 */
import { afterEach, expect, test } from 'vitest'
import { page } from '#draw/page'
import { linesOf } from './plate-items'

const { countdownSeconds } = page
afterEach(() => {
  page.countdownSeconds = countdownSeconds
})

test('only the first clock of a plate counts down, from five minutes unless it says otherwise', () => {
  const items = [
    { id: 'a', text: 'Faltan\n\nminutos', uppercase: true },
    { id: 'b', isClock: true, clockSec: 0 },
    { id: 'c', isClock: true, clockSec: 60, text: 'para empezar' },
    { id: 'd' },
  ]
  page.countdownSeconds = () => 0.8
  // A clockSec of 0 counts as unset: 300 - 0.8 = 299.2 still reads 05:00. At 400 elapsed seconds
  // the clock stays at zero.
  expect(linesOf(items)).toEqual([['FALTAN', 'MINUTOS'], ['05:00'], ['para empezar'], []])
  page.countdownSeconds = () => 400
  expect(linesOf(items)[1]).toEqual(['00:00'])
})

test('a year that a file holds as a number is written like any text', () => {
  expect(linesOf([{ id: 'a', text: 2026 as unknown as string }])).toEqual([['2026']])
})
