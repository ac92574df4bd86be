/*
 * Draws the box with handles over the open layer and turns presses on it into changes of that
 * layer. Presses on the box, corners, edges and knob end in dragLayer, which differs just in the
 * function that works out the change. During the drag the result goes to editLayer, at the end to
 * setLayer. The box is placed in percent of the picture, while the hand is measured in pixels, so
 * the picture's size on screen links the two.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { editLayer, setLayer } from '#live/editor/edit-scene'
import { openLayer } from '#live/editor/layer-stack'
import type { Layer } from '#model/scenes/layer'
import {
  anchorOf,
  type Corner,
  cropLayerBy,
  type Edge,
  layerBox,
  moveLayerBy,
  scaleLayerBy,
  turnLayerTowards,
} from '#model/scenes/layer-handles'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { element } from '#ui/frame/element'
import { followPress } from '#ui/frame/follow-press'

/**
 * Kept in this module and not in the state, so it is on again after a reload and is not part of a
 * scene.
 */
let showEditorTransformGizmo = true

const corners: readonly Corner[] = ['nw', 'ne', 'sw', 'se']
/**
 * Order matters for drawing alone; the first entry is both the class and the edge handed to
 * cropLayerBy.
 */
const edges: readonly (readonly [Edge, title: string])[] = [
  ['n', 'Alt+Arrastrar: Recortar Arriba (Crop T)'],
  ['s', 'Alt+Arrastrar: Recortar Abajo (Crop B)'],
  ['w', 'Alt+Arrastrar: Recortar Izquierda (Crop L)'],
  ['e', 'Alt+Arrastrar: Recortar Derecha (Crop R)'],
]

/** Changes the layer as it was at the press, by how far the hand came since in parts of the picture. */
function dragLayer(
  down: PointerEvent,
  layer: Layer,
  change: (event: PointerEvent, dx: number, dy: number) => Partial<Layer>,
): void {
  // Button 0 is the main one; presses with the others leave the layer alone.
  if (down.button !== 0) return
  // Measured once at the press and used for the whole drag. A hand 40 px to the right over a
  // picture 800 px wide gives 0.05.
  const { width, height } = element('editorTransformGizmoLayer').getBoundingClientRect()
  // Holds the latest change for the end of the drag. If no move came before, it is still empty and
  // setLayer gets no fields.
  let changes: Partial<Layer> = {}
  followPress(down, {
    move(event, dx, dy) {
      // The distance counts from the press, so the change replaces the former one and is not added
      // to it. The captured layer must therefore stay as it was, or the way would be counted
      // twice.
      changes = change(event, dx / width, dy / height)
      editLayer(layer.id, changes)
    },
    end: () => setLayer(layer.id, changes),
  })
}

/**
 * With Shift held no drag starts from the box.
 */
function pressBox(down: PointerEvent, layer: Layer): void {
  // That press is meant for the picture underneath.
  if (!down.shiftKey) dragLayer(down, layer, (_, dx, dy) => moveLayerBy(layer, dx, dy))
}

/**
 * Alt is read at every move, not at the press, so the hand can switch between cropping and scaling
 * within one drag.
 */
const pressCorner = (down: PointerEvent, layer: Layer, corner: Corner) =>
  dragLayer(down, layer, ({ altKey }, dx, dy) =>
    altKey ? cropLayerBy(layer, corner, dx, dy) : scaleLayerBy(layer, corner, dx, dy),
  )

const pressEdge = (down: PointerEvent, layer: Layer, edge: Edge) =>
  dragLayer(down, layer, (_, dx, dy) => cropLayerBy(layer, edge, dx, dy))

function pressKnob(down: PointerEvent, layer: Layer): void {
  const { left, top, width, height } = element('editorTransformGizmoLayer').getBoundingClientRect()
  const anchor = anchorOf(layer)
  // The anchor comes in percent of the picture and is turned into viewport pixels, to match
  // clientX and clientY. With left 100, width 800 and anchor.x 50, x is 500.
  const [x, y] = [left + (anchor.x / 100) * width, top + (anchor.y / 100) * height]
  // Turning depends on where the hand is as seen from the anchor, so the distance moved is
  // ignored.
  dragLayer(down, layer, ({ clientX, clientY, shiftKey }) => turnLayerTowards(clientX - x, clientY - y, shiftKey))
}

/**
 * Limits the shown scale, not the layer's: 0.1 reads 0.15x. A rotation of 0 is left out, and 12.4
 * reads 12°.
 */
const words = ({ name, scale = 1, rotation = 0 }: Layer, isCropped: boolean) =>
  `🎯 ${name} · Esc: ${Math.max(0.15, scale).toFixed(2)}x${rotation ? ` · ${Math.round(rotation)}°` : ''}${isCropped ? ' · CROP' : ''}`

/** The box of the open layer, which moves, scales, turns and crops it. */
export function transformGizmo() {
  const layer = openLayer()
  // `!layer?.visible` also covers the case of no open layer, so isBase can be read safely after
  // it. A base layer gets no handles.
  if (!showEditorTransformGizmo || state.editorViewCrop || !layer?.visible || layer.isBase) return nothing
  const { left, top, width, height, isCropped } = layerBox(layer)
  return html`
    <div
      class=${classMap({ 'editor-transform-gizmo': true, cropping: isCropped, 'at-top': top < 7 })}
      style="left:${left}%; top:${top}%; width:${width}%; height:${height}%; rotate:${layer.rotation ?? 0}deg"
      @pointerdown=${(down: PointerEvent) => pressBox(down, layer)}
    >
      <span class="editor-transform-label">${words(layer, isCropped)}</span>
      <i class="transform-rot-stem"></i>
      <i
        class="transform-rot-knob"
        data-ed-h="rot"
        title="Rotar capa (Shift = 15°)"
        @pointerdown=${(down: PointerEvent) => pressKnob(down, layer)}
      ></i>
      ${edges.map(
        ([edge, title]) => html`
          <i
            class="transform-handle edge ${edge}"
            data-ed-h=${edge}
            title=${title}
            @pointerdown=${(down: PointerEvent) => pressEdge(down, layer, edge)}
          ></i>
        `,
      )}
      ${corners.map(
        (corner) => html`
          <i
            class="transform-handle ${corner}"
            data-ed-h=${corner}
            title="Escalar proporcional · Alt: Recortar"
            @pointerdown=${(down: PointerEvent) => pressCorner(down, layer, corner)}
          ></i>
        `,
      )}
    </div>
  `
}

/**
 * A function, as the switch must show the current value at each draw; the hint beside it is fixed
 * and made once.
 */
export const gizmoSwitch = () =>
  check({
    id: 'editorTransformGizmoToggleChk',
    text: html`<b>Manijas<span class="long"> de la capa activa</span></b>`,
    title: 'Manijas de la capa activa',
    isOn: showEditorTransformGizmo,
    set(isOn) {
      // Set before the raise, for the redraw reads this variable.
      showEditorTransformGizmo = isOn
      raise('editor')
    },
  })

export const gizmoHint = html`
  <span class="remark one-line">
    Esquinas = Escala proporcional · <b>Alt + Arrastrar borde</b> = Recortar (Crop) · <b>Manija superior</b> = Rotar
  </span>
`
