import type { Ctx } from './drawing'
import { createSurface } from './surface'

let taker: Ctx | undefined

/** The colour, or the fallback where it is none: in a gradient such a text breaks off the whole drawing. */
export function colourOr(colour: string | undefined, fallback: string): string {
  if (!colour) return fallback
  taker ??= createSurface(1, 1).ctx
  const left = ['#000000', '#ffffff'].map((before) => {
    const ctx = taker as Ctx
    ctx.fillStyle = before
    ctx.fillStyle = colour
    return ctx.fillStyle
  })
  return left[0] === left[1] ? colour : fallback
}
