/*
 * Draws what lies over the setup canvas: a box for each screen, the grips of the selected one and
 * the snap lines. The functions keep nothing themselves; they read the state at each drawing and
 * hand presses, together with the redraw callback, to the drag functions. Positions are fractions
 * of the master picture written as percentages, so the overlay follows the zoom without being
 * recalculated.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { styleMap } from 'lit-html/directives/style-map.js'
import { editScreen } from '#live/screens/edit-screens'
import type { Handle } from '#model/screens/drag'
import type { OutputScreen } from '#model/screens/output-records'
import { type Box, boxOf, isLocked, turnOf } from '#model/screens/places'
import { masterSize } from '#outputs/master-size'
import { tagOf } from '#outputs/screen-slices'
import { state } from '#state/state'
import { askForName } from '#ui/dialogs/prompt'
import { pressBox, pressHandle, pressKnob, snapped } from './drag-boxes'

/**
 * Only the four sides have a text of their own; the corners fall back to the general one in
 * handles().
 */
const edges: Partial<Record<Handle, string>> = {
  n: 'Alt+Arrastrar: Recortar borde superior · Ctrl: Estirar alto',
  s: 'Alt+Arrastrar: Recortar borde inferior · Ctrl: Estirar alto',
  w: 'Alt+Arrastrar: Recortar borde izquierdo · Ctrl: Estirar ancho',
  e: 'Alt+Arrastrar: Recortar borde derecho · Ctrl: Estirar ancho',
}
const handleNames: readonly Handle[] = ['n', 's', 'w', 'e', 'nw', 'ne', 'sw', 'se']

async function rename({ id, name }: OutputScreen): Promise<void> {
  const typed = await askForName('Nuevo nombre para esta Pantalla:', name)
  // An empty or cancelled answer leaves the name as it was.
  if (typed) editScreen(id, { name: typed })
}

/**
 * Turns fractions into percentages: x 0.25 and w 0.5 become left 25% and width 50%. A null makes
 * styleMap leave the rotation out altogether.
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
  // Reckoned from the screen's own w and h and not from the box of the view, so the label tells
  // the pixels of the crop in the stage view too. With a master of 1920×1080, w 0.5 and h 1 give
  // 960×1080.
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
    </div>
  `
}

/** Each screen as a box to drag. */
export const boxes = (redraw: () => void) => state.screens.map((screen) => box(screen, redraw))

/** What the chosen box is drawn larger and turned with. It lies over the guides, which lie over the boxes. */
export function handles(redraw: () => void) {
  const view = state.setupViewMode
  const screen = state.screens.find(({ id }) => id === state.selectedScreenId)
  // No grips if nothing is selected, if the selected id is no longer among the screens, or if the
  // screen is locked in this view.
  if (!screen || isLocked(screen, view)) return nothing
  // Uses the same placement as the box, so the grips sit on its edges and turn with it. The knob
  // must stay a direct child of this element, because pressKnob takes its parent's rectangle to
  // find the centre.
  return html`
    <div class="screen-handles" style=${styleMap(placed(boxOf(screen, view), turnOf(screen, view)))}>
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
    </div>
  `
}

/** The lines to which the dragged box has snapped. */
export const snapIndicators = () => html`
  ${snapped.x === undefined ? nothing : html`<i class="snap-line v" style="left:${100 * snapped.x}%"></i>`}
  ${snapped.y === undefined ? nothing : html`<i class="snap-line h" style="top:${100 * snapped.y}%"></i>`}
`
