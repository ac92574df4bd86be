import { expect, test } from 'vitest'
import { isStandaloneChordLine } from './chord-line'

test.each([
  'C',
  'Am',
  'B',
  'A E',
  '  E',
  'Bb  Em7  D/F#',
  'Gsus4 Cmaj7 A7(9)',
  'C+9/G+)+5',
  '| G | D | x2 (3x)',
  '.G x 3 |',
  '. A',
])('%j are chords', (line) => {
  expect(isStandaloneChordLine(line)).toBe(true)
})

test.each([
  '',
  'A',
  'E',
  'Gloria',
  'A Dios',
  'g d',
  '.',
  '.A Dios',
  `G${' D'.repeat(45)}`,
  // Each "+" may belong to the sign before it or begin a new one.
  `C${'+'.repeat(80)}x`,
])('%j are words', (line) => {
  expect(isStandaloneChordLine(line)).toBe(false)
})
