/*
 * Paints scenes into small surfaces and compares their pixels, to pin how a picture may differ
 * while its scene has only just come into view. The presets are drawn once whole and once as a
 * glimpse, and may differ a little. The other tests play program frames in a row, counting each
 * before it is composed, and compare them exactly as joined strings. The count outlasts a test, so
 * a different scene is shown before each one to make 'new' new again.
 */
import { beforeEach, expect, test } from 'vitest'
import { createSurface } from '#draw/surface'
import { nothingOnAir } from '#model/media/program-media'
import { DEFAULT_PRESETS } from '#model/scenes/default-scenes'
import type { Layer } from '#model/scenes/layer'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { liveWorshipAtStart } from '#model/songs/worship-records'
import { renderSceneToContext } from '#scene/render-scene'
import { countFrame } from './new-scene'
import { renderProgramComposite } from './program-picture'

const [W, H] = [640, 360]
const stripes = (speed: number): Layer => ({
  ...createBaseSolidLayer('#ffffff'),
  id: 'stripes',
  type: 'bg_stripes',
  isBase: false,
  modSpeed: speed,
})

const frame = (id: string, layer: Layer, textAlpha = 0) => {
  const { ctx } = createSurface(W, H)
  const text = {
    active: true,
    slides: [{ tag: '', text: 'Santo', isBlank: false, metaTags: {} }],
    masterFadeAlpha: textAlpha,
    slideFadeAlpha: 1,
  }
  const liveWorshipState = textAlpha > 0 ? { ...liveWorshipAtStart(), ...text } : liveWorshipAtStart()
  const programScene = { id, name: id, layers: [createBaseSolidLayer('#000000'), layer] }
  countFrame()
  renderProgramComposite(ctx, W, H, { ...nothingOnAir(), programScene, liveWorshipState }, 1)
  return ctx.getImageData(0, 0, W, H).data.join()
}

test.each(DEFAULT_PRESETS.map((scene) => [scene.name, scene] as const))(
  '%s looks the same at half the size',
  (_, scene) => {
    const pixels = (isGlimpse: boolean) => {
      const { canvas, ctx } = createSurface(960, 540)
      // Both drawings take the same moment, 7, so that only the glimpse can make them differ.
      renderSceneToContext(ctx, 960, 540, scene, 7, { isGlimpse })
      const small = createSurface(96, 54)
      small.ctx.imageSmoothingQuality = 'high'
      small.ctx.drawImage(canvas, 0, 0, 96, 54)
      return small.ctx.getImageData(0, 0, 96, 54).data
    }
    const [whole, half] = [pixels(false), pixels(true)]
    const difference = whole.reduce((sum, value, at) => sum + Math.abs(value - half[at]), 0) / whole.length
    // Letters and thin lines are softer; at another width they would differ by 7 to 47 of 255.
    expect(difference).toBeLessThan(6)
  },
)

beforeEach(() => {
  frame('before', createBaseSolidLayer('#000000'))
})

test.each([
  ['what moves is less sharp in the first frames of a scene', 1, false],
  ['what stands still is sharp at once', 0, true],
])('%s', (_, speed, isSharp) => {
  // The time stands at 1 in every frame, so a difference comes from sharpness and not from
  // movement. Frames one and two are glimpses and equal; with stripes that move, the later ones
  // differ from them.
  const [first, ...frames] = Array.from({ length: 8 }, () => frame('new', stripes(speed)))
  expect(frames[0]).toBe(first)
  expect(frames.at(-1) === first).toBe(isSharp)
  expect(frames.at(-1)).toBe(frames.at(-2))
})

test.each([
  ['a text that comes in with a scene comes a frame later', 0.1, true],
  ['a text that is there stays', 1, false],
])('%s', (_, alpha, isLater) => {
  const still = stripes(0)
  const bare = frame('bare', still)
  // The first frame of 'new' equals the bare one only if the text was held back. The next call is
  // its second frame, and there the text must be seen.
  expect(frame('new', still, alpha) === bare).toBe(isLater)
  expect(frame('new', still, alpha)).not.toBe(bare)
})
