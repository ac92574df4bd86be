import { html } from 'lit-html'
import { findVerse } from '#library/bible/verse-table'
import { versionInUse } from '#library/bible/versions'
import { goLiveWithBibleVerse, previewBibleVerse } from '#live/worship/verses'
import type { BibleDrillState, BibleVerseRow } from '#model/bible/bible-records'
import { on, raise } from '#state/hub'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { type EntryStep, pressEntryKey, readEntry } from './entry'

const FIELD = 'bibleQuickTypeInput'
const field = () => element<HTMLInputElement>(FIELD)

/** What was typed, as the list needs it. */
export const typed = (): string => field().value

/** The next key pressed begins a reference. */
export const beginEntry = (): void => field().select()

const placeholderOf = ({ book, ch }: BibleDrillState) => {
  if (!book) return '⌨ Escribí libro sin tildes (ej: gen, isaias, 1 juan) o frase...'
  return ch
    ? `⌨ ${book} ${ch} → Nº Versículo (ej: 16 o 1-4) + Enter`
    : `⌨ ${book} → Nº de Capítulo + Enter (⌫ volver a Libros)`
}

export const showVerses = (verses: readonly BibleVerseRow[], isLive: boolean): void =>
  isLive ? goLiveWithBibleVerse(pressedHere(), verses, versionInUse()) : previewBibleVerse(verses, versionInUse())

function follow({ drill, text, isTextSelected, shown }: EntryStep): void {
  state.bibleDrillState = drill
  if (typed() !== text) field().value = text
  if (isTextSelected) field().select()
  if (shown) showVerses(shown.verses, shown.isLive)
  raise('bible')
}

/** Opens something by a click; the next letter goes into the field. */
export function openByClick(drill: BibleDrillState): void {
  follow({ drill, text: '' })
  field().focus()
}

/** The row of a verse carries its place. */
export const placeOf = ({ book, ch, v }: BibleVerseRow): string => `${book}|${ch}|${v}`

export function verseAt(place = ''): BibleVerseRow | undefined {
  const [book = '', ch, v] = place.split('|')
  return findVerse({ book, ch: Number(ch), v: Number(v) })
}

const rows = () => element('bibleVersesList')
const firstVerse = () => verseAt(rows().querySelector<HTMLElement>('.verse-row')?.dataset.id)

/** A verse that was shown stands selected, so that another number takes its place; "-", ",", ";", ":" and a blank go on with it. */
function goOnWithNumber({ key }: KeyboardEvent): void {
  const { selectionStart, selectionEnd, value } = field()
  const isWhole = selectionStart === 0 && selectionEnd === value.length
  if (isWhole && /^[-,;: ]$/.test(key) && /\d$/.test(value)) field().setSelectionRange(value.length, value.length)
}

function answerKey(event: KeyboardEvent): void {
  // Backspace that is held to empty the field must not go on with the chapter and the book.
  if (event.isComposing || (event.repeat && !typed().trim())) return
  goOnWithNumber(event)
  const { key, shiftKey, ctrlKey, metaKey } = event
  const isDirect = shiftKey || ctrlKey || metaKey
  const step = pressEntryKey(state.bibleDrillState, typed(), { key, isDirect, firstVerse: firstVerse() })
  if (!step) return
  event.preventDefault()
  follow(step)
  const [first] = step.shown?.verses ?? []
  const scroll = () =>
    rows().querySelector('.verse-row.prepared')?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
  if (first) setTimeout(scroll, 20)
}

export const quickEntry = html`
  <input
    class="field"
    id=${FIELD}
    type="text"
    placeholder="⌨ Tipeá ej: Juan 3 16, Sal 23 o frase..."
    autocomplete="off"
    spellcheck="false"
    @input=${() => follow(readEntry(state.bibleDrillState, typed(), true))}
    @keydown=${answerKey}
  />
`

/** What was typed before the Bible was there is read again with it. */
export function keepEntryTrue(): void {
  on('bible', () => {
    const { drill, text } = readEntry(state.bibleDrillState, typed(), false)
    if (drill !== state.bibleDrillState) {
      state.bibleDrillState = drill
      field().value = text
    }
    field().placeholder = placeholderOf(drill)
  })
}
