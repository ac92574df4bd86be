/*
 * Builds the page that holds every view and the parts around them, then fills it. The frame is
 * drawn once with empty elements, and each part is mounted into the element with its id. Views are
 * filled lazily: the 'view' event moves the class "active" to the current section and mounts its
 * content on the first visit. Sections stay in the document afterwards, so a view that was left
 * keeps its content.
 */
import { html, render } from 'lit-html'
import { on } from '#state/hub'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { element } from '#ui/frame/element'
import { guardPart } from '#ui/frame/guard-part'
import { emptyState } from '#ui/lists/empty-state'
import { refuseStrays } from '#ui/lists/refuse-strays'
import { mountNewPacksToast } from '#views/packs/new-packs'
import { mountUpdateBanner } from '../updates/banner'
import { refuseBrowserHabits } from './browser-habits'
import { mountCleanOutput } from './clean-output'
import { mountFavourites } from './favourites/favourites-bar'
import { mountIncomingNotice } from './incoming-notice'
import { nameSecondConsole } from './second-console'
import { mountStatusBar } from './status-bar'
import { mountTopBar } from './top-bar'
import { mainViews, studioViews } from './views'

const views = [...mainViews, ...studioViews]

const frame = html`
  <header class="top-bar" id="topBar"></header>
  <div id="globalQuickFavoritesBar"></div>
  <main id="views">${views.map(({ view }) => html`<section class="view" id="view-${view}"></section>`)}</main>
  <footer class="status-bar" id="statusBar"></footer>
  <div id="newPacksToast"></div>
  <div id="operatorIncomingNotice"></div>
  <div id="cleanOutputOverlay"></div>
  <div id="zolvaUpdateAvailableToast"></div>
`

/**
 * Each id must also stand in the frame above, where mountShell looks it up.
 */
const parts = [
  ['topBar', mountTopBar],
  ['globalQuickFavoritesBar', mountFavourites],
  ['statusBar', mountStatusBar],
  ['newPacksToast', mountNewPacksToast],
  ['operatorIncomingNotice', mountIncomingNotice],
  ['cleanOutputOverlay', mountCleanOutput],
  ['zolvaUpdateAvailableToast', mountUpdateBanner],
] as const

/**
 * Views that have been filled once; nothing takes them out again.
 */
const shown = new Set<string>()

function showActiveView(): void {
  for (const { view, label: name, mount } of views) {
    const root = element(`view-${view}`)
    root.classList.toggle('active', view === state.activeView)
    if (view !== state.activeView || shown.has(view)) continue
    // Noted before mounting, so a view whose mount fails is not mounted a second time on the next
    // visit.
    shown.add(view)
    if (mount) guardPart(root, () => mount(root))
    else render(emptyState(label(name)), root)
  }
}

/** The frame around all screens: navigation, one view at a time, and how the machine is doing. */
export function mountShell(): void {
  nameSecondConsole()
  // Has to come before the lookups below, which need these elements in the document.
  render(frame, document.body)
  on('view', showActiveView)
  // The first view is shown by hand, as the listener only hears later changes.
  showActiveView()
  for (const [id, mount] of parts) guardPart(element(id), () => mount(element(id)))
  refuseBrowserHabits()
  refuseStrays(element('views'))
}
