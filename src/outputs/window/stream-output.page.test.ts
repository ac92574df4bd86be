/*
 * Draws the stream into a canvas of 320 by 180 and judges it by its pixels. The scene is plain
 * blue and the media are plain green, so the green share tells how much of the stream a medium
 * fills. Tests set the modes on a fresh state; each measurement first moves the fades on by the
 * time it is given, then draws.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { createSurface } from '#draw/surface'
import { nothingShown } from '#model/desk/shown-state'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { stepFades } from '#program/fades'
import { beginFrame } from '#program/frame-pictures'
import type { MediaFitSettings } from '#scene/media-fit'
import { type MediaOnAir, nothingPlays } from './media-on-air'
import { streamOutput } from './stream-output'

const [W, H] = [320, 180]
const green = createSurface(W, H)
green.ctx.fillStyle = '#00ff00'
green.ctx.fillRect(0, 0, W, H)

let live: ReturnType<typeof nothingShown>
let media: MediaOnAir

beforeEach(() => {
  live = nothingShown()
  live.programScene = { id: 'blue', name: '', layers: [createBaseSolidLayer('#0000ff')] }
  live.streamTextThemes = [{ id: 'sth_1', name: '', bgMaskMode: 'full' }]
  live.streamOutputConfig = { ...live.streamOutputConfig, bugEnabled: false, streamRoutingUseGlobalFade: true }
  media = nothingPlays()
})
// Begins a new frame, so that no picture shared within the last one reaches the next test.
afterEach(beginFrame)

const show = (picture: 'image' | 'slide', placement: MediaFitSettings = {}) => {
  // The same still as newest and shown stands for a picture that has finished loading.
  const still = { address: 'green', placement, image: green.canvas as unknown as HTMLImageElement }
  media[picture] = { newest: still, shown: still }
}

/** How much of the picture is green, 0 to 1. */
const greenPart = (elapsed = 16) => {
  stepFades(live, elapsed, elapsed)
  const { ctx } = createSurface(W, H)
  streamOutput.draw(ctx, W, H, { live, media, isTold: true }, 0)
  const { data } = ctx.getImageData(0, 0, W, H)
  let count = 0
  for (let i = 0; i < data.length; i += 4) if ((data[i + 1] ?? 0) > 200) count++
  return count / (W * H)
}

test('logo, blackout and colours of the hall never reach the stream', () => {
  Object.assign(live, { isBlackout: true, blackoutAlpha: 1, isLogoMode: true, logoModeAlpha: 1, showTestCard: true })
  live.outputColor = { opacity: 0, brightness: 0, contrast: 0, hue: 0 }
  const { ctx } = createSurface(W, H)
  streamOutput.draw(ctx, W, H, { live, media, isTold: true }, 0)
  // The pixel in the middle is the scene's opaque blue, which a blackout or an opacity of 0 would
  // change.
  expect([...ctx.getImageData(W / 2, H / 2, 1, 1).data]).toEqual([0, 0, 255, 255])
})

test('media shrink into the small window in the time of a transition, also when the mode changes on the way', () => {
  show('image')
  expect(greenPart()).toBe(1)
  live.streamOutputConfig = { ...live.streamOutputConfig, mediaStreamMode: 'pip' }
  // The first value is taken with no time gone, the other four after 200 ms each, 800 ms in all.
  // Sorting them downwards must change nothing, so the picture never grows on the way.
  const onTheWay = [greenPart(0), greenPart(200), greenPart(200), greenPart(200), greenPart(200)]
  expect(onTheWay).toEqual(onTheWay.toSorted((a, b) => b - a))
  const small = greenPart()
  expect(small).toBeGreaterThan(0.02)
  expect(small).toBeLessThan(0.3)

  live.streamOutputConfig = { ...live.streamOutputConfig, mediaStreamMode: 'full' }
  greenPart(0)
  greenPart(400)
  live.streamOutputConfig = { ...live.streamOutputConfig, mediaStreamMode: 'pip' }
  expect(greenPart(0)).toBe(1)
  expect(greenPart(800)).toBeCloseTo(small, 2)
})

test('a window that opens never shows people at home what is for the hall alone', () => {
  show('image')
  live.streamOutputConfig = { ...live.streamOutputConfig, mediaStreamMode: 'main_only' }
  expect(greenPart(Infinity)).toBe(0)
})

test('a carousel goes by its own mode, and a deck for the hall alone goes at once', () => {
  show('image', { isAnnouncement: true })
  live.streamOutputConfig = { ...live.streamOutputConfig, mediaStreamMode: 'main_only' }
  // The announcement goes by the carousel's mode, so the media mode for the hall alone doesn't
  // hide it.
  expect(greenPart(1000)).toBe(1)
  live.streamOutputConfig = { ...live.streamOutputConfig, carouselStreamMode: 'main_only' }
  greenPart(0)
  expect(greenPart(1000)).toBe(0)

  show('slide')
  expect(greenPart()).toBe(1)
  live.streamOutputConfig = { ...live.streamOutputConfig, presStreamMode: 'main_only' }
  // No time has gone, yet the slide is away, whereas the carousel above is given 1000 ms to leave.
  expect(greenPart(0)).toBe(0)
})

test('a wall of two projectors does not squeeze the stream', () => {
  Object.assign(live, { masterWidth: 3240, masterHeight: 1080 })
  const [w, h] = streamOutput.size?.(live) ?? []
  // The master is 3 to 1 here, while the stream has to keep the window's own shape.
  expect(Number(w) / Number(h)).toBeCloseTo(innerWidth / innerHeight, 1)
})

test('a notice reaches people at home as its monitor shows it', () => {
  const { ticker } = live.mainNoticesState
  live.mainNoticesState = { ...live.mainNoticesState, ticker: { ...ticker, visible: true, bgColor: '#00ff00' } }
  // With no time gone the notice has not come in yet; 1000 ms later its green background counts.
  expect(greenPart(0)).toBe(0)
  expect(greenPart(1000)).toBeGreaterThan(0.02)
})
