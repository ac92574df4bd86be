/*
 * Builds the setup view: a head with tabs and output tools above two panes, one for the mapping
 * and one for the stage displays. The frame is rendered before anything is mounted, since each
 * part looks up its element by id. Which pane is shown follows from the state.
 */
import { html, render } from 'lit-html'
import { state } from '#state/state'
import { showView } from '#state/views'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { mountTabs } from '#ui/frame/tabs'
import { mountMapping } from './mapping/mapping'
import { openCount, outputsTools } from './outputs/outputs-tools'
import { mountStagePane } from './stage/stage-pane'
import './setup.css'

const layout = html`
  <div class="toolbar setup-head">
    <div id="setupTabs"></div>
    <div class="toolbar" id="setupOutputsTools"></div>
  </div>
  <div class="setup-pane" id="setupSubMainWrap"></div>
  <div class="setup-pane" id="setupSubSecWrap"></div>
`

/** What leaves the desk: the screens of the master picture, and the displays for the people on the platform. */
export function mountSetupView(root: HTMLElement): void {
  render(layout, root)
  keepDrawn(element('setupOutputsTools'), 'outputs', outputsTools)
  mountTabs(element('setupTabs'), {
    topics: ['outputs'],
    name: 'Salidas',
    attribute: 'data-setup-sub',
    tabs: [
      {
        value: 'main_out',
        // A function, so that the number of open windows is counted anew whenever the tabs are
        // drawn.
        label: () => `🖥 1. Output Principal{, Pantallas & Mapeo}${openCount('main_out')}`,
        panes: ['setupSubMainWrap'],
      },
      {
        value: 'sec_out',
        label: () => `🌐 2. Salidas Secundarias{ WebServer & #Tags (con Vista Previa)}${openCount('sec_out')}`,
        panes: ['setupSubSecWrap'],
      },
    ],
    shown: ({ activeSetupSubTab }) => activeSetupSubTab,
    choose(tab: typeof state.activeSetupSubTab) {
      // Written before the view is shown, so that whatever is drawn then finds the new tab.
      state.activeSetupSubTab = tab
      showView('setup')
    },
  })
  // Both panes are filled at once, whichever tab is chosen, so changing tabs mounts nothing.
  mountMapping(element('setupSubMainWrap'))
  mountStagePane(element('setupSubSecWrap'))
}
