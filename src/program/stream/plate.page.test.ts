/*
 * Checks plates through their one entry point, drawAdaptiveStreamPlacaFormat, on real canvases.
 * One table compares the edges of what was painted, another the strings handed to fillText, and a
 * last test compares two whole pictures. They share the page object, whose fields are set once
 * before the tests, so a test that changes one has to put it back.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { page } from '#draw/page'
import { loadTypeFamilies } from '#draw/type-families'
import { nothingShown } from '#model/desk/shown-state'
import type { Layer } from '#model/scenes/layer'
import type { PlacaTextItem } from '#model/scenes/text-item'
import { DEFAULT_STREAM_TEXT_THEMES } from '#model/stream/stream-themes'
import { difference, drawAlone, paintedBounds } from '#testing/draw-alone'
import { drawAdaptiveStreamPlacaFormat } from './plate'

const frame = { w: 1920, h: 1080 }
const say = (text: string): PlacaTextItem => ({ id: text, text })
const clock = (clockSec: number): PlacaTextItem => ({ id: `c${clockSec}`, isClock: true, clockSec })
const pair = [say('Bienvenidos'), say('Domingo')]

/** The plate as it is drawn, on a stream whose logo stands at this place. */
function drawPlate(format: string, layer: Partial<Layer>, [bugX, bugY]: readonly [number, number] = [91, 10]) {
  const live = { ...nothingShown(), streamTextThemes: [...DEFAULT_STREAM_TEXT_THEMES] }
  // The place of the logo matters to both forms: a badge steps aside for it, and the low logo at
  // [10, 90] moves a bar's left edge from 96 to 329.
  Object.assign(live.streamOutputConfig, { bugX, bugY })
  return drawAlone((on) => drawAdaptiveStreamPlacaFormat(on, format, live), layer, frame)
}

beforeAll(async () => {
  // Badges are as wide as their measured text, and a canvas falls back to another face while a
  // font is not loaded, so this is awaited first.
  await loadTypeFamilies()
  page.countdownSeconds = () => 0
  // Without this flag themeOf finds no style, and the formats that start with 'sth_' would be
  // drawn as bars.
  page.hasStreamThemes = true
})

// Edges are left, top, right, bottom in pixels of 1920 by 1080; undefined leaves an edge
// unchecked, where it hangs on the width of the letters. The plain bar is 1026 - 916 = 110 high,
// with a code 144. The larger bar is 1866 wide, 1.08 times 1728.
test.each<[string, format: string, Partial<Layer>, logo: readonly [number, number], (number | undefined)[]]>([
  ['a bar inside the safe margins', 'auto_zocalo', {}, [91, 10], [96, 916, 1824, 1026]],
  ['a bar as high as its code', 'auto_zocalo', { showQr: true }, [91, 10], [96, 882, 1824, 1026]],
  ['a bar beside a low logo', 'auto_zocalo', {}, [10, 90], [329, 916, 1824, 1026]],
  ['a larger bar', 'auto_zocalo', { streamBadgeCfg: { scale: 1.5 } }, [91, 10], [27, undefined, 1893, 1026]],
  ['a badge in its corner', 'corner_badge', {}, [91, 10], [96, 925, undefined, 1026]],
  [
    'a badge beside the logo',
    'corner_badge',
    { streamBadgeCfg: { corner: 'bottom_right' } },
    [90, 90],
    [undefined, 925, 1597, 1026],
  ],
  [
    'a badge that was moved out of the picture',
    'corner_badge',
    { streamBadgeCfg: { corner: 'top_right', offX: 45, offY: -45 } },
    [50, 50],
    [undefined, 6, 1914, 107],
  ],
])('%s', (_, format, layer, logo, expected) => {
  const bounds = paintedBounds(drawPlate(format, { textItems: pair, blockBoxOp: 1, ...layer }, logo))
  // Half of the border lies outside, and what the eye sees of its glow.
  const isNear = (edge: number, i: number) => Math.abs(edge - (expected[i] ?? edge)) < 6
  // An edge less than 6 away is replaced by the expected number, one further off stays as
  // measured. So 93 passes for 96, while 80 remains and shows up in the failure message.
  expect(bounds.map((edge, i) => (isNear(edge, i) ? expected[i] : edge))).toEqual(expected)
})

// Bar and badge take the first clock, a subtitle the last, so the cases with two clocks tell them
// apart. An id that no style has falls back to the first style, and the clock sign in the result
// proves that a subtitle was drawn.
test.each<[string, format: string, textItems: PlacaTextItem[], written: string[]]>([
  ['the texts below their title', 'auto_zocalo', [say('A\nB'), say('C\nD'), say('E')], ['A · B', 'C  |  D  ·  E']],
  ['one text of several lines', 'auto_zocalo', [say('A\nB\nC')], ['A', 'B · C']],
  ['the first of two clocks', 'auto_zocalo', [clock(60), say('A'), clock(0)], ['A', '01:00']],
  ['the texts in a badge', 'corner_badge', [say('A\nB'), say('C\nD'), say(' ')], ['A', 'B · C D']],
  ['a badge that counts down', 'corner_badge', [say('A\nB'), say('C'), clock(60)], ['A · B · C', '01:00']],
  ['a clock alone in a badge', 'corner_badge', [clock(60)], ['01:00']],
  ['a subtitle', 'sth_verse_lt', [say('Uno'), say('Dos')], ['Uno', 'Dos']],
  ['a subtitle that counts down', 'sth_verse_lt', [clock(9), say('A'), say('B'), clock(60)], ['A   ⏱ 01:00', 'B']],
  ['a clock as a subtitle', 'sth_deleted', [clock(60)], ['⏱ 01:00']],
  ['nothing in a bar', 'auto_zocalo', [say(' ')], []],
  ['nothing in a badge', 'corner_badge', [], []],
  ['nothing in a subtitle', 'sth_song_sub', [say('')], []],
])('writes %s', (_, format, textItems, written) => {
  // Watched on the prototype, because the context that is drawn on is created inside drawPlate.
  // The spy still paints. The set below keeps the order of first painting, so the order of the
  // lines is checked too.
  const fillText = vi.spyOn(CanvasRenderingContext2D.prototype, 'fillText')
  drawPlate(format, { textItems })
  // Letters with depth are painted many times.
  expect([...new Set(fillText.mock.calls.map(([text]) => text))]).toEqual(written)
  fillText.mockRestore()
})

test('where there are no text styles of the stream, their plates are bars', () => {
  page.hasStreamThemes = false
  const inStyle = drawPlate('sth_verse_lt', { textItems: pair })
  // Put back before the second drawing; the bar does not depend on the flag, but other tests on
  // this page do.
  page.hasStreamThemes = true
  expect(difference(inStyle, drawPlate('auto_zocalo', { textItems: pair })).most).toBe(0)
})
