/*
 * Cuts slides with much text into short ones and takes the cut back. `cut` remembers the typed
 * text, writes the divided one through the field and marks the song with `keepsSlides`; `undo`
 * writes the old text and clears the mark. While the mark is set, the offer is not drawn.
 */
import { html, nothing } from 'lit-html'
import { parseEditorTextToSlides } from '#library/songs/parse-editor-text'
import { serializeSlidesToEditorText } from '#library/songs/serialize-slides'
import { smartSplitSongSlidesArray, songHasOverloadedSlides } from '#library/songs/split-slides'
import { editSong } from '#live/worship/edit-song'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { form, openSong } from './form'
import { writeAll } from './typed-text'

const openId = () => state.editingWorshipItem?.id ?? ''

/** The text before it was cut, and whose it is. */
let uncut = { id: '', text: '' }

/** Slides that were cut would be cut in mid-sentence, also after a restart. */
function keepSlides(keepsSlides: boolean): void {
  const open = state.editingWorshipItem
  // Compared as booleans, so a song without the mark counts as false and a call that changes
  // nothing writes no record.
  if (open && Boolean(openSong()?.keepsSlides) !== keepsSlides) editSong(open.catType, open.id, { keepsSlides })
}

/** What was pasted is another text, unless it is a word or a line. */
export function offerAgain({ clipboardData }: ClipboardEvent): void {
  // Trimmed first, so a single line copied along with its line break leaves the mark alone.
  if (clipboardData?.getData('text').trim().includes('\n')) keepSlides(false)
}

function cut(): void {
  const slides = parseEditorTextToSlides(form.text)
  if (!form.text.trim() || slides.length === 0) return
  // Must come before `writeAll`, whose input event replaces `form`. One step is kept: a second cut
  // overwrites the first. The id ties it to its song, and the undo button is drawn only while that
  // one is open.
  uncut = { id: openId(), text: form.text }
  writeAll(serializeSlidesToEditorText(smartSplitSongSlidesArray(slides)))
  keepSlides(true)
}

function undo(): void {
  const { text } = uncut
  // Emptied before the write, so a redraw that the write sets off already leaves the undo button
  // out.
  uncut = { id: '', text: '' }
  writeAll(text)
  keepSlides(false)
}

/**
 * The ✕ sets the same mark as a cut does, but leaves the text as it is.
 */
const offer = html`
  <div class="split-offer" id="edSmartSplitBanner">
    <p>💡 <b>Hay slides con bastante letra.</b> <span class="long">¿Dividirlos en slides cortos respetando cada frase?</span></p>
    <button class="btn small" id="edBannerApplySplitBtn" @click=${cut}>${label('✨ Proponer Cortes')}</button>
    <button class="btn quiet square small" id="edBannerDismissSplitBtn" title="Mantener como está" @click=${() => keepSlides(true)}>✕</button>
  </div>
`

/** Cuts slides with too much text into short ones, and takes that back. */
export const shortSlides = () => html`
  ${!openSong()?.keepsSlides && songHasOverloadedSlides(openSong()?.slides ?? []) ? offer : nothing}
  <button
    class="btn small"
    id="edSmartShortSplitBtn"
    title="Divide automáticamente diapositivas largas en slides cortos de 1–2 frases sin cortar oraciones ni versos a la mitad"
    @click=${cut}
  >
    ${label('✂️ Slides Cortos')}
  </button>
  ${
    uncut.id && uncut.id === openId()
      ? html`
          <button
            class="btn quiet small"
            id="edUndoSmartSplitBtn"
            title="Volver al corte anterior antes de dividir"
            @click=${undo}
          >
            ${label('↩ Deshacer')}
          </button>
        `
      : nothing
  }
`
