/*
 * Checks where the small window of the stream stands, how it glides out of the way of texts, and
 * where the corner presets put it and the logo. Places are whole pixels in a frame of 1280 by 720.
 */
import { expect, test } from 'vitest'
import { nothingShown, type ShownState } from '#model/desk/shown-state'
import type { Layer } from '#model/scenes/layer'
import { setStreamBugCornerPreset, setStreamPipCornerPreset } from '#model/stream/stream-corners'
import { DEFAULT_STREAM_OUTPUT_CONFIG as usual } from '#model/stream/stream-records'
import { DEFAULT_STREAM_TEXT_THEMES } from '#model/stream/stream-themes'
import { getStreamPipPixelRect, stepPipLift } from './pip-window'

// A scale of 0.42 gives 538 by 302. A scale of 3 is held to 0.85, 1088 by 612, and the rim of 8
// leaves 184 as the furthest left edge. The same rim stops the dragged window at 720 - 302 - 8 =
// 410.
test.each([
  ['where it stands at first', {}, { x: 678, y: 51, w: 538, h: 302, radius: 16, borderW: 2.5 }],
  ['larger than it can be', { presPipScale: 3 }, { x: 184, y: 8, w: 1088, h: 612 }],
  ['dragged out of the picture', { presPipX: -40, presPipY: 300 }, { x: 8, y: 410 }],
])('the small window: %s', (_, config, expected) => {
  expect(getStreamPipPixelRect(1280, 720, { ...usual, ...config })).toMatchObject(expected)
})

const bar = { type: 'placa_text', visible: true, streamFormatMode: 'auto_zocalo', textItems: [{ id: 'a', text: 'A' }] }
const withBar = {
  presets: [{ id: 'ov', name: '', layers: [bar as Layer] }],
  overlayAlphas: new Map([['ov', 1]]),
}
const verse = { ...nothingShown().liveWorshipState, active: true, masterFadeAlpha: 1, itemType: 'verse' } as const

// At 60 % the window runs from 281 to 583. For an overlay, texts are taken to begin at 0.72 * 720
// = 518.4. With a gap of 14 the window has to rise by 78.6, to 202. At 28 % it ends at 353, well
// above the text, and stays.
test.each<[string, Partial<ShownState>, config: object, top: number]>([
  ['rises above a passage', { liveWorshipState: verse }, {}, 195],
  ['rises further for a passage above a plate', { liveWorshipState: verse, ...withBar }, {}, 140],
  ['stays when it may not', { liveWorshipState: verse }, { presPipAutoDodgeText: false }, 281],
  ['comes back while the passage closes', { liveWorshipState: { ...verse, closing: true } }, {}, 281],
  ['rises above an overlay', { activeOverlayIds: ['ov'] }, {}, 202],
  ['stays while overlays are off', { activeOverlayIds: ['ov'], masterOverlaysEnabled: false }, {}, 281],
  ['stays where the text is far below', { liveWorshipState: verse }, { presPipY: 28 }, 51],
])('the small window %s', (_, changes, config, top) => {
  const live = { ...nothingShown(), streamTextThemes: [...DEFAULT_STREAM_TEXT_THEMES], ...changes }
  live.streamOutputConfig = { ...usual, presPipY: 60, ...config }
  const topNow = () => getStreamPipPixelRect(1280, 720, live.streamOutputConfig, live.pipLift).y
  const before = topNow()
  stepPipLift(live, 33)
  // It glides.
  expect(Math.abs(topNow() - before)).toBeLessThanOrEqual(Math.ceil(0.3 * Math.abs(top - before)))
  // After so many steps the rest of the way is far less than a pixel, so the place can be compared
  // exactly.
  for (let frame = 0; frame < 60; frame++) stepPipLift(live, 33)
  expect(topNow()).toBe(top)
})

// Opposite corners mirror each other: 11.1 and 88.9 make 100, as do 29 and 71. Comparing the whole
// config also shows that the other settings are left as they were.
test.each([
  ['top_left', { bugX: 11.1, bugY: 13.5 }, { presPipX: 26, presPipY: 29 }],
  ['top_right', { bugX: 88.9, bugY: 13.5 }, { presPipX: 74, presPipY: 29 }],
  ['bottom_left', { bugX: 11.1, bugY: 86.5 }, { presPipX: 26, presPipY: 71 }],
  ['free', { bugX: 91, bugY: 10 }, { presPipX: 74, presPipY: 28 }],
] as const)('logo and window in the corner %s', (corner, logo, window) => {
  expect(setStreamBugCornerPreset(usual, corner)).toEqual({ ...usual, bugCorner: corner, ...logo })
  expect(setStreamPipCornerPreset(usual, corner)).toEqual({ ...usual, presPipCorner: corner, ...window })
})
