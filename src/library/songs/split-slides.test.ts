/*
 * Checks how long lyrics are cut, from a single line to the slides of a song. The line splitter
 * picks the places, the grouping pairs its lines into texts of one or two lines, and the song
 * splitter turns these into slides. Most rows sit right at a limit, so a changed number shows up
 * here.
 */
import { expect, test } from 'vitest'
import type { Slide } from '#model/songs/worship-records'
import { smartSplitSpanishLyricLine } from './split-line'
import {
  smartGroupStanzaLinesIntoShortSlides,
  smartSplitSongSlidesArray,
  songHasOverloadedSlides,
} from './split-slides'

/** Four words as long as a line of this many letters. */
const fourWords = (letters: number) => `${'x'.repeat(letters - 30)} ${'xxxxxxxxx '.repeat(3).trim()}`

// With the comma the cut scores 25 - 1.15 * 10 = 13.5 for sides of 14 and 24 letters; before
// "está" the sides are 23 and 15, but 10 - 1.15 * 8 gives only 0.8. A side is cut again above 31 +
// 11 = 42 letters, its comma included.
test.each<[why: string, cut: string]>([
  ['31 letters fit', 'Abrimos temprano el portón azul'],
  ['three words stay together', 'Incomparablemente maravillosamente grandioso'],
  ['a comma beats the middle', 'Pasá adelante, | tu silla está junto a mí'],
  ['a new clause begins', 'Quiero vivir | para siempre muy cerca de ti'],
  ['"te" with its verb', 'Con todo lo que soy yo | te adoraré no te olvidaré'],
  ['"antes que" is one word', 'Te amé antes que el mundo | existiera aquí'],
  ['of two as good the first', 'xxxxxxx xxxxxxx | xxxxxxx xxxxxxx xxxxxxx'],
  ['42 letters stay one line', `${fourWords(41)}, | ${fourWords(42)}`],
  [
    '43 letters are cut again',
    `${fourWords(42).replace('x xxxxxxxxx x', 'x xxxxxxxxx | x')}, | ${fourWords(43).replace('x xxxxxxxxx x', 'x xxxxxxxxx | x')}`,
  ],
])('%s: %s', (_, cut) => {
  expect(smartSplitSpanishLyricLine(cut.replaceAll('| ', '')).join(' | ')).toBe(cut)
})

/**
 * A single word is never cut, however long, so these lines test the other limits alone.
 */
const line = (letters: number) => 'x'.repeat(letters)

// Two lines share a slide up to 28 + 28 = 56 letters, the line break not counted. A line that was
// cut shares with neither neighbour.
test.each<[lines: string[], slides: string[]]>([
  [[line(28), line(28)], [`${line(28)}\n${line(28)}`]],
  [
    [line(28), line(29)],
    [line(28), line(29)],
  ],
  [
    ['  a   b ', '', 'c', 'd'],
    ['a b\nc', 'd'],
  ],
  [
    ['Santo', 'Pasá adelante, tu silla está junto a mí', 'Amén'],
    ['Santo', 'Pasá adelante,\ntu silla está junto a mí', 'Amén'],
  ],
])('%j makes the slides %j', (lines, slides) => {
  expect(smartGroupStanzaLinesIntoShortSlides(lines)).toEqual(slides)
})

const slide = (fields: Partial<Slide>): Slide => ({ tag: 'CORO', text: '', isBlank: false, metaTags: {}, ...fields })

test('a slide in parts keeps its section; its cues stay with the first part, and its bars are shared out', () => {
  const blank = slide({ tag: 'INTRO', isBlank: true })
  const short = slide({ text: 'Santo\nDigno', editorRawBlock: '[CORO]\nSanto\nDigno' })
  const long = slide({ text: 'a\nb\nc\nd\ne', bars: 8, metaTags: { CUE: 'x' }, editorRawBlock: 'a\nb\nc\nd\ne' })
  // The numbered slide comes after five results, so its parts start at SLIDE 6.
  const [first, second, ...parts] = smartSplitSongSlidesArray([
    blank,
    short,
    long,
    { ...long, tag: 'SLIDE 3', bars: 1 },
  ])
  // Slides that need no cut must come back as the same objects, with their typed text.
  expect(first).toBe(blank)
  expect(second).toBe(short)
  // Bars are rounded for each part: 8 / 3 gives 3, and 1 / 3 would give 0 but is raised to 1.
  expect(parts).toEqual([
    { tag: 'CORO', text: 'a\nb', isBlank: false, bars: 3, metaTags: { CUE: 'x' } },
    { tag: 'CORO', text: 'c\nd', isBlank: false, bars: 3, metaTags: {} },
    { tag: 'CORO', text: 'e', isBlank: false, bars: 3, metaTags: {} },
    { tag: 'SLIDE 6', text: 'a\nb', isBlank: false, bars: 1, metaTags: { CUE: 'x' } },
    { tag: 'SLIDE 7', text: 'c\nd', isBlank: false, bars: 1, metaTags: {} },
    { tag: 'SLIDE 8', text: 'e', isBlank: false, bars: 1, metaTags: {} },
  ])
})

// The serializer prefers the typed block to the text, so keeping it would bring the uncut line
// back.
test('a slide that only gets a new line forgets the lines that were typed', () => {
  const text = 'Pasá adelante, tu silla está junto a mí'
  const typed = slide({ text, bars: 8, editorRawBlock: text, interleavedLines: [{ kind: 'lyric', text }] })
  expect(smartSplitSongSlidesArray([typed])).toEqual([
    slide({ text: 'Pasá adelante,\ntu silla está junto a mí', bars: 8 }),
  ])
})

// Lines are joined by a space: 29 + 1 + 30 = 60 still passes, 61 does not.
test.each<[Partial<Slide>, boolean]>([
  [{ text: 'a\nb\n\n' }, false],
  [{ text: 'a\nb\nc' }, true],
  [{ text: line(38) }, false],
  [{ text: line(39) }, true],
  [{ text: `${line(29)}\n${line(30)}` }, false],
  [{ text: `${line(30)}\n${line(30)}` }, true],
  [{ text: 'a\nb\nc', isBlank: true }, false],
])('%j has too much text: %s', (fields, isOverloaded) => {
  expect(songHasOverloadedSlides([slide({ text: 'a' }), slide(fields)])).toBe(isOverloaded)
})
