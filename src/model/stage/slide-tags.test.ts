/*
 * Checks the colour of section names, above all where their patterns overlap.
 */
import { expect, test } from 'vitest'
import { getSectionTagColor } from './slide-tags'

// 'Pre-coro' fits both CORO and PRE; the earlier pattern, CORO, wins.
test.each([
  ['Pre-coro', '#f43f5e'],
  ['PUENTE 2', '#a855f7'],
  ['Pre', '#f59e0b'],
  ['instrumental', '#10b981'],
  ['BLANK', '#6b7280'],
  ['BLANK 2', '#38bdf8'],
  ['VERSO 1', '#38bdf8'],
])('%s is %s', (tag, colour) => {
  expect(getSectionTagColor(tag)).toBe(colour)
})
