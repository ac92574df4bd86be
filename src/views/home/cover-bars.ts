import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { actions } from '#state/actions'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { showView } from '#state/views'
import { label, titleOf } from '#ui/controls/label'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { flashBar } from './flash-bar'
import { logoBar } from './logo-bar'

const bars = { logo: { text: '🎬 {Logo}', bar: logoBar }, flash: { text: '⚡ {Blinder}', bar: flashBar } }
type Bar = keyof typeof bars

let open: Bar | undefined

function toggle(name: Bar): void {
  open = open === name ? undefined : name
  raise('logo')
}

function showLogoBar(): void {
  if (open !== 'logo') toggle('logo')
  showView('home')
}

/** The main console chooses the logo. */
const offered = () => (state.IS_COMPANION_CONTROL_WIN ? (['flash'] as const) : (['logo', 'flash'] as const))

const toggles = () =>
  offered().map(
    (name) => html`
      <button
        class=${classMap({ btn: true, quiet: true, active: open === name })}
        id="${name}BarBtn"
        title=${titleOf(bars[name].text)}
        aria-expanded=${open === name}
        @click=${() => toggle(name)}
      >
        ${label(bars[name].text)}
      </button>
    `,
  )

/** In a low window an open bar leaves no room for the steps of a text or the settings of a clip that has just been opened. */
function giveWay(): void {
  let context = state.homeRightCtxMode
  on('view', () => {
    if (context !== state.homeRightCtxMode && open) toggle(open)
    context = state.homeRightCtxMode
  })
}

/** Two buttons beside the tabs below the take; each opens its bar under them. */
export function mountCoverBars(buttons: HTMLElement, bar: HTMLElement): void {
  giveWay()
  actions.showLogoBar = showLogoBar
  keepDrawn(buttons, 'logo', toggles)
  keepDrawn(bar, ['logo', 'bank', 'ministry'], () => open && bars[open].bar())
}
