/*
 * Lists the layers of the edited scene, each row with a thumbnail, an on/off button and, when
 * open, its tools. The thumbnails are small scenes with a single layer, kept between drawings so
 * that an unchanged layer gives the same scene object again. Clicks on the rows are answered by
 * one listener on the list, while the buttons carry their own handlers.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { isSceneMoving, setLayer } from '#live/editor/edit-scene'
import { removeLayer, stepLayer, toggleLayer } from '#live/editor/layer-stack'
import type { Layer } from '#model/scenes/layer'
import { randomizeLayerSurprise } from '#model/scenes/randomise-layer'
import type { ScenePreset } from '#model/scenes/scene'
import { state } from '#state/state'
import { countQuickClicks } from '#ui/controls/double-click'
import { pressOnce } from '#ui/controls/press-once'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { isOnControl, itemAt } from '#ui/lists/answer-clicks'
import { listRow } from '#ui/lists/list-row'
import { rowTool } from '#ui/lists/row-buttons'
import { sceneThumbnail } from '#ui/lists/scene-thumbnail'

/**
 * By layer id. The layer and palette are kept next to the scene to tell later whether it still
 * fits.
 */
const pictures = new Map<string, { layer: Layer; palette?: string[]; scene: ScenePreset }>()

/**
 * Spread over a layer, this undoes its placing and cropping, so the thumbnail shows it whole and
 * centred wherever it stands in the scene.
 */
const inTheMiddle = { scale: 1, posX: 0, posY: 0, rotation: 0, cropL: 0, cropR: 0, cropT: 0, cropB: 0 }

/** The layer alone, in the scene's colours. While one of its settings moves, the machine belongs to the large picture. */
function pictureOf(layer: Layer): ScenePreset {
  const { palette, paletteCount } = state.editorScene
  const known = pictures.get(layer.id)
  // Layer and palette are compared by identity, so an edit shows only if it replaces the object.
  // During a movement even an outdated scene is good enough, and the first drawing afterwards
  // renews it. A layer not seen before gets its scene in either case.
  if (known && (isSceneMoving() || (known.layer === layer && known.palette === palette))) return known.scene
  // The fixed values come after the layer's own and win. A hidden layer thus still has a picture,
  // and solo or mask does not affect it.
  const alone = { ...layer, ...inTheMiddle, visible: true, solo: false, isMask: false }
  const scene = { id: layer.id, name: layer.name, palette, paletteCount, layers: [alone] }
  pictures.set(layer.id, { layer, palette, scene })
  return scene
}

const toggle = (text: string, title: string, isOn: boolean | undefined, change: () => void) => html`
  <button
    class=${classMap({ btn: true, small: true, quiet: !isOn, active: Boolean(isOn) })}
    title=${title}
    aria-pressed=${Boolean(isOn)}
    @click=${pressOnce(change)}
  >
    ${text}
  </button>
`

const visibility = ({ id, visible }: Layer) => html`
  <button
    class=${classMap({ btn: true, small: true, quiet: visible, muted: !visible, 'layer-visible': true })}
    title="Visible"
    aria-pressed=${visible}
    @click=${pressOnce(() => setLayer(id, { visible: !visible }))}
  >
    ${visible ? 'ON' : 'OFF'}
  </button>
`

/**
 * A layer that has no solo field yet counts as off, so the first press writes true. The mask
 * button works the same way.
 */
const solo = ({ id, solo: isOn }: Layer) => toggle('S', 'Solo', isOn, () => setLayer(id, { solo: !isOn }))
const mask = ({ id, isMask: isOn }: Layer) =>
  toggle('✂M', 'Máscara / Capa de Ajuste', isOn, () => setLayer(id, { isMask: !isOn }))

/**
 * Up is +1 because the list is drawn in reverse: a later place in the array stands higher on the
 * screen.
 */
const tools = (layer: Layer) => [
  solo(layer),
  mask(layer),
  rowTool('🎲', 'Sorpréndeme', () => setLayer(layer.id, randomizeLayerSurprise(layer))),
  rowTool('↑', 'Subir', () => stepLayer(layer.id, 1)),
  rowTool('↓', 'Bajar', () => stepLayer(layer.id, -1)),
  rowTool('✕', 'Eliminar', () => removeLayer(layer.id)),
]

/**
 * The index is the place in the scene's array, not on the screen, since the rows are made before
 * they are reversed. The base never gets tools, even when open. An open row has solo and mask
 * among its tools, so its detail does not repeat them.
 */
function row(layer: Layer, index: number) {
  const isOpen = index === state.openLayerIndex
  const { id, name, visible, isBase, isMask } = layer
  return listRow({
    id,
    sign: '',
    name,
    picture: html`${visibility(layer)} ${sceneThumbnail({ scene: pictureOf(layer), time: 1.8 }, [96, 54])}`,
    // What changes the picture from here tells so on every row.
    detail: isBase
      ? 'BASE'
      : !isOpen && (layer.solo || isMask)
        ? html`${layer.solo ? solo(layer) : nothing} ${isMask ? mask(layer) : nothing}`
        : undefined,
    tools: isOpen && !isBase ? tools(layer) : undefined,
    marks: { selected: isOpen, unseen: !visible },
  })
}

/** The layers from the top down to the base. A click opens the settings of one. */
export function mountLayerList(list: HTMLElement): void {
  // Made once for the whole list, because the count has to last from one click to the next.
  const countClicks = countQuickClicks()
  list.addEventListener('click', (event) => {
    const id = itemAt(event)?.dataset.id
    // Only the first of several quick clicks counts, so a double click does not open the settings
    // and close them again. Clicks on a button in the row are dropped before they are counted.
    if (id && !isOnControl(event) && countClicks(id, event) === 1) toggleLayer(id)
  })
  // map makes a new array, so reversing it leaves the order in the scene alone.
  keepDrawn(list, 'editor', () => state.editorScene.layers.map(row).reverse())
}
