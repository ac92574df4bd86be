/*
 * Draws the tabs in the centre of the home view and shows the panes of the chosen one. The choice
 * lives in the shared state, and a click also switches the context panel to controls that suit the
 * tab.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { keepDrawn } from '#console/keep-drawn'
import { raise } from '#core/state/hub'
import { state } from '#core/state/state'
import { showContext } from './context-panel'

type HomeTab = typeof state.homeCenterSubTab

const tabs: readonly [HomeTab, string][] = [
  ['presets', '🌌 Overlays & Loops'],
  ['media', '🎬 Media'],
  ['presentations', '📊 Presentaciones'],
]

/**
 * One tab may own several elements, which appear and vanish together. The Record type demands an
 * entry for each tab.
 */
const panes: Record<HomeTab, string[]> = {
  presets: ['homeSubPresetsPane', 'homePresetsHeaderTools', 'homeFoldersBlock'],
  media: ['homeSubMediaPane'],
  presentations: ['homeSubPresentationsPane'],
}

function showTab(tab: HomeTab): void {
  // Comes first, because `showContext` already raises `view` and the panes are then set from this
  // value.
  state.homeCenterSubTab = tab
  // Presentations have no controls of their own here and get those of the presets.
  showContext(tab === 'media' ? 'media' : 'presets')
  raise('view')
}

export function mountHomeTabs(root: HTMLElement): void {
  keepDrawn(root, 'view', () => {
    for (const [tab, ids] of Object.entries(panes)) {
      for (const id of ids) {
        const pane = document.getElementById(id)
        if (pane) pane.hidden = tab !== state.homeCenterSubTab
      }
    }
    return html`
      ${tabs.map(
        ([tab, label]) => html`
          <button
            class=${classMap({ tab: true, active: state.homeCenterSubTab === tab })}
            data-home-sub=${tab}
            aria-pressed=${state.homeCenterSubTab === tab}
            @click=${() => showTab(tab)}
          >
            ${label}
          </button>
        `,
      )}
    `
  })
}
