/*
 * Pins how raw lyrics become editor slides: one flag asks for both [INTRO] and [FINAL], and the
 * expected blocks are what stands between the empty lines of the result.
 */
import { expect, test } from 'vitest'
import { formatRawOnlineLyricsToEditorSlides, type LyricsCut } from './cut-lyrics'

test.each<[what: string, lyrics: string, mode: LyricsCut['mode'], isFramed: boolean, blocks: string[]]>([
  ['so many lines a slide', 'Coro:\na\nb\nc\nd\ne\nf\ng', '3', false, ['[CORO]\na\nb\nc', 'd\ne\nf', 'g']],
  ['empty slides around', 'uno\r\n \r\n\r\ndos', '0', true, ['[INTRO]', 'uno', 'dos', '[FINAL]']],
  ['an intro of its own', '[ Intro ]\n\nuno\n\n[outro]', '0', true, ['[INTRO]', 'uno', '[FINAL]']],
  [
    'times before lines',
    '[00:01.50] [Pre-Coro 2]\n[0:02]uno\n[00:03.123]\n[00:04.00] dos',
    '2',
    false,
    ['[PRE-CORO 2]\nuno', 'dos'],
  ],
  [
    'long lines where one breathes',
    'Abrimos temprano el portón que da al patio grande',
    'smart_short',
    false,
    ['Abrimos temprano el portón\nque da al patio grande'],
  ],
  [
    'chords above long lines',
    'Coro:\n   E\nAbrimos temprano el portón que da al patio grande\nG  D\nhay pan caliente',
    'smart_short',
    false,
    ['[CORO]\n   E\nG  D\nAbrimos temprano el portón\nque da al patio grande', 'hay pan caliente'],
  ],
  ['nothing but times', '[00:01.50]\n', '0', true, ['']],
])('%s', (_, lyrics, mode, isFramed, blocks) => {
  const cut = { mode, addsIntro: isFramed, addsFinal: isFramed }
  // An empty result splits into [''], so the row with nothing but times expects one empty block:
  // without words neither [INTRO] nor [FINAL] is added, though both are asked for.
  expect(formatRawOnlineLyricsToEditorSlides(lyrics, cut).split('\n\n')).toEqual(blocks)
})
