import type { Ctx } from './drawing'

/** Fills the surface with grain, the same in every window: `pixel` gets a scattered number between 0 and 1. */
export function paintGrain(ctx: Ctx, seed: number, pixel: (value: number) => [grey: number, alpha: number]): void {
  const image = ctx.createImageData(ctx.canvas.width, ctx.canvas.height)
  for (let i = 0; i < image.data.length; i += 4) {
    const scattered = Math.sin(i * 12.9898 + seed) * 43758.5453
    const [grey, alpha] = pixel(scattered - Math.floor(scattered))
    image.data.set([grey, grey, grey, alpha], i)
  }
  ctx.putImageData(image, 0, 0)
}

/** Black and white specks of uneven strength. */
export const filmGrain =
  (strength: number) =>
  (value: number): [grey: number, alpha: number] => [
    value > 0.5 ? 255 : 0,
    Math.round(Math.abs(value - 0.5) * strength),
  ]
