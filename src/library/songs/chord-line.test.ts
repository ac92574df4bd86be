/*
 * Pins down which lines count as chords, first each line by itself and then within a whole song.
 * The hard cases are notes that are also words, such as "La", "Sol" or "A", where spacing,
 * capitals and neighbouring lines decide.
 */
import { expect, test } from 'vitest'
import { chordLinesIn, isStandaloneChordLine } from './chord-line'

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
  '|: G | D :|',
  '.G x 3 |',
  '. A',
  'G   A7sus4   D',
  'Em7b5',
  'G(add9)',
  'Bbmaj7  F#m7(b5)  C° x2',
  'Re   Sol   La',
  'Re La',
  'SOL  DO  RE7',
  'Lam Fa#m Sib/Re',
  'Sol7',
  '  La',
  '(G) (D)',
  '(Sol  Re)',
  'EbMaj7',
  'f/a  BB',
  'Am  dsus4  D',
  'Cm#  Fa#m7(add4)',
  'lam7  re',
  '// G - Em – C, D //',
  'A  F#G#m  E',
  'sol    re',
])('%j are chords', (line) => {
  expect(isStandaloneChordLine(line)).toBe(true)
})

// False also covers notes left undecided: "Sol" alone fails here, yet a song may still make it a
// chord. The line of repeated " D" has 1 + 45 × 2 = 91 characters, one over the limit of 90.
test.each([
  '',
  'A',
  'E',
  'Gloria',
  'Sol',
  'La La La',
  'La  La  x2',
  'Sim Sim',
  'Mi Sol',
  'SI A MI',
  '(LA LA)',
  '//MI SOL//',
  'DO SOL',
  'A-A-A',
  'fa  la la la',
  'Sol y La',
  'A Dios',
  'g d',
  '.',
  '.A Dios',
  `G${' D'.repeat(45)}`,
  // Each "+" may belong to the sign before it or begin a new one.
  `C${'+'.repeat(80)}x`,
  `C${'/Gb5'.repeat(20)}x`,
])('%j are words', (line) => {
  expect(isStandaloneChordLine(line)).toBe(false)
})

// Sure lines teach the notation and case of the song: "DO  RE7" makes "SOL" a chord, while "G  D"
// admits "A" but not "Mi Sol". "x2" holds no note, so it teaches nothing and "Sol" stays a word.
test.each<[song: string, chords: string[]]>([
  ['SOL\nhoy canto\nDO  RE7\ncontigo', ['SOL', 'DO  RE7']],
  ['Sol\nhoy\nRe\ncanto', ['Sol', 'Re']],
  ['A\nhoy\nD\ncanto', ['A', 'D']],
  ['La\nnoche\nSi\ntú\nA\nti\nE\nele', []],
  ['SOL\nDE JUSTICIA\nLA\nLUZ', []],
  ['G  D\nhoy\nMi Sol\nSol\nA', ['G  D', 'A']],
  ['Re La\nhoy\nMi Sol\nbrilla\nLa La La', ['Re La', 'Mi Sol']],
  ['Gloria\nLa\nnoche llegó\nA\nti', []],
  ['E\nele vive\nE\nreina', []],
  ['Sol  Re7\nhoy\nmi sol\nla la la\nsol', ['Sol  Re7']],
  ['lam7  re\nhoy\nsol\nbrilla\nla la la', ['lam7  re', 'sol']],
  ['x2\nSol\nbrilla', ['x2']],
  ['La - Mi - La\nhoy\nMi La\nya', ['La - Mi - La', 'Mi La']],
  ['A  D\nhoy\n| A | A |\nya', ['A  D', '| A | A |']],
])('of %j the band reads %j', (song, chords) => {
  const lines = song.split('\n')
  expect(lines.filter(chordLinesIn(lines))).toEqual(chords)
})
