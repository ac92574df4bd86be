/*
 * Runs an output window in a real page: each test tells it messages as the console would, lets
 * frames pass and looks at the colour that is seen. The scene is blue, so blue means that nothing
 * lies over it, and the media are mostly red or green to tell them apart. What loads takes real
 * time, so tests either wait for a colour or collect the frames until it comes; where a fade or a
 * jump is measured, the clock is replaced. The tests share one window state, onAir, and reach
 * through it for the video element itself.
 */
import { expect, test, vi } from 'vitest'
import { videoPicture } from '#draw/video-picture'
import { chance } from '#model/basics/chance'
import type { AudioSync, LiveSyncMessage, VideoOnAir } from '#model/desk/messages'
import type { ShownState } from '#model/desk/shown-state'
import { livePresentationAtStart } from '#model/media/media-records'
import { noLogo } from '#model/scenes/logo-source'
import { black, blue, green, H, happens, onAir, red, seenAfter, solid, tell, update, W } from '#testing/output-window'
import { pictureAddress } from '#testing/picture-pixels'
import { recordTestClip } from '#testing/test-clip'
import { awaitFirstPicture } from './first-picture'

/**
 * Paused unless a test says otherwise, so that the position told stands still while files load.
 * The clock is read at each call, so a test that replaces it has its own time in the message too.
 */
const video = (changes: Partial<VideoOnAir>): VideoOnAir => ({
  type: 'VIDEO_SYNC',
  active: true,
  name: '',
  url: '',
  currentTime: 0,
  toldAt: chance.monotonic(),
  launchedAt: 0,
  duration: 10,
  effectiveDur: 10,
  elapsedSec: 0,
  remSec: 10,
  progressPct: 0,
  paused: true,
  audioEnabled: false,
  loopItem: false,
  speed: 1,
  scale: 1,
  scaleX: 1,
  scaleY: 1,
  rot: 0,
  posX: 0,
  posY: 0,
  fitMode: 'cover',
  visualEnabled: true,
  vuLevel: 0,
  ...changes,
})

test('a track that wants the hall dark darkens it until it stops', async () => {
  await tell(update({}))
  // The cast lets these few fields pass for a full message.
  const track = { type: 'AUDIO_SYNC', active: true, name: 'Silencio', visualEnabled: true } as AudioSync
  await tell(track)
  expect(seenAfter(16)).toEqual(black)
  await tell({ type: 'AUDIO_SYNC', active: false })
  expect(seenAfter(16)).toEqual(blue)
})

/**
 * A picture is placed by the same fields as a video. The type has to come after the spread, or it
 * would stay VIDEO_SYNC.
 */
const image = (url: string) => ({ ...video({ url }), type: 'IMAGE_SYNC' }) as LiveSyncMessage

/** The colours that are seen until this one is. */
async function seenUntil(last: number[]): Promise<string[]> {
  // A set keeps the order in which colours first came, so the result reads as a sequence. A colour
  // that never comes leaves the loop running until the test times out.
  const seen = new Set<string>()
  while (!seen.has(String(last))) {
    seen.add(String(seenAfter(16)))
    // Hands the thread back to the browser between frames; without this no picture could finish
    // loading.
    await new Promise((resolve) => setTimeout(resolve))
  }
  return [...seen]
}

test('a window that opens is dark until it has what lies over the scene, but not for long', async () => {
  const isLit = awaitFirstPicture(onAir)
  // Before the console has told anything, time does not count, not even 5000 at once.
  expect(isLit(5000)).toBe(false)
  await tell(update({}), image(pictureAddress('#ff0000', 2800, 1575)))
  // Each step of 100 counts as 50 only. After the first, 50 is not yet more than 50; after the
  // second, 100 would do, but the large picture is still awaited.
  expect([isLit(100), isLit(100)]).toEqual([false, false])
  // Steps of 1 can't add up to the longest wait here, so it is the arrived picture that lights the
  // window.
  await vi.waitFor(() => expect(isLit(1)).toBe(true))
  expect(seenAfter(16)).toEqual(red)
  const isLitWithoutFile = awaitFirstPicture(onAir)
  await tell(video({ url: 'live://1', isLiveStream: true }))
  // No still follows for this camera, so only time can light the window. Step 10 stands at 11
  // times 50, which is 550; step 64 at 65 times 50, which is 3250 and past the limit of 3000.
  const steps = Array.from({ length: 65 }, () => isLitWithoutFile(5000))
  expect([steps[10], steps[64]]).toEqual([false, true])
})

test('a window that opens under a logo is dark until its video has loaded', async () => {
  const isLit = awaitFirstPicture(onAir)
  const url = await recordTestClip()
  await tell(update({ isLogoMode: true, logoSource: { ...noLogo(), type: 'video', url } }))
  // The second step is past the 50 in which the console tells the rest, so what keeps it dark is
  // the logo that does not cover yet.
  expect([isLit(100), isLit(100)]).toEqual([false, false])
  await vi.waitFor(() => expect(isLit(1)).toBe(true))
  expect(seenAfter(16)[0]).toBeGreaterThan(200)
})

test('a picture stays until the next one has arrived, and goes at once', async () => {
  await tell(update({}), image(pictureAddress('#ff0000', W, H)))
  await vi.waitFor(() => expect(seenAfter(16)).toEqual(red))
  await tell(image(pictureAddress('#00ff00', 2800, 1575)))
  // Just these two, in this order: neither the blue scene nor black came between them.
  expect(await seenUntil(green)).toEqual([String(red), String(green)])
  await tell({ type: 'IMAGE_SYNC', active: false })
  // Taking a picture away waits for nothing: the very next frame shows the scene.
  expect(seenAfter(16)).toEqual(blue)
})

test('the scene does not flash up while one medium gives way to another', async () => {
  const clip = video({ url: await recordTestClip() })
  const camera = video({ isLiveStream: true, url: 'live://1' })
  const still: LiveSyncMessage = {
    type: 'LIVE_FRAME_SYNC',
    active: true,
    name: '',
    frameUrl: pictureAddress('#00ff00', 640, 360, 'image/jpeg'),
  }
  const deck = { ...livePresentationAtStart(), active: true, curSlideUrl: pictureAddress('#00ff00', 2800, 1575) }
  const slide: LiveSyncMessage = { type: 'PRES_SYNC', state: deck }
  const noSlide: LiveSyncMessage = { type: 'PRES_SYNC', state: { ...deck, closing: true } }
  const noPicture: LiveSyncMessage = { type: 'IMAGE_SYNC', active: false }
  const noVideo: LiveSyncMessage = { type: 'VIDEO_SYNC', active: false }
  const noStill: LiveSyncMessage = { type: 'LIVE_FRAME_SYNC', active: false }
  const large = image(pictureAddress('#00ff00', 2800, 1575))

  await tell(update({}), image(pictureAddress('#00ff00', W, H)))
  await vi.waitFor(() => expect(seenAfter(16)).toEqual(green))
  // The clip is red, all others are green, the scene below is blue.
  for (const [next, before] of [
    [clip, noPicture],
    [slide, noVideo],
    [clip, noSlide],
    [large, noVideo],
    [slide, noPicture],
    [camera, noSlide],
    [clip, noStill],
    [camera, noPicture],
  ] as const) {
    // The rows build on each other, so their order counts: mostly the second message ends what the
    // row above put on, and between clip and camera the new VIDEO_SYNC itself replaces the old
    // one. The new medium is told first, its forerunner ended after it.
    await tell(next, before)
    // The first frame comes before the new medium can have loaded: here the scene would flash up.
    const seen = [seenAfter(16)]
    // The still is held back until one frame has been seen, so the camera too begins without a
    // picture.
    if (next === camera) await tell(still)
    // The channel that tells that the new medium is there: red for the clip, green for all others.
    const has = next === clip ? 0 : 1
    while ((seen.at(-1)?.[has] ?? 0) < 120) {
      await new Promise((resolve) => setTimeout(resolve))
      seen.push(seenAfter(16))
    }
    expect(Math.max(...seen.map(([, , blue = 0]) => blue))).toBeLessThan(100)
  }
})

test.each([
  ['blackout', { isBlackout: true }],
  ['logo', { isLogoMode: true, logoSource: { ...noLogo(), type: 'preset', scene: solid('black', '#000000') } }],
] as const)('the scene does not flash up when a clip or picture ends a %s', async (_, cover) => {
  const covered = update({ ...cover, transitionType: 'cut' })
  // Only the two flags change. The logo keeps its source, and the cut makes the cover go without a
  // fade.
  const uncovered = { ...covered, isBlackout: false, isLogoMode: false }
  for (const [next, before, has] of [
    [video({ url: await recordTestClip() }), { type: 'IMAGE_SYNC', active: false }, 0],
    [image(pictureAddress('#00ff00', 2800, 1575)), { type: 'VIDEO_SYNC', active: false }, 1],
  ] as const) {
    await tell(before, covered)
    expect(seenAfter(16)).toEqual(black)
    await tell(next, uncovered)
    // Steps of 1 use up little of the time after which, as the end of this test shows, the hall is
    // kept dark no longer.
    const seen = [seenAfter(1)]
    while ((seen.at(-1)?.[has] ?? 0) < 120) {
      await new Promise((resolve) => setTimeout(resolve))
      seen.push(seenAfter(1))
    }
    expect(Math.max(...seen.map(([, , blue = 0]) => blue))).toBeLessThan(100)
  }
  // What never loads must not keep the hall dark.
  await tell(video({ isLiveStream: true, url: 'live://1' }), covered)
  // One frame under the cover, with the camera told and no still of it there.
  seenAfter(16)
  await tell(uncovered)
  expect(seenAfter(16)).toEqual(black)
  // The wait for a picture runs out in this step, and the next frame shows something other than
  // black.
  seenAfter(1000)
  expect(seenAfter(16)).not.toEqual(black)
})

test.each<[string, Partial<ShownState>]>([
  ['blackout', { isBlackout: true }],
  ['logo', { isLogoMode: true, logoSource: { ...noLogo(), type: 'preset', scene: solid('black', '#000000') } }],
])('the scene does not flash up while a %s comes over what it ends', async (_, cover) => {
  const covered = update({ ...cover, transitionDuration: 200 })
  const uncovered = { ...covered, isBlackout: false, isLogoMode: false }
  const deck = { ...livePresentationAtStart(), active: true, curSlideUrl: pictureAddress('#ff0000', W, H) }
  for (const [shown, ended] of [
    [image(pictureAddress('#ff0000', W, H)), { type: 'IMAGE_SYNC', active: false }],
    [
      { type: 'PRES_SYNC', state: deck },
      { type: 'PRES_SYNC', state: { ...deck, closing: true } },
    ],
  ] satisfies LiveSyncMessage[][]) {
    await tell(uncovered, shown)
    // Frames of 100 also bring the uncovering to its end, which takes 200 like the covering.
    await vi.waitFor(() => expect(seenAfter(100)).toEqual(red))
    // Cover and end arrive together. What is ended has to stay under the cover until that is
    // closed.
    await tell(covered, ended)
    // Halfway through the 200, red has sunk to about half. Any blue would be the scene shining
    // through.
    const [half, , below] = seenAfter(100)
    expect(half).toBeGreaterThan(120)
    expect(below).toBe(0)
    expect(seenAfter(100)).toEqual(black)
    await tell(uncovered)
    // Halfway into the uncovering no red comes back: what was ended under the cover is really
    // gone.
    expect(seenAfter(100)[0]).toBe(0)
  }
})

test.each([
  ['a picture stands on black', false, black],
  ['a pinned one leaves what is around it', true, blue],
])('%s', async (_, isSeeThrough, around) => {
  // A square that is contained leaves a strip free at either side of a wider output. The second
  // look, at 0.02, falls into such a strip.
  const shape = { ...video({ url: pictureAddress('#ff0000', H, H) }), fitMode: 'contain', isSeeThrough }
  await tell(update({}), { ...shape, type: 'IMAGE_SYNC' } as LiveSyncMessage)
  await vi.waitFor(() => expect(seenAfter(16)).toEqual(red))
  expect(seenAfter(16, 0.02)).toEqual(around)
})

/**
 * It has a shape of 16 to 9 but no size in pixels, so it takes another way to the screen than a
 * photo does.
 */
const redDrawing = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 16 9"><path fill="red" d="M0 0h16v9H0z"/></svg>')}`

test.each([
  ['photo', pictureAddress('#ff0000', W, H)],
  ['drawing', redDrawing],
])('a slide shows until its deck closes: a %s', async (_, curSlideUrl) => {
  const state = { ...livePresentationAtStart(), active: true, curSlideUrl }
  await tell(update({}), { type: 'PRES_SYNC', state })
  await vi.waitFor(() => expect(seenAfter(16)).toEqual(red))
  // The deck is still active and still names its slide; closing alone has to take it down, and at
  // once.
  await tell({ type: 'PRES_SYNC', state: { ...state, closing: true } })
  expect(seenAfter(16)).toEqual(blue)
})

test('a pinned picture lies over the slides, as on the monitors', async () => {
  const pinned = { ...video({ url: pictureAddress('#ff0000', H, H) }), fitMode: 'contain', isSeeThrough: true }
  const state = { ...livePresentationAtStart(), active: true, curSlideUrl: pictureAddress('#00ff00', W, H) }
  // The picture is told before the slide and yet lies above it: the order of the layers does not
  // follow from the order of the messages.
  await tell(update({}), { ...pinned, type: 'IMAGE_SYNC' } as LiveSyncMessage, { type: 'PRES_SYNC', state })
  await vi.waitFor(() => expect(seenAfter(16, 0.02)).toEqual(green))
  await vi.waitFor(() => expect(seenAfter(16)).toEqual(red))
})

test('a camera shows its latest still, also while it fades out or the next video loads', async () => {
  const camera = video({ isLiveStream: true, url: 'live://1' })
  const still = (colour: string): LiveSyncMessage => {
    const frameUrl = pictureAddress(colour, 640, 360, 'image/jpeg')
    return { type: 'LIVE_FRAME_SYNC', active: true, name: '', frameUrl }
  }
  const noStill: LiveSyncMessage = { type: 'LIVE_FRAME_SYNC', active: false }
  await tell(update({}), camera, still('#00ff00'))
  // JPEG does not give colours back exactly, so one channel is held against a limit instead of the
  // whole colour against green.
  await vi.waitFor(() => expect(seenAfter(16)[1]).toBeGreaterThan(200))
  await tell(still('#ff0000'))
  await vi.waitFor(() => expect(seenAfter(16)[0]).toBeGreaterThan(200))
  // The camera's picture comes from the stills alone; its address must not be loaded as if it were
  // a film.
  expect(onAir.media.player.url).toBe('')

  // This film does not get to a picture here, so the last still has to bridge the gap although the
  // stills have ended.
  await tell(video({ url: 'loading.webm' }), noStill)
  expect(seenAfter(16)[0]).toBeGreaterThan(200)
  await tell(camera)
  const { frameBefore } = onAir.media.player
  expect(frameBefore).toBeDefined()
  await tell(camera, still('#ff0000'))
  // The same object, not an equal one: telling the camera again must not replace the picture that
  // is kept for the gap.
  expect(onAir.media.player.frameBefore).toBe(frameBefore)
  await vi.waitFor(() => expect(seenAfter(16)[0]).toBeGreaterThan(200))
  // After 16 of 5000 the fade has hardly begun, so the last still must be there nearly in full.
  await tell({ type: 'VIDEO_SYNC', active: false, fadeOutMs: 5000 }, noStill)
  expect(seenAfter(16)[0]).toBeGreaterThan(200)
  // Without a fadeOutMs the camera goes at once, even out of a fade that is under way.
  await tell({ type: 'VIDEO_SYNC', active: false })
  expect(seenAfter(16)).toEqual(blue)
})

test('a video follows the console and fades out in its time', async () => {
  const url = await recordTestClip()
  const { element } = onAir.media.player
  // Listening begins before the message is sent, or the event could be over before anyone waits
  // for it.
  const hasLoaded = happens(element, 'loadeddata')
  await tell(update({}), video({ url }))
  await hasLoaded
  await vi.waitFor(() => expect(seenAfter(16)[0]).toBeGreaterThan(200))

  const jumps = vi.spyOn(element, 'currentTime', 'set')
  // Being 0.3 seconds apart is put up with, as each jump would disturb the picture; 0.4 is too
  // much and leads to exactly one jump.
  await tell(video({ url, currentTime: element.currentTime + 0.3 }))
  expect(jumps).not.toHaveBeenCalled()
  const hasArrived = happens(element, 'seeked')
  await tell(video({ url, currentTime: element.currentTime + 0.4 }))
  expect(jumps).toHaveBeenCalledOnce()
  // While the jump is under way, the picture must not give way to the scene.
  expect(seenAfter(16)[0]).toBeGreaterThan(200)
  await hasArrived

  let now = 1000
  vi.spyOn(chance, 'monotonic').mockImplementation(() => now)
  await tell({ type: 'VIDEO_SYNC', active: false, fadeOutMs: 1200 })
  now += 600
  // Half of 1200 has gone by, so half of 255 is left. The precision of -1 allows for a difference
  // of up to 5.
  expect(seenAfter(16)[0]).toBeCloseTo(127, -1)
  // Told again in the middle of its fade, the video is back in full at once.
  await tell(video({ url, currentTime: element.currentTime }))
  expect(seenAfter(16)[0]).toBeGreaterThan(200)
  const rests = vi.spyOn(element, 'pause')
  await tell({ type: 'VIDEO_SYNC', active: false, fadeOutMs: 1200 })
  // The element must run on through the fade; it is paused only by the frame that finds the 1200
  // gone by.
  expect(rests).not.toHaveBeenCalled()
  now += 1200
  expect(seenAfter(16)).toEqual(blue)
  expect(rests).toHaveBeenCalledOnce()
})

test('a video that is launched again never shows where it stood before', async () => {
  const clip = video({ url: await recordTestClip(), launchedAt: 1 })
  await tell(update({}), clip)
  await vi.waitFor(() => expect(seenAfter(16)[0]).toBeGreaterThan(200))
  await tell({ type: 'VIDEO_SYNC', active: false })
  expect(seenAfter(16)).toEqual(blue)
  await tell({ ...clip, launchedAt: 2 })
  // The address is the same, but launchedAt is new: the element may still hold its old picture,
  // and the scene is to be seen rather than that.
  expect(seenAfter(16)).toEqual(blue)
  await vi.waitFor(() => expect(seenAfter(16)[0]).toBeGreaterThan(200))
})

test.each([
  ['is there with the first word of it', 0, 255],
  ['never shows what the operator has cut off since', 5, 0],
])('a film that was loaded ahead %s', async (_, currentTime, redness) => {
  // The start of loading is spread by chance over 1500 ms; a chance of 0 makes it begin without
  // that delay.
  vi.spyOn(chance, 'random').mockReturnValue(0)
  const url = await recordTestClip()
  await tell(update({}), { type: 'VIDEO_AHEAD', url, trimIn: 0 })
  const { element } = onAir.media.filmAhead.player
  await vi.waitUntil(() => videoPicture(element))
  // Loaded is not on air: the film ahead must not be seen yet.
  expect(seenAfter(16)).toEqual(blue)
  // With trimIn and elapsedSec at 0, the film has to begin at currentTime. 0 fits and the loaded
  // player is taken; 5 is more than 0.1 away, so another one has to load and the first frame has
  // no red.
  await tell(video({ url, launchedAt: 1, currentTime }))
  expect(seenAfter(16)[0]).toBeCloseTo(redness, -1)
})

test('a running video finishes its jump, and aims further ahead the longer that takes', async () => {
  const { element } = onAir.media.player
  // The file does not exist, so playing, seeking and position are all played by the test; the
  // position keeps whatever the window last asked for.
  vi.spyOn(element, 'play').mockResolvedValue()
  const isSeeking = vi.spyOn(element, 'seeking', 'get').mockReturnValue(false)
  let position = 0
  vi.spyOn(element, 'currentTime', 'get').mockImplementation(() => position)
  vi.spyOn(element, 'currentTime', 'set').mockImplementation((to) => {
    position = to
  })
  let now = 1000
  vi.spyOn(chance, 'monotonic').mockImplementation(() => now)
  const at = (currentTime: number) => tell(video({ url: 'slow.webm', currentTime, paused: false }))

  await at(60)
  isSeeking.mockReturnValue(true)
  element.dispatchEvent(new Event('seeking'))
  // The jump that began at 1000 lasts 2000 ms. The two messages in between must not start another,
  // or a slow machine would never arrive.
  now += 2000
  await at(61)
  await at(62)
  expect(position).toBeCloseTo(60, 0)
  isSeeking.mockReturnValue(false)
  element.dispatchEvent(new Event('seeked'))
  await at(62.1)
  // The last jump took 2 seconds, so the next one aims that much ahead: 62.1 and 2 make 64.1.
  expect(position).toBeCloseTo(64.1, 0)
})

test('a video that ends before the console has told so stays on its last frame', async () => {
  const url = await recordTestClip()
  const { element } = onAir.media.player
  const hasEnded = happens(element, 'ended')
  await tell(video({ url, paused: false }))
  await hasEnded
  const end = element.currentTime
  // The console is 0.1 behind and still says that the video runs. Calling play on an ended element
  // would start it from the beginning, so both the end and the position are checked.
  await tell(video({ url, currentTime: end - 0.1, paused: false }))
  expect(element).toMatchObject({ ended: true, currentTime: end })
})

test('a video that breaks off stays on its last picture', async () => {
  const { element } = onAir.media.player
  await tell(update({}), video({ url: await recordTestClip() }))
  await vi.waitFor(() => expect(seenAfter(16)[0]).toBeGreaterThan(200))
  // Only the error is feigned, after a picture has been seen: the element reports that it can't
  // decode, and its last picture has to stay.
  vi.spyOn(element, 'error', 'get').mockReturnValue({ code: MediaError.MEDIA_ERR_DECODE } as MediaError)
  expect(seenAfter(16)[0]).toBeGreaterThan(200)
})
