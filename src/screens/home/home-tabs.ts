/*
 * Draws the tabs of the centre column and shows the panes that belong to the chosen one. The
 * choice is kept in state.homeCenterSubTab, and each drawing for 'view' derives both buttons and
 * panes from it.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { state } from '#state/state'
import { showContext } from '#state/views'
import { element } from '#ui/element'
import { keepDrawn } from '#ui/keep-drawn'

type HomeTab = typeof state.homeCenterSubTab

const tabs: readonly { tab: HomeTab; label: string; panes: string[] }[] = [
  {
    tab: 'presets',
    label: '🌌 Overlays & Loops',
    panes: ['homeSubPresetsPane', 'homePresetsHeaderTools', 'homeFoldersBlock'],
  },
  { tab: 'media', label: '🎬 Media', panes: ['homeSubMediaPane'] },
  { tab: 'presentations', label: '📊 Presentaciones', panes: ['homeSubPresentationsPane'] },
]

const isShown = (tab: HomeTab) => tab === state.homeCenterSubTab

function showTab(tab: HomeTab): void {
  // Written before showContext, because nothing here raises 'view' itself and a drawing set off by
  // that call must find the new tab. The right column moves along: 'media' opens 'media', the
  // other two tabs open 'presets'.
  state.homeCenterSubTab = tab
  showContext(tab === 'media' ? 'media' : 'presets')
}

const buttons = () => html`
  ${tabs.map(
    ({ tab, label }) => html`
      <button
        class=${classMap({ tab: true, active: isShown(tab) })}
        data-home-sub=${tab}
        aria-pressed=${isShown(tab)}
        @click=${() => showTab(tab)}
      >
        ${label}
      </button>
    `,
  )}
`

export function mountHomeTabs(root: HTMLElement): void {
  keepDrawn(root, 'view', () => {
    // A pane may stand under one tab only. If two tabs listed it, the later one would decide
    // whether it is hidden.
    for (const { tab, panes } of tabs) for (const pane of panes) element(pane).hidden = !isShown(tab)
    return buttons()
  })
}
