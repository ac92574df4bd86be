import { beforeEach, expect, test } from 'vitest'
import { createSurface } from '#draw/surface'
import type { Layer } from '#model/layer'
import { createBaseSolidLayer } from '#model/layer-factory'
import { nothingShown } from '#model/shown-state'
import { liveWorshipAtStart } from '#model/worship-records'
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
  renderProgramComposite(ctx, W, H, { ...nothingShown(), programScene, liveWorshipState }, 1)
  return ctx.getImageData(0, 0, W, H).data.join()
}

beforeEach(() => {
  frame('before', createBaseSolidLayer('#000000'))
})

test.each([
  ['what moves is less sharp in the first frame of a scene', 1, false],
  ['what stands still is sharp at once', 0, true],
])('%s', (_, speed, isSharp) => {
  const first = frame('new', stripes(speed))
  const second = frame('new', stripes(speed))
  expect(first === second).toBe(isSharp)
  expect(frame('new', stripes(speed))).toBe(second)
})

test.each([
  ['a text that comes in with a scene comes a frame later', 0.1, true],
  ['a text that is there stays', 1, false],
])('%s', (_, alpha, isLater) => {
  const still = stripes(0)
  const bare = frame('bare', still)
  expect(frame('new', still, alpha) === bare).toBe(isLater)
  expect(frame('new', still, alpha)).not.toBe(bare)
})
