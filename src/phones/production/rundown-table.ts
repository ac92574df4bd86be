/*
 * Draws the rundown as a table, with one row for each block and a column for each visible custom
 * column, and turns presses and letters into changes. It keeps no state: everything comes in with
 * Shown. What goes out is a step, a function from one rundown to the next, which can be done again
 * later on a rundown that others have changed. Whatever belongs to the moment of the press, such
 * as its time or the typed text, is therefore read before the step is made.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { repeat } from 'lit-html/directives/repeat.js'
import type { ProductionColumn, ProductionStep } from '#model/production/production-records'
import {
  deleteRundownItem,
  moveRundownItem,
  updateEventStartTime,
  updateRundownCustomField,
} from '#model/production/rundown-operations'
import type { ScheduledCue } from '#model/production/schedule'
import { formatHMS, formatHMSLabeled, parseTimeToSeconds } from '#model/production/time-texts'
import { forTimerIn, selectCue } from '#model/production/timer-operations'
import { textTo, typed } from '#ui/controls/typed'
import { columnArrow } from './column-arrow'
import { editRow } from './edit-row'
import type { Shown } from './shown'
import { getVisibleColumns } from './view-prefs'

/** Milliseconds after which a choice that comes late no longer overrules what others have chosen since. */
const FRESH = 10_000

/** Blocks go by their ids: another device may have moved them since this one was drawn. */
const select =
  ({ record, change, now }: Shown, id: string, starts = false) =>
  () => {
    // Taken once, outside the step: a start that has to be done again still counts from the press
    // and not from the repetition.
    const pressedAt = now()
    const choose: ProductionStep = (before) => {
      // Looked up anew each time the step is done. If the block has been deleted meanwhile,
      // selectCue is handed -1.
      const index = before.rundown.findIndex((cue) => cue.id === id)
      return selectCue(before, index, starts ? pressedAt : undefined)
    }
    // Tied to the timer as it was when this row was drawn, so that a late repetition gives way if
    // somebody has moved the timer on.
    const chooseLate = forTimerIn(record, choose)
    // The age is measured whenever the step is done, so the same step can end differently:
    // repeated 4 seconds after the press it still chooses this block, after 12 seconds only if the
    // timer is still the one seen.
    change((before) => (now() - pressedAt < FRESH ? choose(before) : chooseLate(before)))
  }

const shortTime = (time: string) => time.slice(0, 5)

function cell({ isEditing, type }: Shown, { id, customFields }: ScheduledCue, column: ProductionColumn) {
  const text = customFields?.[column.id] ?? ''
  if (!isEditing) return html`<td class="text">${text || '—'}</td>`
  const write = ({ target }: Event) => {
    // Read now, because the field may hold other text by the time the step is done again.
    const { value } = target as HTMLInputElement
    // The first argument names the cell. Each letter's step replaces the last one with the same
    // name, so "Coro" leaves one step and not four, while another cell's text keeps its own.
    type(`${id} ${column.id}`, (before) => updateRundownCustomField(before, id, column.id, value))
  }
  return html`
    <td><input class="field" placeholder="—" aria-label=${column.name} .value=${typed(text)} @input=${write} /></td>
  `
}

function actions(shown: Shown, cue: ScheduledCue) {
  const { change, openEditRow } = shown
  const { id } = cue
  // The visible text is only a sign, so the title also serves as the name that screen readers
  // tell.
  const button = (sign: string, title: string, press: () => void) =>
    html`<button title=${title} aria-label=${title} @click=${press}>${sign}</button>`
  return html`
    <td class="actions">
      ${button('▶', 'Iniciar ahora', select(shown, id, true))} ${button('✎', 'Editar', () => openEditRow(cue))}
      ${button('↑', 'Subir', () => change((before) => moveRundownItem(before, id, -1)))}
      ${button('↓', 'Bajar', () => change((before) => moveRundownItem(before, id, 1)))}
      ${button('✕', 'Eliminar', () => change((before) => deleteRundownItem(before, id)))}
    </td>
  `
}

function row(shown: Shown, columns: readonly ProductionColumn[], cue: ScheduledCue, index: number) {
  const { record, isEditing } = shown
  const { title, warningMsg, hasFixedTime, calcStartStr, calcEndStr, durationSec = 0 } = cue
  // `index` counts the schedule's cues and activeIndex the rundown's blocks, so this holds only
  // while both are in the same order.
  const isCurrent = index === record.activeIndex
  // In edit mode the number and the title become buttons that choose the block without passing a
  // start time, unlike ▶.
  const chooser = (text: unknown) =>
    isEditing ? html`<button class="bare" @click=${select(shown, cue.id)}>${text}</button>` : text
  // While the extra time is active the row loses its `current` mark, but the number cell stays
  // `chosen`.
  return html`
    <tr class=${classMap({ current: isCurrent && !record.extra.active })} data-id=${cue.id}>
      <td class=${classMap({ number: true, chosen: isCurrent })}>${chooser(index + 1)}</td>
      <td class="text">
        <strong>${chooser(title)}</strong>
        ${warningMsg ? html`<small class="warning">⚠ ${warningMsg}</small>` : nothing}
      </td>
      <td class=${classMap({ figures: true, warning: Boolean(hasFixedTime) })}>
        ${hasFixedTime ? `🕒 ${shortTime(calcStartStr)}` : `${shortTime(calcStartStr)}–${shortTime(calcEndStr)}`}
      </td>
      <td class="figures">${formatHMS(durationSec)}</td>
      ${columns.map((column) => cell(shown, cue, column))} ${isEditing ? actions(shown, cue) : nothing}
    </tr>
  `
}

/** All blocks with their planned times, between the start and the end of the event. */
export function rundownTable(shown: Shown) {
  const { record, schedule, prefs, isEditing, edited, change } = shown
  const columns = getVisibleColumns(record.customColumns, prefs)
  // Four fixed columns, the visible custom ones and, in edit mode, the actions: with two custom
  // columns that is 4 + 2 + 1 = 7. Rows that span the table rely on it, so a new fixed column must
  // be counted here.
  const width = 4 + columns.length + Number(isEditing)
  const changeStart = textTo((text) => change((before) => updateEventStartTime(before, text)))
  // Rows are keyed by block id, so a row's elements move along with its block. The edit row is
  // found by id too, but gets the cue as it was when opened, so changes from other devices don't
  // replace it there.
  return html`
    <section class="card rundown">
      <p class="line">
        <strong class="badge">INICIO</strong> INICIO EVENTO
        <label>
          Hora:
          <input
            class="field"
            type="time"
            step="1"
            .value=${typed(record.eventStartTime)}
            ?disabled=${!isEditing}
            @change=${changeStart}
          />
        </label>
      </p>
      <div class="scroller">
        <table style="font-size: ${prefs.fontSizePx}px">
          <thead>
            <tr>
              <th>#</th>
              <th>Bloque / Momento</th>
              <th>Horario</th>
              <th>Duración</th>
              ${columns.map(
                ({ id, name }, index) => html`
                  <th data-id=${id}>
                    ${index > 0 ? columnArrow(shown, id, -1) : nothing} ${name}
                    ${index < columns.length - 1 ? columnArrow(shown, id, 1) : nothing}
                  </th>
                `,
              )}
              ${isEditing ? html`<th>Acciones</th>` : nothing}
            </tr>
          </thead>
          <tbody>
            ${repeat(
              schedule.cues,
              ({ id }) => id,
              (cue, index) =>
                edited?.id === cue.id ? editRow(shown, edited, index, width) : row(shown, columns, cue, index),
            )}
            ${
              schedule.cues.length === 0
                ? html`<tr><td colspan=${width}>Esperando sincronización con la PC de control...</td></tr>`
                : nothing
            }
          </tbody>
        </table>
      </div>
      <p class="line">
        <strong class="badge">CIERRE</strong> FIN DEL EVENTO
        <span class="sum">(Inicio + ${formatHMSLabeled(schedule.totalDurationSec)})</span>
        <strong class="figures">${formatHMSLabeled(parseTimeToSeconds(schedule.endStr))}</strong>
      </p>
    </section>
  `
}
