/*
 * Checks the outline put together from one stretched corner against a rectangle that the canvas
 * blurs as a whole.
 */
import { expect, test } from 'vitest'
import { difference, drawAlone } from '#testing/draw-alone'
import { drawSoftOutline } from './soft-outline'

// In the last size, half the height of 50 limits the corner to 25 pixels, one short of its full
// reach.
test.each([
  [1076, 605, 32],
  [179, 101, 5.4],
  [90, 50, 4],
])('an outline of %i x %i pixels looks as if it had been blurred as a whole', (w, h, width) => {
  const outline = drawAlone(({ ctx }) => drawSoftOutline(ctx, { x: 0, y: 0, w, h }, '#ffffff', width), {}, { w, h })
  const whole = drawAlone(
    ({ ctx }) => {
      ctx.filter = 'blur(8px)'
      ctx.strokeStyle = '#ffffff'
      ctx.lineWidth = width
      ctx.strokeRect(0, 0, w, h)
    },
    {},
    { w, h },
  )
  const apart = difference(outline, whole)
  expect(apart.mean).toBeLessThan(0.2)
  expect(apart.most).toBeLessThan(6)
})
