/*
 * Compares the sea drawings with plain references that leave nothing out, and checks where the
 * horizon lies and which settings silk ignores. The references take their geometry from waveNet
 * and silkFold, so a mistake in those would show in both pictures and go unnoticed. What they do
 * test is the skipping, the early ends of folds and the rounded shades. Their colours, limits and
 * defaults are copies and must follow the drawings.
 */
import { expect, test } from 'vitest'
import { shadeHexColor } from '#draw/colours'
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { difference, drawAlone, pixelAt } from '#testing/draw-alone'
import { waveNet } from './low-poly-sea'
import { oceanMesh } from './ocean-mesh'
import { silkFold } from './silk-sea'

/** Every triangle, each in its own exact shade. */
const wholeNet: Drawing = (frame) => {
  const { ctx, layer, overscan, colour } = frame
  ctx.fillStyle = withStops(
    ctx.createLinearGradient(0, overscan.y, 0, overscan.y + overscan.h),
    [0.2, colour(2)],
    [0.48, colour(1)],
    [0.95, colour(0)],
  )
  ctx.fillRect(overscan.x, overscan.y, overscan.w, overscan.h)
  const net = waveNet(frame)
  const gloss = 0.9 * (layer.specIntensity ?? 0.95)
  net.slice(1).forEach((lower, r) => {
    const upper = net[r]
    for (let c = 0; c + 1 < upper.length; c++) {
      const [p00, p10, p01, p11] = [upper[c], upper[c + 1], lower[c], lower[c + 1]]
      for (const [corners, ground, slope] of [
        [[p00, p10, p01], 0.72, 0.65 * (p00.height - p01.height) + 0.35 * (p10.height - p00.height)],
        [[p10, p11, p01], 0.68, 0.55 * (p10.height - p11.height) + 0.45 * (p11.height - p01.height)],
      ] as const) {
        // The same limits as in the drawing, but without rounding the light to 64ths.
        const light = Math.min(1.65, Math.max(0.18, ground + gloss * slope))
        // Bright facets take colour 3; otherwise the first 35 percent of the rows take colour 2
        // and the rest colour 1.
        const slot = light > 1.15 ? 3 : r / (net.length - 1) < 0.35 ? 2 : 1
        ctx.fillStyle = shadeHexColor(colour(slot), Math.min(1.3, light))
        ctx.beginPath()
        for (const { x, y } of corners) ctx.lineTo(x, y)
        ctx.fill()
      }
    }
  })
}

/** Every fold a quarter of the frame deep, one over the other. */
const wholeFolds: Drawing = (frame) => {
  const { ctx, h, layer, overscan, colour } = frame
  ctx.fillStyle = withStops(
    ctx.createLinearGradient(0, overscan.y, 0, overscan.y + overscan.h),
    [0, colour(0)],
    [0.5, colour(1)],
    [1, colour(0)],
  )
  ctx.fillRect(overscan.x, overscan.y, overscan.w, overscan.h)
  // With 72 columns there are 45 rows, and 1.15 * 45 rounds to 52 folds. Small meshes still get
  // 38.
  const count = Math.max(38, Math.round(1.15 * Math.max(16, Math.round(0.62 * (layer.meshCols || 72)))))
  const swell = (layer.waveHeight ?? 1.1) * 0.048 * h
  ctx.lineCap = 'round'
  for (let r = 0; r < count; r++) {
    const { depth, level, crest } = silkFold(frame, r / count)
    // The strokes of the previous fold have changed the alpha, and the fill must cover fully.
    ctx.globalAlpha = 1
    ctx.fillStyle = withStops(
      ctx.createLinearGradient(0, level - 1.3 * swell, 0, level + 1.4 * swell),
      [0, shadeHexColor(colour(2), 0.9 * 0.95)],
      [0.28, colour(1)],
      [0.85, colour(0)],
    )
    ctx.beginPath()
    for (const { x, y } of crest) ctx.lineTo(x, y)
    // crest has 57 points, so 56 is its right end; the fold closes along a level line a quarter of
    // the frame lower.
    ctx.lineTo(crest[56].x, level + 0.25 * h)
    ctx.lineTo(crest[0].x, level + 0.25 * h)
    ctx.fill()
    ctx.strokeStyle = colour(3)
    for (let s = 0; s < 56; s++) {
      const height = (crest[s].height + crest[s + 1].height) / 2
      // Both the alpha and the width of the light grow with the height, and troughs get none.
      if (height <= 0.12) continue
      ctx.globalAlpha = Math.min(0.95, 0.95 * 0.95 * height ** 2.1)
      ctx.lineWidth = (1.5 + 5.5 * height) * (0.5 + 0.7 * depth)
      ctx.beginPath()
      ctx.moveTo(crest[s].x, crest[s].y)
      ctx.lineTo(crest[s + 1].x, crest[s + 1].y)
      ctx.stroke()
    }
  }
}

/** The layer moved, turned and enlarged, as the compositor does it. */
const placed =
  (drawing: Drawing): Drawing =>
  (frame) => {
    // Under this transform the visible area is a turned rectangle in the drawing's own
    // coordinates, which puts the skipping to the test, as well as the way silk places its fill.
    frame.ctx.translate(30, -20)
    frame.ctx.rotate(0.3)
    frame.ctx.scale(1.4, 1.4)
    drawing(frame)
  }

// The second case of each style goes to extremes, with a coarse mesh, high waves and a strong
// turn.
test.each([
  ['low_poly', wholeNet, { meshCols: 76 }],
  ['low_poly', wholeNet, { meshCols: 20, waveHeight: 2.8, rotX: 60, rotY: -50, specIntensity: 1.6 }],
  ['smooth_silk', wholeFolds, { meshCols: 96 }],
  ['smooth_silk', wholeFolds, { meshCols: 16, waveHeight: 2.8, rotY: 60 }],
] as const)('%s looks as if nothing were left out: %#', (surfaceStyle, whole, fields) => {
  for (const as of [(drawing: Drawing) => drawing, placed]) {
    const alone = { w: 768, h: 432, time: 2 }
    const sea = drawAlone(as(oceanMesh), { surfaceStyle, ...fields }, alone)
    // The mean leaves room for small differences along edges and from rounded shades, while a
    // missing piece of sea would raise it.
    expect(difference(sea, drawAlone(as(whole), fields, alone)).mean).toBeLessThan(0.5)
  }
})

// The horizon is 0.15 + 0.45 * sin(rotX) of a height of 180: at 30 degrees 0.375 * 180 gives 67.5.
test.each([
  [0, 27],
  [30, 67],
  [65, 100],
])('at a tilt of %i degrees the sea begins at %i', (rotX, horizon) => {
  const flat = { rotX, waveHeight: 0 }
  const sea = drawAlone(oceanMesh, flat)
  // At 90 degrees the horizon sinks to 108, below all the points compared here, so this picture
  // shows plain sky there.
  const sky = drawAlone(oceanMesh, { ...flat, rotX: 90 })
  expect(pixelAt(sea, 160, horizon - 2)).toEqual(pixelAt(sky, 160, horizon - 2))
  expect(pixelAt(sea, 160, horizon + 2)).not.toEqual(pixelAt(sky, 160, horizon + 2))
})

test('silk has no tilt and no outlines, and any other style is the mesh', () => {
  // Leaving out surfaceStyle draws the mesh, which serves as the reference for the unknown style.
  const draw = (fields: object) => drawAlone(oceanMesh, fields)
  const silk = { surfaceStyle: 'smooth_silk' }
  expect(difference(draw(silk), draw({ ...silk, rotX: 60, wireframe: true })).most).toBe(0)
  expect(difference(draw({ surfaceStyle: 'glass' }), draw({})).most).toBe(0)
  expect(difference(draw({ wireframe: true }), draw({})).mean).toBeGreaterThan(2)
})
