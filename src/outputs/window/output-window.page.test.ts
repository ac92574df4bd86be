import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { videoPicture } from '#draw/video-picture'
import { snapshotOf } from '#live/windows/live-sync'
import { chance } from '#model/basics/chance'
import { type AudioSync, LIVE_SYNC_CHANNEL, type LiveSyncMessage, type VideoOnAir } from '#model/desk/messages'
import { nothingShown, type ShownState } from '#model/desk/shown-state'
import { livePresentationAtStart } from '#model/media/media-records'
import { nothingOnAir } from '#model/media/program-media'
import { countdownSeconds } from '#model/scenes/countdown'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { noLogo } from '#model/scenes/logo-source'
import type { OutputScreen } from '#model/screens/output-records'
import { DEFAULT_WORSHIP_THEMES } from '#model/songs/default-text-themes'
import type { WorshipTheme } from '#model/songs/text-theme'
import { liveWorshipAtStart } from '#model/songs/worship-records'
import { beginFrame } from '#program/frame-pictures'
import { drawMainScreenLiveNotices } from '#program/notices/notices'
import { renderLiveWorshipSlide } from '#program/slide-text/live-slide'
import { recordTestClip } from '#testing/test-clip'
import { awaitFirstPicture } from './first-picture'
import { followConsole, listen, type OnAir } from './follow-console'
import { drawMasterOutput } from './master-output'
import { stepMedia } from './media-on-air'
import { createFades } from './run-window'
import { drawScreenOutput } from './screen-output'

vi.mock('#program/notices/notices', { spy: true })
vi.mock('#program/slide-text/live-slide', { spy: true })

const [W, H] = [160, 90]
const red = [255, 0, 0]
const green = [0, 255, 0]
const blue = [0, 0, 255]
const black = [0, 0, 0]

/** The console's end of the channel. */
const desk = new BroadcastChannel(LIVE_SYNC_CHANNEL)
const heard: LiveSyncMessage[] = []
desk.onmessage = ({ data }) => heard.push(data)
afterAll(() => desk.close())

/** The window's end. */
let line: Worker
let onAir: OnAir
let fade: (elapsed: number) => void
beforeEach(async () => {
  heard.length = 0
  line = listen()
  onAir = followConsole(line)
  fade = createFades(onAir)
  await vi.waitFor(() => expect(heard).toEqual([{ type: 'REQUEST_FULL_SYNC' }]), 20_000)
})
afterEach(() => {
  line.terminate()
  onAir.media.player.element.src = ''
  vi.resetAllMocks()
  vi.restoreAllMocks()
})

const happens = (target: EventTarget, event: string) =>
  new Promise((resolve) => target.addEventListener(event, resolve, { once: true }))

/** Answers when the window has taken in every message. */
const tell = async (...messages: LiveSyncMessage[]) => {
  for (const message of messages) {
    const isTaken = happens(line, 'message')
    desk.postMessage(message)
    await isTaken
  }
}

const solid = (id: string, colour: string) => ({ id, name: id, layers: [createBaseSolidLayer(colour)] })
const presets = [
  { ...solid('green', ''), isOverlay: true, layers: [{ ...createBaseSolidLayer('#00ff00'), isBase: false }] },
]
const update = (changes: Partial<ShownState>) =>
  snapshotOf({ ...nothingOnAir(), presets, programScene: solid('blue', '#0000ff'), ...changes })

/** The colour at a place of the window, its middle as a rule, after so many milliseconds. */
const seenAfter = (elapsed: number, x = 0.5, y = 0.5): number[] => {
  fade(elapsed)
  stepMedia(onAir.media)
  beginFrame()
  const { ctx } = createSurface(W, H)
  drawMasterOutput(ctx, W, H, onAir, 0)
  return [...ctx.getImageData(x * W, y * H, 1, 1).data.slice(0, 3)]
}

const picture = (colour: string, w = W, h = H, type = 'image/png') => {
  const { canvas, ctx } = createSurface(w, h)
  ctx.fillStyle = colour
  ctx.fillRect(0, 0, w, h)
  return canvas.toDataURL(type)
}

const video = (changes: Partial<VideoOnAir>): VideoOnAir => ({
  type: 'VIDEO_SYNC',
  active: true,
  name: '',
  url: '',
  currentTime: 0,
  toldAt: Date.now(),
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

test('it asks once, is black until it knows more, and then shows the program', async () => {
  expect(seenAfter(16)).toEqual(black)
  await tell(update({}))
  expect(seenAfter(16)).toEqual(blue)
})

test.each<[string, Partial<ShownState>, number[], number[]]>([
  ['a new scene shows at once', { programScene: solid('red', '#ff0000') }, red, red],
  ['an overlay shows at once', { activeOverlayIds: ['green', 'gone'] }, green, green],
  ['unless all are switched off', { activeOverlayIds: ['green'], masterOverlaysEnabled: false }, blue, blue],
  ['blackout fades', { isBlackout: true }, [0, 0, 128], black],
  ['and cuts with a cut', { isBlackout: true, transitionType: 'cut', transitionDuration: 0 }, black, black],
  [
    'it is black whatever the calibration',
    { isBlackout: true, outputColor: { opacity: 0.5, brightness: 100, contrast: 50, hue: 0 } },
    [16, 16, 48],
    black,
  ],
  [
    'the logo fades, also after a push',
    {
      isLogoMode: true,
      transitionType: 'push',
      logoSource: { ...noLogo(), type: 'preset', scene: solid('red', '#ff0000') },
    },
    [128, 0, 128],
    red,
  ],
  [
    'a logo that is still loading hides the program',
    { isLogoMode: true, logoSource: { ...noLogo(), type: 'image', url: 'missing.png' } },
    [3, 3, 131],
    [5, 5, 7],
  ],
  [
    'screens of this bus may miss the program',
    { busRouting: { program: { LED: false }, media: {}, overlays: {} } },
    black,
    black,
  ],
  [
    'output opacity dims',
    { outputColor: { opacity: 0.5, brightness: 100, contrast: 100, hue: 0 } },
    [0, 0, 128],
    [0, 0, 128],
  ],
])('%s', async (_, changes, halfWay, atTheEnd) => {
  await tell(update({}), update({ transitionDuration: 200, ...changes }))
  const difference = (seen: number[], expected: number[]) =>
    Math.max(...seen.map((value, channel) => Math.abs(value - (expected[channel] ?? 0))))
  expect(difference(seenAfter(100), halfWay)).toBeLessThan(3)
  seenAfter(100)
  expect(difference(seenAfter(100), atTheEnd)).toBeLessThan(3)
})

test('a window that opens under a blackout never shows what it covers', async () => {
  await tell(update({ isBlackout: true }))
  expect(seenAfter(1)).toEqual(black)
})

test('a scene that fails keeps nobody from blackout', async () => {
  const log = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const vignette = { type: 'color_vignette', color: 'no colour' } as const
  const broken = update({ transitionType: 'cut', programScene: { ...solid('broken', '#ff0000'), vignette } })
  await tell(broken)
  expect(seenAfter(16)).toEqual(red)
  await tell({ ...broken, isBlackout: true })
  expect(seenAfter(16)).toEqual(black)
  expect(log).toHaveBeenCalledOnce()
})

test.each<[string, Partial<OutputScreen>, number[][]]>([
  ['shows its part in its place and black around it', {}, [blue, red, black]],
  ['scales about its middle', { outScaleX: 0.5 }, [black, red, black]],
  ['is moved by pixels of the window', { outOffsetX: W / 4 }, [black, blue, black]],
  ['stands upright when its part is turned', { outRot: 180 }, [red, blue, black]],
  ['follows its bus', { tag: 'LATERALES' }, [black, black, black]],
  ['leaves out its layers', { enabledLayers: { right: false } }, [blue, blue, black]],
])('one of several screens %s', async (_, changes, expected) => {
  const right = { ...createBaseSolidLayer('#ff0000'), id: 'right', isBase: false, cropL: 0.5 }
  await tell(
    update({
      programScene: { id: 's', name: '', layers: [createBaseSolidLayer('#0000ff'), right] },
      busRouting: { program: { LATERALES: false }, media: {}, overlays: {} },
      screens: [
        { id: 'above', name: '', x: 0, y: 0, w: 1, h: 0.5, ...changes },
        { id: 'elsewhere', name: '', x: 0, y: 0.9, w: 1, h: 0.1 },
      ],
    }),
  )
  expect([seenAfter(16, 0.2, 0.25), seenAfter(16, 0.6, 0.25), seenAfter(16, 0.5, 0.75)]).toEqual(expected)
})

test('a test card takes the place of one screen or of all', async () => {
  const amber = [245, 158, 11]
  const screen = { id: 'a', name: 'A', x: 0.5, y: 0, w: 0.5, h: 1 }
  await tell(
    update({
      screens: [
        { ...screen, x: 0 },
        { ...screen, showTestCard: true },
      ],
    }),
  )
  expect([seenAfter(16, 0.01), seenAfter(16, 0.99)]).toEqual([blue, amber])
  await tell(update({ screens: [screen], showTestCard: true }))
  expect(seenAfter(16, 0.99)).toEqual(amber)
})

test('a window of one screen is filled by its slice, blended at its edges', async () => {
  const right = { ...createBaseSolidLayer('#ff0000'), id: 'right', isBase: false, cropL: 0.5 }
  const screen = { id: 'a', name: 'A', x: 0.25, y: 0, w: 0.5, h: 0.5, blendLeft: 20 }
  await tell(update({ programScene: { id: 's', name: '', layers: [createBaseSolidLayer('#0000ff'), right] } }))
  beginFrame()
  const { ctx } = createSurface(W, H)
  drawScreenOutput(ctx, W, H, onAir, 0, screen)
  const colours = [0, 0.4, 0.6, 0.99].map((x) => [...ctx.getImageData(x * W, 0.9 * H, 1, 1).data.slice(0, 3)])
  expect(colours).toEqual([[0, 0, expect.closeTo(0, -1.5)], blue, red, red])
})

test('a logo keeps its proportions on a screen of another shape than the master picture', async () => {
  const logoSource = { ...noLogo(), type: 'image', url: picture('#ff0000', 90, 90), fitMode: 'contain' } as const
  await tell(update({ isLogoMode: true, logoSource }))
  await vi.waitFor(() => expect(seenAfter(5000)).toEqual(red))
  beginFrame()
  const { ctx } = createSurface(W, H)
  drawScreenOutput(ctx, W, H, onAir, 0, { id: 'a', name: 'A', x: 0, y: 0, w: 0.5, h: 1 })
  expect([...ctx.getImageData(0.05 * W, 0.5 * H, 1, 1).data.slice(0, 3)]).toEqual(red)
  expect([...ctx.getImageData(0.5 * W, 0.02 * H, 1, 1).data.slice(0, 3)]).not.toEqual(red)
})

test('a fade without a time ends all the same', async () => {
  await tell(update({ isBlackout: true, transitionDuration: Number.NaN }))
  seenAfter(100)
  await tell(update({ transitionDuration: 200 }))
  seenAfter(100)
  expect(seenAfter(100)).toEqual(blue)
})

test('what a window shows reaches it ahead of the catalogue, and counts once', async () => {
  const change = update({ programScene: solid('red', '#ff0000') })
  await tell({ ...change, type: 'SHOWN_UPDATE' })
  expect(seenAfter(16)).toEqual(red)
  desk.postMessage(change)
  await tell(update({}))
  expect(seenAfter(16)).toEqual(blue)
})

test('of a catalogue full of pictures only the overlays on air reach the drawing thread', async () => {
  await tell(update({ presets: [...presets, solid('red', '#ff0000')], activeOverlayIds: ['green'] }))
  expect(onAir.live.presets).toEqual(presets)
})

test('what a snapshot lacks stays as it was', async () => {
  const logo = { ...noLogo(), type: 'image', url: picture('#ff0000') } as const
  const liveWorshipState = { ...nothingShown().liveWorshipState, active: true }
  await tell(update({ isBlackout: true, logoSource: logo, liveWorshipState }))
  const { logoSource } = onAir.live
  const {
    logoDataUrl: _url,
    isBlackout: _blackout,
    ...rest
  } = update({ countdownState: { paused: true, pausedElapsedSec: 75 } })
  await tell({ ...rest, liveWorshipState: null } as unknown as LiveSyncMessage)
  expect(onAir.live).toMatchObject({ isBlackout: true, logoSource, liveWorshipState: { active: false } })
  expect(countdownSeconds(onAir.live)).toBe(75)
})

test('notices lie over the overlays and the text, and under the blackout', async () => {
  const cover = (colour: string) => (ctx: CanvasRenderingContext2D, w: number, h: number) => {
    ctx.fillStyle = colour
    ctx.fillRect(0, 0, w, h)
  }
  vi.mocked(renderLiveWorshipSlide).mockImplementation(cover('#ffffff'))
  vi.mocked(drawMainScreenLiveNotices).mockImplementation(cover('#ff0000'))
  const liveWorshipState = { ...nothingShown().liveWorshipState, active: true }
  await tell(update({ liveWorshipState, activeOverlayIds: ['green'] }))
  expect(seenAfter(16)).toEqual(red)
  await tell(update({ liveWorshipState, activeOverlayIds: ['green'], isBlackout: true }))
  for (let frame = 0; frame < 20; frame++) seenAfter(100)
  expect(seenAfter(16)).toEqual(black)
})

test('a text style that keeps the scene to a band does so in the hall, too', async () => {
  const worshipThemes = [{ ...(DEFAULT_WORSHIP_THEMES[0] as WorshipTheme), bgMaskShape: 'bar_bottom' as const }]
  const liveWorshipState = { ...liveWorshipAtStart(), active: true, masterFadeAlpha: 1 }
  await tell(update({ worshipThemes, liveWorshipState }))
  expect(seenAfter(16)).toEqual(black)
  expect(seenAfter(16, 0.5, 0.9)).not.toEqual(black)
})

test('a track that wants the hall dark darkens it until it stops', async () => {
  await tell(update({}))
  const track = { type: 'AUDIO_SYNC', active: true, name: 'Silencio', visualEnabled: true } as AudioSync
  await tell(track)
  expect(seenAfter(16)).toEqual(black)
  await tell({ type: 'AUDIO_SYNC', active: false })
  expect(seenAfter(16)).toEqual(blue)
})

const image = (url: string) => ({ ...video({ url }), type: 'IMAGE_SYNC' }) as LiveSyncMessage

/** The colours that are seen until this one is. */
async function seenUntil(last: number[]): Promise<string[]> {
  const seen = new Set<string>()
  while (!seen.has(String(last))) {
    seen.add(String(seenAfter(16)))
    await new Promise((resolve) => setTimeout(resolve))
  }
  return [...seen]
}

test('a window that opens is dark until it has what lies over the scene, but not for long', async () => {
  const isLit = awaitFirstPicture(onAir)
  expect(isLit(5000)).toBe(false)
  await tell(update({}), image(picture('#ff0000', 2800, 1575)))
  expect([isLit(100), isLit(100)]).toEqual([false, false])
  await vi.waitFor(() => expect(isLit(1)).toBe(true))
  expect(seenAfter(16)).toEqual(red)
  const isLitWithoutFile = awaitFirstPicture(onAir)
  await tell(video({ url: 'live://1', isLiveStream: true }))
  const steps = Array.from({ length: 65 }, () => isLitWithoutFile(5000))
  expect([steps[10], steps[64]]).toEqual([false, true])
})

test('a window that opens under a logo is dark until its video has loaded', async () => {
  const isLit = awaitFirstPicture(onAir)
  const url = await recordTestClip()
  await tell(update({ isLogoMode: true, logoSource: { ...noLogo(), type: 'video', url } }))
  expect([isLit(100), isLit(100)]).toEqual([false, false])
  await vi.waitFor(() => expect(isLit(1)).toBe(true))
  expect(seenAfter(16)[0]).toBeGreaterThan(200)
})

test('a picture stays until the next one has arrived, and goes at once', async () => {
  await tell(update({}), image(picture('#ff0000')))
  await vi.waitFor(() => expect(seenAfter(16)).toEqual(red))
  await tell(image(picture('#00ff00', 2800, 1575)))
  expect(await seenUntil(green)).toEqual([String(red), String(green)])
  await tell({ type: 'IMAGE_SYNC', active: false })
  expect(seenAfter(16)).toEqual(blue)
})

test('the scene does not flash up while one medium gives way to another', async () => {
  const clip = video({ url: await recordTestClip() })
  const camera = video({ isLiveStream: true, url: 'live://1' })
  const still: LiveSyncMessage = {
    type: 'LIVE_FRAME_SYNC',
    active: true,
    name: '',
    frameUrl: picture('#00ff00', 640, 360, 'image/jpeg'),
  }
  const deck = { ...livePresentationAtStart(), active: true, curSlideUrl: picture('#00ff00', 2800, 1575) }
  const slide: LiveSyncMessage = { type: 'PRES_SYNC', state: deck }
  const noSlide: LiveSyncMessage = { type: 'PRES_SYNC', state: { ...deck, closing: true } }
  const noPicture: LiveSyncMessage = { type: 'IMAGE_SYNC', active: false }
  const noVideo: LiveSyncMessage = { type: 'VIDEO_SYNC', active: false }
  const noStill: LiveSyncMessage = { type: 'LIVE_FRAME_SYNC', active: false }
  const large = image(picture('#00ff00', 2800, 1575))

  await tell(update({}), image(picture('#00ff00')))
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
    await tell(next, before)
    const seen = [seenAfter(16)]
    if (next === camera) await tell(still)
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
  const uncovered = { ...covered, isBlackout: false, isLogoMode: false }
  for (const [next, before, has] of [
    [video({ url: await recordTestClip() }), { type: 'IMAGE_SYNC', active: false }, 0],
    [image(picture('#00ff00', 2800, 1575)), { type: 'VIDEO_SYNC', active: false }, 1],
  ] as const) {
    await tell(before, covered)
    expect(seenAfter(16)).toEqual(black)
    await tell(next, uncovered)
    const seen = [seenAfter(1)]
    while ((seen.at(-1)?.[has] ?? 0) < 120) {
      await new Promise((resolve) => setTimeout(resolve))
      seen.push(seenAfter(1))
    }
    expect(Math.max(...seen.map(([, , blue = 0]) => blue))).toBeLessThan(100)
  }
  // What never loads must not keep the hall dark.
  await tell(video({ isLiveStream: true, url: 'live://1' }), covered)
  seenAfter(16)
  await tell(uncovered)
  expect(seenAfter(16)).toEqual(black)
  seenAfter(1000)
  expect(seenAfter(16)).not.toEqual(black)
})

test.each<[string, Partial<ShownState>]>([
  ['blackout', { isBlackout: true }],
  ['logo', { isLogoMode: true, logoSource: { ...noLogo(), type: 'preset', scene: solid('black', '#000000') } }],
])('the scene does not flash up while a %s comes over what it ends', async (_, cover) => {
  const covered = update({ ...cover, transitionDuration: 200 })
  const uncovered = { ...covered, isBlackout: false, isLogoMode: false }
  const deck = { ...livePresentationAtStart(), active: true, curSlideUrl: picture('#ff0000') }
  for (const [shown, ended] of [
    [image(picture('#ff0000')), { type: 'IMAGE_SYNC', active: false }],
    [
      { type: 'PRES_SYNC', state: deck },
      { type: 'PRES_SYNC', state: { ...deck, closing: true } },
    ],
  ] satisfies LiveSyncMessage[][]) {
    await tell(uncovered, shown)
    await vi.waitFor(() => expect(seenAfter(100)).toEqual(red))
    await tell(covered, ended)
    const [half, , below] = seenAfter(100)
    expect(half).toBeGreaterThan(120)
    expect(below).toBe(0)
    expect(seenAfter(100)).toEqual(black)
    await tell(uncovered)
    expect(seenAfter(100)[0]).toBe(0)
  }
})

test.each([
  ['a picture stands on black', false, black],
  ['a pinned one leaves what is around it', true, blue],
])('%s', async (_, isSeeThrough, around) => {
  const shape = { ...video({ url: picture('#ff0000', H, H) }), fitMode: 'contain', isSeeThrough }
  await tell(update({}), { ...shape, type: 'IMAGE_SYNC' } as LiveSyncMessage)
  await vi.waitFor(() => expect(seenAfter(16)).toEqual(red))
  expect(seenAfter(16, 0.02)).toEqual(around)
})

test('a slide shows until its deck closes', async () => {
  const state = { ...livePresentationAtStart(), active: true, curSlideUrl: picture('#ff0000') }
  await tell(update({}), { type: 'PRES_SYNC', state })
  await vi.waitFor(() => expect(seenAfter(16)).toEqual(red))
  await tell({ type: 'PRES_SYNC', state: { ...state, closing: true } })
  expect(seenAfter(16)).toEqual(blue)
})

test('a pinned picture lies over the slides, as on the monitors', async () => {
  const pinned = { ...video({ url: picture('#ff0000', H, H) }), fitMode: 'contain', isSeeThrough: true }
  const state = { ...livePresentationAtStart(), active: true, curSlideUrl: picture('#00ff00') }
  await tell(update({}), { ...pinned, type: 'IMAGE_SYNC' } as LiveSyncMessage, { type: 'PRES_SYNC', state })
  await vi.waitFor(() => expect(seenAfter(16, 0.02)).toEqual(green))
  await vi.waitFor(() => expect(seenAfter(16)).toEqual(red))
})

test('a camera shows its latest still, also while it fades out or the next video loads', async () => {
  const camera = video({ isLiveStream: true, url: 'live://1' })
  const still = (colour: string): LiveSyncMessage => {
    const frameUrl = picture(colour, 640, 360, 'image/jpeg')
    return { type: 'LIVE_FRAME_SYNC', active: true, name: '', frameUrl }
  }
  const noStill: LiveSyncMessage = { type: 'LIVE_FRAME_SYNC', active: false }
  await tell(update({}), camera, still('#00ff00'))
  await vi.waitFor(() => expect(seenAfter(16)[1]).toBeGreaterThan(200))
  await tell(still('#ff0000'))
  await vi.waitFor(() => expect(seenAfter(16)[0]).toBeGreaterThan(200))
  expect(onAir.media.player.url).toBe('')

  await tell(video({ url: 'loading.webm' }), noStill)
  expect(seenAfter(16)[0]).toBeGreaterThan(200)
  await tell(camera)
  const { frameBefore } = onAir.media.player
  expect(frameBefore).toBeDefined()
  await tell(camera, still('#ff0000'))
  expect(onAir.media.player.frameBefore).toBe(frameBefore)
  await vi.waitFor(() => expect(seenAfter(16)[0]).toBeGreaterThan(200))
  await tell({ type: 'VIDEO_SYNC', active: false, fadeOutMs: 5000 }, noStill)
  expect(seenAfter(16)[0]).toBeGreaterThan(200)
  await tell({ type: 'VIDEO_SYNC', active: false })
  expect(seenAfter(16)).toEqual(blue)
})

test('a video follows the console and fades out in its time', async () => {
  const url = await recordTestClip()
  const { element } = onAir.media.player
  const hasLoaded = happens(element, 'loadeddata')
  await tell(update({}), video({ url }))
  await hasLoaded
  await vi.waitFor(() => expect(seenAfter(16)[0]).toBeGreaterThan(200))

  const jumps = vi.spyOn(element, 'currentTime', 'set')
  await tell(video({ url, currentTime: element.currentTime + 0.3 }))
  expect(jumps).not.toHaveBeenCalled()
  const hasArrived = happens(element, 'seeked')
  await tell(video({ url, currentTime: element.currentTime + 0.4 }))
  expect(jumps).toHaveBeenCalledOnce()
  expect(seenAfter(16)[0]).toBeGreaterThan(200)
  await hasArrived

  let now = 1000
  vi.spyOn(chance, 'monotonic').mockImplementation(() => now)
  await tell({ type: 'VIDEO_SYNC', active: false, fadeOutMs: 1200 })
  now += 600
  expect(seenAfter(16)[0]).toBeCloseTo(127, -1)
  await tell(video({ url, currentTime: element.currentTime }))
  expect(seenAfter(16)[0]).toBeGreaterThan(200)
  const rests = vi.spyOn(element, 'pause')
  await tell({ type: 'VIDEO_SYNC', active: false, fadeOutMs: 1200 })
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
  expect(seenAfter(16)).toEqual(blue)
  await vi.waitFor(() => expect(seenAfter(16)[0]).toBeGreaterThan(200))
})

test.each([
  ['is there with the first word of it', 0, 255],
  ['never shows what the operator has cut off since', 5, 0],
])('a film that was loaded ahead %s', async (_, currentTime, redness) => {
  vi.spyOn(chance, 'random').mockReturnValue(0)
  const url = await recordTestClip()
  await tell(update({}), { type: 'VIDEO_AHEAD', url, trimIn: 0 })
  const { element } = onAir.media.filmAhead.player
  await vi.waitUntil(() => videoPicture(element))
  expect(seenAfter(16)).toEqual(blue)
  await tell(video({ url, launchedAt: 1, currentTime }))
  expect(seenAfter(16)[0]).toBeCloseTo(redness, -1)
})

test('a running video finishes its jump, and aims further ahead the longer that takes', async () => {
  const { element } = onAir.media.player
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
  now += 2000
  await at(61)
  await at(62)
  expect(position).toBeCloseTo(60, 0)
  isSeeking.mockReturnValue(false)
  element.dispatchEvent(new Event('seeked'))
  await at(62.1)
  expect(position).toBeCloseTo(64.1, 0)
})

test('a video that ends before the console has told so stays on its last frame', async () => {
  const url = await recordTestClip()
  const { element } = onAir.media.player
  const hasEnded = happens(element, 'ended')
  await tell(video({ url, paused: false }))
  await hasEnded
  const end = element.currentTime
  await tell(video({ url, currentTime: end - 0.1, paused: false }))
  expect(element).toMatchObject({ ended: true, currentTime: end })
})

test('a video that breaks off stays on its last picture', async () => {
  const { element } = onAir.media.player
  await tell(update({}), video({ url: await recordTestClip() }))
  await vi.waitFor(() => expect(seenAfter(16)[0]).toBeGreaterThan(200))
  vi.spyOn(element, 'error', 'get').mockReturnValue({ code: MediaError.MEDIA_ERR_DECODE } as MediaError)
  expect(seenAfter(16)[0]).toBeGreaterThan(200)
})
