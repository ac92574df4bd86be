import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { clamp } from '#model/basics/arithmetic'
import { newId } from '#model/basics/chance'
import type { SetupGuide } from '#model/screens/output-records'
import { masterSize } from '#outputs/master-size'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { followPress, partsAt } from '#ui/frame/follow-press'
import { showCursorText } from './cursor'

/** The guide that goes when the hand lets it go now. */
let doomed = ''

const pixelsAt = ({ axis, pos }: SetupGuide) => Math.round(pos * (masterSize(state)[axis === 'v' ? 0 : 1] ?? 0))

const removeGuide = (id: string) => {
  state.setupGuides = state.setupGuides.filter((guide) => guide.id !== id)
  raise('setup')
}

/** Moves a guide with the hand; released `over` the edge by more than that, it is gone. */
function dragGuide(down: PointerEvent, { id, axis }: SetupGuide, over: number, redraw: () => void): void {
  followPress(down, {
    move(event) {
      const part = partsAt(event, element('multiscreenMap'))[axis === 'v' ? 0 : 1]
      doomed = part < -over || part > 1 + over ? id : ''
      const moved = { id, axis, pos: clamp(part, 0, 1) }
      state.setupGuides = state.setupGuides.map((guide) => (guide.id === id ? moved : guide))
      showCursorText(
        doomed ? '🗑 Soltá ahora para eliminar la guía' : `Guía ${axis === 'v' ? 'X' : 'Y'}: ${pixelsAt(moved)}px`,
      )
      redraw()
    },
    end() {
      if (doomed) removeGuide(doomed)
      doomed = ''
      redraw()
    },
  })
}

/** A press on a ruler pulls a new guide out of it; one that is not pulled onto the canvas is none. */
export function pullGuide(down: PointerEvent, axis: SetupGuide['axis'], redraw: () => void): void {
  if (down.button !== 0) return
  const guide = { id: newId(axis === 'h' ? 'gh' : 'gv'), axis, pos: 0.02 }
  state.setupGuides = [...state.setupGuides, guide]
  doomed = guide.id
  dragGuide(down, guide, 0, redraw)
}

export function clearGuides(): void {
  state.setupGuides = []
  raise('setup')
}

export const guides = (redraw: () => void) =>
  state.setupGuides.map(
    (guide) => html`
      <i
        class=${classMap({ guide: true, [guide.axis]: true, doomed: guide.id === doomed })}
        style="${guide.axis === 'v' ? 'left' : 'top'}:${100 * guide.pos}%"
        title="${guide.axis === 'v' ? 'X' : 'Y'}: ${pixelsAt(guide)}px · Arrastrá fuera del lienzo para borrar"
        @pointerdown=${(down: PointerEvent) => down.button === 0 && dragGuide(down, guide, 0.01, redraw)}
        @dblclick=${() => removeGuide(guide.id)}
      ></i>
    `,
  )
