/*
 * Draws the media pane: presentations with their slide steps, then the media files with playback
 * buttons, kind pills and a search. The chosen kind and the search live at module level, so they
 * outlast a redraw, and changing either needs draw to show it. Whether a file is on air or a video
 * plays passes through asked, which prefers the phone's own waiting tap to the snapshot;
 * presentations are shown as the snapshot has them.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import type { RemoteSnapshot } from '#model/phones/remote-snapshot'
import { pressOnce } from '#ui/controls/press-once'
import { type Pane, row, search, switchRow } from './pane'

const files = search('🔍 Buscar archivo en la PC...')

const kinds = [
  ['all', 'Todos'],
  ['carousel', '📢 Carruseles'],
  ['video', '🎬 Videos'],
  ['loop', '🔁 Loops'],
  ['image', '🖼 Imágenes'],
  ['audio', '🎵 Audios'],
] as const

let chosen: (typeof kinds)[number][0] = 'all'

const icons: Partial<Record<string, string>> = {
  carousel: '📢',
  loop: '🔁',
  image: '🖼',
  audio: '🎵',
  live: '📹',
}

function deckInfo(live: RemoteSnapshot['livePresentation'] | undefined): string {
  if (!live) return 'Elegí una presentación o pasá diapositivas:'
  if (!live.active) return 'Tocá una presentación para proyectarla:'
  // slideIdx counts from zero: index 0 of 12 reads "Slide 1/12".
  return `🔴 EN AIRE: ${live.title} — Slide ${live.slideIdx + 1}/${live.totalSlides}`
}

export const mediaPane: Pane = ({ snapshot, tap, asked, desk, draw }) => {
  const { presentations = [], media = [], livePresentation: live } = snapshot ?? {}
  const passer = desk.isLocal ? '/pasador' : `pasador.html?token=${encodeURIComponent(desk.token.value)}`
  // A file must match both the pill and the typed text. A kind without a pill of its own shows up
  // only under 'all'.
  const found = media.filter(
    ({ name, folder, kind }) => (chosen === 'all' || kind === chosen) && files.finds(name, folder),
  )
  // While a launch waits, the snapshot may still speak of what ran before it, so the playing state
  // counts as unknown.
  const told = asked.isMediaChanging() ? undefined : snapshot?.master.isVideoPlaying
  const isPlaying = asked.now('pgm_vid_playpause', told)
  // Negating undefined would give true and claim that the video plays. With an unknown state the
  // tap therefore expects nothing, and the next press still sends seen as undefined while this one
  // waits.
  const playOrPause = () =>
    asked.turn('pgm_vid_playpause', { seen: isPlaying }, isPlaying === undefined ? undefined : !isPlaying)
  const stopMedia = () => {
    // A launch left waiting would keep its row lit and the playing state unknown after the stop.
    asked.callOffMedia()
    void tap('pgm_vid_stop', {})
  }
  const setMediaFilter = (kind: typeof chosen) => {
    chosen = kind
    draw()
  }
  return html`
    <article class="card">
      <header><h2>📊 Presentaciones (PPTX / PDF)</h2><a href=${passer} target="_blank">Abrir Pasador Puro ↗</a></header>
      <p>${deckInfo(live)}</p>
      <div class="steps">
        <button @click=${() => tap('pres_prev', {})}>◀ Slide Ant.</button>
        <button class="next" @click=${() => tap('pres_next', {})}>Sig. Slide ▶</button>
      </div>
      <ul>
        ${presentations.map(({ id, title, count }) =>
          row(id, `📊 ${title} (${count} slides)`, Boolean(live?.active) && live?.presId === id, '▶ Vivo', () =>
            tap('pres_start', { presId: id, slideIdx: 0 }),
          ),
        )}
      </ul>
    </article>
    <article class="card">
      <header><h2>🎬 Media, Videos, Audios & Carruseles en la PC</h2></header>
      <div class="steps">
        <button @click=${pressOnce(playOrPause)}>⏯ Play/Pausa Video</button>
        <button @click=${() => tap('pgm_vid_restart', {})}>⏮ Reiniciar</button>
        <button @click=${stopMedia}>⏹ Sacar Media</button>
      </div>
      <div class="pills">
        ${kinds.map(
          ([kind, name]) => html`
            <button class=${classMap({ chosen: kind === chosen })} @click=${() => setMediaFilter(kind)}>${name}</button>
          `,
        )}
      </div>
      ${files.field(draw)}
      <ul>
        ${found.map(({ id, name, kind, onAir }) => {
          const seen = asked.now('media_trigger', onAir, id)
          const press = () => asked.turn('media_trigger', { id, kind, seen }, !seen, id)
          return switchRow(id, `${icons[kind] ?? '🎬'} ${name}`, seen, press)
        })}
      </ul>
      ${snapshot && found.length === 0 ? html`<p class="empty">No hay archivos cargados en esta categoría.</p>` : ''}
    </article>
  `
}
