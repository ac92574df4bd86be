/*
 * Fills the given root with the home screen: a side column, a tabbed centre, and a stage of
 * monitors with a take button and controls below it. The templates only supply containers with
 * ids; mountWorkspace renders them first, and the later calls then find those ids and fill them.
 * Two rows of tabs read their choice from the shared state, and the centre row also passes a
 * context on to the controls beneath the take button.
 */
import { html } from 'lit-html'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { showContext } from '#state/views'
import { busBar } from '#ui/controls/bus-bar'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { mountTabs } from '#ui/frame/tabs'
import { mountWorkspace } from '#ui/frame/workspace'
import { mountCatalogue } from './catalogue/catalogue'
import { mountCoverBars } from './cover-bars'
import './home.css'
import { coming, homeMonitors, takePrepared } from './monitors'
import { mountPreviewTweaks } from './preview-tweaks'
import { mountQuickText, quickText } from './quick-text'
import { mountSetlist } from './setlist/setlist'
import { mountVariants } from './variants'

const centre = html`
  <div class="toolbar home-head">
    <div id="homeTabs"></div>
    <div id="homePresetsHeaderTools"></div>
    <div class="toolbar" id="homePresentationsHeaderTools"></div>
  </div>
  <div class="home-pane" id="homeSubPresetsPane"></div>
  <div class="home-pane" id="homeSubMediaPane"></div>
  <div class="home-pane" id="homeSubPresentationsPane"></div>
`

/**
 * An id here is a contract with mountHomeView or with the module mounted into it: renaming one
 * means changing the lookup, and for the panes also the lists given to mountTabs. The quickText
 * template is placed whole, and mountQuickText fills it afterwards.
 */
const belowTake = html`
  <div class="toolbar below-take">
    <div id="homeContextPills"></div>
    <div class="toolbar" id="coverBarButtons"></div>
  </div>
  <div id="coverBar"></div>
  <section class="scrolling" id="rightPresetsControlsBlock">
    <div id="rightProceduralVariantsWrap"></div>
    <div id="rightProceduralTweaksBox"></div>
  </section>
  <div class="toolbar" id="mediaBusWrapPill"></div>
  <section class="scrolling" id="rightMediaLiveMonitorBlock"></section>
  <section class="scrolling" id="rightWorshipQuickBlock">${quickText}</section>
`

/** The media view: folders, catalogue, and the monitors with what prepares and takes a scene. */
export function mountHomeView(root: HTMLElement): void {
  // This has to come first, since the lookups below need the containers that it puts on the page.
  mountWorkspace(root, {
    side: html`<section id="homeSetlistBlock"></section><section id="homeFoldersBlock"></section>`,
    centre,
    stage: {
      id: 'homeStagePanel',
      resizerId: 'stageResizer',
      width: { key: 'zolvavj_stage_width', least: 320, most: 840, mostStored: 860 },
      monitors: homeMonitors,
      take: { view: 'home', prefix: 'take', coming, take: takePrepared },
      below: belowTake,
    },
  })
  // Setlist and folders share one parent, and that parent is what scrolls. The class goes on from
  // the first pixel and off again at 0; the listener can be passive because it never cancels the
  // scrolling.
  const side = element('homeFoldersBlock').parentElement
  side?.addEventListener('scroll', () => side.classList.toggle('scrolled', side.scrollTop > 0), { passive: true })
  mountTabs(element('homeTabs'), {
    name: 'Contenido',
    attribute: 'data-home-sub',
    tabs: [
      {
        value: 'presets',
        label: '🌌 Overlays & Loops',
        panes: ['homeSubPresetsPane', 'homePresetsHeaderTools', 'homeFoldersBlock'],
      },
      { value: 'media', label: '🎬 Media', panes: ['homeSubMediaPane'] },
      {
        value: 'presentations',
        label: '📊 Presentaciones',
        panes: ['homeSubPresentationsPane', 'homePresentationsHeaderTools'],
      },
    ],
    shown: ({ homeCenterSubTab }) => homeCenterSubTab,
    // Only the media tab asks for the media context; overlays and presentations both ask for
    // 'presets'. The tab is stored before showContext runs, so that whatever reads the state
    // during that call finds the new tab.
    choose(tab: typeof state.homeCenterSubTab) {
      state.homeCenterSubTab = tab
      showContext(tab === 'media' ? 'media' : 'presets')
    },
  })
  // The pills choose through the same showContext that the centre tabs call, so a context can
  // change from either row.
  mountTabs(element('homeContextPills'), {
    name: 'Controles',
    attribute: 'data-home-rctx',
    tabs: [
      { value: 'presets', label: '🌌 Fondo', panes: ['rightPresetsControlsBlock'] },
      { value: 'media', label: '🎬 Video', panes: ['mediaBusWrapPill', 'rightMediaLiveMonitorBlock'] },
      { value: 'worship', label: '📖 Texto{ / Cita}', panes: ['rightWorshipQuickBlock'] },
    ],
    shown: ({ homeRightCtxMode }) => homeRightCtxMode,
    choose: showContext,
  })
  // Other code reaches the monitor grid through actions, without importing this view.
  actions.setHomeMonitorGridMode = homeMonitors.setMode
  keepDrawn(element('mediaBusWrapPill'), 'setup', () => busBar('media'))
  mountCoverBars(element('coverBarButtons'), element('coverBar'))
  mountQuickText()
  mountCatalogue()
  mountSetlist(element('homeSetlistBlock'))
  mountVariants(element('rightProceduralVariantsWrap'))
  mountPreviewTweaks(element('rightProceduralTweaksBox'))
}
