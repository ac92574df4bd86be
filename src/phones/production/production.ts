/*
 * Draws the crew's page and keeps the state that belongs to this device alone: the view
 * preferences, the edit mode and the block in the edit row. The rundown and the clocks come from
 * shareProduction. Each draw gathers both in a Shown, from which the cards and the table are drawn
 * and through whose callbacks they change something. The callbacks set the new value first and
 * draw afterwards.
 */
import { html } from 'lit-html'
import { guard } from 'lit-html/directives/guard.js'
import { computeScheduleSummary, type ScheduledCue } from '#model/production/schedule'
import { secondsToTimeStr } from '#model/production/time-texts'
import { keepPage } from '../shared/keep-page'
import { addForm } from './add-form'
import { liveCard } from './live-card'
import './production.css'
import { rundownTable } from './rundown-table'
import { shareProduction } from './share-production'
import type { Shown } from './shown'
import { viewCard } from './view-card'
import { keepPrefs, readPrefs } from './view-prefs'

/** Milliseconds: every second shows at once on all devices. */
const PERIOD = 250

/**
 * Hours are those of the device's own time zone. 9:05:07 becomes 32400 + 300 + 7 = 32707 seconds,
 * which are then written out.
 */
function timeOfDay(now: number): string {
  const time = new Date(now)
  return secondsToTimeStr(time.getHours() * 3600 + time.getMinutes() * 60 + time.getSeconds())
}

/** The crew's rundown on a phone or tablet. */
export function openProduction(): void {
  let prefs = readPrefs()
  let isEditing = true
  let edited: ScheduledCue | undefined

  // `draw` is set further down, so the arrow looks it up only when called. `shared` stays one
  // object whose fields change, so they have to be read afresh in each draw.
  const { shown: shared, isReady, wallClock, timerClock, promptToken, change, type } = shareProduction(() => draw())
  let schedule = computeScheduleSummary(shared.record)
  let planned = shared.record

  function currentSchedule() {
    // Records are compared by identity: the draws of the timer reuse the schedule, and a record
    // edited in place would keep the old one.
    if (planned !== shared.record) schedule = computeScheduleSummary(shared.record)
    planned = shared.record
    return schedule
  }

  const collect = (): Shown => ({
    record: shared.record,
    schedule: currentSchedule(),
    prefs,
    isEditing,
    edited,
    now: timerClock,
    change,
    type,
    setPrefs(next) {
      prefs = next
      keepPrefs(prefs)
      draw()
    },
    setEditMode(next) {
      isEditing = next
      edited = undefined
      draw()
    },
    openEditRow(cue) {
      edited = cue
      draw()
    },
  })

  const draw = keepPage(() => {
    const shown = collect()
    const { record } = shown
    const fault = shared.refusal || shared.fault
    // The guard builds the card, the form and the table again only when one of its four values is
    // another one. Whatever else they come to depend on must be added to that list, or they go
    // stale; the schedule needs no place there, as it follows from the record.
    return html`
      <header>
        <b>ZV</b>
        <div>
          <h1>Control Remoto Producción</h1>
          <p>Timming y Tiempos en Vivo • Hosting Online</p>
        </div>
        <time id="liveClockBadge" class="figures">${timeOfDay(wallClock())}</time>
        <strong id="syncStatusBadge">${shared.sync}</strong>
        <button class="small" @click=${promptToken}>🔑 Clave</button>
      </header>
      <p id="connErrorMsg" class="fault" role="alert" ?hidden=${!fault}>${fault}</p>
      <fieldset ?disabled=${!isReady()}>
        ${liveCard(shown)}
        ${guard([record, prefs, isEditing, edited], () => [viewCard(shown), addForm(shown), rundownTable(shown)])}
      </fieldset>
      <footer>Zolva Control de Producción • Sincronizado vía Web Hosting</footer>
    `
  })
  draw()
  setInterval(draw, PERIOD)
}
