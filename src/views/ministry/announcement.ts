/*
 * Draws one card of the ministry as a small form: its switches and name, its lines of text, the
 * countdown and the QR picture. Nothing is kept in the form itself. Each input sends its change
 * with the card's id to the editing functions, and the card is drawn again from the state. Lists
 * are copied with the change made, not altered in place.
 */
import { html, nothing, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { deleteCard, editCard, takeCode } from '#live/ministry/edit-ministry'
import type { MinistryCard } from '#model/ministry/ministry-records'
import { countdownSeconds } from '#model/ministry/read-ministry'
import { state } from '#state/state'
import { fileButton } from '#ui/controls/chosen-file'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { type Control, control } from '#ui/controls/rows'
import { textTo } from '#ui/controls/typed'
import { askToDelete } from '#ui/dialogs/messages'
import { rowTool } from '#ui/lists/row-buttons'
import { orTell } from './profile-card'

type Row = Control<MinistryCard>

/**
 * Describes the controls of one card for control(). The card's id is part of each control's id, so
 * several cards can stand on one page: the card 'countdown' has the field 'countdown-sec'. Each
 * field name must be a field of MinistryCard, which satisfies checks while the exact keys stay
 * known to announcement.
 */
const rows = (id: string) =>
  ({
    enabled: {
      kind: 'check',
      id: `${id}-enabled`,
      field: 'enabled',
      text: '',
      title: 'Incluir esta tarjeta al generar Overlays',
    },
    name: {
      kind: 'text',
      id: `${id}-name`,
      field: 'name',
      text: '',
      title: 'Nombre identificador del Overlay',
      placeholder: 'Placa',
    },
    isCountdown: {
      kind: 'check',
      id: `${id}-isCountdown`,
      field: 'isCountdown',
      text: '⏱ Cuenta',
      title: 'Convertir en Cuenta Regresiva',
    },
    sec: {
      kind: 'number',
      id: `${id}-sec`,
      field: 'sec',
      text: '',
      title: 'Duración en segundos',
      range: [10, 1e6, 30],
      usual: 300,
      emptied: 300,
      read: countdownSeconds,
      atOnce: true,
      // The seconds mean something for a countdown alone, so the row depends on that switch of the
      // card.
      when: ({ isCountdown }) => isCountdown,
    },
    showQr: { kind: 'check', id: `${id}-showQr`, field: 'showQr', text: '📱 QR' },
  }) satisfies Record<string, Row>

/**
 * The card is deleted by id after the answer has come, so it does not matter if its place in the
 * list changed while the question was open.
 */
async function askToDeleteCard({ id, name }: MinistryCard): Promise<void> {
  if (await askToDelete(`¿Eliminar la tarjeta "${name}"?`)) deleteCard(id)
}

/**
 * One line of text with its own input. The first is the title and the others count from 2, so
 * index 1 reads as #2. The handlers hold the fields as they were at this drawing, so the card has
 * to be drawn again after a change, or the next edit would start from the old list.
 */
function line(card: MinistryCard, text: string, index: number): TemplateResult {
  const { id, fields } = card
  // Serves as the label for screen readers too, since the input has no visible one.
  const placeholder = index === 0 ? 'Línea Principal / Título...' : `Subcampo / Detalle #${index + 1}...`
  return html`
    <div class="line">
      <input
        class="field small"
        aria-label=${placeholder}
        placeholder=${placeholder}
        autocomplete="off"
        .value=${text}
        @input=${textTo((text) => editCard(id, { fields: fields.with(index, text) }))}
      />
      ${
        fields.length > 1
          ? html`
              <button
                class="btn quiet square small"
                title="Quitar este subcampo"
                aria-label="Quitar este subcampo"
                @click=${pressOnce(() => editCard(id, { fields: fields.toSpliced(index, 1) }))}
              >
                ✕
              </button>
            `
          : nothing
      }
    </div>
  `
}

/**
 * The QR picture of a card: a button to choose a file, and once there is a picture, the picture
 * itself with a button to remove it. The chosen file goes to takeCode through orTell, while
 * removing is a plain edit of the card.
 */
const code = ({ id, qrDataUrl }: MinistryCard) => html`
  ${fileButton({
    id: `${id}-code`,
    text: qrDataUrl ? '✅ Cambiar QR' : '📂 Subir QR',
    title: 'Subir imagen PNG/JPG del Código QR para esta tarjeta',
    look: 'btn quiet small',
    accept: 'image/*',
    take: orTell((file) => takeCode(id, file)),
  })}
  ${
    qrDataUrl
      ? html`
          <img class="code" src=${qrDataUrl} alt="Imagen QR" />
          ${rowTool('✕', 'Quitar imagen QR', () => editCard(id, { qrDataUrl: '' }))}
        `
      : nothing
  }
`

/** What a card says, and how its overlay is made. */
export function announcement(card: MinistryCard): TemplateResult {
  const { id, fields, enabled } = card
  // The controls report their changes here, each as a part of the card, and editCard brings it
  // into the card with this id.
  const write = { drag: (changes: Partial<MinistryCard>) => editCard(id, changes) }
  // The row for enabled gets another name, because enabled already stands for the card's own
  // value, which sets the look of the article. The button to delete a card is drawn while there is
  // more than one, so the last card cannot be removed from here, just as line() keeps the last
  // line.
  const { enabled: included, name, isCountdown, sec, showQr } = rows(id)
  return html`
    <article class=${classMap({ announcement: true, selected: enabled })} data-id=${id}>
      <header>
        ${control(included, card, write)} ${control(name, card, write)}
        ${
          state.ministryInfo.cardsList.length > 1
            ? rowTool('🗑', 'Eliminar esta tarjeta', () => void askToDeleteCard(card))
            : nothing
        }
      </header>
      ${fields.map((text, index) => line(card, text, index))}
      <footer class="toolbar">
        ${control(isCountdown, card, write)} ${control(sec, card, write)} ${control(showQr, card, write)} ${code(card)}
        <button
          class="btn quiet small push"
          title="Agregar otro subcampo de texto a esta tarjeta"
          @click=${pressOnce(() => editCard(id, { fields: [...fields, ''] }))}
        >
          ${label('＋ Línea')}
        </button>
      </footer>
    </article>
  `
}
