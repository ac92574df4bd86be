import { clamp, toFourDecimals, toTwoDecimals } from '#model/basics/arithmetic'
import type { OutputScreen } from './output-records'
import { boxOf, type SetupView } from './places'
import { type Axis, snapCoordWithLine } from './snap'

/** The sides that it moves. */
export type Handle = 'nw' | 'n' | 'ne' | 'e' | 'se' | 's' | 'sw' | 'w'

const SMALLEST = 0.05
/** How far a box may be drawn over the edge before it snaps back. */
const OVER = 0.04

interface Moved {
  changes: Partial<OutputScreen>
  snapped: Partial<Record<Axis, number>>
}

/** Moves a box to a place. A slice stays on the master picture; in the hall a screen may stand anywhere. */
export function moveBox(
  screen: Readonly<OutputScreen>,
  view: SetupView,
  to: Record<Axis, number>,
  lines: Record<Axis, readonly number[]>,
): Moved {
  const { w, h } = boxOf(screen, view)
  const snap = (axis: Axis, size: number) => {
    const wanted = view === 'output' ? clamp(to[axis], -OVER, 1 + OVER - size) : to[axis]
    return snapCoordWithLine(wanted, size, lines[axis])
  }
  const x = snap('x', w)
  const y = snap('y', h)
  return {
    changes:
      view === 'output' ? { x: clamp(x.pos, 0, 1 - w), y: clamp(y.pos, 0, 1 - h) } : { stageX: x.pos, stageY: y.pos },
    snapped: { x: x.snappedLine, y: y.snappedLine },
  }
}

/** Moves the sides of a slice. A corner keeps its shape unless it is free; the sides across stay where they are. */
export function dragHandle(
  { x, y, w, h }: Readonly<OutputScreen>,
  handle: Handle,
  dx: number,
  dy: number,
  isFree: boolean,
): Partial<OutputScreen> {
  const [right, bottom] = [x + w, y + h]
  const [movesLeft, movesTop] = [handle.includes('w'), handle.includes('n')]
  const [widest, highest] = [movesLeft ? right : 1 - x, movesTop ? bottom : 1 - y]
  let width = w
  let height = h
  if (movesLeft || handle.includes('e')) width = clamp(movesLeft ? w - dx : w + dx, SMALLEST, widest)
  if (movesTop || handle.includes('s')) height = clamp(movesTop ? h - dy : h + dy, SMALLEST, highest)
  if (handle.length === 2 && !isFree) {
    const aspect = w / Math.max(0.01, h)
    height = clamp(width / aspect, SMALLEST, highest)
    width = height * aspect
  }
  return {
    x: toFourDecimals(movesLeft ? right - width : x),
    y: toFourDecimals(movesTop ? bottom - height : y),
    w: toFourDecimals(width),
    h: toFourDecimals(height),
  }
}

/** In the hall every handle scales the screen as a whole, outwards larger. */
export function scaleOnStage(
  { stageScale = 1 }: Readonly<OutputScreen>,
  handle: Handle,
  dx: number,
  dy: number,
): Partial<OutputScreen> {
  const outwards = /[es]/.test(handle) ? Math.max(dx, dy) : -Math.min(dx, dy)
  return { stageScale: toTwoDecimals(clamp(stageScale + 1.6 * outwards, 0.15, 2.5)) }
}

/** The turn whose knob points from the middle of the box to the pointer: 0 above, 90 at the right. */
export function turnTowards(dx: number, dy: number, inSteps: boolean): number {
  const degrees = (Math.atan2(dy, dx) * 180) / Math.PI + 90
  return Math.round(inSteps ? Math.round(degrees / 15) * 15 : degrees)
}
