/*
 * Puts the editor together from its parts and keeps it drawn from the shared form. Typing goes
 * from the text field into `applySongEditorChangesRealtime`, and changes made elsewhere come in
 * through `followRecord` on each 'worship' event. The type of the open item chooses the name, the
 * fields and the buttons.
 */
import { html, nothing } from 'lit-html'
import { keyed } from 'lit-html/directives/keyed.js'
import { shortened } from '#model/basics/shortened'
import type { SongType } from '#model/songs/worship-records'
import { on } from '#state/hub'
import { state } from '#state/state'
import { menu } from '#ui/controls/menu'
import { pressOnce } from '#ui/controls/press-once'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { sectionHead } from '#ui/frame/section-head'
import { emptyState } from '#ui/lists/empty-state'
import './editor.css'
import { editorTools, savingOutcome } from './editor-tools'
import { applySongEditorChangesRealtime, followRecord, form, textFromElsewhere } from './form'
import type { TextButton } from './insertion'
import { offerAgain, shortSlides } from './short-slides'
import { songFields } from './song-fields'
import { textButtons } from './text-buttons'
import { typedText, writeAtCaret } from './typed-text'

const textButton = (button: TextButton) => html`
  <button class="btn quiet small" title=${button.title ?? nothing} @click=${pressOnce(() => writeAtCaret(button))}>
    ${button.label}
  </button>
`

/** The text that Ctrl+Z goes back in; whoever types keeps the field. */
let history = textFromElsewhere
/**
 * Answers the key under which the text field is drawn: another key makes lit-html build a new
 * field, whose undo history starts empty. While the field has the focus the old key stays and the
 * outside change is written into the existing field; the new key is taken at the first draw after
 * the focus has left.
 */
function historyOfText() {
  if (document.activeElement?.id !== 'edSongSlidesRaw') history = textFromElsewhere
  return history
}

function editor(type: SongType) {
  const { usual, rare } = textButtons[type]
  const name = type === 'song' ? '🎵 Editor de Canción' : '📝 Editor de Texto'
  return html`
    ${sectionHead(`${name}: ${shortened(form.title, 20)}`, editorTools)} ${songFields(type)}
    <div class="toolbar text-buttons">
      ${usual.map(textButton)}
      ${
        rare.length > 0
          ? menu(
              { id: 'rareTextButtons', title: 'Más para el texto', look: 'btn quiet square small' },
              rare.map(textButton),
            )
          : nothing
      }
    </div>
    ${keyed(
      historyOfText(),
      typedText(form.text, (text) => applySongEditorChangesRealtime({ text })),
    )}
    ${savingOutcome()}
    <div class="toolbar">${shortSlides()}</div>
  `
}

const nothingOpen = emptyState('Hacé 1 clic en una canción o texto de la lista para editarlo acá, o tocá + Crear.')

/** The song or text in preview or on air, as text: each letter counts at once, everywhere. */
export function mountSongEditor(root: HTMLElement): void {
  // Fills the form before the first draw, as until then it is that of no song.
  followRecord()
  on('worship', followRecord)
  // Listens on the root, where a paste bubbles up from the fields inside, also after the text
  // field was built anew.
  root.addEventListener('paste', offerAgain)
  keepDrawn(root, ['worship', 'presets', 'stream'], () => {
    const open = state.editingWorshipItem
    // With fields of its own: in those of the song before, Ctrl+Z would write that one's words into this one.
    return open ? keyed(open.id, editor(open.catType)) : nothingOpen
  })
}
