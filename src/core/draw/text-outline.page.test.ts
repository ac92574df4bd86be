/*
 * Draws the same letter twice on one canvas, first with plain strokeText and then with
 * strokeOutline, and compares how many separate lines a pixel row crosses.
 */
import { expect, test } from 'vitest'
import { createSurface } from './surface'
import { strokeOutline } from './text-outline'
import { loadTypeFamilies } from './type-families'

test('an outline has no lines inside its letters', async () => {
  await loadTypeFamilies()
  const { ctx } = createSurface(200, 200)
  /** The most lines that a row of pixels meets. */
  const linesAcross = () => {
    const { data } = ctx.getImageData(0, 0, 200, 200)
    const isPainted = (at: number) => (data[4 * at + 3] ?? 0) > 100
    const rows = Array.from({ length: 200 }, () => 0)
    // A line begins where a painted pixel follows an unpainted one, so a clean outline gives 2,
    // its left and right edges.
    for (let at = 1; at < 200 * 200; at++) if (isPainted(at) && !isPainted(at - 1)) rows[Math.floor(at / 200)]++
    return Math.max(...rows)
  }
  Object.assign(ctx, { font: '900 160px Montserrat', textAlign: 'center', textBaseline: 'middle', lineWidth: 3 })

  ctx.strokeText('E', 100, 100)
  expect(linesAcross()).toBeGreaterThan(2)
  ctx.clearRect(0, 0, 200, 200)
  strokeOutline(ctx, 'E', 100, 100)
  expect(linesAcross()).toBe(2)
})
