/*
 * Draws the setlist, the quick overlays and the backgrounds. Setlist items and overlays show the
 * phone's own waiting tap before the snapshot's word, each under its own id; backgrounds send a
 * plain tap and light up once the snapshot says so.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { pressOnce, showsWhether } from '#ui/controls/press-once'
import { type Pane, row, search, switchRow } from './pane'

const backgrounds = search('🔍 Filtrar fondo...')

/**
 * The value given to turn has to foretell what the desk will do. With overlays A and B both
 * active, a press on A expects A to stay on; with A alone it expects off. A setlist item of kind
 * 'preset' is expected on even when it is on already.
 */
export const setlistPane: Pane = ({ snapshot, tap, asked, draw }) => {
  // Lists are empty until the first snapshot, so the note on an empty setlist also asks whether
  // there is a snapshot.
  const { setlist = [], overlays = [], presets = [], eventName = '' } = snapshot ?? {}
  return html`
    <article class="card">
      <header><h2>📅 Playlist / Setlist del Evento</h2><small>${eventName}</small></header>
      <ol>
        ${setlist.map(({ id, name, kind, onAir }, idx) => {
          const seen = asked.now('setlist_trigger', onAir, id)
          // A scene stays until another one takes its place.
          const press = () => asked.turn('setlist_trigger', { idx, id, seen }, !seen || kind === 'preset', id)
          return switchRow(id, `${idx + 1}. ${name}`, seen, press)
        })}
      </ol>
      ${snapshot && setlist.length === 0 ? html`<p class="empty">Setlist vacío en este evento.</p>` : ''}
    </article>
    <article class="card">
      <header><h2>💬 Overlays Rápidos en VIVO</h2></header>
      <div class="pills">
        ${overlays.map(({ id, name, active }) => {
          const seen = asked.now('overlay_toggle', active, id)
          // One of several stays, alone.
          const stays = active && overlays.some((other) => other.active && other.id !== id)
          const press = pressOnce(() => asked.turn('overlay_toggle', { id, seen }, !seen || stays, id))
          return html`<button class=${classMap({ 'on-air': seen })} data-id=${id} ${showsWhether(seen)} @click=${press}>💬 ${name}</button>`
        })}
      </div>
    </article>
    <article class="card">
      <header><h2>🌌 Fondos & Loops en la PC</h2></header>
      ${backgrounds.field(draw)}
      <ul>
        ${presets
          .filter(({ name, folder }) => backgrounds.finds(name, folder))
          .map(({ id, name, folder, live }) =>
            row(id, `🌌 ${name} (${folder})`, live, live ? '● VIVO' : '▶ Vivo', () => tap('preset_live', { id })),
          )}
      </ul>
    </article>
  `
}
