/*
 * Draws the same layers and scenes in two ways and requires the pictures to be nearly equal. The
 * expected side starts with `plain`, which draws a layer without effects, and composes full-size
 * surfaces with canvas filters through `add`. The other side goes through `renderSceneToContext`,
 * or straight through `applyDepthOfField`. Both are read as pixels of a 1280 by 720 frame and
 * handed to `difference`.
 */
import { expect, test } from 'vitest'
import { applyDepthOfField } from '#draw/depth-of-field'
import type { Ctx } from '#draw/drawing'
import { createSurface } from '#draw/surface'
import type { Layer } from '#model/scenes/layer'
import type { ScenePreset } from '#model/scenes/scene'
import { difference } from '#testing/draw-alone'
import { dispatchLayerDraw } from './dispatch-layer'
import { renderSceneToContext } from './render-scene'

// What is done at a reduced size or in other steps, beside the same thing done plainly. Steps of 255 apart, on average.

const [W, H] = [1280, 720]
const palette = ['#06121f', '#0f766e', '#f59e0b', '#ffffff']

const backdrop: Layer = {
  id: 'l1',
  cat: 'fondos',
  type: 'bg_curtains',
  name: '',
  visible: true,
  curtainStyle: 'classic',
  density: 48,
}
/**
 * `cat` counts here: `addGlow` multiplies its strength by 1.35 for this category, and `glows` has
 * the same factor written in.
 */
const figure: Layer = {
  id: 'l2',
  cat: 'modificadores',
  type: 'mod_shape',
  name: '',
  visible: true,
  size: 320,
  maskFillMode: 'filled',
}

/** The layer as it is, alone in a frame. */
function plain(layer: Layer): Ctx {
  const { ctx } = createSurface(W, H)
  // `dispatchLayerDraw` leaves its transform on the surface. Without the restore, later drawing
  // here would be moved along with a layer that is placed, turned or scaled.
  ctx.save()
  dispatchLayerDraw(ctx, W, H, layer, { palette, time: 2, speed: 1, intensity: 1, isStream: false })
  ctx.restore()
  return ctx
}

/** Draws a picture over another through a filter, in full size. */
function add(to: Ctx, from: Ctx, filter: string, alpha = 1, blend: GlobalCompositeOperation = 'source-over'): void {
  // The restore keeps filter, alpha and blend from leaking into the next drawing. `from` may be
  // the same surface as `to`: a canvas drawn on itself is read as it was before the call.
  to.save()
  Object.assign(to, { filter, globalAlpha: alpha, globalCompositeOperation: blend })
  to.drawImage(from.canvas, 0, 0, to.canvas.width, to.canvas.height)
  to.restore()
}

const onBlack = (...pictures: Ctx[]): ImageData => {
  // Opaque black underneath turns a difference in transparency into a difference in brightness.
  const { ctx } = createSurface(W, H)
  ctx.fillRect(0, 0, W, H)
  for (const picture of pictures) ctx.drawImage(picture.canvas, 0, 0)
  return ctx.getImageData(0, 0, W, H)
}

const asScene = (scene: Partial<ScenePreset>): ImageData => {
  const { ctx } = createSurface(W, H)
  renderSceneToContext(ctx, W, H, { id: 's', name: '', palette, layers: [], ...scene }, 2)
  return ctx.getImageData(0, 0, W, H)
}

/** The middle of the frame: at its edge the plain forms grow dark. */
const inner = (picture: ImageData): ImageData => {
  const { ctx } = createSurface(W, H)
  ctx.putImageData(picture, 0, 0)
  // Leaves 960 by 400 pixels, 160 in from each side, where a blur mixes in little of the emptiness
  // outside the frame.
  return ctx.getImageData(160, 160, W - 320, H - 320)
}

const blurred = (layer: Layer, blur: number): Ctx => {
  const { ctx } = createSurface(W, H)
  add(ctx, plain(layer), `blur(${blur}px)`)
  return ctx
}

const glows = (glow: number, blur: number) => {
  const layer = blur > 0 ? blurred(figure, blur) : plain(figure)
  // The light is made at 486 by 274 and must be finished before any of it is added to `layer`, its
  // source. A glow of 120 gives a blur of round(16.8) = 17 small pixels; a glow of 10 gives 1,
  // raised to 2.
  const { ctx: light } = createSurface(Math.round(0.38 * W), Math.round(0.38 * H))
  add(light, layer, `blur(${Math.max(2, Math.round(0.14 * glow))}px) brightness(175%)`)
  add(layer, light, 'none', Math.min(1, (glow / 52) * 1.35), 'lighter')
  // A single pass ends at full strength, so strong glows add the light twice: 120 adds it at 1 and
  // again at 70 / 110 * 1.35 = 0.86.
  if (glow > 65) add(layer, light, 'none', Math.min(0.95, ((glow - 50) / 110) * 1.35), 'lighter')
  return onBlack(layer)
}

// The glows lie on both sides of the switches in `addGlow`. For a frame 1280 wide, 10 becomes a
// blur of 5.3 and 19 one of 7.9, with 7 as the border between two reductions; 120 and 200 also
// take the second pass above 65.
test.each([
  [10, 0],
  [19, 0],
  [35, 0],
  [120, 0],
  [200, 0],
  [15, 1],
  [52, 3],
])('a layer glowing by %d and blurred by %d', (glow, blur) => {
  const apart = difference(asScene({ layers: [{ ...figure, glow, blur }] }), glows(glow, blur))
  expect(apart.mean).toBeLessThan(0.5)
  expect(apart.most).toBeLessThan(64)
})

test.each([1, 2, 3, 4, 5, 7, 12, 40])('a layer blurred by %d', (blur) => {
  const apart = difference(asScene({ layers: [{ ...figure, blur }] }), onBlack(blurred(figure, blur)))
  expect(apart.mean).toBeLessThan(0.5)
  expect(apart.most).toBeLessThan(40)
})

test('every step of blur is softer than the one before', () => {
  const pictures = [1, 2, 3, 4, 5, 6, 7, 8, 9].map((blur) => asScene({ layers: [{ ...figure, blur }] }))
  // `slice(1)` shifts the index, so `pictures[i]` is the blur before. The smallest of the eight
  // steps counts: two neighbouring blurs that give the same picture fail the test.
  const steps = pictures.slice(1).map((picture, i) => difference(picture, pictures[i] as ImageData).mean)
  expect(Math.min(...steps)).toBeGreaterThan(0.05)
})

test.each([4, 23, 50])('a scene with a master glow of %d', (masterGlow) => {
  const layer = plain(backdrop)
  const wanted = createSurface(W, H).ctx
  wanted.fillRect(0, 0, W, H)
  wanted.drawImage(layer.canvas, 0, 0)
  // The picture is its own light source. A glow of 4 blurs by the minimum of 6 at an alpha of
  // 0.04, one of 50 by 16 at 0.53.
  add(wanted, wanted, `blur(${Math.max(6, 0.32 * masterGlow)}px) brightness(145%)`, masterGlow / 95, 'lighter')
  const apart = difference(inner(asScene({ layers: [backdrop], masterGlow })), inner(onBlack(wanted)))
  expect(apart.mean).toBeLessThan(0.5)
})

test('a scene with a master blur: all layers at once, not one by one', () => {
  const wanted = createSurface(W, H).ctx
  wanted.fillRect(0, 0, W, H)
  // Blurring each layer and then stacking them comes only close to blurring the stack, as the two
  // differ where the figure's edge crosses the curtains.
  add(wanted, plain(backdrop), 'blur(10px)')
  add(wanted, plain(figure), 'blur(10px)')
  const apart = difference(inner(asScene({ layers: [backdrop, figure], masterBlur: 10 })), inner(onBlack(wanted)))
  expect(apart.mean).toBeLessThan(0.6)
})

test.each([0.03, 0.1, 0.35, 1])('a depth of field of %d', (dofAmt) => {
  const layer = { ...backdrop, dofAmt, dofAngle: 20, dofFocus: 0.4 }
  const wanted = plain(layer)
  // The four amounts give blurs of 2, 6, 22 and 64. Only the last takes both passes, first 36 and
  // then round(44 * 0.75) = 33.
  const blur = Math.max(2, Math.round(64 * dofAmt))
  const once = createSurface(W, H).ctx
  add(once, wanted, `blur(${Math.min(36, blur)}px)`)
  const soft = createSurface(W, H).ctx
  add(soft, once, blur > 24 ? `blur(${Math.round((blur - 20) * 0.75)}px)` : 'none')

  const length = 0.65 * Math.hypot(W, H)
  // `Math.PI / 9` is the 20 degrees of `dofAngle`. The ramp runs through the middle of the frame,
  // 0.65 of the diagonal to either side.
  const [dx, dy] = [-Math.sin(Math.PI / 9) * length, Math.cos(Math.PI / 9) * length]
  const ramp = soft.createLinearGradient(W / 2 - dx, H / 2 - dy, W / 2 + dx, H / 2 + dy)
  const focus = 0.43
  for (const [at, alpha] of [
    [0, 1],
    [focus - 0.22, 0.65],
    [focus - 0.077, 0],
    [focus + 0.077, 0],
    [focus + 0.22, 0.65],
    [1, 1],
  ] as const) {
    ramp.addColorStop(at, `rgba(0,0,0,${alpha})`)
  }
  // Multiplies the soft copy by the ramp's alpha. Between 0.353 and 0.507 of the ramp nothing of
  // it remains, so the sharp layer shows there once the copy is laid over it.
  soft.globalCompositeOperation = 'destination-in'
  soft.fillStyle = ramp
  soft.fillRect(0, 0, W, H)
  wanted.drawImage(soft.canvas, 0, 0)

  const drawn = plain(layer)
  applyDepthOfField({
    ctx: drawn,
    w: W,
    h: H,
    layer,
    palette,
    time: 2,
    intensity: 1,
    overscan: { x: 0, y: 0, w: W, h: H },
    isStream: false,
    colour: () => '#ffffff',
    ramp: () => '#ffffff',
  })
  const apart = difference(inner(onBlack(drawn)), inner(onBlack(wanted)))
  expect(apart.mean).toBeLessThan(0.5)
})
