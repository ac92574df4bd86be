/*
 * Runs the remote page. The desk watcher passes each answer to take, which updates the snapshot
 * and the connection text and redraws; presses in the strip and the panes go back to the desk
 * through tap or asked. The variables inside openRemote are the page's state, and a change to them
 * shows only after draw. Each draw renders the panes together and hides those not chosen, so a
 * change of tab sends nothing.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { ZOLVA_FAVICON_DATA_URL } from '#model/basics/product'
import type { RemoteSnapshot } from '#model/phones/remote-snapshot'
import { watchDesk } from '../shared/desk'
import { keepPage } from '../shared/keep-page'
import { rememberAsked } from './asked'
import { biblePane } from './bible-pane'
import { installButton } from './install-button'
import { masterStrip } from './master-strip'
import { mediaPane } from './media-pane'
import { noticesPane } from './notices-pane'
import type { Pane } from './pane'
import './remote.css'
import { setlistPane } from './setlist-pane'
import { songsPane } from './songs-pane'

/**
 * The id serves as the section's id, the tab's data-pane and the value of shown, which starts as
 * 'pane-playlist'; renaming that one means changing both places.
 */
const panes: readonly (readonly [id: string, icon: string, name: string, pane: Pane])[] = [
  ['pane-playlist', '📋', 'Vivo/Set', setlistPane],
  ['pane-songs', '🎵', 'Canciones', songsPane],
  ['pane-bible', '📖', 'Biblia', biblePane],
  ['pane-media', '🎬', 'Media/PPT', mediaPane],
  ['pane-alerts', '🛎', 'Avisos', noticesPane],
]

/**
 * The time moves on only with a redraw, which each call of take brings.
 */
const clock = () => new Date().toLocaleTimeString('es-AR', { hour: '2-digit', minute: '2-digit', hour12: false })

/** The whole desk on a volunteer's phone. */
export function openRemote(): void {
  let snapshot: RemoteSnapshot | undefined
  let isConnected = false
  let connection = 'Conectando...'
  let shown = 'pane-playlist'

  const desk = watchDesk({ localPath: '/remoto', period: 850, afterTap: 120, tremble: 15, take })
  const { isLocal, token, tap } = desk
  // The arrow puts off reading draw, a const that gets its value further down. Passing draw itself
  // would throw here.
  const asked = rememberAsked(desk, () => draw())

  // An answer with a master part replaces the snapshot. Undefined means that nobody answered, and
  // anything else that no desk is there; both keep the last snapshot, so the panes stay filled
  // while the dot and the text tell of the loss.
  function take(answer: RemoteSnapshot | null | undefined): void {
    isConnected = Boolean(answer?.master)
    if (answer?.master) {
      snapshot = answer
      asked.hear(answer)
      connection = isLocal ? 'Wi-Fi Local Conectado' : `Hosting 4G · Sala ${token.value}`
    } else if (answer === undefined) {
      connection = 'Sin conexión'
    } else connection = isLocal ? 'Esperando motor...' : `Sala ${token.value} sin PC activa`
    draw()
  }

  function promptRoomToken(): void {
    if (!token.change('Ingresá la Clave / Sala de tu Iglesia:', 3)) return
    draw()
    // Looks into the new room at once, without waiting for the next period.
    void desk.lookNow()
  }

  function switchPane(id: string): void {
    shown = id
    draw()
    scrollTo(0, 0)
  }

  const header = () => html`
    <header class="head">
      <img src=${ZOLVA_FAVICON_DATA_URL} alt="" @error=${({ target }: Event) => (target as HTMLElement).remove()} />
      <div>
        <h1>Zolva VJ <span>Remoto</span></h1>
        <p class="connection"><i class=${classMap({ dot: true, connected: isConnected })}></i>${connection}</p>
      </div>
      ${installButton(draw)}
      ${isLocal ? nothing : html`<button class="small" @click=${promptRoomToken}>🔑 ${token.value}</button>`}
    </header>
  `

  const tab = ([id, icon, name]: (typeof panes)[number]) => html`
    <button class=${classMap({ active: id === shown })} data-pane=${id} @click=${() => switchPane(id)}>
      <i>${icon}</i>${name}
    </button>
  `

  const draw = keepPage(
    () => html`
      <div class="top">
        ${header()} ${masterStrip({ snapshot, tap, asked })}
        <p class="on-air-bar">
          <strong>${snapshot ? `● ${snapshot.master.pgmLabel || 'En Vivo'}` : '● EN AIRE: Cargando...'}</strong>
          <time>${snapshot ? clock() : '--:--'}</time>
        </p>
      </div>
      <main>
        ${panes.map(
          ([id, , , pane]) =>
            html`<section id=${id} ?hidden=${id !== shown}>${pane({ snapshot, tap, asked, desk, draw: () => draw() })}</section>`,
        )}
      </main>
      <nav>${panes.map(tab)}</nav>
    `,
  )
  draw()
}
