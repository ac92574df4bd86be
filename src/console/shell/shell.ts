import { html, render } from 'lit-html'
import { element } from '#console/element'
import { mountHomeView } from '#console/home/home-view'
import { on } from '#core/state/hub'
import { state } from '#core/state/state'
import { mountStatusBar } from './status-bar'
import { mountTopBar } from './top-bar'
import { mainViews, studioViews, type ViewEntry } from './views'

const views = [...mainViews, ...studioViews]

const container = ({ view, label }: ViewEntry) => html`
  <section class="view" id="view-${view}">${view === 'home' ? '' : html`<h1 class="view-title">${label}</h1>`}</section>
`

const frame = html`
  <header class="top-bar" id="topBar"></header>
  <main>${views.map(container)}</main>
  <footer class="status-bar" id="statusBar"></footer>
`

function showActiveView(): void {
  for (const { view } of views) element(`view-${view}`).classList.toggle('active', view === state.activeView)
}

/** The browser would open a file that is dropped where nothing takes it, in place of the desk or over it. */
function refuseStrayFiles(): void {
  window.addEventListener('dragover', (event) => {
    if (event.defaultPrevented || !event.dataTransfer) return
    event.preventDefault()
    event.dataTransfer.dropEffect = 'none'
  })
  window.addEventListener('drop', (event) => event.preventDefault())
}

/** The frame around all screens: navigation, one view at a time, and how the machine is doing. */
export function mountShell(): void {
  render(frame, document.body)
  mountTopBar(element('topBar'))
  mountStatusBar(element('statusBar'))
  mountHomeView(element('view-home'))
  refuseStrayFiles()
  on('view', showActiveView)
  showActiveView()
}
