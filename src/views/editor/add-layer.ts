/*
 * Offers the kinds of layer of one category as buttons with a still picture, and adds the chosen
 * kind to the edited scene. The tabs change the category and raise the editor topic, under which
 * the bar of buttons is drawn. Pointing at a button sets a sample scene that a painter animates in
 * a tooltip; leaving it clears the sample. A picture layer needs a file first, so its button is a
 * file input.
 */
import { html, render } from 'lit-html'
import { addLayer } from '#live/editor/layer-stack'
import { addPainter } from '#live/frames/frame-loop'
import { layerOfEntry } from '#model/scenes/entry-layer'
import type { LayerCategory } from '#model/scenes/layer'
import { LAYER_CATEGORIES, type LayerTypeEntry } from '#model/scenes/layer-catalogue'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import type { ScenePreset } from '#model/scenes/scene'
import { renderSceneToContext } from '#scene/render-scene'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { tabs } from '#ui/controls/choice'
import { takeFiles } from '#ui/controls/chosen-file'
import { pressOnce } from '#ui/controls/press-once'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { sceneThumbnail } from '#ui/lists/scene-thumbnail'
import { pictureOf } from './layer-cards/uploads'

const categories = [
  ['fondos', '🌌 Fondos'],
  ['generadores', '⚡ Gener.'],
  ['video', '🎬 Video'],
  ['modificadores', '🧊 3D/Másc'],
] as const satisfies readonly (readonly [LayerCategory, string])[]

/**
 * Shared by the tabs, the bar and the samples. Whoever changes it must raise the editor topic, or
 * the buttons keep showing the old category.
 */
let activeLayerCategory: LayerCategory = 'fondos'

/** The kind of layer under the pointer, as it would move in the edited scene. */
let hoveredLayerTypeScene: ScenePreset | undefined

/**
 * Puts the layer on a nearly black base so that it can be seen alone. The category is read at the
 * time of the call, so the entry must belong to the active one.
 */
const sampleOf = (entry: LayerTypeEntry, palette?: string[]): ScenePreset => ({
  id: entry.label,
  name: entry.label,
  palette,
  speed: 1,
  intensity: 1,
  darkVig: 0.2,
  layers: [createBaseSolidLayer('#050507'), layerOfEntry(activeLayerCategory, entry)],
})

/**
 * Kept by label, so two entries with the same label would share one picture.
 */
const stills = new Map<string, ScenePreset>()

/** Made once: it tells what kind it is, not how it would look here. */
function stillOf(entry: LayerTypeEntry): ScenePreset {
  // No palette is passed, which keeps the still independent of the scene being edited.
  const scene = stills.get(entry.label) ?? sampleOf(entry)
  stills.set(entry.label, scene)
  return scene
}

function showSample(entry: LayerTypeEntry, { currentTarget }: Event): void {
  // Unlike the still, the sample is made anew with the scene's present palette.
  hoveredLayerTypeScene = sampleOf(entry, state.editorScene.palette)
  const { left, top } = (currentTarget as HTMLElement).getBoundingClientRect()
  const tooltip = element('layerTypeTooltip')
  element('layerTooltipLabel').textContent = entry.label.replace('+ ', '')
  // Must come before the measuring below, since a hidden element has a width and height of 0.
  tooltip.hidden = false
  // Keeps the tooltip from running past the right edge: with a window of 1280, a tooltip of 180
  // and a button at 1250, it starts at 1100. It sits 6 pixels above the button.
  tooltip.style.left = `${Math.min(left, innerWidth - tooltip.offsetWidth)}px`
  tooltip.style.top = `${top - tooltip.offsetHeight - 6}px`
}

function hideSample(): void {
  // The painter draws only while a sample is set, so this also ends the work for the tooltip.
  hoveredLayerTypeScene = undefined
  element('layerTypeTooltip').hidden = true
}

async function addPicture(entry: LayerTypeEntry, file: File): Promise<void> {
  const layer = layerOfEntry('modificadores', entry)
  try {
    // The file is read before anything is added, so one that cannot be opened leaves the scene
    // untouched and only gives a hint. The picture's fields are spread last and win over the
    // entry's defaults.
    addLayer({ ...layer, ...(await pictureOf(file)) })
  } catch {
    showStatusHint(`⚠️ No se pudo abrir "${file.name}".`)
  }
}

function entryButton(entry: LayerTypeEntry) {
  const face = html`${sceneThumbnail({ scene: stillOf(entry), time: 1.8 }, [96, 54])}<span>${entry.label}</span>`
  const enter = (event: Event) => showSample(entry, event)
  if (entry.type !== 'mod_png') {
    // The layer is made at the press, not when the button is drawn, so every press adds a newly
    // made one.
    const add = pressOnce(() => addLayer(layerOfEntry(activeLayerCategory, entry)))
    return html`
      <button class="btn layer-type" @click=${add} @pointerenter=${enter} @pointerleave=${hideSample}>${face}</button>
    `
  }
  return html`
    <label class="btn layer-type" @pointerenter=${enter} @pointerleave=${hideSample}>
      ${face}
      <input
        class="file-input"
        id="pngLayerInput"
        type="file"
        accept="image/png,image/webp,image/jpeg"
        @change=${takeFiles(([file]) => file && void addPicture(entry, file))}
      />
    </label>
  `
}

/** Which kinds of layer are offered below. */
export const categoryTabs = () =>
  tabs({
    name: 'Agregar capa',
    attribute: 'data-cat',
    alternatives: categories,
    chosen: activeLayerCategory,
    choose(category: LayerCategory) {
      activeLayerCategory = category
      raise('editor')
    },
  })

/** One button for each kind of layer; the one under the pointer moves above it. */
export function mountAddLayer(bar: HTMLElement, tooltip: HTMLElement): void {
  render(
    html`<canvas id="layerTooltipCanvas" width="160" height="90"></canvas><span id="layerTooltipLabel">Vista Previa Capa</span>`,
    tooltip,
  )
  // Hidden until a button is pointed at. The canvas and label inside already exist by then, and
  // showSample relies on finding them.
  tooltip.hidden = true
  addPainter({
    view: 'editor',
    canvas: 'layerTooltipCanvas',
    paint(ctx, w, h, time) {
      if (hoveredLayerTypeScene) renderSceneToContext(ctx, w, h, hoveredLayerTypeScene, time)
    },
  })
  keepDrawn(bar, 'editor', () => LAYER_CATEGORIES[activeLayerCategory].map(entryButton))
}
