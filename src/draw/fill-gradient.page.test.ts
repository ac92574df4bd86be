/*
 * Draws the same gradient stretched from a strip and filled directly, and compares the two pixel
 * by pixel.
 */
import { expect, test } from 'vitest'
import type { Ctx } from './drawing'
import { fillAcross, fillDown } from './fill-gradient'
import { withStops } from './gradient'
import { createSurface } from './surface'

/**
 * Begins on half a pixel and reaches past the surface on three sides.
 */
const area = { x: -40, y: 20.5, w: 700, h: 500 }

function drawn(draw: (ctx: Ctx) => void): Uint8ClampedArray {
  const { ctx } = createSurface(640, 360)
  // A coloured ground lets differences in the see-through stops show.
  ctx.fillStyle = '#3b82f6'
  ctx.fillRect(0, 0, 640, 360)
  // Turned, so that stretching is also tested off the pixel grid.
  ctx.rotate(0.1)
  draw(ctx)
  return ctx.getImageData(0, 0, 640, 360).data
}

test.each([
  ['down', fillDown, [0, area.y, 0, area.y + area.h]],
  ['across', fillAcross, [area.x, 0, area.x + area.w, 0]],
] as const)('colours %s look like a gradient filled in place', (_, fill, [x1, y1, x2, y2]) => {
  const stops: [number, string][] = [
    [0, 'rgba(0,0,0,0.7)'],
    [0.2, '#ffffff'],
    [0.3, 'transparent'],
    [0.9, '#d97706'],
    [1, '#000000'],
  ]
  const quick = drawn((ctx) => fill(ctx, area, ...stops))
  const plain = drawn((ctx) => {
    ctx.fillStyle = withStops(ctx.createLinearGradient(x1, y1, x2, y2), ...stops)
    ctx.fillRect(area.x, area.y, area.w, area.h)
  })
  // The mean difference per channel value, on a scale of 0 to 255.
  const apart = quick.reduce((sum, value, i) => sum + Math.abs(value - (plain[i] ?? 0)), 0) / quick.length
  expect(apart).toBeLessThan(0.5)
})
