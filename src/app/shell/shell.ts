import { html, render } from 'lit-html'
import { mountHomeView } from '#screens/home/home-view'
import { mountOutputsCard } from '#screens/setup/outputs-card'
import { on } from '#state/hub'
import { state } from '#state/state'
import { element } from '#ui/element'
import { refuseBrowserHabits } from './browser-habits'
import { mountStatusBar } from './status-bar'
import { mountTopBar } from './top-bar'
import { mainViews, studioViews, type ViewEntry } from './views'

const views = [...mainViews, ...studioViews]

const container = ({ view, label }: ViewEntry) => html`
  <section class="view" id="view-${view}">
    ${view === 'home' ? '' : html`<h1 class="view-title">${label}</h1>`}
    ${view === 'setup' ? html`<section class="card" id="outputsCard"></section>` : ''}
  </section>
`

const frame = html`
  <header class="top-bar" id="topBar"></header>
  <main>${views.map(container)}</main>
  <footer class="status-bar" id="statusBar"></footer>
`

function showActiveView(): void {
  for (const { view } of views) element(`view-${view}`).classList.toggle('active', view === state.activeView)
}

/** The frame around all screens: navigation, one view at a time, and how the machine is doing. */
export function mountShell(): void {
  render(frame, document.body)
  mountTopBar(element('topBar'))
  mountStatusBar(element('statusBar'))
  mountHomeView(element('view-home'))
  mountOutputsCard(element('outputsCard'))
  refuseBrowserHabits()
  on('view', showActiveView)
  showActiveView()
}
