/*
 * Checks the answer whether a layer stands still against real pixels, and what the scene renderer
 * makes of such layers. The table draws each layer directly at two times, past the scene renderer,
 * so that a kept picture cannot hide a movement. The later tests go through the whole scene, where
 * a still layer must be renewed as soon as its clock, settings or loaded picture change.
 */
import { expect, test, vi } from 'vitest'
import { page } from '#draw/page'
import { createSurface } from '#draw/surface'
import type { Layer } from '#model/scenes/layer'
import { difference, layerOf, pixelAt } from '#testing/draw-alone'
import { pictureAddress } from '#testing/picture-pixels'
import { dispatchLayerDraw } from './dispatch-layer'
import { renderSceneToContext } from './render-scene'
import { standsStill } from './still-layers'

const [W, H] = [320, 180]
const palette = ['#102030', '#804020', '#c08040', '#ffffff']

const drawAt = (drawn: Layer, time: number) => {
  const { ctx } = createSurface(W, H)
  dispatchLayerDraw(ctx, W, H, drawn, { palette, time, speed: 1, intensity: 1, isStream: false })
  return ctx.getImageData(0, 0, W, H)
}

const inHall = { speed: 1, isStream: false }
const text = { id: 't', text: 'PAZ', size: 80 }

// Small changes decide: a gradient without rampShift rests, but not a radial one, and a spinning
// shape rests only as a neon tube or a mask. A wrong answer of true would freeze something that
// moves; a wrong false would draw a resting layer again for nothing.
test.each<[boolean, Partial<Layer>]>([
  [true, { type: 'bg_gradient', rampShift: 0 }],
  [false, { type: 'bg_gradient' }],
  [false, { type: 'bg_gradient', rampShift: 0, gradType: 'radial' }],
  [true, { type: 'bg_pattern', patDrift: 0 }],
  [false, { type: 'bg_pattern', patDrift: 0, noiseSpeed: 1 }],
  [false, { type: 'bg_pattern', patDrift: 0, autoRotSpeed: -20 }],
  [true, { type: 'bg_stripes', modSpeed: 0 }],
  [true, { type: 'bg_stripes', modSpeed: 0, stripeStyle: 'classic' }],
  [true, { type: 'bg_dot_grid', rampSpeed: 0 }],
  [true, { type: 'bg_makeroom' }],
  [true, { type: 'bg_makeroom', roomShape: 'arch' }],
  [false, { type: 'bg_makeroom', autoRotateLight: true }],
  [false, { type: 'bg_makeroom', roomShape: 'stepped_corridor' }],
  [true, { type: 'mod_shape' }],
  [true, { type: 'mod_shape', maskFillMode: 'neon_tube', autoSpin3d: true }],
  [true, { type: 'mod_shape', autoSpin3d: true, isMask: true }],
  [false, { type: 'mod_shape', autoSpin3d: true }],
  [false, { type: 'mod_shape', maskFillMode: 'backlit_godrays' }],
  [true, { type: 'placa_text', textItems: [text] }],
  [false, { type: 'placa_text', textItems: [{ ...text, anim: 'breathe' }] }],
  [true, { type: 'gen_waves', speed: 0 }],
  [false, { type: 'gen_waves' }],
])('standing still is %s for %j', (isStill, fields) => {
  const drawn = layerOf(fields)
  // The second time is no whole number of seconds after the first, so a movement that repeats
  // every second is still caught.
  const apart = difference(drawAt(drawn, 1), drawAt(drawn, 2.3))
  // Both answers are compared in one object, so a failure shows whether the claim or the drawing
  // differs from the table.
  expect({ said: standsStill(drawn, inHall), seen: apart.most === 0 }).toEqual({ said: isStill, seen: isStill })
})

test('a video runs on while its layer has no speed', () => {
  // Only the answer is asked for here: no video is loaded whose frames could be compared.
  expect(standsStill(layerOf({ type: 'gen_videoloop', speed: 0 }), inHall)).toBe(false)
})

test('a plate with a clock stands still for a second', () => {
  const { ctx } = createSurface(W, H)
  const plate = layerOf({ type: 'placa_text', textItems: [{ ...text, isClock: true, clockSec: 60 }] })
  const seenAfter = (seconds: number) => {
    // The clock and the scene time move together, so a change in either could show up in the
    // picture.
    page.countdownSeconds = () => seconds
    renderSceneToContext(ctx, W, H, { id: 's', name: '', layers: [plate] }, seconds)
    return ctx.getImageData(0, 0, W, H)
  }
  expect(standsStill(plate, inHall)).toBe(true)
  const first = seenAfter(10.1)
  // 10.1 and 10.9 fall into the same second and must look exactly alike; 11.1 is in the next one
  // and has to show another digit.
  expect(difference(seenAfter(10.9), first).most).toBe(0)
  expect(difference(seenAfter(11.1), first).most).toBeGreaterThan(100)
})

test('a still layer is drawn anew when it changes, and when its picture has arrived', async () => {
  const { ctx } = createSurface(W, H)
  const seen = (fields: Partial<Layer>) => {
    renderSceneToContext(ctx, W, H, { id: 's', name: '', layers: [layerOf(fields)] }, 0)
    return pixelAt(ctx.getImageData(0, 0, W, H), 160, 90).slice(0, 3)
  }
  const pngDataUrl = pictureAddress('#ff0000', 4)

  // The cut keeps the solid off the short way of one plain rectangle, so that it takes the path on
  // which pictures are kept.
  expect(seen({ customColor: '#112233', cropL: 0.1 })).toEqual([17, 34, 51])
  expect(seen({ customColor: '#445566', cropL: 0.1 })).toEqual([68, 85, 102])
  expect(seen({ type: 'mod_png', pngDataUrl })).toEqual([0, 0, 0])
  // Every try renders the scene again. Were the empty picture from before loading kept, this would
  // wait in vain.
  await vi.waitUntil(() => seen({ type: 'mod_png', pngDataUrl })[0] === 255)
})

test('the soft edge of a still layer has no steps', () => {
  const { ctx } = createSurface(640, 360)
  // A blur of 10 has the layer drawn at no more than half the size and then enlarged, which is
  // where steps could come from.
  const cross = layerOf({ type: 'mod_shape', shapeType: 'cross', maskFillMode: 'filled', blur: 10 })
  renderSceneToContext(ctx, 640, 360, { id: 's', name: '', layers: [cross] }, 0)
  const row = ctx.getImageData(0, 180, 640, 1)
  const brightness = Array.from({ length: 640 }, (_, x) => pixelAt(row, x, 0)[0] ?? 0)
  // Adds up the changes between neighbours, for pairs that begin at even or at odd pixels. If each
  // small pixel merely became two equal ones, the even pairs would show no change and the odd
  // pairs all of it.
  const changeFrom = (first: number) =>
    brightness.reduce((sum, value, x) => sum + (x % 2 === first ? Math.abs(value - (brightness[x + 1] ?? 0)) : 0), 0)
  // Makes sure that there is an edge at all; on an empty row the division below would have no
  // meaning.
  expect(changeFrom(1)).toBeGreaterThan(100)
  // With no digits after the point, the two sums may differ by up to half.
  expect(changeFrom(0) / changeFrom(1)).toBeCloseTo(1, 0)
})
