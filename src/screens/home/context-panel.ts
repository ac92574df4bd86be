/*
 * Draws the pills that choose what the right column shows, and hides the blocks of the other
 * contexts. A click only calls showContext; pills and blocks both follow state.homeRightCtxMode
 * when the 'view' topic has them drawn.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { state } from '#state/state'
import { showContext } from '#state/views'
import { element } from '#ui/element'
import { keepDrawn } from '#ui/keep-drawn'

type Context = typeof state.homeRightCtxMode

const contexts: readonly { context: Context; label: string; block: string }[] = [
  { context: 'presets', label: '🌌 Fondo', block: 'rightPresetsControlsBlock' },
  { context: 'media', label: '🎬 Video', block: 'rightMediaLiveMonitorBlock' },
  { context: 'worship', label: '📖 Texto / Cita', block: 'rightWorshipQuickBlock' },
]

const isShown = (context: Context) => context === state.homeRightCtxMode

const pills = () => html`
  ${contexts.map(
    ({ context, label }) => html`
      <button
        class=${classMap({ pill: true, active: isShown(context) })}
        data-home-rctx=${context}
        aria-pressed=${isShown(context)}
        @click=${() => showContext(context)}
      >
        ${label}
      </button>
    `,
  )}
`

export function mountContextPanel(root: HTMLElement): void {
  keepDrawn(root, 'view', () => {
    // The blocks lie outside root, so no template here can hide them and it is done by hand at
    // each drawing. They must already be in the page when the panel is mounted.
    for (const { context, block } of contexts) element(block).hidden = !isShown(context)
    return pills()
  })
}
