/*
 * Draws the part of the Bible panel that is browsed: the breadcrumbs and, below them, books,
 * chapters or verses. The level follows from state.bibleDrillState, where an empty book means the
 * books and chapter 0 means the chapters, while the text in the entry field narrows what is shown.
 * Clicks on books, chapters and crumbs go through openByClick; clicks on verse rows are answered
 * by one handler on the list, which finds the verse again from the place in its row. Handlers
 * change the state and raise 'bible', and both parts are then drawn anew.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { matchBooksAccentInsensitive } from '#library/bible/find-books'
import { lacksBible } from '#library/bible/keep-bible'
import { formatBiblePassageSlide } from '#library/bible/passage'
import { searchVerses } from '#library/bible/search-verses'
import { chaptersOf, getOrderedBibleBooksInDb } from '#library/bible/verse-table'
import { textIn } from '#library/bible/verse-text'
import { versionInUse } from '#library/bible/versions'
import { wordsKey } from '#library/songs/search-songs'
import { goLiveWithBibleVerse, previewBibleVerse } from '#live/worship/verses'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { openZolvaUniversalContextMenu } from '#ui/dialogs/context-menu'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { answerClicks } from '#ui/lists/answer-clicks'
import { emptyState } from '#ui/lists/empty-state'
import { clickVerse, noBook, openBook, openChapter, phrasesIn, shownChapters, shownVerses } from './entry'
import { openByClick, showVerses, typed, verseAt } from './quick-entry'
import { sampleBanner } from './sample-banner'
import { isSelected, verseRow } from './verse-rows'

/** Shorter words stand in half of the verses. */
const SHORTEST_PHRASE = 3

/**
 * The length that counts is that of the key from wordsKey, not of the raw text. A key of one or
 * two characters gives no hits and starts no search.
 */
const versesWith = (phrase: string) => (wordsKey(phrase).length >= SHORTEST_PHRASE ? searchVerses(phrase) : [])

/**
 * Takes the query first so that the result can be handed straight to map.
 */
const hitRow = (query: string) => (verse: BibleVerseRow) => verseRow(verse, { isHit: true, query })

const nothingFound = (text: string) =>
  emptyState(
    lacksBible()
      ? html`
          No se encontró "<b>${text}</b>" en los ${state.bibleDb.length} versículos de muestra.<br />
          Tocá el botón verde <b>⚡ Descargar Biblia Completa</b> arriba para tener los 66 libros.
        `
      : html`Sin libros ni versículos para "<b>${text}</b>" en ${versionInUse()}.`,
  )

/**
 * Matching books come first and verses containing the text after them; the heading between the two
 * appears only when there are both. The first book is marked as next only once something has been
 * typed.
 */
function books() {
  const text = typed().trim()
  const found = matchBooksAccentInsensitive(getOrderedBibleBooksInDb(), text)
  const hits = versesWith(text)
  // Without typed text an empty result isn't reported, since there is no search that failed.
  if (text && found.length + hits.length === 0) return nothingFound(text)
  return html`
    <li class="book-grid">
      ${found.map(
        (book, index) => html`
          <button
            class=${classMap({ btn: true, next: Boolean(text) && index === 0 })}
            @click=${() => openByClick(openBook(book))}
          >
            <span>📖 ${book}</span> <small>${chaptersOf(book).length}c</small>
          </button>
        `,
      )}
    </li>
    ${
      found.length > 0 && hits.length > 0
        ? html`<li class="hits-head">🔎 VERSÍCULOS QUE CONTIENEN "${text.toUpperCase()}" (${hits.length}):</li>`
        : nothing
    }
    ${hits.map(hitRow(text))}
  `
}

const noPlace = (kind: string, text: string, within: string) =>
  emptyState(html`Sin ${kind} para "<b>${text}</b>" en ${within}.`)

/**
 * Words take precedence over numbers here: if a phrase finds verses, those replace the chapter
 * grid.
 */
function chapters() {
  const { book } = state.bibleDrillState
  const text = typed().trim()
  // Of the phrases the entry could mean, the first that finds at least one verse is used, and the
  // same phrase is then marked in the rows.
  const phrase = phrasesIn(state.bibleDrillState, text).find((words) => versesWith(words).length > 0)
  if (phrase) return versesWith(phrase).map(hitRow(phrase))
  // Only the digits count for the highlight, so "3 " marks chapter 3. The match is exact: "1"
  // marks chapter 1 and not 10, even if both are shown.
  const typedNumber = typed().replace(/\D/g, '')
  const shown = shownChapters(state.bibleDrillState, typed())
  // Reported only when a number was typed; other text with no chapter to show leaves an empty
  // grid.
  if (typedNumber && shown.length === 0) return noPlace('capítulos', text, book)
  return html`
    <li class="chapter-grid">
      ${shown.map(
        (ch) => html`
          <button
            class=${classMap({ btn: true, next: String(ch) === typedNumber })}
            @click=${() => openByClick(openChapter(book, ch))}
          >
            <b>${ch}</b>
          </button>
        `,
      )}
    </li>
  `
}

function verses() {
  const { book, ch } = state.bibleDrillState
  const text = typed().trim()
  // The callback supplies each verse's text in the version in use, so filtering by words follows
  // the version the rows display.
  const shown = shownVerses(state.bibleDrillState, typed(), (verse) => textIn(verse, versionInUse()))
  if (text && shown.length === 0) return noPlace('versículos', text, `${book} ${ch}`)
  // Text that starts with a digit, such as "16" or "1-4", names verses by number, so there are no
  // words to mark in the rows.
  const query = /^\d/.test(text) ? '' : text
  return shown.map((verse, index) => verseRow(verse, { isNext: text !== '' && index === 0, query }))
}

/**
 * The crumb of the level that is open is the active one. The book's crumb opens chapter 0, which
 * leads back to its chapter grid; the chapter itself is plain text, as nothing lies below it.
 */
const breadcrumbs = () => {
  const { book, ch } = state.bibleDrillState
  const crumb = (isHere: boolean, text: string, open: () => void) => html`
    <button class=${classMap({ btn: true, quiet: true, small: true, active: isHere })} @click=${open}>${text}</button>
  `
  return html`
    ${crumb(!book, '📚 Libros', () => openByClick(noBook))}
    ${book ? html`› ${crumb(!ch, book, () => openByClick(openChapter(book, 0)))}` : nothing}
    ${ch ? html`› <b>Cap. ${ch}</b>` : nothing}
  `
}

/**
 * The sample banner stands above whichever level is open, for as long as the full Bible is
 * lacking.
 */
const content = () => {
  const { book, ch } = state.bibleDrillState
  return html`${lacksBible() ? sampleBanner() : nothing} ${book ? (ch ? verses() : chapters()) : books()}`
}

/** The verses that are selected after this click; one that was found by its words stands alone. */
function select(verse: BibleVerseRow, event: MouseEvent): BibleVerseRow[] {
  const drill = state.bibleDrillState
  // Chapter 0 means that the row is a search hit. It is returned without touching the stored
  // selection.
  if (!drill.ch) return [verse]
  const selectedVerses = clickVerse(drill, verse, event)
  // The drill is replaced by a copy instead of being changed in place, and the raise makes the
  // rows show the new selection. The result can be empty, when the click took out the last
  // selected verse.
  state.bibleDrillState = { ...drill, selectedVerses }
  raise('bible')
  return selectedVerses
}

function openPassageMenu(verseList: BibleVerseRow[], event: MouseEvent): void {
  const passage = formatBiblePassageSlide(verseList, versionInUse())
  // Without a passage there is no title or version to offer, so no menu opens.
  if (!passage) return
  const { title: name, bibleVersion: version } = passage
  // Looked up each time the menu opens, as the action may not be registered; the first entry is
  // then a falsy value in place of an item.
  const pin = actions.addOrToggleQuickFavoriteItem
  openZolvaUniversalContextMenu(event, `📖 ${name}`, [
    pin && {
      label: '⭐ Fijar Cita en Barra de Favoritos',
      // Name, verses and version are those from when the menu opened, so the pinned passage
      // matches the title the operator saw.
      onClick: () => pin({ kind: 'verse', name, verseList, version }),
    },
    { label: '🔴 Proyectar Cita en VIVO', onClick: () => goLiveWithBibleVerse(pressedHere(), verseList, version) },
    { label: '👁 Preparar en Previo', onClick: () => previewBibleVerse(verseList, version) },
  ])
}

/** Books, then chapters, then verses; a phrase finds verses among the books, too. */
export function mountVerseList(crumbs: HTMLElement, list: HTMLElement): void {
  keepDrawn(crumbs, 'bible', breadcrumbs)
  keepDrawn(list, 'bible', content)
  answerClicks(list, {
    click(place, event) {
      const verse = verseAt(place)
      // Both an unknown place and a click that empties the selection end in an empty list, and the
      // preview is then left as it is.
      const verses = verse ? select(verse, event) : []
      if (verses.length > 0) showVerses(verses, false)
    },
    doubleClick(place, event) {
      const verse = verseAt(place)
      // Of two clicks with Ctrl the second has taken the verse out again.
      if (verse) showVerses(isSelected(verse) ? state.bibleDrillState.selectedVerses : select(verse, event), true)
    },
    // A verse inside the selection opens the menu for all selected verses. One outside it gets a
    // menu for itself alone, and the selection stays unchanged.
    openMenu(place, event) {
      const verse = verseAt(place)
      if (verse) openPassageMenu(isSelected(verse) ? state.bibleDrillState.selectedVerses : [verse], event)
    },
  })
}
