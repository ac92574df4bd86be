/*
 * Draws the table row in which one block is edited, filled from its scheduled values. Saving reads
 * the form and passes it with the cue to the rundown through change; cancelling drops what was
 * typed.
 */
import { html } from 'lit-html'
import { saveEditedCue } from '#model/production/rundown-operations'
import type { ScheduledCue } from '#model/production/schedule'
import { readCue, timeFields } from './cue-fields'
import type { Shown } from './shown'

/** Stands in the place of its block while somebody edits that. */
export function editRow(shown: Shown, cue: ScheduledCue, index: number, width: number) {
  const { change, openEditRow } = shown
  const { id, title, durationSec = 0, hasFixedTime, fixedTime, calcStartStr } = cue
  // Splits the length into whole units: 3725 seconds become 1 h, 2 min and 5 s. A fraction of a
  // second is cut off, and no length counts as zero.
  const length = {
    hours: Math.floor(durationSec / 3600),
    minutes: Math.floor((durationSec % 3600) / 60),
    seconds: Math.floor(durationSec % 60),
  }
  const save = (event: Event) => {
    event.preventDefault()
    const typed = readCue(event.target as HTMLFormElement)
    // The row closes only when the change was accepted; otherwise it stays open with what was
    // typed.
    if (change((before) => saveEditedCue(before, cue, typed))) openEditRow()
  }
  return html`
    <tr class="edited" data-id=${id}>
      <td colspan=${width}>
        <form class="line" novalidate @submit=${save}>
          <strong>#${index + 1}</strong>
          <input class="field title" name="title" value=${title} aria-label="Momento" autocomplete="off" />
          ${timeFields({ ...length, isFixed: hasFixedTime, time: fixedTime || calcStartStr }, () => calcStartStr)}
          <button type="button" @click=${() => openEditRow()}>Cancelar</button>
          <button class="next">✓ Guardar</button>
        </form>
      </td>
    </tr>
  `
}
