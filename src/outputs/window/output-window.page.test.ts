/*
 * Checks the output window from the outside: messages go in as from the console, time moves on,
 * and the colour of a point in the picture is compared. The state lives in one shared onAir, so
 * the tests begin by telling what they need. Two tests draw a single screen on a surface of their
 * own instead. Flat colours stand for scene, overlay, logo and notices, so that one pixel tells
 * which of them lies on top.
 */
import { expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import type { LiveSyncMessage } from '#model/desk/messages'
import { nothingShown, type ShownState } from '#model/desk/shown-state'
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
import {
  black,
  blue,
  desk,
  green,
  H,
  onAir,
  presets,
  red,
  seenAfter,
  solid,
  tell,
  update,
  W,
} from '#testing/output-window'
import { pictureAddress } from '#testing/picture-pixels'
import { drawScreenOutput } from './screen-output'

test('it asks once, is black until it knows more, and then shows the program', async () => {
  expect(seenAfter(16)).toEqual(black)
  await tell(update({}))
  expect(seenAfter(16)).toEqual(blue)
})

// The two colours are those after 100 ms and after 300 ms. With the calibration, contrast 50 turns
// blue into about 64, 64, 191, opacity 0.5 halves that to 32, 32, 96, and a blackout that is half
// way leaves 16, 16, 48.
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
  // The plain program goes on air first. A window that opens with the change already in force
  // would have nothing to fade from.
  await tell(update({}), update({ transitionDuration: 200, ...changes }))
  const difference = (seen: number[], expected: number[]) =>
    Math.max(...seen.map((value, channel) => Math.abs(value - (expected[channel] ?? 0))))
  // The channel that is furthest off decides, and less than 3 steps are let pass for rounding.
  expect(difference(seenAfter(100), halfWay)).toBeLessThan(3)
  // This frame only lets time pass: three times 100 ms is beyond the 200 ms of the transition.
  seenAfter(100)
  expect(difference(seenAfter(100), atTheEnd)).toBeLessThan(3)
})

test('a window that opens under a blackout never shows what it covers', async () => {
  await tell(update({ isBlackout: true }))
  // One millisecond is too short for a fade, which would still let the blue program through.
  expect(seenAfter(1)).toEqual(black)
})

test('a scene that fails keeps nobody from blackout', async () => {
  const log = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const vignette = { type: 'color_vignette', color: 'no colour' } as const
  // With a cut no fade mixes the colours, so one frame is enough to judge both messages.
  const broken = update({ transitionType: 'cut', programScene: { ...solid('broken', '#ff0000'), vignette } })
  await tell(broken)
  expect(seenAfter(16)).toEqual(red)
  await tell({ ...broken, isBlackout: true })
  expect(seenAfter(16)).toEqual(black)
  // Both frames together may warn just once.
  expect(log).toHaveBeenCalledOnce()
})

// The points lie at 0.2 and 0.6 of the width in the screen, and below it. Scaled by half, the
// screen spans 0.25 to 0.75: 0.2 falls outside, and 0.6 shows what was at 0.7, which is red. Moved
// by a quarter, 0.6 shows what was at 0.35, which is blue.
test.each<[string, Partial<OutputScreen>, number[][]]>([
  ['shows its part in its place and black around it', {}, [blue, red, black]],
  ['scales about its middle', { outScaleX: 0.5 }, [black, red, black]],
  ['is moved by pixels of the window', { outOffsetX: W / 4 }, [black, blue, black]],
  ['stands upright when its part is turned', { outRot: 180 }, [red, blue, black]],
  ['follows its bus', { tag: 'LATERALES' }, [black, black, black]],
  ['leaves out its layers', { enabledLayers: { right: false } }, [blue, blue, black]],
])('one of several screens %s', async (_, changes, expected) => {
  // Cropped by half from the left, the red layer leaves the blue base to be seen on the left side.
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
  // Here the flag is on the whole update and not on the screen, which has none of its own.
  await tell(update({ screens: [screen], showTestCard: true }))
  expect(seenAfter(16, 0.99)).toEqual(amber)
})

test('a window of one screen is filled by its slice, blended at its edges', async () => {
  const right = { ...createBaseSolidLayer('#ff0000'), id: 'right', isBase: false, cropL: 0.5 }
  const screen = { id: 'a', name: 'A', x: 0.25, y: 0, w: 0.5, h: 0.5, blendLeft: 20 }
  await tell(update({ programScene: { id: 's', name: '', layers: [createBaseSolidLayer('#0000ff'), right] } }))
  // This drawing happens outside the window's own loop, so the test begins the frame itself.
  beginFrame()
  const { ctx } = createSurface(W, H)
  drawScreenOutput(ctx, W, H, onAir, 0, screen)
  // The slice starts at 0.25 and is half as wide as the master, so 0.4 of the window is 0.45 of
  // the master, still blue, and 0.6 is 0.55, already red.
  const colours = [0, 0.4, 0.6, 0.99].map((x) => [...ctx.getImageData(x * W, 0.9 * H, 1, 1).data.slice(0, 3)])
  // A precision of -1.5 lets the blue at the blended edge be off by almost 16, as the blend need
  // not be fully black at the first pixel.
  expect(colours).toEqual([[0, 0, expect.closeTo(0, -1.5)], blue, red, red])
})

test('a logo keeps its proportions on a screen of another shape than the master picture', async () => {
  const logoSource = { ...noLogo(), type: 'image', url: pictureAddress('#ff0000', 90, 90), fitMode: 'contain' } as const
  await tell(update({ isLogoMode: true, logoSource }))
  // The picture loads in its own time, so frames are drawn until it is there. Steps of five
  // seconds leave no fade that could hide it.
  await vi.waitFor(() => expect(seenAfter(5000)).toEqual(red))
  beginFrame()
  const { ctx } = createSurface(W, H)
  drawScreenOutput(ctx, W, H, onAir, 0, { id: 'a', name: 'A', x: 0, y: 0, w: 0.5, h: 1 })
  // If the master were 16 by 9, this half would be 8 by 9: the square fills its width and leaves
  // about 5.6 percent free above. So the left edge is red and the point at 2 percent from the top
  // is not.
  expect([...ctx.getImageData(0.05 * W, 0.5 * H, 1, 1).data.slice(0, 3)]).toEqual(red)
  expect([...ctx.getImageData(0.5 * W, 0.02 * H, 1, 1).data.slice(0, 3)]).not.toEqual(red)
})

test('a fade without a time ends all the same', async () => {
  // NaN is not greater than 0, so mergeUpdate falls back to 800 ms. A fade reckoned with NaN would
  // never reach an end.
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
  // The same change comes again as an ordinary message, with a newer one right behind it that must
  // have the last word.
  desk.postMessage(change)
  await tell(update({}))
  expect(seenAfter(16)).toEqual(blue)
})

test('of a catalogue full of pictures only the overlays on air reach the drawing thread', async () => {
  await tell(update({ presets: [...presets, solid('red', '#ff0000')], activeOverlayIds: ['green'] }))
  // The red preset is not among the active overlays, so it must be gone from the state that is
  // drawn.
  expect(onAir.live.presets).toEqual(presets)
})

test('what a snapshot lacks stays as it was', async () => {
  const logo = { ...noLogo(), type: 'image', url: pictureAddress('#ff0000', W, H) } as const
  const liveWorshipState = { ...nothingShown().liveWorshipState, active: true }
  await tell(update({ isBlackout: true, logoSource: logo, liveWorshipState }))
  const { logoSource } = onAir.live
  // The logo address and the blackout are taken out altogether, since mergeUpdate passes over what
  // is undefined but resets what is null, as the text state below shows.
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
  // Twenty frames of 100 ms make two seconds, which gives the blackout time to close fully.
  for (let frame = 0; frame < 20; frame++) seenAfter(100)
  expect(seenAfter(16)).toEqual(black)
})

test('a text style that keeps the scene to a band does so in the hall, too', async () => {
  const worshipThemes = [{ ...(DEFAULT_WORSHIP_THEMES[0] as WorshipTheme), bgMaskShape: 'bar_bottom' as const }]
  const liveWorshipState = { ...liveWorshipAtStart(), active: true, masterFadeAlpha: 1 }
  await tell(update({ worshipThemes, liveWorshipState }))
  expect(seenAfter(16)).toEqual(black)
  // The middle lies outside the band at the bottom and 0.9 of the height inside it. Which colour
  // the band has is left open.
  expect(seenAfter(16, 0.5, 0.9)).not.toEqual(black)
})
