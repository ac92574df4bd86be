/*
 * Loads generated pictures through the real image element and checks which one is handed out: the
 * file, a reduced copy, one loaded ahead or none. The size of the result tells them apart.
 */
import { expect, test, vi } from 'vitest'
import { pictureAddress } from '#testing/picture-pixels'
import { keptPicture, loadPictureAhead, readyPicture } from './pictures'
import { createSurface } from './surface'

const picture = (colour: string, width = 2) => pictureAddress(colour, width)

test('a replaced picture is loaded anew, while a copy of the layer still shows the first', async () => {
  const [first, second] = [picture('red'), picture('blue')]
  await vi.waitUntil(() => keptPicture('logo', first))
  // Asking for the second address starts its load without replacing the first, as pictures are
  // kept by key and then by address.
  expect(keptPicture('logo', second)).toBeUndefined()
  await vi.waitUntil(() => keptPicture('logo', first) && keptPicture('logo', second))
  expect(keptPicture('logo', second)?.src).toBe(second)
})

test('a photo far larger than the screen is ready in a size that nobody has to wait for; what is no picture is refused', async () => {
  const { naturalWidth } = await readyPicture(picture('red', 4000))
  expect(naturalWidth).toBe(Math.max(1920, screen.width * devicePixelRatio))
  await expect(readyPicture('data:image/png,none')).rejects.toThrow('no picture')
})

test('a large photo that nobody can reduce is shown as it is', async () => {
  // Only the reduction of this photo needs fetch; when that fails, smallerCopy gives nothing and
  // the loaded image stays.
  vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'))
  expect((await readyPicture(picture('blue', 4000))).naturalWidth).toBe(4000)
  vi.restoreAllMocks()
})

test('a picture that was loaded ahead is there at once, and one that failed has another try', async () => {
  const first = await loadPictureAhead(picture('red'))
  expect(await readyPicture(picture('red'))).toBe(first)
  // Loading ahead reads the file again even for the same address, since it may have changed, so
  // this is another image.
  expect(await loadPictureAhead(picture('red'))).not.toBe(first)

  // Fails a single decode. The rejected promise must not stay as the one loaded ahead, or
  // readyPicture would hand out the same failure below.
  const load = vi.spyOn(HTMLImageElement.prototype, 'decode').mockRejectedValueOnce(new DOMException('gone'))
  await expect(loadPictureAhead(picture('blue'))).rejects.toThrow('gone')
  expect((await readyPicture(picture('blue'))).naturalWidth).toBe(2)
  load.mockRestore()
})

test('the copy of another window serves, unless it is too small for this screen', async () => {
  // The copy fills the screen, so the missing file is never opened.
  await loadPictureAhead('gone.png', picture('red', 4000))
  expect((await readyPicture('gone.png')).naturalWidth).toBeGreaterThan(1900)
  // A copy 2 pixels wide doesn't fill the screen, so the file itself is loaded, which is 3 wide.
  expect((await loadPictureAhead(picture('blue', 3), picture('blue', 2))).naturalWidth).toBe(3)
})

test('a drawing whose copies hold copies is refused before it fills the memory', async () => {
  // A group shows the one below it ten times: level 2 stands for 100 paths, level 8 for 100
  // million, in a file of a few kilobytes.
  const level = (n: number) => `<g id="l${n}">${`<use href="#l${n - 1}"/>`.repeat(10)}</g>`
  const drawing = (levels: number[]) =>
    `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><path id="l0"/>${levels.map(level).join('')}</svg>`)}`
  expect((await readyPicture(drawing([1, 2]))).naturalWidth).toBeGreaterThan(0)
  await expect(readyPicture(drawing([1, 2, 3, 4, 5, 6, 7, 8]))).rejects.toThrow('no picture')
})

/** As drawing programs write it: a text for browsers, and the same as shapes for all others. */
const drawingOf = (size: string) => `<svg xmlns="http://www.w3.org/2000/svg" ${size}>
  <rect width="50%" height="100%" fill="red"/>
  <switch>
    <foreignObject width="9" height="9" requiredExtensions="http://ns.example.com/drawing/1.0/"/>
    <g><foreignObject width="9" height="9"><p xmlns="http://www.w3.org/1999/xhtml">A</p></foreignObject></g>
  </switch>
</svg>`

test.each([
  ['of its own size', 'width="10" height="10"'],
  ['with a frame alone', 'viewBox="0 0 10 10"'],
  ['without any size', ''],
])('a drawing %s that holds a page stays sharp and transparent, and locks no canvas', async (_, size) => {
  // A blob address doesn't tell its type, so loadPicture fetches it first and learns from the
  // reply that it is a drawing.
  const file = URL.createObjectURL(new Blob([drawingOf(size)], { type: 'image/svg+xml' }))
  const image = await readyPicture(file)
  const { ctx } = createSurface(400, 400)
  // The red half ends at 200 of 400 pixels, so of the four read from 198 on, two are opaque and
  // two empty. Reading them would throw if the picture had locked the canvas.
  ctx.drawImage(image, 0, 0, 400, 400)
  // Enlarged as a picture of pixels, its edge would be soft.
  expect([...ctx.getImageData(198, 300, 4, 1).data].filter((_, at) => at % 4 === 3)).toEqual([255, 255, 0, 0])
})
