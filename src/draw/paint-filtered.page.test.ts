/*
 * Paints through one filter four times, so that both ways of paintFiltered are compared: the first
 * call sets the filter on the borrowed surface, the second makes a lens, and the later ones use it
 * again.
 */
import { expect, test } from 'vitest'
import { pixelAt } from '#testing/draw-alone'
import { paintFiltered } from './paint-filtered'
import { giveBack } from './surface'

test('a filter that is used again and again shows the same, and nothing of what was painted before', () => {
  const paint = (x: number) => {
    const painted = paintFiltered(40, 20, 'blur(2px) brightness(50%)', (ctx) => {
      // Left in place on purpose: without the restore in paintFiltered, the scale would add up on
      // the lens.
      ctx.scale(2, 2)
      ctx.fillStyle = '#ff0000'
      ctx.fillRect(x, 0, 10, 10)
    })
    painted.ctx.fillStyle = '#0000ff'
    painted.ctx.fillRect(0, 0, 2, 2)
    const pixels = painted.ctx.getImageData(0, 0, 40, 20)
    giveBack(painted)
    return pixels
  }
  const first = paint(0)
  paint(10)
  paint(10)
  const again = paint(0)
  expect(again.data).toEqual(first.data)
  expect(pixelAt(again, 10, 10)[0]).toBeCloseTo(128, -1)
  // The calls with x = 10 painted columns 20 to 39, so column 35 shows whether the lens was
  // cleared.
  expect(pixelAt(again, 35, 10)).toEqual([0, 0, 0, 0])
})
