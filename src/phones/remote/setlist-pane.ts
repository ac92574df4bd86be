import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { pressOnce, showsWhether } from '#ui/controls/press-once'
import { type Pane, row, search, switchRow } from './pane'

const backgrounds = search('🔍 Filtrar fondo...')

export const setlistPane: Pane = ({ snapshot, tap, draw }) => {
  const { setlist = [], overlays = [], presets = [], eventName = '' } = snapshot ?? {}
  return html`
    <article class="card">
      <header><h2>📅 Playlist / Setlist del Evento</h2><small>${eventName}</small></header>
      <ol>
        ${setlist.map(({ id, name, onAir }, idx) =>
          switchRow(id, `${idx + 1}. ${name}`, onAir, () => tap('setlist_trigger', { idx, id, seen: onAir })),
        )}
      </ol>
      ${snapshot && setlist.length === 0 ? html`<p class="empty">Setlist vacío en este evento.</p>` : ''}
    </article>
    <article class="card">
      <header><h2>💬 Overlays Rápidos en VIVO</h2></header>
      <div class="pills">
        ${overlays.map(
          ({ id, name, active }) => html`
            <button class=${classMap({ 'on-air': active })} data-id=${id} ${showsWhether(active)} @click=${pressOnce(() => tap('overlay_toggle', { id, seen: active }))}>💬 ${name}</button>
          `,
        )}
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
