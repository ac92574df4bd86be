/*
 * Compares the clouds with a slow reference that works out each point of the field by itself and
 * blurs at full size with the canvas filter. The reference repeats the formulas and default values
 * of the real drawing, so a change of look there has to be made here as well. A second test reads
 * one pixel to see how opacity and cover act.
 */
import { expect, test } from 'vitest'
import { hexToRgbArr } from '#draw/colours'
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { createSurface } from '#draw/surface'
import { radians } from '#model/basics/arithmetic'
import { difference, drawAlone, pixelAt } from '#testing/draw-alone'
import { clouds } from './clouds'

/**
 * The first three colours are the sky from top to bottom; the third is also the edge of a cloud
 * and the fourth its heart.
 */
const palette = ['#1d4ed8', '#3b82f6', '#bae6fd', '#ffffff']

/**
 * Has to give the same numbers as the lattice of the real noise, or the two pictures show
 * different clouds.
 */
function hash(i: number, j: number): number {
  const value = 43758.5453 * Math.sin(127.1 * i + 311.7 * j)
  return value - Math.floor(value)
}

function noise(x: number, y: number): number {
  const [i, j] = [Math.floor(x), Math.floor(y)]
  const [ux, uy] = [x - i, y - j].map((part) => part * part * (3 - 2 * part)) as [number, number]
  const [a, b, c, d] = [hash(i, j), hash(i + 1, j), hash(i, j + 1), hash(i + 1, j + 1)]
  // The usual mix of four corners, multiplied out: at ux = 1 and uy = 1 it gives a + (b - a) + (d
  // - b) = d.
  return a + (b - a) * ux + (c - a) * uy * (1 - ux) + (d - b) * ux * uy
}

/** Clouds point by point, blurred at full size. */
const plainClouds: Drawing = ({ ctx, w, h, layer, time, overscan, colour }) => {
  ctx.fillStyle = withStops(
    ctx.createLinearGradient(0, overscan.y, 0, overscan.y + overscan.h),
    [0, colour(0)],
    [0.6, colour(1)],
    [1, colour(2)],
  )
  ctx.fillRect(0, 0, w, h)

  const { cloudScale = 1.4, cloudCover = 0.58, cloudSoftness = 0.75, windAngle = -18 } = layer
  const field = createSurface(112, 64)
  const image = field.ctx.createImageData(112, 64)
  for (let i = 0; i < 112 * 64; i++) {
    // The index runs row by row: the remainder by 112 is the column, the whole part of the
    // division the row.
    let x = ((((i % 112) / 112) * 2.6) / cloudScale) * (w / h) + 0.45 * time * Math.cos(radians(windAngle))
    let y = ((Math.floor(i / 112) / 64) * 2.6) / cloudScale + 0.45 * time * Math.sin(radians(windAngle))
    let sum = 0
    for (let octave = 0; octave < 4; octave++) {
      sum += (0.52 / 2 ** octave) * noise(x, y)
      x = 2.03 * x + 13.7 + 0.04 * time * (octave + 1)
      y = 2.01 * y + 7.3
    }
    const clearBelow = 1 - 0.88 * cloudCover
    // Cut off at 0, because a negative number to a broken power is NaN.
    const raw = Math.max(0, (sum - clearBelow) / Math.max(0.08, 1 - clearBelow))
    const strength = 0.65 * (1.2 + 4.5 * (1 - cloudSoftness))
    const density = Math.min(1, raw ** (1 / Math.max(0.5, cloudSoftness + 0.35)) * strength)
    const [edge, heart] = [hexToRgbArr(colour(2)), hexToRgbArr(colour(3))]
    const mixed = edge.map((from, channel) => from + ((heart[channel] ?? 0) - from) * density ** 1.5)
    image.data.set([...mixed, 255 * density], 4 * i)
  }
  field.ctx.putImageData(image, 0, 0)
  ctx.filter = `blur(${Math.round(6 + 14 * cloudSoftness)}px)`
  ctx.imageSmoothingQuality = 'high'
  ctx.drawImage(field.canvas, -0.06 * w, -0.06 * h, 1.12 * w, 1.12 * h)
}

test.each([{}, { cloudSoftness: 0.1, cloudScale: 0.5 }, { cloudCover: 1, windAngle: 150 }])(
  'clouds look as if they were blurred at full size: %j',
  (fields) => {
    // A large frame, and a small one at a late time, where the wind has carried the field far from
    // its start.
    for (const alone of [
      { w: 960, h: 540, time: 3, palette },
      { w: 240, h: 135, time: 200, palette },
    ]) {
      const apart = difference(drawAlone(clouds, fields, alone), drawAlone(plainClouds, fields, alone))
      // Differences are in steps of a colour channel from 0 to 255: small on average, and with a
      // limit for the worst pixel.
      expect(apart.mean).toBeLessThan(0.9)
      expect(apart.most).toBeLessThan(15)
    }
  },
)

// A cover of 0.15 clears all noise below 0.868, which leaves this pixel empty. Half opacity can
// give white clouds on black no more than about 128, hence the lower bound of 70.
test.each([
  [0, 1, 0],
  [1, 0.15, 0],
  [1, 1, 150],
  [0.5, 1, 70],
])('at opacity %d and cover %d clouds add more than %d', (opacity, cloudCover, least) => {
  const picture = drawAlone(
    clouds,
    { opacity, cloudCover },
    { time: 3, palette: ['#000000', '#000000', '#ffffff', '#ffffff'] },
  )
  const [light = 0] = pixelAt(picture, 160, 40)
  // A least of 0 stands for no cloud at all, so the pixel has to be exactly black.
  if (least) expect(light).toBeGreaterThan(least)
  else expect(light).toBe(0)
})
