/*
 * Draws the whole flag layer through `flagMesh` and judges it by its pixels. Plain cases start
 * from `flat`, which takes waves, turns and facets away, so that a colour or an edge can be worked
 * out by hand. For a folded cloth `nearestParts` calculates which part of the flag must be in
 * front, and the picture is compared with that. Pictures of the operator load in the background
 * and have to be waited for.
 */
import { expect, test, vi } from 'vitest'
import { keptPicture } from '#draw/pictures'
import type { Layer } from '#model/scenes/layer'
import { about } from '#testing/about'
import { difference, drawAlone, pixelAt } from '#testing/draw-alone'
import { pictureAddress } from '#testing/picture-pixels'
import { flagMesh } from './flag-mesh'

/** Without waves, turns and facets: the plain cloth in the even light from the front. */
const flat: Partial<Layer> = { waveHeight: 0, rotX: 0, rotY: 0, rotZ: 0, flatPolys: false, flagContrast: 100 }

test('a flat flag fills its place, a little lighter than its colours', () => {
  const picture = drawAlone(flagMesh, { ...flat, countryCode: 'FR' })
  // The light from the upper left moves every colour 12.8 percent towards white.
  expect([60, 160, 260].map((x) => pixelAt(picture, x, 90))).toEqual([
    about(33, 63, 163, 255),
    about(255, 255, 255, 255),
    about(239, 69, 83, 255),
  ])
  // By the formulas in `nearestParts`, still cloth in a frame of 320 x 180 reaches 0.81 / 0.58 *
  // 90 = 125.7 pixels from the centre, so its left edge lies at 34.3, between these two columns.
  expect([pixelAt(picture, 37, 90)[3], pixelAt(picture, 32, 90)[3]]).toEqual([255, 0])
  // Upwards it reaches 0.51 / 0.58 * 90 = 79.1 pixels, which puts the top edge at 10.9.
  expect([pixelAt(picture, 160, 13)[3], pixelAt(picture, 160, 8)[3]]).toEqual([255, 0])
})

// Without the 12.8 percent of white, the blue 33, 63, 163 is about 0, 35, 149. Brightness 50
// halves that to 0, 18, 75. Contrast 180 spreads it around the middle grey: 128 + 1.8 * (149 -
// 128) = 166, while red and green fall below 0 and stay there.
test.each([
  ['seen from behind it is mirrored and in the shade', { rotY: 180, flagShadow: 1.6 }, [260, 90], [0, 6, 27, 255]],
  ['brightness', { specIntensity: 0, flagBright: 50 }, [60, 90], [0, 18, 75, 255]],
  ['contrast', { specIntensity: 0, flagContrast: 180 }, [60, 90], [0, 0, 166, 255]],
  ['turned by a quarter', { rotZ: 90 }, [160, 150], [33, 63, 163, 255]],
] as const)('%s', (_, fields, [x, y], colour) => {
  const picture = drawAlone(flagMesh, { ...flat, countryCode: 'FR', ...fields })
  expect(pixelAt(picture, x, y)).toEqual(about(...colour))
})

test('the rim of a turned flag is smooth', () => {
  const picture = drawAlone(flagMesh, { ...flat, rotZ: 5 })
  const columns = Array.from({ length: 200 }, (_, i) => 60 + i)
  // A hard edge would have only alpha 0 or 255. A column counts as smooth if one of its upper 60
  // pixels lies clearly between the two.
  const smooth = columns.filter((x) =>
    Array.from({ length: 60 }, (_, y) => pixelAt(picture, x, y)[3]).some((alpha) => alpha > 10 && alpha < 245),
  )
  expect(smooth.length).toBeGreaterThan(120)
})

test('facets have faint edges and the grid bright ones', () => {
  // The first band of this flag is black, where lines drawn towards white stand out most. Few
  // columns make large cells, so that lines and plain areas are both there.
  const black = { ...flat, countryCode: 'DE', polyCols: 8 }
  const smooth = drawAlone(flagMesh, black)
  // Facets are on unless `flatPolys` is exactly false, so undefined switches them on here.
  const facets = difference(smooth, drawAlone(flagMesh, { ...black, flatPolys: undefined }))
  const grid = difference(smooth, drawAlone(flagMesh, { ...black, showGrid: true }))
  // A precision of -1 allows a deviation of less than 5: the facets may reach 11 to 21, the grid
  // 83 to 93.
  expect([facets.most, grid.most]).toEqual([expect.closeTo(16, -1), expect.closeTo(88, -1)])
  expect(grid.mean).toBeGreaterThan(1)
})

/** Where each part of the cloth lies in the frame, and how near it is, worked out once more by hand. */
function nearestParts(w: number, h: number, time: number, swing: number, turn: number): Map<number, number> {
  // The key is the index of the pixel, row * w + column, the same order in which image data holds
  // its pixels.
  const parts = new Map<number, { u: number; z: number }>()
  for (let u = 0; u < 1; u += 0.0005) {
    for (let v = 0.3; v < 0.7; v += 0.004) {
      // The weights 0.65 and 0.35 add up to 1, so the wave stays between -1 and 1. The factor 1.2
      // is the wind speed, which the test leaves unset.
      const wave =
        0.65 * Math.sin(8.5 * u + 2.2 * v - 2.8 * 1.2 * time) + 0.35 * Math.cos(4.5 * u - 3.1 * v - 1.9 * 1.2 * time)
      // The cloth moves least at u = 0, with 0.28 of the swing, and fully at u = 1.
      const lift = 0.22 * swing * (0.28 + 0.72 * u) * wave
      const x = (u - 0.5) * 1.62 * Math.cos(turn) + lift * Math.sin(turn)
      const z = lift * Math.cos(turn) - (u - 0.5) * 1.62 * Math.sin(turn)
      // The eye is 2.35 away from the middle of the cloth: a larger z is nearer and looks larger.
      // At z = 0 the factor is 1 / 0.58, about 1.72.
      const size = 2.35 / (2.35 - z) / 0.58
      const column = Math.floor(((x * size * h) / w + 1) * (w / 2))
      const row = Math.floor((1 - (0.5 - v) * 1.02 * size) * (h / 2))
      const seen = parts.get(row * w + column)
      // Several parts of a folded cloth can fall on one pixel; the one with the largest z hides
      // the others.
      if (!seen || z > seen.z) parts.set(row * w + column, { u, z })
    }
  }
  return new Map([...parts].map(([at, { u }]) => [at, u]))
}

test('a fold in front hides the cloth behind it', () => {
  const [w, h, time] = [320, 180, 1.1]
  // Wave height and turn must equal the last two arguments of `nearestParts` below. Highlight and
  // shadow are off, so that the limits for the three colours hold on every slope.
  const waving = { waveHeight: 2.5, rotY: 62, polyCols: 80, specIntensity: 0, flagShadow: 0 }
  const { data } = drawAlone(flagMesh, { ...flat, ...waving, countryCode: 'IT' }, { w, h, time })
  const parts = [...nearestParts(w, h, time, 2.5, (62 * Math.PI) / 180)]
  // Green, white and red from left to right.
  const right = parts.filter(([at, u]) => {
    // The view runs from this pixel to the end of the data, but only its first two values, red and
    // green, are taken.
    const [r, g] = data.subarray(4 * at)
    return u < 1 / 3 ? r < 60 : u < 2 / 3 ? r > 190 && g > 190 : r > 190 && g < 90
  })
  // A share of only a few pixels would prove little.
  expect(parts.length).toBeGreaterThan(3000)
  expect(right.length / parts.length).toBeGreaterThan(0.95)
})

test('a picture of the operator replaces the flag, and a second one the first', async () => {
  const own = async (colour: string) => {
    const flagDataUrl = pictureAddress(colour, 30, 20)
    // Until the picture has loaded, `flagMesh` would draw the substitute flag instead.
    await vi.waitUntil(() => keptPicture('l1', flagDataUrl))
    return pixelAt(drawAlone(flagMesh, { ...flat, countryCode: 'CUSTOM', flagDataUrl, specIntensity: 0 }), 60, 60)
  }
  // No picture is given, and no flag has the code CUSTOM, so the first flag of the catalogue
  // appears.
  const nothingYet = drawAlone(flagMesh, { countryCode: 'CUSTOM' })
  expect(difference(nothingYet, drawAlone(flagMesh, { countryCode: 'AR' })).most).toBe(0)
  expect(await own('#ff0000')).toEqual(about(255, 0, 0, 255))
  expect(await own('#0000ff')).toEqual(about(0, 0, 255, 255))
})
