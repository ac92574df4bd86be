/*
 * Draws a remote control for the desk's presentation and sends its taps. The desk watcher hands
 * each answer to take, which updates the state in the closure and redraws; chooser, status and
 * strip work out their parts from that state alone. A deck picked in the chooser is held as chosen
 * until the desk shows it on air, the tap fails or the wait runs out.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { live as asShown } from 'lit-html/directives/live.js'
import type { RemoteSnapshot } from '#model/phones/remote-snapshot'
import { watchDesk } from '../shared/desk'
import { keepPage } from '../shared/keep-page'
import './passer.css'

/**
 * Either part may be absent from an answer, so readers fall back to an empty list and to noDeck.
 */
type Known = Partial<Pick<RemoteSnapshot, 'presentations' | 'livePresentation'>>

/** Before the first answer, and where the desk has no deck. */
const noDeck: RemoteSnapshot['livePresentation'] = {
  active: false,
  presId: '',
  title: '',
  slideIdx: 0,
  totalSlides: 0,
  currentNote: '',
  curThumbUrl: '',
  nextThumbUrl: '',
}

const picture = (caption: string, address: string, instead: string) => html`
  <figure>
    <figcaption>${caption}</figcaption>
    ${address ? html`<img src=${address} alt="" />` : html`<p>${instead}</p>`}
  </figure>
`

/** What a speaker holds: the slide on air, the next one, the notes and two large buttons. */
export function openPasser(): void {
  // Stays undefined until the first real answer and then keeps the last one, so a lost connection
  // leaves the slides and notes on the page.
  let known: Known | undefined
  let isConnected = false
  let connection = 'Conectando con Zolva VJ...'
  /** The deck on its way to the air. */
  let chosen: string | undefined

  // take uses token, isLocal and draw, which are assigned further down; an answer handed over
  // before openPasser has run through would throw.
  const desk = watchDesk({ localPath: '/pasador', period: 650, afterTap: 110, tremble: 18, take })
  const { isLocal, token, tap } = desk

  // Tells three outcomes apart: an object is the desk's state, null means that the desk has not
  // reported, and undefined that no answer came. The last two change just the connection line and
  // the dot, not what is known.
  function take(answer: Known | null | undefined): void {
    isConnected = Boolean(answer)
    if (answer) {
      known = answer
      // Once the desk has the chosen deck on air, its own state takes over and the chooser follows
      // it again.
      if (known.livePresentation?.active && known.livePresentation.presId === chosen) chosen = undefined
      connection = isLocal ? 'Wi-Fi Local Directo (0ms)' : `Conectado 4G · Sala: ${token.value}`
    } else if (answer === null) {
      connection = isLocal ? 'PC conectada' : `Esperando PC en sala ${token.value}...`
    } else connection = 'Sin conexión'
    draw()
  }

  function changeToken(): void {
    if (!token.change('Clave / Sala de tu Iglesia en Zolva VJ:', 3)) return
    draw()
    void desk.lookNow()
  }

  async function launchSelectedDeck({ target }: Event): Promise<void> {
    const presId = (target as HTMLSelectElement).value
    // The empty entry starts nothing; the redraw puts the chooser back on the deck that is on air,
    // if there is one.
    if (!presId) return draw()
    // Set before the tap is awaited, because answers that arrive meanwhile redraw the page and
    // would otherwise put the chooser back.
    chosen = presId
    const isSent = await tap('pres_start', { presId, slideIdx: 0 })
    // Compares first, since another deck may have been picked in the meantime: when the timer for
    // "p" ends after "q" was chosen, "q" stays.
    const letGo = () => {
      if (chosen === presId) chosen = undefined
      draw()
    }
    if (isSent) setTimeout(letGo, desk.patience)
    else letGo()
  }

  // The hand changes the select without lit-html knowing. The live directive therefore compares
  // with the element's real state and not with the last drawn value, or a choice that was given
  // back would stay selected.
  function chooser() {
    const { presentations: decks = [], livePresentation: live = noDeck } = known ?? {}
    const first = decks.length > 0 ? '— Elegí presentación para salir a VIVO —' : 'Sin presentaciones cargadas en la PC'
    // Off the air none is chosen: a choice that is made already can't be made.
    const shown = chosen ?? (live.active ? live.presId : '')
    return html`
      <select class="field" aria-label="Presentación" @change=${launchSelectedDeck}>
        <option value="" .selected=${asShown(!shown)}>${known ? first : 'Cargando presentaciones de la PC...'}</option>
        ${decks.map(
          ({ id, title, count }) => html`
            <option value=${id} .selected=${asShown(id === shown)}>📊 ${title} (${count} slides)</option>
          `,
        )}
      </select>
    `
  }

  // Where the desk names no listed deck, the first one stands in. The total comes from the live
  // state, then from the deck's count, then 1, and slideIdx counts from zero: index 3 of 4 reads
  // "Slide 4 / 4".
  function status() {
    const { presentations: decks = [], livePresentation: live = noDeck } = known ?? {}
    const deck = decks.find(({ id }) => id === live.presId) ?? decks[0]
    const total = live.totalSlides || deck?.count || 1
    const idle = deck ? `Lista (${deck.count} slides)` : 'Sin Presentación'
    const noNote = live.active
      ? 'Sin notas del orador en esta diapositiva.'
      : 'Seleccioná una diapositiva abajo para proyectarla en VIVO.'
    const counter = live.active ? `Slide ${live.slideIdx + 1} / ${total}` : idle
    const badge = live.active ? '🔴 EN VIVO' : '● PREVIO / FUERA DE AIRE'
    const notes = known ? live.currentNote || noNote : 'Notas del orador: Sin notas en esta diapositiva.'
    return html`
      <article class="card">
        ${chooser()}
        <div class="pictures">
          ${picture('● ACTUAL EN AIRE', live.curThumbUrl, 'Sin diapositiva activa')}
          ${picture('⏭ SIGUIENTE', live.nextThumbUrl, live.active ? 'Fin de presentación' : '—')}
        </div>
        <div class="counter">
          <strong>${known ? counter : 'Slide — / —'}</strong>
          <span class=${classMap({ live: live.active })}>${known ? badge : '● FUERA DE AIRE'}</span>
        </div>
        <p class="notes">📝 ${notes}</p>
      </article>
    `
  }

  // One button for each slide, labelled from 1 but sending the index from 0, so "4" sends 3. Off
  // the air the strip belongs to the deck that status describes, and a tap names that deck along
  // with the slide.
  function strip() {
    const { presentations: decks = [], livePresentation: live = noDeck } = known ?? {}
    const deck = decks.find(({ id }) => id === live.presId) ?? decks[0]
    const presId = live.active ? live.presId : deck?.id
    const count = live.active ? live.totalSlides : (deck?.count ?? 0)
    return Array.from(
      { length: count },
      (_, slideIdx) => html`
        <button
          class=${classMap({ 'on-air': live.active && slideIdx === live.slideIdx })}
          @click=${() => tap('pres_goto', { slideIdx, presId })}
        >
          ${slideIdx + 1}
        </button>
      `,
    )
  }

  const draw = keepPage(
    () => html`
      <header>
        <div>
          <h1>📊 Pasador de Presentación</h1>
          <p><i class=${classMap({ dot: true, connected: isConnected })}></i>${connection}</p>
        </div>
        ${isLocal ? nothing : html`<button class="small" @click=${changeToken}>🔑 ${token.value}</button>`}
        <button class="small" @click=${() => tap('pres_close', {})}>⏹ Salir</button>
      </header>
      <main>
        ${status()}
        <div class="steps">
          <button @click=${() => tap('pres_prev', {})}><i>◀</i>ATRÁS</button>
          <button class="next" @click=${() => tap('pres_next', {})}><i>▶</i>SIGUIENTE</button>
        </div>
        <div class="strip">${strip()}</div>
      </main>
    `,
  )
  draw()
}
