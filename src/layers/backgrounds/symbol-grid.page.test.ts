import { expect, test } from 'vitest'
import type { Layer } from '#model/scenes/layer'
import { difference, drawAlone, pixelAt } from '#testing/draw-alone'
import { symbolGrid } from './symbol-grid'

// Two columns count as three. The cell in the middle of 3 x 3 stands in the middle of the frame.
const grid: Partial<Layer> = { cols: 2, rows: 3, symbolSize: 0.8, waveAmt: 0, strokeW: 6 }
const [w, h] = [300, 300]
const radius = 0.5 * ((0.92 * h) / 3) * 0.8

/** Whether the middle symbol covers its centre, its right, its bottom, a diagonal and a corner. */
const places = [
  [0, 0],
  [0.9, 0],
  [0, 0.9],
  [0.6, 0.6],
  [0.9, 0.9],
] as const

test.each([
  ['dot', [1, 1, 1, 1, 0]],
  ['square', [1, 1, 1, 1, 1]],
  ['plus', [1, 1, 1, 0, 0]],
  ['minus', [1, 1, 0, 0, 0]],
  ['cross_x', [1, 0, 0, 1, 0]],
  ['diamond', [1, 1, 1, 0, 0]],
  ['heart', [0, 0, 0, 0, 0]],
])('the symbol %s', (gridSymbol, covered) => {
  const picture = drawAlone(symbolGrid, { ...grid, gridSymbol }, { w, h })
  const seen = places.map(([x, y]) => (pixelAt(picture, w / 2 + x * radius, h / 2 + y * radius)[3] ? 1 : 0))
  expect(seen).toEqual(covered)
})

test.each([
  ['', '+'],
  ['0123456789', '01234567'],
  ['🕊🕊🕊🕊🕊🕊🕊🕊🕊', '🕊🕊🕊🕊🕊🕊🕊🕊'],
])('the text "%s" draws "%s"', (customGlyph, shown) => {
  const withGlyph = (glyph: string) =>
    drawAlone(symbolGrid, { ...grid, gridSymbol: 'text', customGlyph: glyph }, { w, h })
  expect(withGlyph(customGlyph).data.some((value) => value > 0)).toBe(true)
  expect(difference(withGlyph(customGlyph), withGlyph(shown)).most).toBe(0)
})

test.each([
  // In these colours a position on the ramp from 0 to 1 reads as a grey from 0 to 200.
  ['linear_x', 0.5, 50],
  ['linear_y', 0.5, 50],
  ['radial', 0.5, 0],
  ['diag_wave', 0.5, 80],
  ['radial_wave', 0.5, 100],
])('the colour of the middle in the ramp %s', (rampMode, rampFreq, grey) => {
  const palette = ['#000000', '#646464', '#c8c8c8']
  const picture = drawAlone(symbolGrid, { ...grid, rampMode, rampFreq }, { w, h, time: 0, palette })
  expect(Math.abs((pixelAt(picture, w / 2, h / 2)[0] ?? 0) - grey)).toBeLessThanOrEqual(2)
})

test('a huge stored number of cells stops nothing', () => {
  const started = performance.now()
  drawAlone(symbolGrid, { cols: 1e6, rows: 1e6 })
  expect(performance.now() - started).toBeLessThan(3000)
})
