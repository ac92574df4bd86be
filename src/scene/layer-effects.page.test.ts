/*
 * Measures pixels to check the glow and the reach that layer drawings report. The glow tests paint
 * bars on a fresh 800 by 450 surface, pass it through `addGlow` and read the answer on black. A
 * fresh one is needed each time, because `addGlow` either paints into the picture it gets or gives
 * it back and answers another. The last test compares what `drawLayerPicture` painted with its
 * `filled`.
 */
import { expect, test } from 'vitest'
import { createSurface } from '#draw/surface'
import type { Layer } from '#model/scenes/layer'
import { createLayerObject } from '#model/scenes/layer-factory'
import { difference, paintedBounds, pixelAt } from '#testing/draw-alone'
import { addGlow } from './layer-effects'
import { drawLayerPicture } from './layer-picture'

function onBlack(picture: HTMLCanvasElement): ImageData {
  const { ctx } = createSurface(800, 450)
  ctx.fillRect(0, 0, 800, 450)
  ctx.drawImage(picture, 0, 0)
  return ctx.getImageData(0, 0, 800, 450)
}

test.each([14, 100])('a glow of %d on the part that a layer fills looks like one on the whole frame', (glow) => {
  const lit = (filled?: { x: number; y: number; w: number; h: number }) => {
    const { canvas, ctx } = createSurface(800, 450)
    ctx.fillStyle = '#3060c0'
    // Together the two bars span x 301 to 491 and y 0 to 244, exactly the area that is passed as
    // `filled` below.
    ctx.fillRect(301, 203, 190, 41)
    ctx.fillRect(480, 0, 9, 230)
    const picture = addGlow({ canvas, ctx, filled }, { ...createLayerObject('placas', 'placa_text', ''), glow })
    return onBlack(picture.canvas)
  }
  const whole = lit()
  expect(difference(lit({ x: 301, y: 0, w: 190, h: 244 }), whole).most).toBeLessThanOrEqual(8)
  // A false area of one pixel must spoil the light, which proves that `filled` is really used.
  expect(difference(lit({ x: 301, y: 0, w: 1, h: 1 }), whole).most).toBeGreaterThan(50)
})

test('every step of the glow adds light around thin lines', () => {
  const lightWith = (glow: number) => {
    const { canvas, ctx } = createSurface(800, 450)
    ctx.fillStyle = '#ffe0a0'
    for (let x = 5; x < 800; x += 49) ctx.fillRect(x, 100, 3, 200)
    const lit = addGlow({ canvas, ctx }, { ...createLayerObject('placas', 'placa_text', ''), glow })
    return onBlack(lit.canvas).data.reduce((sum, value) => sum + value)
  }
  // The blur is rounded, and between 17 and 18 the method changes: 2 * 800 / 304 = 5.3 is drawn at
  // a quarter of the size, while 3 gives 7.9, raised to 10, at an eighth.
  const lights = [10, 14, 17, 18, 21, 24, 25, 28, 31].map(lightWith)
  // `toSorted` answers a copy, so the list is compared with its own ascending order; equal
  // neighbours pass.
  expect(lights).toEqual(lights.toSorted((a, b) => a - b))
})

test('a glow widens evenly', () => {
  const lightBeside = (glow: number) => {
    const { canvas, ctx } = createSurface(800, 450)
    ctx.fillStyle = '#ffe0a0'
    ctx.fillRect(0, 0, 300, 450)
    const lit = addGlow({ canvas, ctx }, { ...createLayerObject('generadores', 'gen_waves', ''), glow })
    // Reads red 24 pixels beyond the bar's edge. With the boost of 1.35 the three glows all reach
    // full strength, so only the blur differs: 13.2, 15.8 and 18.4.
    return pixelAt(onBlack(lit.canvas), 324, 225)[0] ?? 0
  }
  const [narrow = 0, between = 0, wide = 0] = [39, 43, 50].map(lightBeside)
  expect(between).toBeGreaterThan(narrow + 4)
  expect(between).toBeLessThan(wide - 4)
})

test.each<Partial<Layer>>([
  { type: 'placa_text', blockOffX: 200, blockScale: 1.4, rotation: 30, textItems: [{ id: 't', text: 'PAZ' }] },
  { type: 'placa_text', blockBoxEnabled: false, showQr: true, textItems: [{ id: 't', text: 'PAZ', x: -300 }] },
  { type: 'mod_shape', extrudeDepth: 150, rotX: 60, rotY: 40, scale: 0.7, posX: -200 },
])('a drawing that tells how far it reaches paints nothing beyond: %j', (fields) => {
  const layer = { ...createLayerObject('placas', 'placa_text', ''), ...fields }
  const moment = { palette: ['#ff0000'], time: 1, speed: 1, intensity: 1, isStream: false }
  // A blur of 0 leaves `filled` as the drawing told it. If it told nothing, the empty default
  // makes the bounds below fail for anything painted more than 4 pixels from the corner.
  const { ctx, filled = { x: 0, y: 0, w: 0, h: 0 } } = drawLayerPicture(layer, 1280, 720, 0, moment)
  const [left = 0, top = 0, right = 0, bottom = 0] = paintedBounds(ctx.getImageData(0, 0, 1280, 720))
  expect(left).toBeGreaterThanOrEqual(filled.x - 4)
  expect(top).toBeGreaterThanOrEqual(filled.y - 4)
  expect(right).toBeLessThanOrEqual(filled.x + filled.w + 4)
  expect(bottom).toBeLessThanOrEqual(filled.y + filled.h + 4)
})
