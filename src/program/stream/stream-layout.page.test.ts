/*
 * Follows media through changes of stream mode by painting them plain red and measuring where the
 * red ends up and how opaque it is. Time passes only through the steps that the tests make, so
 * each moment of a transition can be looked at exactly.
 */
import { expect, test } from 'vitest'
import { createSurface } from '#draw/surface'
import { nothingShown, type ShownState } from '#model/desk/shown-state'
import type { StreamMode } from '#model/stream/stream-records'
import { paintedBounds, pixelAt } from '#testing/draw-alone'
import type { PaintAt } from '../moves'
import { drawVisualInStreamMode, stepStreamModes } from './stream-layout'

const [W, H] = [1280, 720]
/**
 * Fills whatever area it is given, so the edges of the red are the edges of that area.
 */
const red: PaintAt = (ctx, w, h) => {
  ctx.fillStyle = '#ff0000'
  ctx.fillRect(0, 0, w, h)
}

/** The edges of the media without their border, and how much of them is to be seen. */
function seen(live: ShownState) {
  const { ctx } = createSurface(W, H)
  live.streamOutputConfig = { ...live.streamOutputConfig, presPipBorderW: 0 }
  drawVisualInStreamMode(ctx, W, H, live, 'media', red)
  const picture = ctx.getImageData(0, 0, W, H)
  // Pixels are read without their opacity multiplied in, so half-faded red still counts as 255 and
  // keeps its edges.
  const [left = 0, top = 0, right = 0, bottom = 0] = paintedBounds(picture, (r) => r > 127)
  const opacity = (pixelAt(picture, (left + right) / 2, (top + bottom) / 2)[3] ?? 0) / 255
  return { left, top, right, bottom, opacity }
}

const full = { left: 0, top: 0, right: 1280, bottom: 720, opacity: 1 }
const window = { left: 678, top: 51, right: 1216, bottom: 353, opacity: 1 }

function changeMode(live: ShownState, mediaStreamMode: StreamMode): void {
  live.streamOutputConfig = { ...live.streamOutputConfig, mediaStreamMode }
  // A step of 0 starts the transition without moving it on; where it has no duration, the same
  // step also ends it.
  stepStreamModes(live, 0)
}

test('media shrink into their window in the time of the program’s transition', () => {
  const live = { ...nothingShown(), transitionDuration: 400 }
  expect(seen(live)).toEqual(full)
  changeMode(live, 'pip')
  expect(seen(live)).toMatchObject({ left: 0, right: 1280 })
  // 200 of 400 ms is half the way: the left edge goes from 0 to 678 and is near 339, the right
  // from 1280 to 1216 and is near 1248.
  stepStreamModes(live, 200)
  const halfWay = seen(live)
  expect(Math.abs(halfWay.left - 339)).toBeLessThan(4)
  expect(Math.abs(halfWay.right - 1248)).toBeLessThan(4)
  stepStreamModes(live, 200)
  expect(seen(live)).toEqual(window)
})

test('a change half-way starts from the mode that was next', () => {
  const live = { ...nothingShown(), transitionDuration: 400 }
  changeMode(live, 'pip')
  stepStreamModes(live, 100)
  changeMode(live, 'main_only')
  // At a quarter of the way the new change begins from 'pip', so the window is at once in its
  // final place. It then fades there without moving, to half after 200 ms and to nothing after
  // 400.
  expect(seen(live)).toEqual(window)
  stepStreamModes(live, 200)
  expect(seen(live).opacity).toBeCloseTo(0.5, 1)
  stepStreamModes(live, 200)
  expect(seen(live).opacity).toBe(0)
})

// A duration of 0 or less sets the progress to 1 in the very step that notices the change, so no
// time has to pass.
test.each<[string, Partial<ShownState['streamOutputConfig']>]>([
  ['follows a cut', {}],
  ['has no time of its own', { streamRoutingUseGlobalFade: false, streamRoutingFadeMs: -50 }],
])('a mode that %s changes at once', (_, config) => {
  const live = { ...nothingShown(), transitionType: 'cut' as const }
  Object.assign(live.streamOutputConfig, config)
  changeMode(live, 'pip')
  expect(seen(live)).toEqual(window)
})
