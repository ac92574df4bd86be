import type { Ctx } from './drawing'

/** A pixel as the picture stores it: the first frame that shows grain waits for all of them. */
export const greyPixel = (shade: number, alpha: number): number => (alpha << 24) | (shade * 0x010101)

/** Fills the surface with grain, the same in every window: `pixel` gets a scattered number between 0 and 1. */
export function paintGrain(ctx: Ctx, seed: number, pixel: (value: number) => number): void {
  const image = ctx.createImageData(ctx.canvas.width, ctx.canvas.height)
  const pixels = new Uint32Array(image.data.buffer)
  for (let i = 0; i < pixels.length; i++) {
    const scattered = Math.sin(4 * i * 12.9898 + seed) * 43758.5453
    pixels[i] = pixel(scattered - Math.floor(scattered))
  }
  ctx.putImageData(image, 0, 0)
}

/** Black and white specks of uneven strength. */
export const filmGrain =
  (strength: number) =>
  (value: number): number =>
    greyPixel(value > 0.5 ? 255 : 0, Math.round(Math.abs(value - 0.5) * strength))
