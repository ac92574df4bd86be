/*
 * Draws the running order of the active event and turns presses on it into prepared or live items.
 * The head holds the event chooser and the tools, and the list below holds one row for each item
 * of that event. Both are redrawn by keepDrawn when the topics they name are raised, so the
 * handlers change data elsewhere and leave the page alone. A press on a row finds its item by id,
 * fires it, and for text items also starts a timer that opens another screen. That one timer and
 * the text size are the only state kept in this module.
 */
import { html, render } from 'lit-html'
import { beginEvent, deleteEvent, emptyEvent, packageOfActiveEvent, useEvent } from '#library/setlists/playlists'
import { getActiveEvent, moveSetlistItem, today } from '#library/setlists/setlists'
import { openScreenOf, triggerMasterEventItem } from '#live/running-order/fire-item'
import { isText } from '#live/running-order/show-prepared'
import { clamp } from '#model/basics/arithmetic'
import type { SetlistItem } from '#model/setlists/running-order-records'
import { raise } from '#state/hub'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { store } from '#state/store'
import { QUICK } from '#ui/controls/double-click'
import { menu, menuItem } from '#ui/controls/menu'
import { slider } from '#ui/controls/slider'
import { askConfirm, askToDelete } from '#ui/dialogs/messages'
import { askForName } from '#ui/dialogs/prompt'
import { download } from '#ui/frame/download'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { sectionHead } from '#ui/frame/section-head'
import { answerClicks } from '#ui/lists/answer-clicks'
import { emptyState } from '#ui/lists/empty-state'
import { sortByDragging } from '#ui/lists/sort-by-dragging'
import { openItemMenu, setlistRow } from './setlist-row'
import './setlist.css'

/**
 * The size is stored as text under this key; with another key the size a user has already chosen
 * would no longer be read.
 */
const SIZE_KEY = 'zolvavj_ev_setlist_font_v60'
/** Pixels of the rows' text. */
let size = clamp(Number(store.text(SIZE_KEY)) || 11, 9.5, 15)

/**
 * Saves the size, hands it to the list as a CSS variable, and raises 'setlists' so that the head
 * shows the new number beside the slider. The list element must already be in the page when this
 * runs.
 */
function setSize(next: number): void {
  // Zero and NaN fall back to 11. The bounds 9.5 and 15 are applied to the stored value at load
  // and by the slider, not here.
  size = next || 11
  store.write({ [SIZE_KEY]: String(size) })
  element('setlistContainer').style.setProperty('--ev-setlist-font', `${size}px`)
  raise('setlists')
}

/**
 * A cancelled or empty answer leaves the current event as it is, since beginEvent runs only with a
 * name.
 */
async function askForNewEvent(): Promise<void> {
  const question = 'Nombre para el nuevo Evento (se limpiarán las Playlists para arrancar desde cero):'
  const name = await askForName(question, `Reunión · ${today()}`)
  if (name) beginEvent(name)
}

async function askToDeleteEvent(): Promise<void> {
  // The event is taken before the question is asked, so the one deleted is the one named in the
  // dialog, even if another becomes active while it is open.
  const event = getActiveEvent()
  if (event && (await askToDelete(`¿Eliminar el Setlist "${event.name}"?`))) deleteEvent(event)
}

async function askToEmpty(): Promise<void> {
  const event = getActiveEvent()
  // Stops both when there is no event and when its list is empty, so no question is asked about
  // nothing.
  if (!event?.items.length) return
  if (await askConfirm(`¿Vaciar el Setlist y las Playlists del evento "${event.name}"?`)) emptyEvent(event)
}

function exportEvent(): void {
  const file = packageOfActiveEvent()
  if (file) download(file)
}

/**
 * A function and not a constant, because the slider has to be drawn with the size as it is at each
 * drawing.
 */
const tools = () => html`
  <button
    class="btn square"
    id="newEventBtn"
    title="Crear un nuevo Evento limpio (limpia e independiza las playlists de Media y Reunión para ese evento)"
    aria-label="+ Evento"
    @click=${askForNewEvent}
  >
    +
  </button>
  ${menu(
    { id: 'setlistMenu', title: 'Más del Setlist' },
    html`
      ${slider({
        id: 'evSetlistScaleSlider',
        text: '🔍 Texto',
        least: 9.5,
        most: 15,
        step: 0.5,
        value: size,
        shown: `${size}px`,
        slide: setSize,
      })}
      ${menuItem({ id: 'exportEventBtn', text: '⬇ Exportar', act: exportEvent })}
      ${menuItem({ id: 'clearSetlistBtn', text: '🧹 Vaciar', act: askToEmpty, isDestructive: true })}
      ${menuItem({
        id: 'deleteEventBtn',
        text: '🗑 Eliminar evento',
        title: 'Eliminar el evento actual',
        act: askToDeleteEvent,
        isDestructive: true,
      })}
    `,
  )}
`

function head() {
  const event = getActiveEvent()
  // Without an event the count is 0. The remark then reads "0 ítems", while one item gives "1
  // ítem" with no date lost in either case when an event exists.
  const count = event?.items.length ?? 0
  return html`
    ${sectionHead('📅 Eventos & Setlist', tools())}
    <select
      class="field small"
      id="eventSelect"
      title="Evento en uso"
      @change=${({ target }: Event) => useEvent((target as HTMLSelectElement).value)}
    >
      ${
        event
          ? state.events.map((each) => html`<option value=${each.id} .selected=${each === event}>${each.name}</option>`)
          : html`<option value="">— Sin Setlists guardados —</option>`
      }
    </select>
    <p class="remark" id="eventMetaInfo">${event ? `📆 ${event.date} · ` : ''}${count} ítem${count === 1 ? '' : 's'}</p>
  `
}

/**
 * Three outcomes: a welcome text when no event exists, a hint that names the event when it has no
 * items, and otherwise a row for each item in running order.
 */
function rows() {
  const event = getActiveEvent()
  if (!event) {
    return emptyState(html`
      Instalación limpia sin Setlists guardados.<br />
      Tocá <b>+</b> para crear un Setlist o agregá canciones/fondos con <b>+Set</b>.
    `)
  }
  if (event.items.length === 0) {
    return emptyState(html`
      Setlist limpio para <b>${event.name}</b>.<br />
      Sumá canciones, citas, fondos, videos o presentaciones desde cada pestaña.
    `)
  }
  return event.items.map(setlistRow)
}

/**
 * Handle of the one pending screen change. It is cleared when another item is fired and on every
 * pointerdown in the window; that listener works in the capture phase, so an inner handler that
 * stops the event cannot keep the timer alive.
 */
let opening = 0

/** The list stays for a second click; only then another screen may take its place, unless the hand is busy here by then. */
function openScreenSoon(item: SetlistItem): void {
  opening = window.setTimeout(() => openScreenOf(item), QUICK)
}

/** The running order of the meeting: one click prepares, two put on air. */
export function mountSetlist(root: HTMLElement): void {
  // The two containers must be rendered first, because the steps below look them up by id.
  render(html`<div id="setlistHead"></div><ul class="list" id="setlistContainer"></ul>`, root)
  const list = element('setlistContainer')
  setSize(size)
  keepDrawn(element('setlistHead'), 'setlists', head)
  keepDrawn(
    list,
    ['setlists', 'onAir', 'playlist', 'onItsWay', 'worship', 'decks', 'carousel', 'bank', 'presets'],
    rows,
  )
  const fire = (goLive: boolean) => (id: string) => {
    // Looked up at the press and not at the drawing, so an id that has left the active event
    // meanwhile does nothing.
    const item = getActiveEvent()?.items.find((each) => each.id === id)
    if (!item) return
    clearTimeout(opening)
    // What opens beside the list does so at once: a quick press on VIVO takes what the preview shows.
    triggerMasterEventItem(pressedHere(), item, { goLive, stay: isText(item.kind) })
    if (isText(item.kind)) openScreenSoon(item)
  }
  // Both kinds of click go through the same function and differ only in goLive: false prepares,
  // true puts on air.
  answerClicks(list, { click: fire(false), doubleClick: fire(true), openMenu: (id, event) => openItemMenu(event, id) })
  sortByDragging(list, moveSetlistItem)
  addEventListener('pointerdown', () => clearTimeout(opening), true)
}
