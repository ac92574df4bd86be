import { hexToRgbArr } from '#draw/colours'
import type { Ctx } from '#draw/drawing'
import { clamp } from '#model/basics/arithmetic'

export const DARK = '#111827'
export const BRIGHT = '#ffffff'

/** Below this ratio nobody in the hall reads it; pale colours that somebody chose stay. */
const READABLE = 2

/** How bright it looks, 0 to 1. */
function brightness(colour: readonly number[]): number {
  const [red = 0, green = 0, blue = 0] = colour.map((channel) => (channel / 255) ** 2.2)
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

const contrast = (a: number, b: number) => (Math.max(a, b) + 0.05) / (Math.min(a, b) + 0.05)

function brightnessBeneath({ canvas, ctx }: { canvas: HTMLCanvasElement; ctx: Ctx }, area: DOMRect): number {
  const left = clamp(Math.round(area.left), 0, canvas.width - 1)
  const top = clamp(Math.round(area.top), 0, canvas.height - 1)
  const width = clamp(Math.round(area.right), left + 1, canvas.width) - left
  const height = clamp(Math.round(area.bottom), top + 1, canvas.height) - top
  const { data } = ctx.getImageData(left, top, width, height)
  // Every 97th pixel is enough, and falls on other places in each row.
  const step = 4 * 97
  let sum = 0
  for (let at = 0; at < data.length; at += step) sum += brightness([...data.subarray(at, at + 3)])
  return sum / Math.ceil(data.length / step)
}

/**
 * The colour, or a dark or white one where it could not be read: what the text was written for
 * may stand in the file's master slide or theme.
 */
export function readableColour(
  surface: { canvas: HTMLCanvasElement; ctx: Ctx },
  area: DOMRect,
  wanted: string,
): string {
  const ground = brightnessBeneath(surface, area)
  const against = (colour: string) => contrast(brightness(hexToRgbArr(colour)), ground)
  if (against(wanted) >= READABLE) return wanted
  return against(DARK) > against(BRIGHT) ? DARK : BRIGHT
}
