/*
 * Pastes whole songs in many notations and checks what the hall reads, slide by slide. Each text
 * goes through markPastedSections and then parseEditorTextToSlides, so a row states the outcome of
 * both together. The tables go from full songs over single stanzas to requests for an earlier
 * section, where the order of sections within the text decides what comes back.
 */
import { expect, test } from 'vitest'
import { parseEditorTextToSlides } from './parse-editor-text'
import { markPastedSections } from './pasted-sections'

/**
 * Marking a marked text again must change nothing, which is checked here for each row. A first
 * slide without words, as an intro may leave, is dropped; a later empty one stays as ''.
 */
function slidesOf(pasted: string): string[] {
  const text = markPastedSections(pasted)
  expect(markPastedSections(text)).toBe(text)
  return parseEditorTextToSlides(text).flatMap(({ text }, index) => (text || index > 0 ? text : []))
}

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
  // The last chorus shrinks to its name, though trim leaves chords below it in two rows. Chords
  // under a chorus ask for no words, so the known one returns, and "x2" adds no slide.
  const named = [intro, one + verse, again + chorus, two + second, again?.trim()].join('\n\n')
  expect(slidesOf(named)).toEqual([verse, chorus, second, chorus])
})

// Note names are also words: "Sol" ending a sentence and "A" between words stay, while a lone G
// far behind "brilla" goes.
test.each([
  ['[La-]Hoy [Re-7]canto [E7/4]al Rey', 'Hoy canto al Rey'],
  ['[D-G-A]Hoy canto [Em - D]al [G / C]Rey', 'Hoy canto al Rey'],
  ['Hoy canto [Em]al Rey [D]', 'Hoy canto al Rey'],
  ['   G     D\nCoro: Hoy canto\n  Sol  Sol\nal Rey\n   Sol  Re7\nya', 'Hoy canto\nal Rey\nya'],
  ['[la-7]Hoy canto [re]al Rey', 'Hoy canto al Rey'],
  ['Hoy canto al Rey          A  D  A', 'Hoy canto al Rey'],
  ['Hoy canto al Rey\tG', 'Hoy canto al Rey'],
  [`G${' '.repeat(60)}D${' '.repeat(60)}Em\nHoy canto al Rey`, 'Hoy canto al Rey'],
  ['Puente / Salida:\nHoy canto al Rey', 'Hoy canto al Rey'],
  ['Hoy canto [melisma]\nal Rey {bis}\nal Rey x2', 'Hoy canto\nal Rey\nal Rey'],
  ['[G]Hoy [1-3] canto [4]', 'Hoy [1-3] canto [4]'],
  ['Cristo    es    mi    Sol\nVEN   A   MI\nbrilla      G', 'Cristo    es    mi    Sol\nVEN   A   MI\nbrilla'],
  ['La la la   la\nmi  Rey, a   ti', 'La la la   la\nmi  Rey, a   ti'],
])('of %j the hall reads %j', (text, sung) => {
  expect(slidesOf(text)).toEqual([sung])
})

// A later stanza joins a section only if the next name is of another section: "ya" before "Verso
// 2" comes again with the chorus, "al despertar" before "Coro" does not. Numbers name verses only
// where the song has some section name, so "1. Amar" keeps its number.
test.each([
  // A chorus of two stanzas comes again whole, but a verse without a name is none of them.
  ['Verso 1\nhoy\n\nCoro\nven\n\nya\n\nVerso 2\nvoy\n\nCoro', ['hoy', 'ven', 'ya', 'voy', 'ven', 'ya']],
  ['1\nhoy\n\nCoro\nven\n\nal despertar\n\nCoro', ['hoy', 'ven', 'al despertar', 'ven']],
  ['G  D\n1.- Hoy\nvoy\n\nCoro: ven\n\n2.- Ya\nsé\n\nCoro: Ven...', ['Hoy\nvoy', 'ven', 'Ya\nsé', 'ven']],
  // Two empty lines are an empty slide.
  ['hoy\n\n\nya\n\n\nven', ['hoy', '', 'ya', '', 'ven']],
  ['1. Amar a Dios\nsiempre\n\n2. Servir\na todos', ['1. Amar a Dios\nsiempre', '2. Servir\na todos']],
  ['1. Amar\n2. Servir', ['1. Amar\n2. Servir']],
  ['Coro\n\nven\n\nhoy\n\nCoro\n\nya\n\nCoro', ['ven', 'hoy', 'ven', 'ya', 'ven']],
  ['Verso\nhoy\n\nCoro\nven, ven\n\nVerso\nya\n\nCoro\n\nVen ven', ['hoy', 'ven, ven', 'ya', 'Ven ven']],
  ['Coro A\nven\n\nCoro B\nya\n\nCoro A\n\n[Coro B]', ['ven', 'ya', 'ven', 'ya']],
])('of %j the hall reads the slides %j', (text, slides) => {
  expect(slidesOf(text)).toEqual(slides)
})

/**
 * The song takes three slides before the request. Its two choruses differ, so a bare "Coro" brings
 * the later one and the earlier must be asked for by its words.
 */
const several = (asked: string) =>
  `Coro\nGloria, ¡gloria!\na Dios\n\nVerso 1\nHoy canto\nal Rey\n\nCoro\nBendito sea\nel Señor\n\n${asked}`

// "Gloria, glo" becomes "gloriaglo", which begins the first chorus although it stops inside a
// word. "Hoy" finds the verse from under another name, but "Ho" does not: that takes more than two
// letters.
test.each([
  ['Coro\nGloria, gloria...', 'Gloria, ¡gloria!\na Dios'],
  ['Coro: GLORIA…', 'Gloria, ¡gloria!\na Dios'],
  ['{start_of_chorus}\n[G]Gloria, [D]glo..., etc.\n{end_of_chorus}', 'Gloria, ¡gloria!\na Dios'],
  ['Coro\n\nGloria gloria a Dios...', 'Gloria, ¡gloria!\na Dios'],
  ['Coro (Gloria, gloria...)', 'Gloria, ¡gloria!\na Dios'],
  ['[Coro: Gloria, gloria...]', 'Gloria, ¡gloria!\na Dios'],
  ['{chorus: Gloria, gloria...}', 'Gloria, ¡gloria!\na Dios'],
  ['Coro - Gloria, gloria... x2', 'Gloria, ¡gloria!\na Dios'],
  ['Puente\nHoy...', 'Hoy canto\nal Rey'],
  ['Coro', 'Bendito sea\nel Señor'],
  ['Coro\n...', 'Bendito sea\nel Señor'],
  ['Coro (se repite...)', 'Bendito sea\nel Señor'],
  ['Coro\nGrande eres...', 'Grande eres...'],
  ['Final\nHo...', 'Ho...'],
  ['Coro (Grande eres...)', '(Grande eres...)'],
  ['Verso 2\nYa canto\nGloria, gloria...', 'Ya canto\nGloria, gloria...'],
  ['Gloria, gloria...', 'Gloria, gloria...'],
  ['CORO DE ÁNGELES CANTA...', 'CORO DE ÁNGELES CANTA...'],
])('of several refrains %j brings %j', (asked, slide) => {
  expect(slidesOf(several(asked)).slice(3)).toEqual([slide])
})

// For "Ven..." both "Ven, Rey" and "Vengan hoy" begin alike, but the whole word wins over the
// later section. A section brought back becomes the last of its name, so the bare "Coro" after it
// repeats that one.
test.each([
  ['the one last sung', 'Coro\nVen, Rey\n\nCoro\nVen, Dios\n\nCoro\nVen...', 'Ven, Dios'],
  ['the one of its name', 'Coro 1\nVen, Rey\n\nCoro 2\nVen, Dios\n\nCoro 1\nVen...', 'Ven, Rey'],
  ['the one with the whole word', 'Coro\nVen, Rey\n\nCoro\nVengan hoy\n\nCoro\nVen...', 'Ven, Rey'],
  ['the one that is cut short itself', 'Coro\nVen...\n\nPuente\nVen, Rey\n\nCoro\nVen...', 'Ven...'],
  ['a stanza without a name', 'Verso 1\nHoy\n\nVen, Rey\n\nVerso 2\nYa\n\nCoro: Ven...', 'Ven, Rey'],
  ['none where a verse goes on', 'Verso 1\nVen, Rey\n\nVerso 2\nVen...\n\nsal hoy', 'sal hoy'],
  ['none for a paragraph behind a name', 'Coro\nVen, Rey\n\nhoy\n\nCoro\n\nAsí...', 'Así...'],
  ['the one asked for before', 'Coro\nVen, Rey\n\nCoro\nSal hoy\n\nCoro\nVen...\n\nCoro', 'Ven, Rey'],
])('of sections that may be meant it brings %s', (_, text, slide) => {
  expect(slidesOf(text).at(-1)).toBe(slide)
})
