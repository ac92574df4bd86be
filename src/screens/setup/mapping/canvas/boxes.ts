/*
 * Draws every screen as a box on the mapping canvas and turns presses on a box, its grips and its
 * rotation knob into changes of that screen. Each press handler measures once, then gives
 * dragScreen a function that works out the changes for each pointer move. During the drag these go
 * through moveScreen and redraw; only the release calls setScreens. The view mode decides whether
 * the place in the output or on the stage is edited. The module variable snapped carries the snap
 * lines from a move to the next drawing.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { styleMap } from 'lit-html/directives/style-map.js'
import { editScreen, moveScreen, setScreens } from '#live/screens/edit-screens'
import type { OutputScreen } from '#model/output-records'
import { dragHandle, type Handle, moveBox, scaleOnStage, turnTowards } from '#model/screens/drag'
import { type Box, boxOf, isLocked, turnOf } from '#model/screens/places'
import { type Axis, snapLines } from '#model/screens/snap'
import { masterSize } from '#outputs/master-size'
import { tagOf } from '#outputs/screen-slices'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { zolvaPromptModal } from '#ui/dialogs/prompt'
import { element } from '#ui/element'
import { type Drag, followPress } from './follow-press'

/** The lines to which the dragged box has snapped. */
let snapped: Partial<Record<Axis, number>> = {}

/**
 * The size as it appears on the display, zoom included, which is what pointer distances must be
 * divided by to become fractions of the canvas.
 */
const canvasSize = () => {
  const { width, height } = element('multiscreenMap').getBoundingClientRect()
  return { width, height }
}

/** While it is dragged, only the canvas is drawn; the release stores it and tells the hall. */
const dragScreen = (
  down: PointerEvent,
  { id }: OutputScreen,
  redraw: () => void,
  changesFor: (...moved: Parameters<Drag['move']>) => Partial<OutputScreen>,
) =>
  followPress(down, {
    move(...moved) {
      // The changes are worked out before the redraw, so a box that has just snapped is drawn
      // together with its lines.
      moveScreen(id, changesFor(...moved))
      redraw()
    },
    end(hasMoved) {
      // Cleared before either branch, so that the next drawing shows no lines.
      snapped = {}
      // A press without movement changed no place, so there is nothing to store and a redraw is
      // enough.
      if (hasMoved) setScreens(state.screens)
      else redraw()
    },
  })

function pressBox(down: PointerEvent, screen: OutputScreen, redraw: () => void): void {
  if (down.button !== 0) return
  // Choosing comes before the lock test: a locked screen can still be selected, only not dragged.
  state.selectedScreenId = screen.id
  raise('setup')
  const view = state.setupViewMode
  if (isLocked(screen, view)) return
  const { width, height } = canvasSize()
  // Kept from the press. Each move adds its distance to this place and not to the last one, so
  // neither rounding nor snapping piles up.
  const start = boxOf(screen, view)
  // Without this the box would find its own edges among the lines and stick to where it began.
  const others = state.screens.filter(({ id }) => id !== screen.id)
  // Worked out once per press, as the other screens stand still during the drag.
  const lines = {
    x: snapLines('x', view, state.setupGuides, others),
    y: snapLines('y', view, state.setupGuides, others),
  }
  dragScreen(down, screen, redraw, (_, dx, dy) => {
    // Pixels become fractions of the canvas: on a width of 820, a drag of 82 to the right takes a
    // box from x 0.25 to 0.35.
    const to = { x: start.x + dx / width, y: start.y + dy / height }
    // The switch is read at each move, so snapping can be turned on or off in the middle of a
    // drag. Empty lists leave nothing to snap to.
    const moved = moveBox(screen, view, to, state.setupSnapEnabled ? lines : { x: [], y: [] })
    snapped = moved.snapped
    return moved.changes
  })
}

/**
 * Needs no lock test of its own, because grips are drawn only on a chosen box that is not locked.
 */
function pressHandle(down: PointerEvent, screen: OutputScreen, handle: Handle, redraw: () => void): void {
  if (down.button !== 0) return
  const { width, height } = canvasSize()
  dragScreen(down, screen, redraw, ({ ctrlKey, metaKey, altKey }, dx, dy) => {
    const moved = [dx / width, dy / height] as const
    if (state.setupViewMode === 'stage') return scaleOnStage(screen, handle, ...moved)
    // Any one of the three keys sets the same flag; they are read at each move, so a key pressed
    // during the drag counts at once. The stage view ignores them.
    return dragHandle(screen, handle, ...moved, ctrlKey || metaKey || altKey)
  })
}

function pressKnob(down: PointerEvent, screen: OutputScreen, redraw: () => void): void {
  if (down.button !== 0) return
  // Must be read during the event itself, as currentTarget is empty once the handlers have run.
  const box = (down.currentTarget as HTMLElement).closest('.screen-box') as HTMLElement
  // Measured once: the middle stays put while the box turns about it, though the rectangle around
  // it grows and shrinks. With left 100 and width 200, a pointer at 260 lies 60 to the right of
  // the middle.
  const { left, top, width, height } = box.getBoundingClientRect()
  const field = state.setupViewMode === 'stage' ? 'stageRot' : 'outRot'
  dragScreen(down, screen, redraw, ({ clientX, clientY, shiftKey }) => ({
    [field]: turnTowards(clientX - left - width / 2, clientY - top - height / 2, shiftKey),
  }))
}

/**
 * Only the four sides have a text of their own; the corners fall back to the common one in
 * handles.
 */
const edges: Partial<Record<Handle, string>> = {
  n: 'Alt+Arrastrar: Recortar borde superior · Ctrl: Estirar alto',
  s: 'Alt+Arrastrar: Recortar borde inferior · Ctrl: Estirar alto',
  w: 'Alt+Arrastrar: Recortar borde izquierdo · Ctrl: Estirar ancho',
  e: 'Alt+Arrastrar: Recortar borde derecho · Ctrl: Estirar ancho',
}
const handleNames: readonly Handle[] = ['n', 's', 'w', 'e', 'nw', 'ne', 'sw', 'se']

const handles = (screen: OutputScreen, redraw: () => void) => html`
  <i
    class="grip"
    data-transform-h="rot"
    title="Arrastrar para rotar (Shift = pasos de 15°)"
    @pointerdown=${(down: PointerEvent) => pressKnob(down, screen, redraw)}
  ></i>
  ${handleNames.map(
    (handle) => html`
      <i
        class="grip"
        data-transform-h=${handle}
        title=${edges[handle] ?? 'Escalar proporcional · Ctrl: Estirar libre · Alt: Recortar'}
        @pointerdown=${(down: PointerEvent) => pressHandle(down, screen, handle, redraw)}
      ></i>
    `,
  )}
`

async function rename({ id, name }: OutputScreen): Promise<void> {
  // An answer that is missing or blank after trimming keeps the old name.
  const typed = (await zolvaPromptModal('Nuevo nombre para esta Pantalla:', name))?.trim()
  if (typed) editScreen(id, { name: typed })
}

/**
 * Percentages let the boxes follow the size of the canvas without new numbers: x 0.25 becomes left
 * 25%. A turn of 0 gives null, which takes the rotate style away.
 */
const placed = ({ x, y, w, h }: Box, turn: number) => ({
  left: `${100 * x}%`,
  top: `${100 * y}%`,
  width: `${100 * w}%`,
  height: `${100 * h}%`,
  rotate: turn === 0 ? null : `${turn}deg`,
})

function box(screen: OutputScreen, redraw: () => void) {
  const view = state.setupViewMode
  const [masterWidth, masterHeight] = masterSize(state)
  const turn = turnOf(screen, view)
  const locked = isLocked(screen, view)
  const isChosen = screen.id === state.selectedScreenId
  // The size of the slice in master pixels in both views: half of a master 1920 wide reads 960,
  // however large the box stands on the stage.
  const size = `${Math.round(screen.w * masterWidth)}×${Math.round(screen.h * masterHeight)}`
  return html`
    <div
      class=${classMap({ 'screen-box': true, 'in-hall': view === 'stage', selected: isChosen, locked })}
      style=${styleMap(placed(boxOf(screen, view), turn))}
      data-id=${screen.id}
      @pointerdown=${(down: PointerEvent) => pressBox(down, screen, redraw)}
      @dblclick=${() => rename(screen)}
    >
      <span class="box-name" title="Doble clic para renombrar esta pantalla">
        <b>${locked ? '🔒 ' : ''}${screen.name} [${tagOf(screen)}]</b> ${size}${turn === 0 ? '' : ` · ${Math.round(turn)}°`}
      </span>
      ${isChosen && !locked ? handles(screen, redraw) : nothing}
    </div>
  `
}

/** Each screen as a box to drag, and the lines to which the dragged one has snapped. */
export const boxes = (redraw: () => void) => html`
  ${state.screens.map((screen) => box(screen, redraw))}
  ${snapped.x === undefined ? nothing : html`<i class="snap-line v" style="left:${100 * snapped.x}%"></i>`}
  ${snapped.y === undefined ? nothing : html`<i class="snap-line h" style="top:${100 * snapped.y}%"></i>`}
`
