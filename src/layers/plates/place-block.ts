import { page } from '#draw/page'
import { borrowSurface, giveBack } from '#draw/surface'
import { clamp } from '#model/basics/arithmetic'
import type { Layer } from '#model/scenes/layer'
import { hasCard, layOutPlate, scaleOfBlock } from './text-plate'

/** The offset nearest to this one that keeps a side of the block, from low to high, inside the margin. A larger block stands in the middle. */
function inside(offset: number, low: number, high: number, length: number, marginPercent: number): number {
  const margin = (marginPercent * length) / 100
  const [least, most] = [margin - low, length - margin - high]
  return Math.round(least < most ? clamp(offset, least, most) : (least + most) / 2)
}

/**
 * Where a plate's block stands that is sent to a place in a frame of these measures: it stops where it meets the margin.
 * Offsets count in a frame of 1280 x 720.
 */
export function placeBlock(plate: Readonly<Layer>, w: number, h: number) {
  const surface = borrowSurface(1, 1)
  // As it stands at rest
  const layer = { ...plate, textItems: plate.textItems?.map((item) => ({ ...item, anim: 'none' })) }
  const laidOut = layOutPlate({ ctx: surface.ctx, w, h, layer, time: 0 })
  giveBack(surface)
  const scale = scaleOfBlock(plate)
  const area = laidOut && (hasCard(plate) ? laidOut.card : laidOut.block)
  return ([x, y]: readonly [x: number, y: number]): Pick<Layer, 'blockOffX' | 'blockOffY'> => {
    if (!area) return { blockOffX: x, blockOffY: y }
    const across = (place: number) => ((w / 2 + scale * (place - w / 2)) * 1280) / w
    const down = (place: number) => ((h / 2 + scale * (place - h / 2)) * 720) / h
    return {
      blockOffX: inside(x, across(area.x), across(area.x + area.w), 1280, page.safeMargins.x),
      blockOffY: inside(y, down(area.y), down(area.y + area.h), 720, page.safeMargins.y),
    }
  }
}
