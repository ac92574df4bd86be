import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { keepDrawn } from '#console/keep-drawn'
import { raise } from '#core/state/hub'
import { state } from '#core/state/state'

export type Context = typeof state.homeRightCtxMode

const contexts: readonly [Context, string][] = [
  ['presets', '🌌 Fondo'],
  ['media', '🎬 Video'],
  ['worship', '📖 Texto / Cita'],
]

const blocks: Record<Context, string> = {
  presets: 'rightPresetsControlsBlock',
  media: 'rightMediaLiveMonitorBlock',
  worship: 'rightWorshipQuickBlock',
}

/** Shows the controls of scenes, media or texts below the monitors. */
export function showContext(context: Context): void {
  state.homeRightCtxMode = context
  raise('view')
}

const pills = () => html`
  ${contexts.map(
    ([context, label]) => html`
      <button
        class=${classMap({ pill: true, active: state.homeRightCtxMode === context })}
        data-home-rctx=${context}
        aria-pressed=${state.homeRightCtxMode === context}
        @click=${() => showContext(context)}
      >
        ${label}
      </button>
    `,
  )}
`

export function mountContextPanel(root: HTMLElement): void {
  keepDrawn(root, 'view', () => {
    for (const [context, id] of Object.entries(blocks)) {
      const block = document.getElementById(id)
      if (block) block.hidden = context !== state.homeRightCtxMode
    }
    return pills()
  })
}
