/*
 * Draws the song that is on air with its slides, and below it the searchable list of songs and
 * texts. Slides and rows send plain taps and follow the snapshot, while the button that hides the
 * text goes through asked and changes at once. The search is kept at module level and so outlasts
 * redraws.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import type { RemoteSnapshot } from '#model/phones/remote-snapshot'
import { pressOnce, showsWhether } from '#ui/controls/press-once'
import { type Pane, row, search } from './pane'

const texts = search('🔍 Buscar canción o texto...')

/**
 * In the song list further down, each song's own title hides this function.
 */
function title(live: RemoteSnapshot['liveWorship'] | undefined): string {
  if (!live) return '🎵 Ninguna canción en aire'
  if (!live.active) return '🎵 Ninguna canción/cita en aire'
  // slideIdx counts from zero: index 0 of five slides reads "(1/5)".
  return `🔴 ${live.title} (${live.slideIdx + 1}/${live.slides.length})`
}

export const songsPane: Pane = ({ snapshot, tap, asked, draw }) => {
  const live = snapshot?.liveWorship
  // A song off the air can still have its refId in liveWorship, so the slides and the lit row
  // depend on this flag and not on the id alone.
  const isLive = Boolean(live?.active)
  const isHidden = asked.now('slide_hide_f9', live?.hideMainText === true)
  // The tap names the song as well as the index, because an index alone would fit any song.
  const slide = ({ tag, text }: RemoteSnapshot['liveWorship']['slides'][number], idx: number) => html`
    <button
      data-id=${`${live?.refId} ${idx}`}
      class=${classMap({ slide: true, 'on-air': idx === live?.slideIdx })}
      @click=${() => tap('slide_jump', { idx, refId: live?.refId })}
    >
      <small>#${idx + 1} · ${tag || 'SLIDE'}</small>
      <span>${text || '(Vacío / Instrumental)'}</span>
    </button>
  `
  return html`
    <article class="card">
      <header>
        <h2>${title(live)}</h2>
        <button class=${classMap({ small: true, muted: isHidden })} ${showsWhether(isHidden)} @click=${pressOnce(() => asked.turn('slide_hide_f9', { seen: isHidden }, !isHidden))}>
          🙈 F9
        </button>
        <button class="small" @click=${() => tap('slide_close', {})}>✕ Salir</button>
      </header>
      <div class="steps">
        <button @click=${() => tap('slide_prev', {})}>◀ ANTERIOR</button>
        <button class="next" @click=${() => tap('slide_next', {})}>SIGUIENTE ▶</button>
      </div>
      ${isLive ? html`<div class="slides">${live?.slides.map(slide)}</div>` : ''}
    </article>
    <article class="card">
      <header><h2>📚 Canciones & Textos en la PC</h2></header>
      ${texts.field(draw)}
      <ul>
        ${(snapshot?.songs ?? [])
          .filter((song) => texts.finds(song.title, song.author))
          .map(({ id, title, type = 'song' }) =>
            row(id, `${type === 'text' ? '📝' : '🎵'} ${title}`, isLive && live?.refId === id, '▶ Vivo', () =>
              tap('song_go_live', { id, type }),
            ),
          )}
      </ul>
    </article>
  `
}
