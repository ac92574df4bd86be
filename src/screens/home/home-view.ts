/*
 * Lays out the home screen and mounts its parts into the empty containers. The ids in the layout
 * are the contract between them: tabs, pills and mount calls find their elements by these names,
 * so an id can change only together with the code that looks it up. After mounting, this module
 * takes no further part in drawing.
 */
import { html, render } from 'lit-html'
import { element } from '#ui/element'
import { mountCatalogue } from './catalogue/catalogue'
import { mountContextPanel } from './context-panel'
import { mountHomeTabs } from './home-tabs'
import { mountMonitors } from './monitors'
import { mountPreviewTweaks } from './preview-tweaks'
import { makeResizable } from './stage-resizer'
import { mountTakeBar } from './take-bar'
import { mountVariants } from './variants'

/**
 * Such a section holds a heading and nothing else, yet its id is needed: the tabs and the context
 * pills look it up to show or hide it, as with 'homeSubMediaPane'.
 */
const toCome = (id: string, title: string) => html`
  <section class="to-come" id=${id}><h2>${title}</h2></section>
`

/**
 * A constant without changing values, so the containers stay the same elements while the mounted
 * parts fill them.
 */
const layout = html`
  <aside class="home-side">
    <section id="homeFoldersBlock"></section>
  </aside>
  <div class="home-centre">
    <div class="home-centre-head">
      <div class="home-tabs" id="homeTabs"></div>
      <div id="homePresetsHeaderTools"></div>
    </div>
    <div class="home-pane" id="homeSubPresetsPane"></div>
    ${toCome('homeSubMediaPane', '🎬 Media')} ${toCome('homeSubPresentationsPane', '📊 Presentaciones')}
  </div>
  <div class="resizer" id="stageResizer" role="separator" tabindex="0" aria-label="Ancho de los monitores"></div>
  <aside class="home-stage" id="homeStagePanel">
    <div id="homeMonitors"></div>
    <div id="homeTakeBar"></div>
    <div class="context-pills" id="homeContextPills"></div>
    <section id="rightPresetsControlsBlock">
      <div id="rightProceduralVariantsWrap"></div>
      <div class="preview-tweaks" id="rightProceduralTweaksBox"></div>
    </section>
    ${toCome('rightMediaLiveMonitorBlock', '🎬 Video')} ${toCome('rightWorshipQuickBlock', '📖 Texto / Cita')}
  </aside>
`

/** The media view: folders, catalogue, and the monitors with what prepares and takes a scene. */
export function mountHomeView(root: HTMLElement): void {
  // Has to come first. The calls below look up elements that exist only once the layout is
  // rendered, and the tabs and pills also reach for panes outside their own root.
  render(layout, root)
  mountHomeTabs(element('homeTabs'))
  mountCatalogue()
  mountMonitors(element('homeMonitors'))
  mountTakeBar(element('homeTakeBar'))
  mountContextPanel(element('homeContextPills'))
  mountVariants(element('rightProceduralVariantsWrap'))
  mountPreviewTweaks(element('rightProceduralTweaksBox'))
  // The panel's width is bounded to 320 at the least and 840 at the most, and is remembered under
  // the key.
  makeResizable(element('homeStagePanel'), element('stageResizer'), {
    key: 'zolvavj_stage_width',
    least: 320,
    most: 840,
    mostStored: 860,
  })
}
