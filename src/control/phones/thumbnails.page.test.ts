/*
 * Draws noisy slides on a real canvas and checks the small JPEG that phones get of them: its size,
 * and that nothing goes out before it is made.
 */
import { expect, test } from 'vitest'
import { makeCompactPasadorThumb } from './thumbnails'

/** Noise, so that no encoder makes it short. */
function slide(width: number, height: number): string {
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width, height })
  const ctx = canvas.getContext('2d') as CanvasRenderingContext2D
  const picture = ctx.createImageData(width, height)
  for (let at = 0; at < picture.data.length; at++) picture.data[at] = (at * at) % 251
  ctx.putImageData(picture, 0, 0)
  return canvas.toDataURL('image/png')
}

// The height follows the width: 480 * 540 / 960 = 270. The flat slide would come to 60 and is
// raised to the least height, 200.
test.each([
  [960, 540, 480, 270],
  [960, 120, 480, 200],
])('a slide of %d x %d travels as one of %d x %d, and not before', async (width, height, ...size) => {
  // The spaces carry the text past the 180,000 letters below which a slide travels as it is;
  // otherwise the first call could answer the slide itself.
  const source = `${slide(width, height)}${' '.repeat(200_000)}`
  expect(makeCompactPasadorThumb(source)).toBe('')
  await expect.poll(() => makeCompactPasadorThumb(source)).toMatch(/^data:image\/jpeg/)
  const picture = new Image()
  picture.src = makeCompactPasadorThumb(source)
  await picture.decode()
  expect([picture.naturalWidth, picture.naturalHeight]).toEqual(size)
})

test('without a slide there is nothing to show', () => {
  expect(makeCompactPasadorThumb('')).toBe('')
})
