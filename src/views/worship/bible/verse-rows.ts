/*
 * Draws one verse as a list row, with its text in the version in use, the searched words marked
 * and a button that adds it to the meeting. The row carries its place in data-id, from which the
 * click handlers of the list find the verse again. Selection is read from state.bibleDrillState at
 * each draw.
 */
import { html, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { addVersesToMeeting } from '#library/bible/add-to-meeting'
import { textIn, versionRead } from '#library/bible/verse-text'
import { versionInUse } from '#library/bible/versions'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { state } from '#state/state'
import { pressOnce } from '#ui/controls/press-once'
import { marked } from '#ui/lists/marked'
import { placeOf } from './quick-entry'

/**
 * Compares chapter and verse but not the book, so it relies on the selection lying within the book
 * that is open.
 */
export const isSelected = ({ ch, v }: BibleVerseRow) =>
  state.bibleDrillState.selectedVerses.some((verse) => verse.ch === ch && verse.v === v)

/** A verse among several selected ones stands for all of them. */
const joined = (verse: BibleVerseRow): readonly BibleVerseRow[] => {
  const { selectedVerses } = state.bibleDrillState
  return selectedVerses.length > 1 && isSelected(verse) ? selectedVerses : [verse]
}

interface VerseRow {
  /** Found by its words at the level of the books, where nothing is selected. */
  isHit?: boolean
  /** Enter would take it. */
  isNext?: boolean
  query?: string
}

export function verseRow(
  verse: BibleVerseRow,
  { isHit = false, isNext = false, query = '' }: VerseRow,
): TemplateResult {
  // A hit never shows as selected, even if its chapter and verse numbers equal those of a selected
  // verse in another book.
  const prepared = !isHit && isSelected(verse)
  // What gets added is settled when the button is pressed, from the selection at that moment. A
  // hit goes alone and takes the theme that is live along.
  const add = () =>
    isHit ? addVersesToMeeting([verse], state.liveWorshipState.themeId) : addVersesToMeeting(joined(verse))
  return html`
    <li
      class=${classMap({ row: true, 'verse-row': true, prepared, next: isNext && !prepared })}
      data-id=${placeOf(verse)}
      data-verse-num=${verse.v}
    >
      <b>${verse.book} ${verse.ch}:${verse.v} (${versionRead(verse, versionInUse())})</b>
      <span>${marked(textIn(verse, versionInUse()), query)}</span>
      <span class="row-tools">
        <button class="btn small" title="Sumar a la Playlist de Reunión" @click=${pressOnce(add)}>+Lista</button>
      </span>
    </li>
  `
}
