/*
 * Draws single layers on a surface of their own and judges the pixels: which colours show, where a
 * mask is opaque, how far the paint reaches and how much two drawings differ. The shape tests
 * share `frame`, while the picture test brings its own size. Positions are counted from the middle
 * of the shared frame, (480, 270), where figures are centred.
 */
import { expect, test, vi } from 'vitest'
import type { Drawing } from '#draw/drawing'
import { keptPicture } from '#draw/pictures'
import type { Layer } from '#model/scenes/layer'
import { difference, drawAlone, paintedBounds, pixelAt } from '#testing/draw-alone'
import { pictureAddress } from '#testing/picture-pixels'
import { getShapePolygonContours, pathOf } from './contours'
import { drawGodRays } from './god-rays'
import { picture } from './picture'
import { shape } from './shape'

/**
 * Red, green and blue stand at 0, 1 and 3, where the prism takes its shadow, base and light
 * colours, so each fills one channel. Moving an entry breaks `coloursSeen`.
 */
const frame = { w: 960, h: 540, palette: ['#ff0000', '#00ff00', '#000000', '#0000ff'] }

/** Which of the prism's three colours cover more than its outline does. */
function coloursSeen(fields: Partial<Layer>): string[] {
  const { data } = drawAlone(shape, { shapeType: 'square', size: 200, extrudeDepth: 100, ...fields }, frame)
  return ['shadow', 'base', 'light'].filter((_, channel) => {
    let pixels = 0
    // Four bytes make a pixel. The index of a name is also its channel, so the order of the names
    // must match red, green, blue.
    for (let i = 0; i < data.length; i += 4) if (data[i + channel] === 255) pixels++
    return pixels > 2500
  })
}

// Angles are in degrees: at `rotY` 180 the back cap faces the viewer, in the shadow colour.
test.each<[string, Partial<Layer>, string[]]>([
  ['from the front: its face', { rotX: 0, rotY: 0 }, ['base']],
  ['from the right', { rotX: 0, rotY: 20 }, ['base', 'light']],
  ['from the left', { rotX: 0, rotY: -20 }, ['shadow', 'base']],
  ['from above', { rotX: 30, rotY: 0 }, ['base', 'light']],
  ['from below', { rotX: -30, rotY: 0 }, ['shadow', 'base']],
  ['from behind', { rotX: 0, rotY: 180 }, ['shadow']],
  ['without caps: the inside of its far sides', { rotX: 0, rotY: 20, capFaces: false }, ['shadow', 'light']],
])('a prism seen %s', (_, fields, expected) => {
  expect(coloursSeen(fields)).toEqual(expected)
})

test.each(['extrude3d', 'backlit_godrays', 'neon_tube', 'outline', 'filled', 'perimeter'])(
  'as a mask, %s covers one side of the outline',
  (maskFillMode) => {
    const mask = drawAlone(shape, { shapeType: 'three_rects', maskFillMode, isMask: true }, frame)
    const alpha = (x: number, y: number) => pixelAt(mask, x, y)[3]
    const [inside, outside] = maskFillMode === 'perimeter' ? [0, 255] : [255, 0]
    // The points at x 480 and 400 lie in two of the rectangles, 440 in the gap between them and
    // (5, 5) far outside. The gap proves that the figure is not filled as one block.
    expect([alpha(480, 270), alpha(400, 270), alpha(440, 270), alpha(5, 5)]).toEqual([inside, inside, outside, outside])
  },
)

test.each<[string, Partial<Layer>, number[]]>([
  ['cross', { size: 100 }, [444, 214, 516, 326]],
  ['arch', { size: 100 }, [442, 218, 518, 322]],
  ['circle', { size: 100 }, [434, 224, 526, 316]],
  ['diamond', { size: 100 }, [432, 222, 528, 318]],
  ['diag_bars', { size: 100 }, [436, 225, 514, 315]],
  ['another', { size: 0 }, [340, 180, 620, 360]],
])('the outline of %s', (shapeType, fields, expected) => {
  const bounds = paintedBounds(drawAlone(shape, { shapeType, maskFillMode: 'filled', ...fields }, frame))
  // An edge at most 1 pixel off is replaced by the expected one, so a failure lists only real
  // deviations: 445 for 444 passes, 446 stays and fails.
  expect(bounds.map((edge, i) => (Math.abs(edge - (expected[i] ?? 0)) <= 1 ? expected[i] : edge))).toEqual(expected)
})

test('light rays added up on a small surface look like those added up in full size', () => {
  const figure = pathOf(getShapePolygonContours('cross', 270), frame.w / 2, frame.h / 2)
  const rays =
    (lines?: number): Drawing =>
    (all) => {
      all.ctx.fillRect(0, 0, all.w, all.h)
      all.ctx.translate(100, -40)
      all.ctx.rotate(0.3)
      drawGodRays(all, figure, 270, lines)
      all.ctx.fillStyle = '#000000'
      all.ctx.fill(figure)
    }
  const palette = ['#060402', '#451a03', '#d97706', '#fef3c7']
  // Passing the full height as `lines` gives the reference; leaving it out takes the reduced way.
  const full = drawAlone(rays(frame.h), {}, { ...frame, palette })
  expect(difference(drawAlone(rays(), {}, { ...frame, palette }), full).mean).toBeLessThan(1)
})

test('the light of a shrunk figure stays round where it leaves its own frame', () => {
  const shrunk: Drawing = (all) => {
    // Moving by a quarter and halving keeps the middle in place: 240 + 480 / 2 = 480.
    all.ctx.translate(all.w / 4, all.h / 4)
    all.ctx.scale(0.5, 0.5)
    shape(all)
  }
  const fields: Partial<Layer> = { shapeType: 'circle', maskFillMode: 'backlit_godrays', godRayLen: 2 }
  const light = drawAlone(shrunk, fields, { ...frame, time: 0 })
  // The shrunk frame reaches 135 pixels up and 240 sideways. All three distances leave it at the
  // top, but only 250 does at the side, so clipped light would differ.
  for (const distance of [150, 200, 250]) {
    const [above = 0, beside = 0] = [pixelAt(light, 480, 270 - distance)[3], pixelAt(light, 480 - distance, 270)[3]]
    expect(above).toBeGreaterThan(50)
    expect(Math.abs(above - beside)).toBeLessThan(8)
  }
})

test('a picture fits into the middle of the frame', async () => {
  const pngDataUrl = pictureAddress('#000000', 100, 50)
  // The picture loads asynchronously, so drawing has to wait until it is kept.
  await vi.waitUntil(() => keptPicture('l1', pngDataUrl))
  expect(paintedBounds(drawAlone(picture, { pngDataUrl }, { w: 1280, h: 720 }))).toEqual([288, 184, 992, 536])
})
