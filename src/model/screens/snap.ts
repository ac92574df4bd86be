import type { OutputScreen, SetupGuide } from './output-records'
import { boxOf, type SetupView } from './places'

export type Axis = 'x' | 'y'

/** A part of the canvas: the hand need not be more exact. */
const NEAR = 0.024

/** What a box can snap to along an axis. Of lines that are equally near the first one counts. */
export function snapLines(
  axis: Axis,
  view: SetupView,
  guides: readonly SetupGuide[],
  others: readonly OutputScreen[],
): number[] {
  const ownGuides = guides.filter((guide) => guide.axis === (axis === 'x' ? 'v' : 'h')).map(({ pos }) => pos)
  const edges = others.flatMap((screen) => {
    const box = boxOf(screen, view)
    const [start, extent] = axis === 'x' ? [box.x, box.w] : [box.y, box.h]
    return [start, start + extent / 2, start + extent]
  })
  return [0, 0.5, 1, ...ownGuides, ...edges]
}

interface Snapped {
  pos: number
  /** Where a line shows what it snapped to. */
  snappedLine?: number
}

/** Brings the start, the middle or the end of a box to the nearest line, if one is near. */
export function snapCoordWithLine(value: number, size: number, lines: readonly number[]): Snapped {
  let best: Snapped = { pos: value }
  let nearest = NEAR
  for (const line of lines) {
    for (const anchor of [0, size / 2, size]) {
      const distance = Math.abs(value - (line - anchor))
      if (distance >= nearest) continue
      nearest = distance
      best = { pos: line - anchor, snappedLine: line }
    }
  }
  return best
}
