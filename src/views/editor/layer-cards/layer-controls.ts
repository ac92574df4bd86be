import { html, type TemplateResult } from 'lit-html'
import type { Layer, LayerCategory } from '#model/scenes/layer'
import { createLayerObject } from '#model/scenes/layer-factory'
import { label } from '#ui/controls/label'
import { control, type Writers } from '#ui/controls/rows'
import { commonGroups } from './common-groups'
import { showFocusBand } from './focus-band'
import type { KindControls } from './kind-controls'
import { kinds } from './kinds'
import './layer-controls.css'

const unknown: KindControls = { title: '', rows: [] }

const newLayers = new Map<LayerCategory, Layer>()

/** A layer as it was added. Only how it mixes with those below depends on where it comes from. */
function newLayer(cat: LayerCategory): Layer {
  const layer = newLayers.get(cat) ?? createLayerObject(cat, 'bg_solid', '')
  newLayers.set(cat, layer)
  return layer
}

/** Everything that can be set in a layer: what all have, folded, and what its own kind has. */
export function layerControls(layer: Layer, studio: Writers<Layer>): TemplateResult {
  // A scene from a newer desk may have kinds that this one doesn't know.
  const { title, rows } = kinds[layer.type] ?? unknown
  const write = (end: typeof studio.drag) => (changes: Partial<Layer>) => {
    end(changes)
    if ('dofAmt' in changes || 'dofFocus' in changes || 'dofAngle' in changes) showFocusBand(layer.id)
  }
  const { drag, set = drag } = studio
  const writers = { drag: write(drag), set: write(set), asNew: newLayer(layer.cat) }
  return html`
    <div class="layer-controls">
      ${layer.isBase ? '' : commonGroups(layer, writers)}
      ${title ? html`<h3>${label(title)}</h3>` : ''}
      ${rows.map((row) => (typeof row === 'function' ? row(layer, writers) : control(row, layer, writers)))}
    </div>
  `
}
