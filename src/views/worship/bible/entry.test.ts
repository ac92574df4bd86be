import { beforeEach, expect, test, vi } from 'vitest'
import type { BibleDrillState, BibleVerseRow } from '#model/bible/bible-records'
import { generatedBible } from '#testing/generated-bible'
import { clickVerse, type EntryStep, noBook, pressEntryKey, readEntry, shownVerses } from './entry'

/**
 * The mock is moved above the imports, so the object that it returns has to be hoisted as well to
 * exist by then.
 */
const { state } = vi.hoisted(() => ({ state: { bibleDb: [] as BibleVerseRow[] } }))
vi.mock('#state/state', () => ({ state }))

const whole = generatedBible()

beforeEach(() => {
  state.bibleDb = whole
})

/**
 * Gives "book chapter|text in the field|verses", such as "Juan 3|:16|16". Chapter 0 means that
 * none is open and is left out. Verses come without their chapter, so 3:35 to 4:2 reads
 * "35,36,1,2".
 */
const said = ({ drill, text, shown }: EntryStep) =>
  [`${drill.book} ${drill.ch || ''}`.trim(), text, shown?.verses.map(({ v }) => v).join()]
    .map((part) => part ?? '')
    .join('|')

/** Types letter by letter, and takes one back for each "⌫"; what is selected is replaced, but for what goes on. */
function type(text: string, drill: BibleDrillState = noBook): string {
  let step: EntryStep = { drill, text: '' }
  let shown: EntryStep['shown']
  for (const letter of text) {
    // Plays a field whose text is selected: a digit or letter replaces it, a separator is added to
    // it.
    const before = step.isTextSelected && !/[-,;: ]/.test(letter) ? '' : step.text
    const isBack = letter === '⌫'
    // The key is offered to the entry first. Where that returns nothing, because the field still
    // holds text, it deletes one character.
    const taken = isBack ? pressEntryKey(step.drill, before, { key: 'Backspace' }) : undefined
    step = taken ?? readEntry(step.drill, isBack ? before.slice(0, -1) : before + letter, true)
    // A step that shows no verses leaves the earlier ones on show, so the last ones shown are
    // compared.
    shown = step.shown ?? shown
  }
  return said({ ...step, shown })
}

/**
 * Has no record of typed letters, as if the chapter had been opened by a click.
 */
const juan3 = { book: 'Juan', ch: 3, selectedVerses: [] }

// The middle part is what is left once something has opened. "jud" opens Judas with its only
// chapter, so of "judas 1 3" the field keeps "as 1 3": "as" ends the name, 1 is the chapter and 3
// the verse.
test.each([
  ['jua', 'Juan||'],
  ['ju', '|ju|'],
  ['1 j', '1 Juan||'],
  ['di', '|di|'],
  ['ge', 'Génesis||'],
  ['jud', 'Judas 1||'],
  ['judas 1 3', 'Judas 1|as 1 3|3'],
  ['isaias 41 10', 'Isaías 41| 10|10'],
  ['isaias 41:10', 'Isaías 41|:10|10'],
  ['juan 1:14', 'Juan 1|14|14'],
  ['juan 1,14', 'Juan 1|14|14'],
  ['juan 3:16,18-20', 'Juan 3|:16,18-20|16,18,19,20'],
  ['2 juan 1:5', '2 Juan 1|uan 1:5|5'],
  ['1 sam 3 10', '1 Samuel 3|10|10'],
  ['sant 1:5', 'Santiago 1|:5|5'],
  ['filip 4 13', 'Filipenses 4| 13|13'],
  ['abd 3', 'Abdías 1|d 3|3'],
  ['fil 4:13', 'Filipenses 4|:13|13'],
  ['he11:1', 'Hebreos 11|:1|'],
  ['S. Juan 14:6', 'Juan 14|:6|6'],
  ['1ª Corintios 13:4', '1 Corintios 13|:4|4'],
  ['1ra Corintios 13:4', '1 Corintios 13|:4|4'],
  ['1r18:21', '1 Reyes 18|:21|21'],
  ['II Timoteo 3:16', '2 Timoteo 3|:16|16'],
  ['Primera de Corintios 13:4', '1 Corintios 13|:4|4'],
  ['Segunda carta a los Corintios 5:17', '2 Corintios 5|:17|17'],
  ['rm 8:9', 'Romanos 8|:9|9'],
  ['timoteo 4:2', '|timoteo 4:2|'],
  ['1 san', '|1 san|'],
  ['1 San Pedro 3:16', '1 Pedro 3|:16|16'],
  ['1 S. Juan 4:8', '1 Juan 4|:8|8'],
  ['San Mateo 5:3', 'Mateo 5|:3|3'],
  ['amos 3:3', 'Amós 3|:3|3'],
  ['slamos 11:1', 'Salmos 11|1|'],
  ['jaun 3:16', 'Juan 3|:16|16'],
  ['estrella', '|estrella|'],
  ['jehová es mi pastor', 'Jeremías|hová es mi pastor|'],
  ['agua', '|agua|'],
  ['juan 3:16; 4:2', 'Juan 3|:16; 4:2|16,2'],
  ['juan 3:16 y 18', 'Juan 3|:16 y 18|16,18'],
  ['judas 24-25', 'Judas 1|as 24-25|24,25'],
  ['2 juan 6', '2 Juan 1|uan 6|6'],
  ['«yo soy» (él)', '|«yo soy» (él)|'],
  ['juan 3 16 AL 18', 'Juan 3| 16 AL 18|16,17,18'],
  ['san tiago 1:5', 'Santiago 1|:5|5'],
  ['1 sn juan 4:8', '1 Juan 4|:8|8'],
  ['efesi1⌫os 2:8', 'Efesios 2|:8|8'],
  ['1ra de Ped1⌫ro 5:7', '1 Pedro 5|:7|7'],
  ['San Jua⌫an 3:16', 'Juan 3|:16|16'],
  ['he1⌫chos 2:4', 'Hechos 2|4|4'],
  ['sal⌫juan 3:16', 'Juan 3|:16|16'],
  ['juan 3⌫4:5', 'Juan 4|:5|5'],
  ['coromanos 8:9', 'Romanos 8|:9|9'],
  ['colosenses romanos 8:9', 'Romanos 8|:9|9'],
  ['juan 1 cor 13:4', '1 Corintios 13|:4|4'],
  ['juan 31 al 4', 'Juan 3|1 al 4|1,2,3,4'],
])('typed letter by letter, "%s" comes to %s', (text, expected) => {
  // Several chapters of Juan begin with 1 but only one with 3. So "juan 1:14" opens its chapter at
  // the colon and leaves "14", while "juan 3:16" opens it at the 3 and leaves ":16".
  expect(type(text)).toBe(expected)
})

test.each([
  ['Salmos 23 1', 'Salmos 23|mos 23 1|1'],
  ['sal 23', 'Salmos 23| 23|'],
  ['sal2', 'Salmos 23|2|2'],
])('with four verses of the Psalms, "%s" comes to %s', (text, expected) => {
  // With a single chapter left, the Psalms open straight into it. The 23 of "sal 23" then only
  // repeats the chapter and names no verse, while the bare 2 of "sal2" does.
  state.bibleDb = whole.filter(({ book, ch, v }) => book === 'Salmos' && ch === 23 && v < 5)
  expect(type(text)).toBe(expected)
})

test.each([
  ['Juan 3:16', 'Juan 3|16|16'],
  ['Juan 3:1', 'Juan 3|1|'],
  ['Sal 23.1-4', 'Salmos 23|1-4|1,2,3,4'],
  ['juan 3:16–18', 'Juan 3|16-18|16,17,18'],
  ['Juan 3:16 (RVR)', 'Juan 3|16|16'],
  ['juan 3 16 al 18', 'Juan 3|16-18|16,17,18'],
  ['Juan 3:16, 18–20 (NVI, v. 18 NTV)', 'Juan 3|16, 18-20|16,18,19,20'],
  ['Juan 3:16,,', 'Juan 3|16,,|16'],
  ['1 Jn. 4:8', '1 Juan 4|8|8'],
  ['juan 99', 'Juan|99|'],
  ['Juan 3:35-4:2', 'Juan 3|35-4:2|35,36,1,2'],
  ['jo 3', '|jo 3|'],
  ['Judas 24-25', 'Judas 1|24-25|24,25'],
  ['Filemón 6', 'Filemón 1|6|6'],
  ['Judas 1', 'Judas 1||'],
  ['2 Juan 1:5, 8', '2 Juan 1|5, 8|5,8'],
  ['Salmos 24-25', '|Salmos 24-25|'],
  ['Juan 3:16; 4:2', 'Juan 3|16; 4:2|16,2'],
  ['Juan 3:16-18 y 20b', 'Juan 3|16-18 y 20b|16,17,18,20'],
  ['“Juan 3:16” NTV', 'Juan 3|16|16'],
  ['(Juan 3:16 - RVR1960)', 'Juan 3|16|16'],
  ['Cantar de los Cantares 2:4', 'Cantares 2|4|4'],
])('pasted, "%s" comes to %s', (text, expected) => {
  // Names of versions fall away and dashes become hyphens. A lone 1 shows no verse, as it may go
  // on to 16. For "juan 99" the book opens without a chapter, and the number stays in the field.
  expect(said(readEntry(noBook, text, true))).toBe(expected)
})

test.each([
  ['1', 'Salmos|1|'],
  ['119', 'Salmos 119||'],
  ['1 ', 'Salmos 1||'],
])('in the Psalms, "%s" comes to %s', (text, expected) => {
  // The 1 has to wait, since 10 and 119 begin with it too. A blank behind it settles the matter,
  // and so does 119, with which no other chapter begins.
  expect(type(text, { book: 'Salmos', ch: 0, selectedVerses: [] })).toBe(expected)
})

test.each([
  ['Juan', 3, 'isaias 41 10', 'Isaías 41| 10|10'],
  ['Juan', 3, 'juan 4 7', 'Juan 4| 7|7'],
  ['Juan', 3, 'jo 3', 'Juan 3|jo 3|'],
  ['Juan', 3, '14:6', 'Juan 14|6|6'],
  ['Salmos', 0, 'isaias 41', 'Isaías 41||'],
  ['Amós', 0, 'os 3', 'Oseas 3||'],
  ['Salmos', 0, '1 juan 4:8', '1 Juan 4|:8|8'],
  ['1 Corintios', 0, '1 cor 13:4', '1 Corintios 13|:4|4'],
  ['Juan', 0, '3juan 4:7', 'Juan 4|:7|7'],
  ['Salmos', 0, 'fil 4:13', 'Filipenses 4|:13|13'],
  ['Salmos', 0, 'san juan 14:6', 'Juan 14|:6|6'],
  ['1 Corintios', 0, 'jn3.16', 'Juan 3|.16|16'],
  ['1 Corintios', 0, 'juan3:16', 'Juan 3|:16|16'],
  ['Juan', 0, '1 cor 13:4', '1 Corintios 13|:4|4'],
  ['Juan', 3, 'mt5.3', 'Mateo 5|.3|3'],
])('while %s %i is open, "%s" comes to %s', (book, ch, text, expected) => {
  // "14:6" first shows verse 14 of the open chapter, until the colon turns the number into a
  // chapter. "jo 3" fits several books, so it stays in the field and Juan 3 stays open.
  expect(type(text, { book, ch, selectedVerses: [] })).toBe(expected)
})

test('the chapter in use is not taken for the number of a book', () => {
  const selectedVerses = whole.filter(({ book, ch, v }) => book === 'Génesis' && ch === 2 && v === 7)
  // The name without a number fits two books, so it opens neither.
  expect(type('corintios 13:4', { book: 'Génesis', ch: 2, selectedVerses })).toBe('Génesis 2|corintios 13:4|')
})

test('a whole passage pasted over the number of a verse opens', () => {
  expect(said(readEntry(juan3, 'Sal 23:1-4', true))).toBe('Salmos 23|1-4|1,2,3,4')
})

test('after a verse was shown, a range goes on and another number begins anew', () => {
  expect(type('16-18', juan3)).toBe('Juan 3|16-18|16,17,18')
  expect(type('16 al 18', juan3)).toBe('Juan 3|16 al 18|16,17,18')
  // The 16 is shown and selected, so the 2 replaces it and the 0 makes 20.
  expect(type('1620', juan3)).toBe('Juan 3|20|20')
})

// Each row has the text, whether Enter goes on air directly, the outcome and whether it is live.
// Verses are put in order, and those that the chapter lacks are dropped. In "36,4:2,5" the 5
// belongs to chapter 4, since a chapter once named holds for the numbers behind it.
test.each([
  ['16', false, 'Juan 3||16', false],
  ['16', true, 'Juan 3||16', true],
  ['3 al 7', false, 'Juan 3||3,4,5,6,7', false],
  ['7,3', false, 'Juan 3||3,7', false],
  ['1-4,7', false, 'Juan 3||1,2,3,4,7', false],
  ['20-18, 16', false, 'Juan 3||16,18,19,20', false],
  ['16,,99,', false, 'Juan 3||16', false],
  ['36,4:2,5', false, 'Juan 3||36,2,5', false],
  ['35-4:2', false, 'Juan 3||35,36,1,2', false],
  [':35 al 5:1', false, `Juan 3||35,36,${Array.from({ length: 26 }, (_, index) => index + 1)},1`, false],
])('Enter after "%s", direct %s: %s', (text, isDirect, expected, isLive) => {
  const step = pressEntryKey(juan3, text, { key: 'Enter', isDirect }) as EntryStep
  expect([said(step), step.shown?.isLive]).toEqual([expected, isLive])
})

test('no verse goes on air in place of those that the chapter lacks', () => {
  // The range must come to nothing. If it fell back to the whole chapter, Enter would take the
  // first row and put a wrong verse on air.
  expect(shownVerses(juan3, '50-60', () => '')).toEqual([])
  expect(pressEntryKey(juan3, '50-60', { key: 'Enter', isDirect: true })?.shown).toBeUndefined()
})

test('Enter twice puts a verse on air; Backspace leads back to the books', () => {
  const first = pressEntryKey(juan3, '16', { key: 'Enter' }) as EntryStep
  expect(pressEntryKey(first.drill, '', { key: 'Enter' })?.shown?.isLive).toBe(true)
  // Each Backspace in an empty field closes one level. With no book open and no letters
  // remembered, undefined leaves the key to the field.
  const chapters = pressEntryKey(first.drill, '', { key: 'Backspace' }) as EntryStep
  expect(said(chapters)).toBe('Juan||')
  expect(pressEntryKey(chapters.drill, '', { key: 'Backspace' })?.drill).toEqual(noBook)
  expect(pressEntryKey(noBook, '', { key: 'Backspace' })).toBeUndefined()
})

test('a click with Shift goes on into the next chapter, where its verses are on show', () => {
  const { shown } = pressEntryKey(juan3, '35-4:2', { key: 'Enter' }) as EntryStep
  // These are 3:35, 4:1 and 4:2; the gap skips 3:36.
  const [first, , next, last] = shown?.verses ?? []
  // The open chapter stays 3 throughout: the range follows from the places of the two verses
  // alone.
  const selected = (from?: BibleVerseRow) =>
    clickVerse({ ...juan3, selectedVerses: [from as BibleVerseRow] }, last as BibleVerseRow, {
      shiftKey: true,
      ctrlKey: false,
      metaKey: false,
    }).map(({ ch, v }) => `${ch}:${v}`)
  expect(selected(first)).toEqual(['3:35', '3:36', '4:1', '4:2'])
  expect(selected(next)).toEqual(['4:1', '4:2'])
})

test('clicks select one, a range, or one more', () => {
  const verse = (v: number) => state.bibleDb.find((row) => row.book === 'Juan' && row.ch === 3 && row.v === v)
  const keys = { shiftKey: false, ctrlKey: false, metaKey: false }
  const drill = { ...juan3, selectedVerses: [] as BibleVerseRow[] }
  // Stores each selection in the drill, so every click goes on from the one before.
  const click = (v: number, held = {}) => {
    drill.selectedVerses = clickVerse(drill, verse(v) as BibleVerseRow, { ...keys, ...held })
    return drill.selectedVerses.map((row) => row.v).join()
  }
  expect(click(5)).toBe('5')
  expect(click(9, { shiftKey: true })).toBe('5,6,7,8,9')
  expect(click(7, { ctrlKey: true })).toBe('5,6,8,9')
  // Shift measures from the first selected verse, which is 5, and not from the last click. As 2
  // lies before it, the range runs from 2 to 5, and 6, 8 and 9 are given up.
  expect(click(2, { shiftKey: true })).toBe('2,3,4,5')
})
