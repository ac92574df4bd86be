import { html } from 'lit-html'
import { ref } from 'lit-html/directives/ref.js'
import { highlightSongEditorMarkup } from '#library/songs/editor-colours'
import { newSong } from '#library/songs/new-song'
import { markPastedSections } from '#library/songs/pasted-sections'
import { serializeSlidesToEditorText } from '#library/songs/serialize-slides'
import { changedStretch } from '#state/merge'
import { state } from '#state/state'
import { colourStyle } from '#ui/frame/colour'
import { element } from '#ui/frame/element'
import { type Insertion, insertionOf } from './insertion'

const area = () => element<HTMLTextAreaElement>('edSongSlidesRaw')

/** "insertText" goes line by line: 1,000 lines take it seconds. As markup they come in at once, letter for letter. */
const asMarkup = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')

/** As if it was typed, so that Ctrl+Z takes it back. */
function write({ from, to, text, caret }: Insertion): void {
  const field = area()
  field.focus({ preventScroll: true })
  field.setSelectionRange(from, to)
  document.execCommand(text ? 'insertHTML' : 'delete', false, asMarkup(text))
  field.setSelectionRange(caret, caret)
}

export function writeAtCaret(button: Parameters<typeof insertionOf>[0]): void {
  const { value, selectionStart, selectionEnd } = area()
  write(insertionOf(button, value, selectionStart, selectionEnd))
}

/** Nobody types on here: the next arrow is for the slides on air. */
export function writeAll(text: string): void {
  write({ from: 0, to: area().value.length, text, caret: 0 })
  area().blur()
}

/** Tab writes blanks, to put chords above their syllables. */
function keepTab(event: KeyboardEvent): void {
  if (event.key !== 'Tab') return
  event.preventDefault()
  const { selectionStart: from, selectionEnd: to } = area()
  write({ from, to, text: '    ', caret: from + 4 })
}

function pasteLyrics(event: ClipboardEvent): void {
  const pasted = event.clipboardData?.getData('text') ?? ''
  const text = markPastedSections(pasted)
  if (text === pasted) return
  event.preventDefault()
  const { selectionStart: from, selectionEnd: to } = area()
  // With nothing selected, "delete" would take the letter before the caret.
  if (text || from < to) write({ from, to, text, caret: from + text.length })
}

const examples = (['song', 'text'] as const).map((type) => serializeSlidesToEditorText(newSong(type).slides))

/** What a new song begins with gives way to the first words: left above them, the hall would read it. */
function chooseExample({ currentTarget }: Event): void {
  const field = currentTarget as HTMLTextAreaElement
  if (examples.includes(field.value)) field.select()
}

/** A press on a selection would end it after its click. */
function endSelection({ currentTarget, button }: MouseEvent): void {
  const field = currentTarget as HTMLTextAreaElement
  if (button === 0 && examples.includes(field.value)) field.setSelectionRange(0, 0)
}

/** However often somebody clicks, also with an unsteady hand. What was drawn over with the mouse stays selected. */
function clickExample(event: MouseEvent): void {
  const { selectionStart, selectionEnd } = event.currentTarget as HTMLTextAreaElement
  const isDrawn = event.detail === 1 && selectionEnd - selectionStart > 3
  if (!isDrawn) chooseExample(event)
}

const scrollAlong = ({ currentTarget }: Event) => {
  const { scrollTop, scrollLeft } = currentTarget as HTMLElement
  element('edSongSyntaxBackdrop').scrollTo({ top: scrollTop, left: scrollLeft, behavior: 'instant' })
}

/** What others change leaves the caret between its letters: at the end of the song the next word would be sung. */
function show(text: string, field: HTMLTextAreaElement): void {
  const { value, selectionStart, selectionEnd } = field
  if (value === text) return
  const { from, to, now } = changedStretch(value.split(''), text.split(''))
  const placeOf = (caret: number) =>
    caret >= to ? caret + text.length - value.length : Math.min(caret, from + now.length)
  field.value = text
  field.setSelectionRange(placeOf(selectionStart), placeOf(selectionEnd))
}

const example = '[VERSO 1]\nESCRIBÍ AQUÍ LA LETRA\n//#ACORDES G  C  D\n//#CUE Banda suave'

/** The text of a song over a coloured copy of itself: only caret and selection of the field itself are seen. */
export const typedText = (text: string, change: (text: string) => void) => html`
  <div class="typed-text">
    <pre id="edSongSyntaxBackdrop" aria-hidden="true">${highlightSongEditorMarkup(text, state.customSlideTags).map(
      (line) => html`<span style=${colourStyle(line.colour)}>${line.text}</span>\n`,
    )}</pre>
    <textarea
      id="edSongSlidesRaw"
      aria-label="Letra"
      placeholder=${example}
      rows="8"
      spellcheck="false"
      ${ref((field) => field && show(text, field as HTMLTextAreaElement))}
      @focus=${chooseExample}
      @mousedown=${endSelection}
      @click=${clickExample}
      @input=${({ target }: Event) => change((target as HTMLTextAreaElement).value)}
      @keydown=${keepTab}
      @paste=${pasteLyrics}
      @scroll=${scrollAlong}
    ></textarea>
  </div>
`
