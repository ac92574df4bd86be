/*
 * Sets up the shared call page for calls by number. One variable holds the number: typing, a used
 * suggestion and the room's answers write it, while the input, the preview and the large button
 * read it at each drawing or press.
 */
import { html } from 'lit-html'
import { asText } from '#model/basics/plain-data'
import { usualCalls } from '#model/notices/notice-text'
import { textTo } from '#ui/controls/typed'
import { openCallPage } from './call-page'
import { filledCall } from './filled-call'

/** The children's room calls a parent by the number of the child. */
export function openKidsPage(): void {
  let number = ''

  const fields = (tokenButton: unknown, draw: () => void) => html`
    <div class="title"><label for="mainValueInput">Número de Niño / Pulsera:</label>${tokenButton}</div>
    <input
      id="mainValueInput"
      class="field large"
      placeholder="Ej: 142"
      autocomplete="off"
      .value=${number}
      @input=${textTo((text) => {
        number = text
        draw()
      })}
    />
  `

  openCallPage({
    target: 'kids',
    template: 'kidsTemplate',
    suggestion: 'lastKidNumber',
    usualTemplate: usualCalls.kids,
    sign: '🧸',
    heading: 'Control Kids — Sala de Niños',
    subline: 'Zolva Control de Producción',
    tokenQuestion: 'Ingresá la Clave / Token del Puente:',
    suggestionCaption: '💡 Último número usado:',
    suggestionSign: '#',
    fields,
    typed: () => number,
    preview: (template) => filledCall(template, number),
    takeSuggestion: (value) => {
      number = value
    },
    // Runs for each good answer of the room, before the redraw. A visible call fills in its
    // number, but not while the field has the focus, which would overwrite somebody's typing. An
    // empty number from the room leaves the old one, so 142 stays 142.
    takeCall(call) {
      const isTyping = document.activeElement?.id === 'mainValueInput'
      if (call.visible === true && !isTyping) number = asText(call.number) || number
    },
  })
}
