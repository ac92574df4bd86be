/*
 * Draws the pills that choose which block of controls stands below the monitors. A click stores
 * the choice in the shared state and raises `view`, upon which the pills are drawn again and the
 * blocks shown or hidden to match.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { element } from '#console/element'
import { keepDrawn } from '#console/keep-drawn'
import { raise } from '#core/state/hub'
import { state } from '#core/state/state'

type Context = typeof state.homeRightCtxMode

const contexts: readonly { context: Context; label: string; block: string }[] = [
  { context: 'presets', label: '🌌 Fondo', block: 'rightPresetsControlsBlock' },
  { context: 'media', label: '🎬 Video', block: 'rightMediaLiveMonitorBlock' },
  { context: 'worship', label: '📖 Texto / Cita', block: 'rightWorshipQuickBlock' },
]

const isShown = (context: Context) => context === state.homeRightCtxMode

/** Shows the controls of scenes, media or texts below the monitors. */
export function showContext(context: Context): void {
  // Set before the raise, because the drawing reads the choice from the state.
  state.homeRightCtxMode = context
  raise('view')
}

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
    // The blocks are not part of this template, so they are found by id and switched here at each
    // drawing.
    for (const { context, block } of contexts) element(block).hidden = !isShown(context)
    return pills()
  })
}
