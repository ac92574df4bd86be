import {
  bookShortFor,
  booksBeginningWith,
  booksNamed,
  isNamedInWords,
  matchBooksAccentInsensitive,
  plainBookName,
} from '#library/bible/find-books'
import { placeIn, plainReference, type Reference, readReference } from '#library/bible/read-reference'
import { isSelection, selectVerses } from '#library/bible/select-verses'
import { byPlace, chaptersOf, getOrderedBibleBooksInDb, versesBetween, versesOf } from '#library/bible/verse-table'
import { normBibleSearchStr, wordsKey } from '#library/songs/search-songs'
import { BIBLE_BOOKS } from '#model/bible/bible-books'
import type { BibleDrillState, BibleVerseRow } from '#model/bible/bible-records'

/** What one field that opens books, chapters and verses comes to. */
export interface EntryStep {
  drill: BibleDrillState
  /** What stands in the field from now on. */
  text: string
  /** The next digit begins anew. */
  isTextSelected?: boolean
  shown?: { verses: readonly BibleVerseRow[]; isLive: boolean }
}

export const noBook: BibleDrillState = { book: '', ch: 0, selectedVerses: [] }

/** A book of one chapter opens with it. */
export function openBook(book: string): BibleDrillState {
  const [first = 0, ...others] = chaptersOf(book)
  return { book, ch: others.length === 0 ? first : 0, selectedVerses: [] }
}

export const openChapter = (book: string, ch: number): BibleDrillState => ({ book, ch, selectedVerses: [] })

const endsInBlank = (raw: string) => /\s$/.test(raw)
const digitsOf = (text: string) => text.replace(/\D/g, '')
const beginsWith = (digits: string) => (number: number) => String(number).startsWith(digits)

const knownBooks = () => [...new Set([...BIBLE_BOOKS, ...getOrderedBibleBooksInDb()])]

/** What stands in the field may go on with what was typed before: "1 s" with "an pedro 3", "ef" and "esi" with "os". */
const continued = ({ typed = [] }: BibleDrillState, text: string): string[] =>
  typed.flatMap((piece, from) => (/^[\p{L}\d]/u.test(piece) ? typed.slice(from).join('') + text : []))

/** In a chapter words are searched. A book of one chapter opens with it while its name is still being typed. */
const isNaming = ({ book, ch }: BibleDrillState) => !ch || chaptersOf(book).length === 1

/** A book opens by its first letters while somebody types on: "judas" opens it with "jud", and then comes "as". */
function isOfName(drill: BibleDrillState, letters: string): boolean {
  const isBook = (name: string) => {
    const [only, ...others] = booksBeginningWith(knownBooks(), name)
    return only === drill.book && others.length === 0
  }
  return !letters || (isNaming(drill) && continued(drill, letters).some(isBook))
}

/** What follows the whole name of the open book: behind "jua" comes "n romanos 8". */
const behindName = (drill: BibleDrillState, text: string): string[] =>
  continued(drill, '').flatMap((beginning) => {
    const left = Math.max(0, drill.book.length - plainBookName(beginning).length)
    return isCalled(drill.book, beginning + text.slice(0, left)) ? text.slice(left) : []
  })

export const shownChapters = ({ book }: BibleDrillState, text: string): number[] =>
  chaptersOf(book).filter(beginsWith(digitsOf(text)))

/** Of "jehová es mi pastor" the first letters open Jeremías: the whole still asks for verses, and for no chapter. */
export const phrasesIn = (drill: BibleDrillState, text: string): string[] =>
  /\d/.test(text) || isOfName(drill, text) ? [] : [...continued(drill, text), text]

const isNumber = (text: string) => /^\d+$/.test(text)

/**
 * What is said of the open chapter's verses. A book of one chapter opens by itself while somebody still types
 * the rest of its name, and then its chapter.
 */
function versePart(drill: BibleDrillState, raw: string): string {
  const { book, ch } = drill
  // "juan 3:16" opens its chapter at the 3.
  const text = raw.trim().replace(/^[:.,]\s*/, '')
  if (chaptersOf(book).length > 1) return text
  const [, letters = '', rest = ''] = /^(\p{L}*)\.?\s*(.*)$/u.exec(text) ?? []
  if (/^\D/.test(rest) || !isOfName(drill, letters)) return text
  // Of "sal 23" comes "sal 2" first, which names no verse. A number alone does.
  if (/^\D/.test(raw) && isNumber(rest) && beginsWith(rest)(ch)) return ''
  return rest.replace(new RegExp(`^${ch}[\\s:.]+(?=\\d)`), '')
}

/** The verses of the open chapter that the text names, begins or contains. */
export function shownVerses(
  drill: BibleDrillState,
  raw: string,
  textIn: (verse: BibleVerseRow) => string,
): readonly BibleVerseRow[] {
  const { book, ch } = drill
  const text = versePart(drill, raw)
  const verses = versesOf(book, ch)
  if (isNumber(text)) return verses.filter(({ v }) => beginsWith(text)(v))
  if (isSelection(text)) return selectVerses(book, ch, text)
  const wanted = wordsKey(text)
  return wanted ? verses.filter((verse) => wordsKey(textIn(verse)).includes(wanted)) : verses
}

const isCalled = (name: string, text: string) =>
  normBibleSearchStr(name) === normBibleSearchStr(text) || name === bookShortFor(text)

function openReference({ book: word, place }: Reference): EntryStep | undefined {
  // One letter names no book, not even where it begins only one.
  if (word.length < 2) return undefined
  const books = booksNamed(getOrderedBibleBooksInDb(), word)
  const exact = books.find((name) => isCalled(name, word))
  const book = exact ?? (books.length === 1 ? books[0] : undefined)
  const named = book && placeIn(book, place)
  if (!named) return undefined
  const { ch, verses } = named
  return chaptersOf(book).includes(ch)
    ? { drill: openChapter(book, ch), text: verses.replace(/(?<=\d)\s*(?:-|al?)\s*(?=\d)/gi, '-') }
    : { drill: openChapter(book, 0), text: String(ch) }
}

/** While somebody types, the chapter may go on: "isaias 4", "isaias 41". */
function openGrowing(named: Reference): EntryStep | undefined {
  const opened = openReference(named)
  return opened && isNumber(named.place) ? { drill: openBook(opened.drill.book), text: named.place } : opened
}

/** Opens a book as soon as its beginning can mean no other, also none that the table lacks. */
function openByBeginning(raw: string): EntryStep | undefined {
  const typed = plainBookName(raw)
  // "pr" may go on to "Primera de Corintios", "ca" to "Carta a los Romanos", "ag" to "agua".
  if (normBibleSearchStr(typed).length < 2 || /^(?:pr|ca|ag|cl)$/i.test(raw)) return undefined
  // "Primero s" may go on to a phrase.
  if (isNamedInWords(raw) && !endsInBlank(raw)) return undefined
  const inTable = getOrderedBibleBooksInDb()
  const named = endsInBlank(raw) ? inTable.find((name) => isCalled(name, typed)) : undefined
  const [only = '', ...others] = booksBeginningWith(knownBooks(), typed)
  const book = named ?? (others.length === 0 && inTable.includes(only) ? only : undefined)
  return book ? { drill: openBook(book), text: '' } : undefined
}

function openTyped(raw: string, named?: Reference): EntryStep | undefined {
  if (!named) return openByBeginning(raw)
  // Most names have opened their book before a number follows. Where both are here they were pasted.
  const isPasted = openByBeginning(raw.slice(0, raw.lastIndexOf(named.place)))
  return isPasted ? openReference(named) : openGrowing(named)
}

/**
 * What is typed on makes another name of what has opened a book, or names another passage: the preacher goes on
 * and nobody looks for "Libros" first. The one that there is counts.
 */
function openOther(drill: BibleDrillState, added: string): EntryStep | undefined {
  const { book, typed = [], selectedVerses } = drill
  // No name goes on with "1 al 4".
  const isNew = selectedVerses.length > 0 || /^\s*\d/.test(added)
  const names = isNew ? [] : continued(drill, added).map(plainReference)
  // "juan 4" behind the 3 of a chapter is no "3juan 4".
  const isApart = /\d$/.test(typed.join('')) && /^\p{L}/u.test(added)
  const passage = [...(isApart ? [added, ...names] : [...names, added]), ...behindName(drill, added)]
    .map((text) => readReference(text.trim()))
    .map((named) => named && openGrowing(named))
    .find(Boolean)
  const mayBeginName = !book && booksBeginningWith(knownBooks(), added).length > 0
  if (passage || !isNaming(drill) || mayBeginName) return passage
  const opened = names.map(openByBeginning).find(Boolean)
  const several = names.find((name) => book && booksNamed(knownBooks(), name).length > 0)
  return opened ?? (several ? { drill: { ...noBook, typed }, text: several } : undefined)
}

/** Goes on with what has opened, and keeps what the field was emptied of. */
function follow({ typed = [], selectedVerses }: BibleDrillState, added: string, { drill, text }: EntryStep): EntryStep {
  if (!drill.book) return readEntry(drill, text, true)
  const taken = added.endsWith(text) ? added.slice(0, added.length - text.length) : added
  const before = selectedVerses.length > 0 ? [] : typed
  // A number may begin another name: "juan 1 cor 13".
  return readEntry({ ...drill, typed: [...before, ...taken.split(/(?<!\d)(?=\d)/)] }, text, true)
}

/** Reads the field after it changed, or, when nobody typed, after the table did. */
export function readEntry(drill: BibleDrillState, given: string, isTyped: boolean): EntryStep {
  const raw = plainReference(given)
  const text = raw.trim()
  const stays = { drill, text: raw }
  if (!text) return stays
  if (!drill.book) {
    const named = readReference(text)
    if (!isTyped) return (named && openReference(named)) ?? stays
    // A name that may mean several books stands in the field with what was typed before.
    const before = drill.typed?.join('') ?? ''
    const added = raw.startsWith(before) ? raw.slice(before.length) : raw
    const opened = openTyped(raw, named) ?? openOther(drill, added)
    return opened ? follow(drill, added, opened) : stays
  }
  if (!isTyped) return stays
  const [name = ''] = /^\s*\d?\P{N}*\p{L}\P{N}*/u.exec(raw) ?? []
  const other = isOfName(drill, name) ? undefined : openOther(drill, raw)
  if (other) return follow(drill, raw, other)
  if (!drill.ch) {
    const typed = Number(digitsOf(text))
    const shown = shownChapters(drill, text)
    // What follows in "juan 1:14" must not make it chapter 11.
    const isMeant = shown.includes(typed) && (shown.length === 1 || /\d[\s:.,]+$/.test(raw))
    return isMeant ? follow(drill, raw, { drill: openChapter(drill.book, typed), text: '' }) : stays
  }
  const [, chapter, following = ''] = /^(\d+):(.*)$/.exec(text) ?? []
  if (chapter && shownChapters(drill, chapter).includes(Number(chapter)))
    return readEntry(openChapter(drill.book, Number(chapter)), following, isTyped)
  const named = versePart(drill, raw)
  const verses = isSelection(named) ? shownVerses(drill, named, () => '') : []
  const isOne = isNumber(named)
  // 1 may go on to 16, and behind a blank the text goes on: "16 al 18".
  const isGrowing = isOne && (verses.length > 1 || verses[0]?.v !== Number(named) || endsInBlank(raw))
  return verses.length === 0 || isGrowing ? stays : { ...show(drill, verses), text: raw, isTextSelected: isOne }
}

const show = (drill: BibleDrillState, verses: readonly BibleVerseRow[], isLive = false): EntryStep => ({
  drill: { ...drill, selectedVerses: [...verses] },
  text: '',
  shown: { verses, isLive },
})

interface EntryKey {
  key: string
  /** Enter with Shift or Ctrl goes on air at once. */
  isDirect?: boolean
  /** The verse of the first row. */
  firstVerse?: BibleVerseRow
}

/** What a key does in the field; nothing where it is an ordinary one. */
export function pressEntryKey(drill: BibleDrillState, raw: string, pressed: EntryKey): EntryStep | undefined {
  const text = raw.trim()
  if (pressed.key === 'Enter') return enter(drill, raw, pressed)
  if (pressed.key !== 'Backspace' || text || (!drill.book && !drill.typed)) return undefined
  return { drill: takeBack(drill), text: '' }
}

/** Closes the chapter, else the book. Of the letters typed only the last one is taken back: "efesi1", "efesios". */
function takeBack({ book, ch, typed = [] }: BibleDrillState): BibleDrillState {
  const last = (typed.at(-1) ?? '').slice(0, -1)
  // The next digit begins a chapter anew.
  const left = [...typed.slice(0, -1), ch ? last.replace(/\d+$/, '') : last].filter(Boolean)
  const closed = ch ? openChapter(book, 0) : noBook
  return left.length === 0 || (!ch && openByBeginning(left.join(''))) ? closed : { ...closed, typed: left }
}

function enter(drill: BibleDrillState, raw: string, { isDirect = false, firstVerse }: EntryKey): EntryStep {
  const text = raw.trim()
  const stays = { drill, text }
  const first = firstVerse ? [firstVerse] : []
  if (!drill.book) {
    const [book] = matchBooksAccentInsensitive(getOrderedBibleBooksInDb(), text)
    if (book) return { drill: openBook(book), text: '' }
  }
  if (!drill.ch) {
    // Outside a chapter verses are there only because a phrase has found them.
    if (firstVerse) return { ...stays, shown: { verses: first, isLive: false } }
    const shown = shownChapters(drill, text)
    const typed = Number(digitsOf(text))
    const ch = shown.includes(typed) ? typed : shown[0]
    return ch ? { drill: openChapter(drill.book, ch), text: '' } : stays
  }
  if (!text) return drill.selectedVerses.length > 0 ? show(drill, drill.selectedVerses, true) : stays
  const selected = selectVerses(drill.book, drill.ch, versePart(drill, raw))
  const verses = selected.length > 0 ? selected : first
  return verses.length > 0 ? show(drill, verses, isDirect) : stays
}

/** The selection after a click on one of the chapter's verses. */
export function clickVerse(
  { book, selectedVerses }: BibleDrillState,
  verse: BibleVerseRow,
  { shiftKey, ctrlKey, metaKey }: Pick<MouseEvent, 'shiftKey' | 'ctrlKey' | 'metaKey'>,
): BibleVerseRow[] {
  const [first] = selectedVerses
  if (shiftKey && first) return versesBetween(book, first, verse)
  if (!ctrlKey && !metaKey) return [verse]
  const others = selectedVerses.filter(({ ch, v }) => ch !== verse.ch || v !== verse.v)
  return others.length < selectedVerses.length ? others : [...others, verse].sort(byPlace)
}
