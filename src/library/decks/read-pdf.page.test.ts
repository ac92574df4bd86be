/*
 * Makes PDF files in memory, turns them into slides with parsePdfFileToSlides and checks the size,
 * colours and letters of the decoded pictures.
 */
import { expect, test } from 'vitest'
import { about } from '#testing/about'
import { paintedBounds, pixelAt } from '#testing/draw-alone'
import { pdfOf } from '#testing/made-pdf'
import { pixelsOf } from '#testing/picture-pixels'
import { parsePdfFileToSlides } from './read-pdf'

const slidesOf = (...pages: Parameters<typeof pdfOf>[0]) =>
  parsePdfFileToSlides(new File([pdfOf(pages)], 'clase.pdf'), () => {})

test('pages become slides of about the same width; one larger than a canvas can be is drawn smaller', async () => {
  // The scale is 1920 / width, kept within 1.2 and 2.5: 595 gets 2.5, 960 gets 2 and 2000 gets
  // 1.2. The last page would be 1500 by 36000 and is brought down to a height of 8192.
  const sizes: [number, number][] = [
    [595, 842],
    [960, 540],
    [2000, 1000],
    [600, 14_400],
  ]
  const slides = await slidesOf(...sizes.map((size) => ({ size, drawing: '' })))
  expect(slides.map(({ index, label }) => `${index} ${label}`)).toEqual([
    '1 Pág. 1',
    '2 Pág. 2',
    '3 Pág. 3',
    '4 Pág. 4',
  ])
  const pictures = await Promise.all(slides.map(({ dataUrl }) => pixelsOf(dataUrl)))
  expect(pictures.map(({ width, height }) => [width, height])).toEqual([
    [1488, 2105],
    [1920, 1080],
    [2400, 1200],
    [341, 8192],
  ])
})

test('a page has its colours on white, and its text also where the file brings no font', async () => {
  // PDF counts from the lower left corner, so the red rectangle fills the lower left quarter. At
  // scale 2 that is y 540 to 1080 in the picture.
  const drawing = '1 0 0 rg 0 0 480 270 re f 0 g BT /F1 200 Tf 500 300 Td (MM) Tj ET'
  const [slide] = await slidesOf({ size: [960, 540], drawing })
  const picture = await pixelsOf(slide?.dataUrl ?? '')
  expect(pixelAt(picture, 400, 800)).toEqual(about(254, 0, 0, 255))
  expect(pixelAt(picture, 400, 200)).toEqual(about(255, 255, 255, 255))
  // Only the black letters have so little red; the rectangle and the paper stay out of the bounds.
  const [left = 0, top = 0, right = 0, bottom = 0] = paintedBounds(picture, (r) => r < 90)
  // Two letters M, each 0.83 em wide and 0.72 high
  expect([right - left, bottom - top]).toEqual([expect.closeTo(640, -2), expect.closeTo(288, -2)])
})
