/*
 * Lays out two panes under a row of tabs and fills the first with the mapping screen, while the
 * second holds an empty-state text. The chosen tab lives in the shared state: a press writes it
 * there and asks for the view to be shown again, and the tabs read it back from there.
 */
import { html, render } from 'lit-html'
import { state } from '#state/state'
import { showView } from '#state/views'
import { element } from '#ui/element'
import { emptyState } from '#ui/empty-state'
import { mountTabs } from '#ui/tabs'
import { mountMapping } from './mapping/mapping'
import './setup.css'

const layout = html`
  <div class="toolbar setup-head">
    <div id="setupTabs"></div>
  </div>
  <div class="setup-pane" id="setupSubMainWrap"></div>
  <div class="setup-pane" id="setupSubSecWrap">${emptyState('🌐 Salidas Secundarias')}</div>
`

/** What leaves the desk: the screens of the master picture, and the displays for the people on the platform. */
export function mountSetupView(root: HTMLElement): void {
  // This comes first, because the tabs and the mapping are mounted into elements that the layout
  // creates.
  render(layout, root)
  mountTabs(element('setupTabs'), {
    name: 'Salidas',
    attribute: 'data-setup-sub',
    tabs: [
      { value: 'main_out', label: '🖥 1. Output Principal{, Pantallas & Mapeo}', panes: ['setupSubMainWrap'] },
      {
        value: 'sec_out',
        label: '🌐 2. Salidas Secundarias{ WebServer & #Tags (con Vista Previa)}',
        panes: ['setupSubSecWrap'],
      },
    ],
    shown: ({ activeSetupSubTab }) => activeSetupSubTab,
    choose(tab: typeof state.activeSetupSubTab) {
      state.activeSetupSubTab = tab
      showView('setup')
    },
  })
  mountMapping(element('setupSubMainWrap'))
}
