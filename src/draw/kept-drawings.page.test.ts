/*
 * Asks keptDrawing for the same keys again and again, with painters that count their calls or
 * leave pixels to read, and checks when a drawing is served again, made anew or pushed out. The
 * kept drawings outlast a test, so the tests use different keys.
 */
import { expect, test, vi } from 'vitest'
import { chance } from '#model/basics/chance'
import { pictureAddress } from '#testing/picture-pixels'
import { keptDrawing } from './kept-drawings'
import { keptPicture } from './pictures'
import { borrowSurface, giveBack, makeRoomFor } from './surface'

// Canvases that nobody paints on take no memory.
const [w, h] = [3840, 2160]
makeRoomFor(w, h)

test('drawings for a display of 3840 x 2160 serve again in the next frame, and do not pile up', () => {
  const paint = vi.fn()
  const drawFrame = (count: number) => {
    for (let i = 0; i < count; i++) keptDrawing(`card ${i}`, w, h, paint)
  }
  drawFrame(8)
  drawFrame(8)
  expect(paint).toHaveBeenCalledTimes(8)
  // Cards 0 to 7 are found and 8 to 39 are painted, which makes 32. Together they outgrow the
  // room, so those used longest ago go, and the last frame has to paint 0 to 7 again.
  drawFrame(40)
  drawFrame(8)
  expect(paint).toHaveBeenCalledTimes(8 + 32 + 8)
})

test('surfaces of such a size rest while smaller ones are used', () => {
  const made = vi.spyOn(document, 'createElement')
  const drawFrame = () => {
    for (const part of [1, 1, 1, 2, 2, 4]) giveBack(borrowSurface(w / part, h / part))
  }
  for (let frame = 0; frame < 4; frame++) drawFrame()
  made.mockClear()
  for (let frame = 0; frame < 4; frame++) drawFrame()
  expect(made).not.toHaveBeenCalled()
})

test('a picture that arrives renews the drawings that show pictures, and no others', async () => {
  const address = pictureAddress('#ff0000', 2)
  const paintText = vi.fn()
  const paintLogo = vi.fn(() => void keptPicture('logo', address))
  const draw = () => {
    keptDrawing('text', 9, 9, paintText)
    keptDrawing('plate', 9, 9, (ctx) => ctx.drawImage(keptDrawing('logo', 9, 9, paintLogo), 0, 0))
    // The plate was kept a moment ago, so this empty painter is not called: the call only fetches
    // the canvas.
    return keptDrawing('plate', 9, 9, () => {})
  }
  const before = draw()
  expect(draw()).toBe(before)
  await vi.waitUntil(() => draw() !== before)
  expect(paintLogo).toHaveBeenCalledTimes(2)
  expect(paintText).toHaveBeenCalledTimes(1)
})

test('a drawing that nobody has shown for a while leaves its surface to the next', () => {
  const { monotonic } = chance
  let now = monotonic()
  chance.monotonic = () => now
  const drawAt = (clock: string, later: number) => {
    now += later
    return keptDrawing(clock, 70, 30, (ctx) => ctx.fillRect(0, 0, 9, clock === '05:00' ? 9 : 1))
  }
  const first = drawAt('05:00', 0)
  expect(drawAt('04:59', 1000)).not.toBe(first)
  // By now the first clock has rested for 6000 ms, more than the 5000 it is kept for; one call
  // earlier it was 1000.
  expect(drawAt('04:54', 5000)).toBe(first)
  // The first clock filled row 5, the last one only row 0: an alpha of 0 shows that the surface
  // was emptied in between.
  expect(first.getContext('2d')?.getImageData(5, 5, 1, 1).data[3]).toBe(0)
  chance.monotonic = monotonic
})
