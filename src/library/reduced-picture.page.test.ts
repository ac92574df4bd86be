/*
 * Runs reducedPicture on drawn photos in a real page, since it needs canvas, fetch and locks. The
 * helper `photo` makes a picture that is half clear, and `look` decodes a result to tell its size
 * and whether that half stayed clear. The last test is about the lock that makes all calls wait
 * for one another.
 */
import { expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { reducedPicture } from './reduced-picture'

/** Noise on the left, nothing on the right. */
async function photo(w: number, h: number, type = 'image/png'): Promise<Blob> {
  const { canvas, ctx } = createSurface(w, h)
  for (let x = 0; x < w / 2; x += 4) {
    ctx.fillStyle = `hsl(${(x * 7919) % 360} 80% 50%)`
    ctx.fillRect(x, 0, 4, h)
  }
  return new Promise((resolve) => canvas.toBlob((blob) => resolve(blob as Blob), type))
}

async function look(address: string) {
  const image = new Image()
  image.src = address
  await image.decode()
  const { ctx } = createSurface(image.width, image.height)
  ctx.drawImage(image, 0, 0)
  // The fourth byte of a pixel is its alpha; a quarter of the width lies in the painted half,
  // three quarters in the clear one.
  const alphaAt = (part: number) => ctx.getImageData(part * image.width, 9, 1, 1).data[3]
  return { size: [image.width, image.height], alpha: [alphaAt(0.25), alphaAt(0.75)] }
}

// The larger of the two ratios decides, and never enlarges: 2400 × 3600 needs 0.8 for the width
// and 0.3 for the height, so 0.8 gives 1920 × 2880. At 800 wide it would take 2.4, so the size
// stays.
test.each([
  ['as wide as an output', 4000, 2250, [1920, 1080]],
  ['so that it covers an output when it stands upright', 2400, 3600, [1920, 2880]],
  ['no larger than it is', 800, 3000, [800, 3000]],
])('a picture is kept %s, with what is clear in it', async (_, w, h, size) => {
  expect(await look(await reducedPicture(await photo(w, h)))).toEqual({ size, alpha: [255, 0] })
})

test('a small one stays as it is, from a file or an address, and what is none is refused', async () => {
  const file = await photo(64, 64)
  const address = await reducedPicture(file)
  // Equal bytes show that a small file is embedded without being encoded again.
  expect(await (await fetch(address)).arrayBuffer()).toEqual(await file.arrayBuffer())
  expect(await reducedPicture(address)).toBe(address)
  await expect(reducedPicture(new Blob(['text'], { type: 'image/png' }))).rejects.toThrow('no picture')
})

test('a picture whose server never answers keeps no other waiting', async () => {
  const picture = await photo(64, 64)
  vi.spyOn(AbortSignal, 'timeout').mockReturnValueOnce(AbortSignal.abort('silent'))
  // This call asks for the lock first, so the next can finish only once this one has failed. The
  // expectation is attached at once, so that the rejection never goes unhandled.
  const silent = expect(reducedPicture('/slow/src/testing/picture.svg')).rejects.toBe('silent')
  expect(await reducedPicture(picture)).toContain('data:image/png')
  await silent
})
