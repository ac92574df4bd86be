import { expect, test } from 'vitest'
import { parseEditorTextToSlides } from './parse-editor-text'
import { markPastedSections } from './pasted-sections'

const slidesOf = (text: string) =>
  parseEditorTextToSlides(markPastedSections(text)).flatMap(({ text }, index) => (text || index > 0 ? text : []))

const verse = 'Hoy canto al Rey\nde corazón'
const chorus = 'Gloria a Dios\nen lo alto'
const second = 'Vive y reina\nmi Señor'

test.each([
  ['chords above the words, and an intro', ['Intro: G D Em', 'Verso 1\n  G      D7\n', 'Coro\nEm   C\n', 'Verso 2\n']],
  ['names apart', ['INTRO DO SOL', 'Verso 1\n\n', 'Coro\n\n', 'Verso 2\n\n']],
  [
    'names apart from words with chords',
    ['[Intro]\n\nG  D', '[Verso 1]\n\nG - D7\n', '[Coro] x2\n\nEm\n', '[Verso 2]\n\n'],
  ],
  ['chords beside names', ['Tono: Sol mayor', 'Verso 1 (Em C Bb D)\n', 'CORO: Sol - Re7\n\n', '2.\n']],
  ['how often and by whom', ['Ritmo: balada', '1.\n', '(Coro) 2 veces\n', '2)\n\n']],
])('a song is sung as written: %s', (_, [intro, one, again, two]) => {
  const written = [intro, one + verse, again + chorus, two + second, again + chorus].join('\n\n')
  expect(slidesOf(written)).toEqual([verse, chorus, second, chorus])
  const named = [intro, one + verse, again + chorus, two + second, again?.trim()].join('\n\n')
  expect(slidesOf(named)).toEqual([verse, chorus, second, chorus])
})

test.each([
  ['[La-]Hoy [Re-7]canto [E7/4]al Rey', 'Hoy canto al Rey'],
  ['[D-G-A]Hoy canto [Em - D]al [G / C]Rey', 'Hoy canto al Rey'],
  ['(G)Hoy canto (Bm7(5-))al Rey', 'Hoy canto al Rey'],
  ['[la-7]Hoy canto [re]al Rey', 'Hoy canto al Rey'],
  ['Hoy canto al Rey          A  D  A', 'Hoy canto al Rey'],
  ['Hoy canto al Rey\tSol', 'Hoy canto al Rey'],
  [`G${' '.repeat(60)}D${' '.repeat(60)}Em\nHoy canto al Rey`, 'Hoy canto al Rey'],
  ['Puente / Salida:\nHoy canto al Rey', 'Hoy canto al Rey'],
  ['Hoy canto [melisma]\nal Rey {bis}\nal Rey x2', 'Hoy canto\nal Rey\nal Rey'],
  ['[G]Hoy [1-3] canto [4]', 'Hoy [1-3] canto [4]'],
  ['La la la   la\nmi  Rey, a   ti', 'La la la   la\nmi  Rey, a   ti'],
])('of %j the hall reads %j', (text, sung) => {
  expect(slidesOf(text)).toEqual([sung])
})

test('a chorus of two stanzas comes again whole where verses have names', () => {
  const text = `Verso 1\n${verse}\n\nCoro\n${chorus}\n\n${second}\n\nVerso 2\n${verse}\n\nCoro`
  expect(slidesOf(text)).toEqual([verse, chorus, second, verse, chorus, second])
})
