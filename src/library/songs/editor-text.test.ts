/*
 * Checks the text format of the song editor in both directions. Typed text goes through
 * parseEditorTextToSlides and is compared with the slides it should give; slides, typed or built
 * by hand, go through serializeSlidesToEditorText and are compared with text. Where both run, the
 * text has to survive the trip, also after withBars has changed the bars. Two smaller tests look
 * at new tags and at the colours of lines.
 */
import { expect, test } from 'vitest'
import type { Slide } from '#model/songs/worship-records'
import { DEFAULT_CUSTOM_SLIDE_TAGS } from '#model/stage/slide-tags'
import { highlightSongEditorMarkup } from './editor-colours'
import { parseEditorTextToSlides } from './parse-editor-text'
import { serializeSlidesToEditorText } from './serialize-slides'
import { withBars } from './slide-bars'
import { tagsWithThoseOf } from './typed-tags'

/** What tells slides apart: "CORO: Santo / Santo", and "INTRO" without text. */
const outline = (text: string) =>
  parseEditorTextToSlides(text).map(({ tag, text: words, isBlank }) =>
    isBlank ? tag : `${tag}: ${words.replaceAll('\n', ' / ')}`,
  )

// An unnamed slide is numbered by its place among the blocks, not among the unnamed ones: after a
// Coro comes SLIDE 2. One empty line parts two slides and a second one stands for a slide without
// words, so Digno becomes SLIDE 3 behind an INSTRUMENTAL. A block of bars alone gives no slide but
// still takes number 1.
test.each<[what: string, text: string, slides: string[]]>([
  ['nothing', '', []],
  ['blank lines alone', ' \n\t\n\n', ['VACIO']],
  ['two stanzas', 'Santo\nSanto\n\nDigno', ['SLIDE 1: Santo / Santo', 'SLIDE 2: Digno']],
  ['lines of Windows', '[Coro]\r\nSanto\r\n\r\nDigno', ['Coro: Santo', 'SLIDE 2: Digno']],
  ['two empty lines before', '\n \nSanto', ['INTRO', 'SLIDE 2: Santo']],
  ['three empty lines before', '\n\n\nSanto', ['INTRO', 'INSTRUMENTAL', 'SLIDE 3: Santo']],
  ['an empty line before a header', '\n[CORO]\nSanto', ['CORO: Santo']],
  [
    'sections without empty lines',
    '[Coro]\nSanto\n[Verso 2]\nDigno\n[CORO]',
    ['Coro: Santo', 'Verso 2: Digno', 'CORO'],
  ],
  ['words above a section', 'Santo\n[VERSO 1]\nDigno', ['SLIDE 1: Santo', 'VERSO 1: Digno']],
  ['two ends of line after', 'Santo\n \t\n', ['SLIDE 1: Santo', 'FINAL']],
  ['one end of line after', 'Santo\n', ['SLIDE 1: Santo']],
  ['two empty lines between', 'Santo\n\n \nDigno', ['SLIDE 1: Santo', 'INSTRUMENTAL', 'SLIDE 3: Digno']],
  ['short ways', '/VACÍO\n\n---\n\n[ vacio ]\n\n[outro]', ['VACIO', 'VACIO', 'VACIO', 'OUTRO']],
  ['a short way among words', 'Santo\n/vacio\n /vacio', ['SLIDE 1: Santo', 'VACIO: /vacio']],
  ['a header alone', '[PUENTE]\n\nSanto', ['PUENTE', 'SLIDE 2: Santo']],
  ['a header without a name', '[ | 4b]\nSanto', ['SLIDE 1: Santo']],
  ['a cue alone', '//#CUE Banda suave', ['VACIO']],
  ['bars alone count as a block', '//#BARRAS 4\n\nSanto', ['SLIDE 2: Santo']],
  ['chords alone', 'G  D  Em', ['VACIO']],
  ['a tablature', 'e|---0--|\nB|-1----|\n\nSanto', ['VACIO', 'SLIDE 2: Santo']],
  ['a note alone beside other chords', 'G  D\nSanto\nA\nDigno', ['SLIDE 1: Santo / Digno']],
  ['a code with other signs', '#CUE: x', ['SLIDE 1: #CUE: x']],
])('%s', (_, text, slides) => {
  expect(outline(text)).toEqual(slides)
})

// The bars in a header win over a BARRAS line, 8 over 6. A count of 0 becomes 4, the fallback in
// readHeader, and without b or barras the number stays part of the name.
test.each([
  ['[CORO | 8b]', 8, 'CORO'],
  ['[CORO|8 barras]', 8, 'CORO'],
  ['[CORO | 0b]', 4, 'CORO'],
  ['[CORO | 8]', undefined, 'CORO | 8'],
  ['[CORO]\n//#BARRAS 6', 6, 'CORO'],
  ['[CORO | 8b]\n//#BARRAS 6', 8, 'CORO'],
  ['//#BARRAS 6 compases', 6, 'SLIDE 1'],
  ['//#BARRAS x', undefined, 'SLIDE 1'],
])('%s lasts %s bars', (header, bars, tag) => {
  const [slide] = parseEditorTextToSlides(`${header}\nSanto`)
  expect(slide).toMatchObject({ tag, metaTags: {} })
  // Compared apart, because toMatchObject with undefined would demand that the field exists, while
  // a slide without bars may simply lack it.
  expect(slide?.bars).toBe(bars)
  expect(slide?.interleavedLines).toEqual([{ kind: 'lyric', text: 'Santo' }])
})

/**
 * One space parts a code from its text, and further ones belong to the text: three before Luces
 * leave two. The dot marks a chord line and goes away, but the spaces behind it stay, since they
 * hold each chord over its syllable.
 */
const withChords = `[VERSO 1]
//#CUE Banda suave
//#cue   Luces
.   G       D/F#
  Qué ancho es el patio
[TAB: e|-3- / B|-0-]
Em7  C
  ya hay café`

test('chords, cues and words keep their order, and their places over one another', () => {
  expect(parseEditorTextToSlides(withChords)).toEqual([
    {
      tag: 'VERSO 1',
      text: 'Qué ancho es el patio\nya hay café',
      isBlank: false,
      metaTags: { CUE: 'Banda suave\n  Luces', ACORDES: '   G       D/F#\nEm7  C', TAB: 'e|-3-\nB|-0-' },
      interleavedLines: [
        { kind: 'tag', code: 'CUE', text: 'Banda suave' },
        { kind: 'tag', code: 'CUE', text: '  Luces' },
        { kind: 'chords_plain', code: 'ACORDES', text: '   G       D/F#' },
        { kind: 'lyric', text: '  Qué ancho es el patio' },
        { kind: 'tag', code: 'TAB', text: 'e|-3-\nB|-0-' },
        { kind: 'chords_plain', code: 'ACORDES', text: 'Em7  C' },
        { kind: 'lyric', text: '  ya hay café' },
      ],
      editorRawBlock: withChords,
    },
  ])
})

test.each(['Santo\n\n[CORO | 8b]\nDigno', withChords, '[INTRO]\n\nSanto\n\n[FINAL]'])(
  '%j comes back as typed',
  (text) => {
    // The second cue of withChords is typed in small letters while the parsed fields hold its code
    // in capitals, so it can come back as typed only through editorRawBlock.
    expect(serializeSlidesToEditorText(parseEditorTextToSlides(text))).toBe(text)
  },
)

/**
 * Without an editorRawBlock the text has to be built from the fields.
 */
const slide = (fields: Partial<Slide>): Slide => ({
  tag: 'CORO',
  text: 'Santo',
  isBlank: false,
  metaTags: {},
  ...fields,
})

// A colon or closing bracket leaves the name, as readHeader takes no header that has one inside.
// Bars without a name get a line of their own. Where interleavedLines exist they are written
// instead of text and metaTags, so the chords come out once.
test.each<[Partial<Slide>, string]>([
  [{}, '[CORO]\nSanto'],
  [{ bars: 8 }, '[CORO | 8b]\nSanto'],
  [{ tag: '', bars: 8 }, '//#BARRAS 8\nSanto'],
  [{ tag: 'VERSO 1: [HOMBRES]' }, '[VERSO 1 HOMBRES]\nSanto'],
  [{ metaTags: { acordes: 'G\nD', CUE: '' } }, '[CORO]\nSanto\n//#ACORDES G\n//#ACORDES D'],
  [{ tag: 'INTRO', isBlank: true, bars: 8, metaTags: { CUE: 'Suave' } }, '[VACIO]\n//#CUE Suave'],
  [
    {
      interleavedLines: [
        { kind: 'chords_plain', code: 'ACORDES', text: '  G' },
        { kind: 'lyric', text: ' Santo' },
        { kind: 'tag', code: 'CUE', text: '' },
        { kind: 'tag', code: 'CUE', text: ' x' },
      ],
      metaTags: { ACORDES: '  G' },
    },
    '[CORO]\n.  G\n Santo\n//#CUE\n//#CUE x',
  ],
])('a slide that was not typed, %j, is written as %j', (fields, text) => {
  expect(serializeSlidesToEditorText([slide(fields)])).toBe(text)
})

// The number changes where it was typed, in the header or the BARRAS line. With neither, a header
// is made from the tag that the slide was given, here SLIDE 1, so that reading it again yields the
// same name.
test.each([
  ['[VERSO 1]\nSanto', '[VERSO 1 | 5b]\nSanto'],
  ['[VERSO 1 | 8b]\nSanto', '[VERSO 1 | 5b]\nSanto'],
  ['Santo\n//#BARRAS 8', 'Santo\n//#BARRAS 5'],
  ['Santo', '[SLIDE 1 | 5b]\nSanto'],
  ['\n[CORO]\nSanto', '[CORO | 5b]\nSanto'],
  ['[INTRO]', '[INTRO | 5b]'],
])('five bars for %j are written into it, and read from there', (typed, text) => {
  const [typedSlide] = parseEditorTextToSlides(typed)
  const changed = withBars(typedSlide as Slide, 5)
  expect(serializeSlidesToEditorText([changed])).toBe(text)
  expect(parseEditorTextToSlides(text)).toMatchObject([{ tag: typedSlide?.tag, text: typedSlide?.text, bars: 5 }])
})

test('a new code becomes a tag once something stands behind it', () => {
  const codesAfter = (text: string) =>
    tagsWithThoseOf(parseEditorTextToSlides(text), [...DEFAULT_CUSTOM_SLIDE_TAGS])
      .slice(DEFAULT_CUSTOM_SLIDE_TAGS.length)
      .map(({ code, color }) => `${code} ${color}`)
  expect(codesAfter('//#LUCES Azul\n#luces Rojo\n//#HUMO\n//#BARRAS 4\n[NOTA: x]')).toEqual(['LUCES #34d399'])
})

test('each line has the colour of what it is, and its letters as they stand', () => {
  const tags = [{ code: 'CUE', label: '', color: '#123456' }]
  const lines = highlightSongEditorMarkup('[coro | 4b]\n  //#CUE <b>\n#HUMO: x\n.G\n  Am\n\nSanto & digno', tags)
  // HUMO is no known tag and gets the fallback colour, even with the colon that keeps readTagLine
  // from taking the line. The empty line turns into one space, and toEqual passes over its
  // undefined colour.
  expect(lines).toEqual([
    { text: '[coro | 4b]', colour: '#f43f5e' },
    { text: '  //#CUE <b>', colour: '#123456' },
    { text: '#HUMO: x', colour: '#fbbf24' },
    { text: '.G', colour: '#facc15' },
    { text: '  Am', colour: '#facc15' },
    { text: ' ' },
    { text: 'Santo & digno' },
  ])
})
