/*
 * Builds the mapping pane: the column of screens, two toolbars and the canvas. The empty frame is
 * rendered first, because the parts are then mounted into its elements by id. Column and toolbars
 * are templates redrawn on three topics, while the canvas mounts itself.
 */
import { html, render } from 'lit-html'
import { on } from '#state/hub'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { mountCanvas } from './canvas/canvas'
import { canvasTools } from './canvas/tools'
import { column } from './column/column'
import { layoutsBar } from './layouts-bar'
import './column/column.css'
import './mapping.css'
import './canvas/canvas.css'

const layout = html`
  <aside class="screens-column" id="setupScreensColumn"></aside>
  <section class="mapping">
    <div class="toolbar layouts-bar" id="outputLayoutsBar"></div>
    <div class="toolbar" id="setupCanvasTools"></div>
    <div class="mapping-canvas" id="setupCanvasWrap"></div>
  </section>
`

/** The screens of the building: which part of the master picture each one gets. */
export function mountMapping(root: HTMLElement): void {
  render(layout, root)
  const parts = { setupScreensColumn: column, outputLayoutsBar: layoutsBar, setupCanvasTools: canvasTools }
  for (const [id, template] of Object.entries(parts)) {
    keepDrawn(element(id), ['setup', 'outputs', 'onAir'], template)
  }
  mountCanvas(element('setupCanvasWrap'))

  let shown = state.selectedScreenId
  on('setup', () => {
    // Other changes raise this topic too. Without the comparison each of them could pull the
    // column back to the selected card while the operator is scrolling elsewhere.
    if (state.selectedScreenId === shown) return
    shown = state.selectedScreenId
    document.querySelector('.screen-card.selected')?.scrollIntoView({ block: 'nearest' })
  })
}
