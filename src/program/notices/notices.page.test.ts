/*
 * Checks where notices stand and how they move, by painting them alone on an empty surface and
 * looking for the edges of one plain colour. A test changes the notices, lets time pass with run,
 * and then measures with bounds. Nothing moves unless run is called, and drawing takes place at
 * time 0. Each notice therefore gets a colour of its own, and badges go without neon where a glow
 * would disturb the search.
 */
import { beforeEach, expect, test } from 'vitest'
import { createSurface } from '#draw/surface'
import { nothingShown, type ShownState } from '#model/desk/shown-state'
import type { MainNoticesState, NoticeKey, Notices } from '#model/notices/notice-records'
import { paintedBounds } from '#testing/draw-alone'
import { stepNotices } from './motion'
import { drawMainScreenLiveNotices } from './notices'

const [W, H] = [960, 540]

let live: ShownState
beforeEach(() => {
  live = nothingShown()
})

/**
 * Replaces the notice instead of writing into it. The motion keeps the last visible notice by
 * reference, and a change in place would alter that one too.
 */
const change = <Key extends NoticeKey>(key: Key, changes: Partial<Notices[Key]>) => {
  const notices: MainNoticesState = { ...live.mainNoticesState }
  notices[key] = { ...notices[key], ...changes }
  live.mainNoticesState = notices
}

const run = (milliseconds: number) => {
  for (let passed = 0; passed < milliseconds; passed += 20) stepNotices(live, 20)
}

/** The edges left, top, right and bottom of what is painted in this colour. */
const bounds = ([r, g, b]: number[], isStream = false) => {
  const { ctx } = createSurface(W, H)
  drawMainScreenLiveNotices(ctx, W, H, live, 0, { isStream })
  // The small tolerance allows for blending. A badge ground has an opacity of 0.94, about 240 of
  // 255, and so passes the limit of 200, which faint edges and shadows do not.
  const near = (one: number, other = 0) => Math.abs(one - other) < 12
  return paintedBounds(
    ctx.getImageData(0, 0, W, H),
    (...seen) => near(seen[0], r) && near(seen[1], g) && near(seen[2], b) && seen[3] > 200,
  )
}
/**
 * What bounds answers when the colour is not found: edges that no painted pixel has moved.
 */
const nowhere = [W, H, 0, 0]
const [red, green, blue] = [
  [255, 0, 0],
  [0, 255, 0],
  [0, 0, 255],
]

test('a badge pushes in from its side within its time, and leaves with its last words', () => {
  change('vehicles', { visible: true, bgColor: '#ff0000', borderColor: '#ff0000', neon: false })
  expect(bounds(red)).toEqual(nowhere)
  run(260)
  const [halfWay = 0] = bounds(red)
  run(260)
  const atRest = bounds(red)
  expect(halfWay).toBeGreaterThan(atRest[0] ?? 0)
  // A precision of -1 allows less than 5 pixels either way, here around 926.4.
  expect(atRest[2]).toBeCloseTo(W - 0.035 * W, -1)
  // The notice is now empty and green, yet red must still be found: while it leaves, the last
  // visible one is drawn.
  change('vehicles', { visible: false, text: '', bgColor: '#00ff00' })
  run(100)
  expect(bounds(red)[0]).toBeLessThan(W)
  run(420)
  expect(bounds(red)).toEqual(nowhere)
})

test('two badges in one corner stand one behind the other; what the stream leaves out keeps no place', () => {
  const badge = { visible: true, corner: 'bottom-left', neon: false } as const
  change('vehicles', { ...badge, scale: 200, bgColor: '#ff0000', borderColor: '#ff0000' })
  change('kids', { ...badge, scale: 60, bgColor: '#00ff00', borderColor: '#00ff00', showInStream: true })
  run(600)
  const first = bounds(red)
  // The vehicles are drawn first and keep the corner, so the lower edge of the kids' badge must be
  // above their upper edge.
  expect(bounds(green)[3]).toBeLessThan(first[1] ?? 0)
  expect(bounds(red, true)).toEqual(nowhere)
  expect(bounds(green, true)[3]).toBeCloseTo(first[3] ?? 0, -1)
})

test('long badges in opposite corners cover none of one another’s words', () => {
  const badge = { visible: true, neon: false, scale: 170 }
  const text = 'Patente AB 123 CD acercarse a informes'
  change('vehicles', { ...badge, text, corner: 'top-right', bgColor: '#ff0000', borderColor: '#ff0000' })
  change('kids', { ...badge, text, corner: 'top-left', bgColor: '#00ff00', borderColor: '#00ff00' })
  run(600)
  // Together the two are too wide for one row, so the second moves down although its corner is
  // free.
  expect(bounds(green)[1]).toBeGreaterThan(bounds(red)[3] ?? H)
  // No run is needed: the badge has arrived already, and its place is worked out anew in each
  // picture.
  change('kids', { text: '7' })
  expect(bounds(green)[1]).toBe(bounds(red)[1])
})

test.each(['top', 'bottom'] as const)('a ticker at the %s slides in over its edge', (position) => {
  change('ticker', { visible: true, position, bgColor: '#0000ff' })
  run(60)
  const [, top = 0, , bottom = 0] = bounds(blue)
  run(600)
  const [, topAtRest = 0, , bottomAtRest = 0] = bounds(blue)
  // At the top the upper edge must touch 0 and the lower one must have moved down since the early
  // look; at the bottom it is the other way round.
  expect(position === 'top' ? [topAtRest, bottomAtRest > bottom] : [bottomAtRest, topAtRest < top]).toEqual([
    position === 'top' ? 0 : H,
    true,
  ])
})

test('a full-screen notice without a background leaves the picture to be seen', () => {
  // One word of 80 letters cannot be wrapped at a space, and must still be painted.
  change('fullSlide', { visible: true, bgOpacity: 0, body: 'A'.repeat(80), textColor: '#ff0000' })
  run(600)
  const { ctx } = createSurface(W, H)
  drawMainScreenLiveNotices(ctx, W, H, live, 0, { isStream: true })
  // This pixel lies outside the frame, so only the ground could have coloured it.
  expect(ctx.getImageData(5, 5, 1, 1).data[3]).toBe(0)
  expect(bounds(red)).not.toEqual(nowhere)
})

test('a long full-screen notice keeps its words apart and inside the frame', () => {
  const title = 'Un título más largo de lo que entra en la pantalla de la iglesia'
  const body = 'Solicitamos a los padres de la sala de cuna acercarse un momento al hall. '.repeat(6)
  change('fullSlide', { visible: true, title, body, titleColor: '#ff0000', textColor: '#00ff00' })
  run(600)
  const [left = 0, , right = W, bottom = H] = bounds(red)
  // The frame is drawn 8 percent in from each side, and the title has to shrink to stay within it.
  expect(left).toBeGreaterThan(0.08 * W)
  expect(right).toBeLessThan(0.92 * W)
  expect(bounds(green)[1]).toBeGreaterThan(bottom)
})
