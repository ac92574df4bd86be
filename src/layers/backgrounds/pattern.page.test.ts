/*
 * Checks the tiles by themselves first, then the whole pattern drawing: tint, tilt, tile size,
 * starting place and uploaded pictures. Expected colours and distances are worked out by hand,
 * mostly for a frame of 320 by 180. Where a test looks at something other than the tint it often
 * sets tintBlend to 0, so that the tile's own pixels can be compared.
 */
import { expect, test, vi } from 'vitest'
import { keptPicture } from '#draw/pictures'
import type { Layer } from '#model/scenes/layer'
import { difference, drawAlone, pixelAt } from '#testing/draw-alone'
import { pictureAddress } from '#testing/picture-pixels'
import { pattern } from './pattern'
import { getProceduralPattern } from './pattern-tiles'

test.each(['hexagons', 'chevron', 'grid_cross', 'diagonal_weave'])(
  'the tile %s meets itself without a seam',
  (name) => {
    const ctx = getProceduralPattern(name).getContext('2d')
    const strip = (x: number, y: number, w: number, h: number) => ctx?.getImageData(x, y, w, h) ?? new ImageData(1, 1)
    // The figures repeat within the tile, so its edges must look like its inside.
    expect(difference(strip(0, 0, 256, 4), strip(0, 64, 256, 4)).most).toBeLessThan(64)
    // Down the tile the figures repeat every 64 pixels, but across it hexagons and chevrons need
    // two columns, so the upright strips are compared 128 apart.
    expect(difference(strip(0, 252, 256, 4), strip(0, 188, 256, 4)).most).toBeLessThan(64)
    expect(difference(strip(0, 0, 4, 256), strip(128, 0, 4, 256)).most).toBeLessThan(64)
    expect(difference(strip(252, 0, 4, 256), strip(124, 0, 4, 256)).most).toBeLessThan(64)
  },
)

/**
 * An unknown name gives the bare ground, one even colour, so a single pixel is enough to read the
 * tint.
 */
const ground = { patPreset: 'unknown' }

// Multiplying by the middle grey 128 halves the ground, 16 becoming 8. With patPosZ at 0 the plane
// shrinks to nothing and the tint lies alone on a clear canvas, its alpha 0.6 * 255 = 153. Tilts
// of 90 degrees would flatten the plane to a line if its scale were not held at 0.25.
test.each<[string, Partial<Layer>, number[]]>([
  ['no tint leaves the tile grey', { ...ground, tintBlend: 0 }, [9, 10, 16, 255]],
  ['an absent tint is 0.6', ground, [7, 7, 12, 255]],
  ['a full tint multiplies', { ...ground, tintBlend: 1 }, [5, 5, 8, 255]],
  ['a plane without size leaves the tint', { patPosZ: 0 }, [128, 128, 128, 153]],
  ['a custom pattern without its picture', { patPreset: 'custom', tintBlend: 0 }, [9, 10, 16, 255]],
  ['a steep tilt keeps the plane visible', { ...ground, patRotX: 90, patRotY: 90, tintBlend: 0 }, [9, 10, 16, 255]],
])('%s', (_, fields, colour) => {
  expect(pixelAt(drawAlone(pattern, fields), 160, 90)).toEqual(colour)
})

test('a distant plane seen at a slant covers the whole frame', () => {
  // Zoom and slant shrink the plane so much that two of the corners show points about 975 pixels
  // to the side of its middle; the filled square reaches 1280.
  const picture = drawAlone(pattern, { patPosZ: 0.4, patRotY: 60, tintBlend: 0 })
  const corners = [
    [0, 0],
    [319, 0],
    [0, 179],
    [319, 179],
  ] as const
  expect(corners.map(([x, y]) => pixelAt(picture, x, y)[3])).toEqual([255, 255, 255, 255])
})

// The extremes take different ways: 1e9 asks for a tile far below one pixel, which is held at 1,
// and 1e-9 for one of 320 billion, which is never drawn at that size but left to the pattern's
// transform.
test.each([-3, 1e9, 1e-9])('a tile repeated %d times still fills the frame at once', (patTile) => {
  const started = performance.now()
  expect(pixelAt(drawAlone(pattern, { patTile }), 160, 90)[3]).toBe(255)
  expect(performance.now() - started).toBeLessThan(3000)
})

// A count of 0 falls back to 2.5, and 320 / 2.5 is 128; 320 / 8 is 40.
test.each([
  [0, 128],
  [8, 40],
])('repeated %d times the tile is %d pixels wide', (patTile, size) => {
  const picture = drawAlone(pattern, { patTile, patPreset: 'caustics', tintBlend: 0 })
  const column = (x: number) => Array.from({ length: 180 }, (_, y) => pixelAt(picture, x, y)[0])
  expect(column(10)).toEqual(column(10 + size))
  // Half a tile further the column must differ, or a tile half as wide would pass too.
  expect(column(10)).not.toEqual(column(10 + size / 2))
})

test('the plane begins 1.8 frames before the frame', () => {
  const tile = getProceduralPattern('caustics').getContext('2d')?.getImageData(0, 0, 256, 256) ?? new ImageData(1, 1)
  const still = { patPreset: 'caustics', patDrift: 0, tintBlend: 0 }
  // At a width of 640 the tile is shown 640 / 2.5 = 256 pixels wide, its own size, so pixels can
  // be compared without scaling.
  const picture = drawAlone(pattern, still, { w: 640, h: 360 })
  // -1152 is 128 pixels beyond a whole number of tiles.
  for (const [x, y] of [[0, 0] as const, [50, 90] as const, [200, 17] as const]) {
    expect(pixelAt(picture, 128 + x, 128 + y)).toEqual(pixelAt(tile, x, y))
  }
})

test('an uploaded picture becomes the tile', async () => {
  const patternDataUrl = pictureAddress('#ff0000', 20, 10)
  // The picture is not there at once, so the test asks until it is; drawn earlier, the pattern
  // would show a procedural tile instead.
  await vi.waitUntil(() => keptPicture('l1', patternDataUrl))
  const picture = drawAlone(pattern, { patPreset: 'custom', patternDataUrl, tintBlend: 0 })
  expect(pixelAt(picture, 160, 90)).toEqual([255, 0, 0, 255])
})
