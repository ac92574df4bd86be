/*
 * Checks the row drawings by the pixels they leave: default counts, widths, alphas, the rim of a
 * wall and the fallback for unknown styles. Each test draws a layer alone and either compares two
 * pictures or reads single points. The expected numbers follow from the formulas and defaults of
 * the drawings, so they change along with those.
 */
import { expect, test } from 'vitest'
import type { Drawing } from '#draw/drawing'
import type { Layer } from '#model/scenes/layer'
import { difference, drawAlone, pixelAt } from '#testing/draw-alone'
import { auroraPillars } from './aurora-pillars'
import { exaltedColumns } from './exalted-columns'
import { resonanceFolds } from './resonance-folds'
import { topographicCut } from './topographic-cut'

test.each<[keyof Layer, number, Drawing]>([
  ['pillarCount', 22, auroraPillars],
  ['panelCount', 14, exaltedColumns],
  ['folds', 16, resonanceFolds],
  ['bands', 7, topographicCut],
])('%s of 0 draws %i, as without a count', (field, count, drawing) => {
  const usual = drawAlone(drawing, { [field]: count })
  expect(difference(drawAlone(drawing, { [field]: 0 }), usual).most).toBe(0)
  expect(difference(drawAlone(drawing), usual).most).toBe(0)
  // One more element must change the picture; otherwise the two checks above would pass for a
  // field that is ignored.
  expect(difference(drawAlone(drawing, { [field]: count + 1 }), usual).most).toBeGreaterThan(0)
})

const alike = { randWidth: 0, randHeight: 0, randOpacity: 0 }

/** Widths of all that is painted along the lower edge, without what the sides cut off. */
function widthsBelow(picture: ImageData): number[] {
  const found: number[] = []
  let start = 0
  for (let x = 1; x < picture.width; x++) {
    const [before = 0, now = 0] = [x - 1, x].map((at) => pixelAt(picture, at, picture.height - 1)[3])
    // A shape that touches the left side keeps start at 0 and is not counted, and one that runs
    // off the right side never reaches its end.
    if (before > 0 && now === 0 && start > 0) found.push(x - start)
    if (before === 0 && now > 0) start = x
  }
  return found
}

// The last two numbers are the narrowest and widest shape in pixels. For the columns 2.2 * 640 /
// 14 is 100.6, and a gap of 10 leaves 91. Their colHeight of 1.3 carries them past the lower edge,
// where the widths are read.
test.each<[string, Drawing, Partial<Layer>, number, number]>([
  ['pillars stand evenly over 2.2 frames', auroraPillars, { ...alike, pillarWidth: 0.5 }, 32, 32],
  ['pillars differ in width', auroraPillars, { randWidth: 1, pillarWidth: 0.5 }, 16, 51],
  ['columns leave a gap', exaltedColumns, { ...alike, colHeight: 1.3, colWidth: 1, colGap: 10 }, 91, 91],
  ['too wide a gap leaves lines', exaltedColumns, { colHeight: 1.3, colGap: 900 }, 3, 3],
])('%s', (_, drawing, fields, narrowest, widest) => {
  const found = widthsBelow(drawAlone(drawing, fields, { w: 640, h: 90 }))
  expect(found.length).toBeGreaterThan(3)
  expect(Math.abs(Math.min(...found) - narrowest)).toBeLessThanOrEqual(1)
  expect(Math.abs(Math.max(...found) - widest)).toBeLessThanOrEqual(1)
})

test('columns fade one by one, and with the layer', () => {
  const alphas = (fields: Partial<Layer>) => {
    const picture = drawAlone(exaltedColumns, { randOpacity: 1, ...fields }, { w: 640, h: 90 })
    // The middles of the columns 4 to 8.
    return [69, 169, 270, 370, 471].map((x) => (pixelAt(picture, x, 45)[3] ?? 0) / 255)
  }
  // These are 1 - 0.08 * ((17 * i) % 10) for i from 4 to 8: column 4 has 68, so 8, and 1 - 0.64 is
  // 0.36.
  for (const [i, expected] of [0.36, 0.6, 0.84, 0.28, 0.52].entries()) {
    expect(alphas({})[i]).toBeCloseTo(expected, 1)
    expect(alphas({ opacity: 0.5 })[i]).toBeCloseTo(expected / 2, 1)
  }
})

test.each([180, 360])('the lit rim of a wall is 80 of 720 lines high at %i', (h) => {
  const wall = { bands: 3, wallDepth: 80, wallStyle: 'steps' }
  // At this time the sine for the lowest wall is just above 0 near x = 16, so its step is 0 and
  // the wall stands exactly at its base.
  const picture = drawAlone(topographicCut, wall, { h, time: -1.98 })
  const greyAt = (part: number) => pixelAt(picture, 16, part * h)[0]
  // The top of the lowest wall stands at 0.708, its rim begins 0.111 above.
  expect([0.58, 0.62, 0.68, 0.75].map(greyAt)).toEqual([0x40, 0xad, 0xad, 0x80])
})

test('a wall style that is not known draws terraces', () => {
  const terraces = drawAlone(topographicCut, { wallStyle: 'diagonal' })
  expect(difference(drawAlone(topographicCut, { wallStyle: 'zigzag' }), terraces).most).toBe(0)
  // Without this, the test would also pass if every style drew the same.
  expect(difference(drawAlone(topographicCut), terraces).mean).toBeGreaterThan(5)
})
