/*
 * Checks the drawings of light and moving elements by their pixels. Small settings leave one or a
 * few elements at places that can be worked out, and the tests compare painted bounds, single
 * points or whole pictures with them. Further tests hold the limits on counts, the time that huge
 * settings take, and the behaviour of thin or turned shapes.
 */
import { expect, test } from 'vitest'
import type { Drawing } from '#draw/drawing'
import type { Layer } from '#model/scenes/layer'
import { difference, drawAlone, paintedBounds, pixelAt } from '#testing/draw-alone'
import { blocks } from './blocks'
import { dots } from './dots'
import { horizon } from './horizon'
import { paragraph } from './paragraph'
import { starfall } from './starfall'
import { stars } from './stars'
import { tunnel } from './tunnel'
import { waves } from './waves'

// All in a frame of 320 x 180 with the greys 0, 0x40, 0x80 and 0xc0.

const ring = { tunnelMode: 'concentric', count: 1, lineWidth: 4, spacing: 0.5 }
const travelling = { tunnelMode: 'perspective', count: 1, lineWidth: 4, shape: 'rect' }
/**
 * A rate of 1 and a life of 1 give a single star, 16 * 0.4 * 3.2 = 20.5 pixels wide. In its orbit
 * it starts around (194.6, 86.4), and its faint rim lies outside the expected bounds.
 */
const star = { spawnRate: 1, lifeTime: 1, starSize: 16 }
// Of the first three, only the last stands in the frame.
const streak = { density: 3, lineWidth: 10, bendStart: 0.95 }
/**
 * The first streak is 10 * 0.4 = 4 pixels wide and centred on x = 151.7, hence the columns 150 to
 * 154.
 */
const rain = { starfallMode: 'vertical_rain', density: 1, lineWidth: 10 }
/**
 * The first streak falls at x = 60. At 3.69 seconds its head has a progress of 1.0001, so it is
 * just reaching the lower edge, 28 pixels further left.
 */
const ontoFloor = { starfallMode: 'perspective_floor', density: 1, lineWidth: 10, floorSpread: 0.3 }

// The four numbers are the left, top, right and bottom edges of what is painted.
test.each<[string, Drawing, Partial<Layer>, number, number[]]>([
  ['a rectangle', tunnel, { ...ring, shape: 'rect' }, 0, [68, 44, 252, 136]],
  ['a circle', tunnel, { ...ring, shape: 'circle' }, 0, [114, 44, 206, 136]],
  ['an arch down to the floor', tunnel, { ...ring, shape: 'arch' }, 0, [83, 48, 237, 180]],
  ['an arch for an unknown shape', tunnel, { ...ring, shape: 'star' }, 0, [83, 48, 237, 180]],
  ['rays', tunnel, { ...ring, shape: 'sunrays' }, 0, [7, 0, 313, 180]],
  ['a ring that has half its way behind it', tunnel, travelling, 2.5, [73, 40, 247, 140]],
  ['a star in its orbit', stars, { ...star, particleMode: 'orbit' }, 0, [188, 80, 201, 93]],
  ['a dot', dots, { spawnRate: 3, lifeTime: 1, randScale: 0 }, 4.5, [65, 100, 83, 118]],
  ['a streak', starfall, streak, 1, [10, 98, 16, 121]],
  ['rain', starfall, rain, 1, [150, 44, 154, 64]],
  ['a streak over the horizon', starfall, ontoFloor, 1, [57, 44, 64, 67]],
  ['a streak that leaves the floor', starfall, ontoFloor, 3.69, [29, 158, 46, 180]],
])('%s', (_, drawing, fields, time, expected) => {
  // At three times the strength also what fades has a clear edge.
  const bounds = paintedBounds(drawAlone(drawing, fields, { time, intensity: 3 }))
  // An edge that is at most one pixel off is replaced by the expected number, so a failure shows
  // only the edges that are really wrong: 45 passes for 44, but 46 stays in the list.
  expect(bounds.map((edge, i) => (Math.abs(edge - (expected[i] ?? 0)) <= 1 ? expected[i] : edge))).toEqual(expected)
})

const wide = { gridWave: 0, bevelScale: 0, particleRound: 0, cols: 11, rows: 11, gap: 8 }
/**
 * Without amplitude the four lines are flat and lie 45 pixels apart, at 0, 45, 90 and 135.
 */
const flatWaves = { waveCount: 4, waveAmp: 0, lineWidth: 10, lifeRamp: 0.05 }
const beam = { streakCount: 2, thickness: 10, freq: 0, waveTwist: 0 }
const code = { blockStyle: 'barcode_scan', scanNoise: 0, cols: 2, rows: 2, gap: 90 }
const glowing = { ...ring, shape: 'rect', lineWidth: 12 }

// Each point lists x, y, the grey and the alpha that are expected there.
test.each<[string, Drawing, Partial<Layer>, [x: number, y: number, grey: number, alpha: number][]]>([
  [
    'a beam is lightest in the middle',
    horizon,
    beam,
    [
      [160, 90, 0xc0, 154],
      [1, 90, 0xa4, 154],
      [160, 80, 0, 0],
    ],
  ],
  [
    'each line has a colour; the first is about to begin',
    waves,
    flatWaves,
    [
      [160, 2, 0, 0],
      [160, 45, 0x40, 255],
      [160, 90, 0x80, 255],
      [160, 135, 0xc0, 255],
    ],
  ],
  [
    'blocks take the colours diagonally and fade in turn',
    blocks,
    wide,
    [
      [6, 6, 0x80, 255],
      [2, 6, 0, 0],
      [70, 6, 0xc0, 255],
      [6, 42, 0xc0, 182],
    ],
  ],
  [
    'round blocks',
    blocks,
    { ...wide, particleRound: 1 },
    [
      [6, 6, 0, 0],
      [32, 18, 0x80, 255],
    ],
  ],
  [
    'a code has at least 6 by 12 bars, half of their height clear',
    blocks,
    code,
    [
      [26, 1, 0, 0],
      [26, 5, 0xc0, 255],
      [26, 14, 0, 0],
      [53, 5, 0, 0],
    ],
  ],
  ['a ring that hardly glows keeps its colour', tunnel, { ...glowing, tubeGlow: 0.35 }, [[70, 90, 0, 255]]],
  ['a glowing ring has a light core', tunnel, { ...glowing, tubeGlow: 0.36 }, [[70, 90, 0xc0, 255]]],
])('%s', (_, drawing, fields, points) => {
  // The rings need three times the strength to reach full alpha. The others are drawn at normal
  // strength, because some of their points expect partial alphas such as 154 and 182.
  const picture = drawAlone(drawing, fields, { time: 0, intensity: drawing === tunnel ? 3 : 1 })
  // The red channel stands for the grey, since the test colours have equal channels. The result
  // has the same form as the list, so a failure shows every wrong point at once.
  expect(points.map(([x, y]) => [x, y, pixelAt(picture, x, y)[0], pixelAt(picture, x, y)[3]])).toEqual(points)
})

// Both settings in a row must give the same picture. A rate of 90 over 10 seconds would be 900
// stars, which the limit cuts to the 400 that a rate of 40 gives; 35 * 4.5 = 157.5 rounds up to
// 158.
test.each<[string, Drawing, Partial<Layer>, Partial<Layer>]>([
  ['at most 400 stars', stars, { spawnRate: 90, lifeTime: 10 }, { spawnRate: 40, lifeTime: 10 }],
  ['at most 350 dots', dots, { spawnRate: 80, lifeTime: 10 }, { spawnRate: 35, lifeTime: 10 }],
  ['half a star counts', stars, { spawnRate: 35, lifeTime: 4.5 }, { spawnRate: 158 / 4.5, lifeTime: 4.5 }],
  ['at least 12 segments', waves, { vectors: 5 }, { vectors: 12 }],
  ['a density of 0 is the usual one', starfall, { density: 0 }, { density: 120 }],
])('%s', (_, drawing, fields, same) => {
  // Settings that must change the picture: a lower rate, so that an upper limit can't hide the
  // difference, and a few more segments or streaks. A drawing ignores the fields that it doesn't
  // read.
  const more = {
    spawnRate: (same.spawnRate ?? 0) - 1,
    vectors: (same.vectors ?? 0) + 1,
    density: (same.density ?? 0) + 9,
  }
  const picture = drawAlone(drawing, { particleMode: 'orbit', ...fields })
  expect(difference(picture, drawAlone(drawing, { particleMode: 'orbit', ...same })).most).toBe(0)
  // Without this check the one above would also pass for a drawing that ignores the setting or
  // paints nothing.
  expect(difference(picture, drawAlone(drawing, { particleMode: 'orbit', ...same, ...more })).most).toBeGreaterThan(0)
})

// Counts and sizes from a layer can be of any height, so the drawings have to limit their own
// loops. A huge `innerHole` doesn't add rings but makes them so long that only the limit of
// letters on a ring ends the loop.
test.each<[string, Drawing, Partial<Layer>]>([
  ['streaks', starfall, { density: 1e9 }],
  ['beams', horizon, { streakCount: 1e9 }],
  ['rings', tunnel, { count: 1e9 }],
  ['waves', waves, { waveCount: 1e9, vectors: 1e9 }],
  ['blocks', blocks, { cols: 1e9, rows: 1e9 }],
  ['bars', blocks, { blockStyle: 'barcode_scan', cols: 1e9, rows: 1e9 }],
  ['columns of words', paragraph, { cols: 1e9 }],
  ['rings of letters', paragraph, { textMode: 'concentric_arch', ringCount: 1e9 }],
  ['letters on circles', paragraph, { textMode: 'concentric_circle', innerHole: 1e9 }],
  ['letters on arches', paragraph, { textMode: 'concentric_arch', innerHole: 1e9 }],
])('a billion %s stop nothing', (_, drawing, fields) => {
  const started = performance.now()
  drawAlone(drawing, fields)
  expect(performance.now() - started).toBeLessThan(3000)
})

test('a thin streak between two pixels is as strong as its width', () => {
  // A width of 1 * 0.4 is raised to the least width of 1.2.
  const thin = drawAlone(starfall, { ...rain, lineWidth: 1 }, { intensity: 3 })
  const across = Array.from({ length: 320 }, (_, x) => (pixelAt(thin, x, 60)[3] ?? 0) / 255)
  // Around x = 151.7 the streak covers parts of pixels 151 and 152. However its edges divide it,
  // the alphas of the row must add up to about its width.
  expect(Math.abs(across.reduce((sum, alpha) => sum + alpha) - 1.2)).toBeLessThan(0.15)
})

test('beams have their colours from end to end when the layer is shrunk and turned', () => {
  // Turns and shrinks around the middle of the frame, which therefore stays at (160, 90).
  const turned: Drawing = (all) => {
    all.ctx.translate(160, 90)
    all.ctx.rotate(0.5)
    all.ctx.scale(0.3, 0.3)
    all.ctx.translate(-160, -90)
    horizon(all)
  }
  const { data, width } = drawAlone(turned, { curveAmt: -1.5, thickness: 45 })
  // The greys of all pixels in these columns that are clearly painted; the data has four bytes for
  // each pixel.
  const greys = (from: number, to: number) =>
    Array.from({ length: data.length / 4 }, (_, i) => i)
      .filter((i) => (data[4 * i + 3] ?? 0) > 100 && i % width >= from && i % width < to)
      .map((i) => data[4 * i] ?? 0)
  // The beam must still be dark near the edge of the picture and light in its middle.
  expect(Math.max(...greys(0, 70))).toBeLessThan(0x9a)
  expect(Math.max(...greys(150, 170))).toBeGreaterThan(0xb8)
})
