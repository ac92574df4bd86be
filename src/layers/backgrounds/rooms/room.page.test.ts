/*
 * Draws rooms on their own and checks single pixels or the difference between whole pictures. The
 * alpha at the end tells an opaque back wall from a hole, and the place where it changes tells how
 * deep the room is. The corridor, which is filled in strips, is held against a plain version made
 * of full rectangles.
 */
import { expect, test } from 'vitest'
import { shadeHexColor } from '#draw/colours'
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { difference, drawAlone, pixelAt } from '#testing/draw-alone'
import { room } from './room'

test.each([
  ['square', true, 255],
  ['square', false, 0],
  ['arch', true, 255],
  ['arch', false, 0],
  ['stepped_corridor', true, 255],
  ['stepped_corridor', false, 0],
])('%s with back wall %s has alpha %i at its end', (roomShape, showBackWall, alpha) => {
  const picture = drawAlone(room, { roomShape, showBackWall })
  // This is the middle of the 320 x 180 picture, where the end of the room lies. The pixel near
  // the corner must stay opaque even when the end is cut out.
  expect(pixelAt(picture, 160, 90)[3]).toBe(alpha)
  expect(pixelAt(picture, 4, 4)[3]).toBe(255)
})

test('a shape that is not known draws the square room', () => {
  expect(difference(drawAlone(room, { roomShape: 'dome' }), drawAlone(room)).most).toBe(0)
})

test.each([
  // The back wall begins at half the depth, which leaves room for the frame in front.
  ['square', { roomDepth: 0.5 }, 80],
  ['square', { roomDepth: 0.1, wallThickness: 0.1 }, 45],
  ['stepped_corridor', { roomDepth: 0.2 }, 72],
])('%s with %j ends %i pixels from the side', (roomShape, fields, x) => {
  // The second depth is raised to 2 * 0.1 + 0.08 = 0.28, and half of it times 320 is 44.8. The
  // corridor's 0.2 is clamped to 0.45, which gives 72. Three pixels either way stay clear of the
  // soft edge.
  const picture = drawAlone(room, { roomShape, showBackWall: false, ...fields })
  expect(pixelAt(picture, x - 3, 90)[3]).toBe(255)
  expect(pixelAt(picture, x + 3, 90)[3]).toBe(0)
})

test('the light turns with the time when asked, and is back after a full turn', () => {
  const at = (time: number, autoRotateLight: boolean) => drawAlone(room, { autoRotateLight }, { time })
  expect(difference(at(0, true), at(3, true)).mean).toBeGreaterThan(5)
  // The light turns by 35 degrees a second.
  expect(difference(at(0, true), at(360 / 35, true)).most).toBeLessThan(3)
  expect(difference(at(0, false), at(3, false)).most).toBe(0)
})

test.each([190, 204, 215])('the end of the arch has no hard edge in light from %i°', (lightAngle) => {
  const picture = drawAlone(room, { roomShape: 'arch', lightAngle }, { w: 640, h: 360 })
  const along = [...Array(60).keys()]
  for (const line of [
    along.map((i) => pixelAt(picture, 290 + i, 170)),
    along.map((i) => pixelAt(picture, 320, 140 + i)),
  ]) {
    // The slice drops the first pixel, so line[i] is the neighbour before the current one.
    const steps = line.slice(1).map(([grey = 0], i) => Math.abs(grey - (line[i]?.[0] ?? 0)))
    expect(Math.max(...steps)).toBeLessThan(5)
  }
})

/** The corridor as whole rectangles, one over the other. */
const rectangles: Drawing = ({ ctx, w, h, time, colour }) => {
  ctx.strokeStyle = 'rgba(0,0,0,0.48)'
  ctx.lineWidth = Math.max(1.5, (0.06 * w) / 14)
  for (let i = 0; i < 14; i++) {
    const depth = i / 14
    // The 14 steps and the 0.82 repeat the corridor's defaults, so a change to those has to be
    // made here too.
    const [stepW, stepH] = [w * (1 - depth * 0.82), h * (1 - depth * 0.82)]
    const [x, y] = [(w - stepW) / 2, (h - stepH) / 2]
    const edge = shadeHexColor(colour(1), 0.55 + 0.35 * depth)
    const wave = 0.82 + 0.22 * Math.sin(1.8 * time - 0.45 * i)
    ctx.fillStyle = withStops(
      ctx.createLinearGradient(x, 0, x + stepW, 0),
      [0, colour(0)],
      [0.16, edge],
      [0.5, shadeHexColor(colour(i % 2 ? 2 : 3), wave * (0.75 + 0.35 * depth))],
      [0.84, edge],
      [1, colour(0)],
    )
    ctx.fillRect(x, y, stepW, stepH)
    ctx.strokeRect(x, y, stepW, stepH)
  }
  ctx.fillStyle = colour(0)
  // The end starts at half of 0.82 and takes up the remaining 0.18.
  ctx.fillRect(w * 0.41, h * 0.41, w * 0.18, h * 0.18)
}

test.each([0, 1.3])('frames look like whole rectangles after %s s', (time) => {
  const alone = { w: 768, h: 432, time }
  const corridor = drawAlone(room, { roomShape: 'stepped_corridor' }, alone)
  const apart = difference(corridor, drawAlone(rectangles, {}, alone))
  expect(apart.mean).toBeLessThan(0.1)
  expect(apart.most).toBeLessThan(12)
})
