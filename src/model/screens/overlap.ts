import { clamp, toTwoDecimals } from '#model/basics/arithmetic'
import type { OutputScreen } from './output-records'

type Blend = Required<Pick<OutputScreen, 'blendLeft' | 'blendRight' | 'blendTop' | 'blendBottom'>>

/** How far one stretch reaches over the start and the end of another, as parts of its length. */
function overEnds(start: number, length: number, otherStart: number, otherLength: number): [number, number] {
  const [end, otherEnd] = [start + length, otherStart + otherLength]
  const isOverStart = otherStart < start && otherEnd > start && otherEnd < end
  const isOverEnd = otherStart > start && otherStart < end && otherEnd > end
  return [isOverStart ? (otherEnd - start) / length : 0, isOverEnd ? (end - otherStart) / length : 0]
}

const percent = (part: number) => toTwoDecimals(100 * clamp(part, 0, 0.5))

/** The blend at which a screen and the others give even light wherever two pictures meet. */
export function blendOfOverlaps(screen: Readonly<OutputScreen>, others: readonly OutputScreen[]): Blend {
  const blend: Blend = { blendLeft: 0, blendRight: 0, blendTop: 0, blendBottom: 0 }
  for (const other of others) {
    const meetAcross = other.x < screen.x + screen.w && screen.x < other.x + other.w
    const meetDown = other.y < screen.y + screen.h && screen.y < other.y + other.h
    if (!meetAcross || !meetDown) continue
    const [left, right] = overEnds(screen.x, screen.w, other.x, other.w)
    const [top, bottom] = overEnds(screen.y, screen.h, other.y, other.h)
    blend.blendLeft = Math.max(blend.blendLeft, percent(left))
    blend.blendRight = Math.max(blend.blendRight, percent(right))
    blend.blendTop = Math.max(blend.blendTop, percent(top))
    blend.blendBottom = Math.max(blend.blendBottom, percent(bottom))
  }
  return blend
}
