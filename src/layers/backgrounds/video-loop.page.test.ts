/*
 * Checks when the video layer shows its clip, its poster, a note or nothing, and how it steers the
 * clip's speed and position. The tests set fields of the shared page object, which the drawing
 * reads, and a hook puts them back after each test. Most then draw again and again until the
 * expected kind of picture appears, because a clip needs time to load.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { runningLoop } from '#draw/looping-video'
import { page } from '#draw/page'
import { createSurface } from '#draw/surface'
import type { Layer } from '#model/scenes/layer'
import { drawAlone, pixelAt } from '#testing/draw-alone'
import { pictureAddress } from '#testing/picture-pixels'
import { recordTestClip } from '#testing/test-clip'
import { videoLoop } from './video-loop'

const poster = pictureAddress('#00ff00', 16, 9)

/**
 * Filled only once the tests start, so read it inside a test body: a table for test.each is built
 * earlier.
 */
let clip = ''
beforeAll(async () => {
  clip = await recordTestClip()
})
afterEach(() =>
  Object.assign(page, {
    hasThumbnails: false,
    sceneTarget: undefined,
    hoveredCard: undefined,
    hasNotes: false,
    loopSource: undefined,
  }),
)

/**
 * Draws once and names the result by its middle pixel: strong red is the clip, strong green the
 * poster, and whatever else was drawn counts as the note.
 */
const seen = (w: number, fields: Partial<Layer>) => {
  const drawn = drawAlone(videoLoop, fields, { w, h: 200 })
  if (!drawn.data.some(Boolean)) return 'nothing'
  const [r = 0, g = 0] = pixelAt(drawn, w / 2, 100)
  return r > 200 ? 'video' : g > 200 ? 'poster' : 'note'
}

test('a thumbnail shows the poster and starts nothing, until the pointer is on it', async () => {
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play')
  const layer = { loopUrl: clip, thumbDataUrl: poster }
  page.hasThumbnails = true
  page.sceneTarget = createSurface(320, 180).canvas
  await vi.waitUntil(() => seen(320, layer) === 'poster')
  expect(play).not.toHaveBeenCalled()

  // Hovering is decided by identity: the card must be the very canvas the scene is drawn to.
  page.hoveredCard = page.sceneTarget
  await vi.waitUntil(() => seen(320, layer) === 'video')
  page.hoveredCard = undefined
  expect(seen(320, layer)).toBe('poster')
})

test('a narrow output runs its videos', async () => {
  // 256 is below the thumbnail limit of 360, but without thumbnails on the page the width does not
  // matter.
  page.sceneTarget = createSurface(256, 1024).canvas
  await vi.waitUntil(() => seen(256, { loopUrl: clip }) === 'video')
})

test('a blurred loop runs in a monitor, though its own frame is small', async () => {
  page.hasThumbnails = true
  // The width of the target, 640, counts here and not the 320 of the layer's own frame.
  page.sceneTarget = createSurface(640, 360).canvas
  await vi.waitUntil(() => seen(320, { loopUrl: clip }) === 'video')
})

test('a loop that starts over keeps its last picture, not its poster', async () => {
  // The fragment gives the same clip an address of its own, since the properties fixed on the
  // video below cannot be taken off again.
  const layer = { loopUrl: `${clip}#again`, thumbDataUrl: poster }
  await vi.waitUntil(() => seen(640, layer) === 'video')
  // A ready state of 1 means that only metadata is there and no picture for the current position.
  Object.defineProperties(runningLoop(layer.loopUrl), { seeking: { value: true }, readyState: { value: 1 } })
  expect(seen(640, layer)).toBe('video')
})

test('the media bank names the clip; without one the operator alone reads a note', async () => {
  page.loopSource = (id) => (id === 'known' ? { url: clip } : undefined)
  await vi.waitUntil(() => seen(640, { loopId: 'known' }) === 'video')
  expect(seen(640, { loopId: 'gone' })).toBe('nothing')
  page.hasNotes = true
  expect(seen(640, { loopId: 'gone' })).toBe('note')
})

test.each([
  ['speed', { speed: 9 }, 5, { playbackRate: 4, currentTime: 5 }],
  ['no speed', { speed: 0 }, 5, { playbackRate: 1, currentTime: 5 }],
  ['a part that begins later', { trimIn: 0.6 }, 5, { playbackRate: 1, currentTime: 6 }],
  ['a part that ended', { trimOut: 0.4 }, 5, { playbackRate: 1, currentTime: 0 }],
  ['a part without length', { trimIn: 0.6, trimOut: 0.6 }, 5, { playbackRate: 1, currentTime: 5 }],
])('the layer steers its clip: %s', (name, fields, currentTime, expected) => {
  const address = `data:video/webm,${name}`
  const video = runningLoop(address)
  for (const [key, value] of Object.entries({ readyState: 4, duration: 10, seeking: false, currentTime })) {
    // Own properties hide the element's getters, so this address needs no playable video. They are
    // writable because seeking assigns the current time.
    Object.defineProperty(video, key, { value, writable: true })
  }
  drawAlone(videoLoop, { loopUrl: address, ...fields }, { w: 640, h: 360 })
  expect(video).toMatchObject(expected)
})
