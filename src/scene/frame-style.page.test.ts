/*
 * Checks that a `png_frame` picture, given only as a data address in the style, reaches the
 * surface.
 */
import { expect, test } from 'vitest'
import { createSurface } from '#draw/surface'
import { pixelAt } from '#testing/draw-alone'
import { pictureFile } from '#testing/picture-pixels'
import { renderFrameVignette } from './frame-style'

const addressOf = (file: Blob) =>
  new Promise<string>((resolve) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.readAsDataURL(file)
  })

test('a frame of one’s own is drawn from the scene alone, so that every window has it', async () => {
  const pictureUrl = await addressOf(await pictureFile('#00ff00', 40, 20))
  const { ctx } = createSurface(160, 90)
  // The picture loads in the background and is missing from the first drawings, so each poll draws
  // again until the middle pixel is opaque green.
  await expect
    .poll(() => {
      renderFrameVignette(ctx, 160, 90, { type: 'png_frame', pictureUrl })
      return pixelAt(ctx.getImageData(0, 0, 160, 90), 80, 45)
    })
    .toEqual([0, 255, 0, 255])
})
