/*
 * Draws a source of two greys into a small blue frame with one fit setting after another and
 * compares single pixels with the grey expected there. The source is narrow and the frame is wide,
 * so the place of its edges and of the seam between white and grey tells how it was fitted. The
 * last test turns this round: sources with nothing to show must leave the blue alone.
 */
import { expect, test } from 'vitest'
import { createSurface } from '#draw/surface'
import { pixelAt } from '#testing/draw-alone'
import { drawMediaVideoWithFit, type MediaFitSettings } from './media-fit'

/** Twice as high as wide: white above, grey below. */
const tall = createSurface(45, 90)
tall.ctx.fillStyle = '#ffffff'
tall.ctx.fillRect(0, 0, 45, 45)
tall.ctx.fillStyle = '#808080'
tall.ctx.fillRect(0, 45, 45, 45)

/**
 * Shown whole, the source grows by min(320 / 45, 180 / 90) = 2 to 90 x 180 and spans x 115 to 205,
 * so 110 and 210 lie on the bars.
 */
type Seen = [x: number, y: number, grey: number]

// The frame is 320 x 180 and blue before.
test.each<[string, MediaFitSettings, Seen[]]>([
  [
    'whole, between black bars',
    {},
    [
      [160, 10, 255],
      [160, 170, 128],
      [110, 90, 0],
      [210, 90, 0],
    ],
  ],
  [
    'unknown fits count as whole',
    { fitMode: 'odd' as never },
    [
      [160, 10, 255],
      [110, 90, 0],
    ],
  ],
  [
    'covering',
    { fitMode: 'cover' },
    [
      [5, 80, 255],
      [5, 100, 128],
    ],
  ],
  [
    'stretched',
    { fitMode: 'stretch' },
    [
      [5, 5, 255],
      [315, 175, 128],
    ],
  ],
  [
    'moved in a frame of 1280 x 720',
    { posX: 400 },
    [
      [160, 10, 0],
      [260, 10, 255],
    ],
  ],
  [
    'turned upside down',
    { rot: 180 },
    [
      [160, 10, 128],
      [160, 170, 255],
    ],
  ],
  [
    'scaled, and scaled across',
    { scale: 0.5, scaleX: 4 },
    [
      [160, 40, 0],
      [80, 60, 255],
      [240, 120, 128],
      [60, 60, 0],
    ],
  ],
  [
    'before a dark soft copy of itself',
    { fitMode: 'blur_mirror' },
    [
      [160, 10, 255],
      [20, 20, 158],
      [300, 160, 79],
    ],
  ],
])('%s', (_, settings, seen) => {
  const { ctx } = createSurface(320, 180)
  ctx.fillStyle = '#0000ff'
  ctx.fillRect(0, 0, 320, 180)
  drawMediaVideoWithFit(ctx, 320, 180, tall.canvas, settings)
  const picture = ctx.getImageData(0, 0, 320, 180)
  for (const [x, y, grey] of seen) {
    const [r = 0, g, b] = pixelAt(picture, x, y)
    // Three equal channels rule out blue that shines through from the frame before.
    expect([r, g, b], `${x},${y}`).toEqual([r, r, r])
    expect(Math.abs(r - grey), `${r} at ${x},${y}, not ${grey}`).toBeLessThan(4)
  }
})

test('what is not loaded leaves the picture as it is', () => {
  const { ctx } = createSurface(32, 18)
  ctx.fillRect(0, 0, 32, 18)
  ctx.fillStyle = '#0000ff'
  ctx.fillRect(0, 0, 32, 18)
  // Neither element has an address, so the call has to return before it paints its black ground.
  for (const source of [new Image(), document.createElement('video')]) drawMediaVideoWithFit(ctx, 32, 18, source)
  expect([...ctx.getImageData(0, 0, 1, 1).data]).toEqual([0, 0, 255, 255])
})
