/*
 * Reads pixels back from a canvas to check `strokeOutline`. The first test counts the separate
 * painted runs in each pixel row, where an edge left inside a letter adds a run. The second draws
 * one shadow by both branches of the function and compares the results.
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
    const isPainted = (at: number) => (data[4 * at + 3] ?? 0) > 180
    const rows = Array.from({ length: 200 }, () => 0)
    for (let at = 1; at < 200 * 200; at++) if (isPainted(at) && !isPainted(at - 1)) rows[Math.floor(at / 200)]++
    return Math.max(...rows)
  }
  Object.assign(ctx, { font: '900 160px Montserrat', textAlign: 'center', textBaseline: 'middle', lineWidth: 3 })

  // The plain stroke is the control: it has to show inner edges, or the check after it would prove
  // nothing.
  ctx.strokeText('E', 100, 100)
  expect(linesAcross()).toBeGreaterThan(2)
  ctx.clearRect(0, 0, 200, 200)
  strokeOutline(ctx, 'E', 100, 100)
  expect(linesAcross()).toBe(2)

  // The gaps in an M are narrower than this line.
  ctx.clearRect(0, 0, 200, 200)
  // The mask has to grow by half of 18, which `grown` reaches in steps of 2, 4 and 3 pixels.
  Object.assign(ctx, { font: '400 121px Anton', lineWidth: 18 })
  strokeOutline(ctx, 'M', 100, 100)
  expect(linesAcross()).toBe(5)
})

test('an outline casts the shadow that it casts when slightly turned', async () => {
  await loadTypeFamilies()
  // The tiny angle makes `b` differ from 0, so the browser casts this shadow itself, while the
  // upright text takes the kept one. The zoom is 1 in both.
  const [upright, turned] = [0, 1e-9].map((angle) => {
    const { ctx } = createSurface(200, 200)
    Object.assign(ctx, { font: '900 100px Montserrat', lineWidth: 6, strokeStyle: 'red' })
    Object.assign(ctx, { shadowColor: 'blue', shadowBlur: 20, shadowOffsetX: 12, shadowOffsetY: -8 })
    ctx.rotate(angle)
    strokeOutline(ctx, 'E', 60, 140)
    return ctx.getImageData(0, 0, 200, 200).data
  })
  const furthest = (upright ?? []).reduce((most, value, i) => Math.max(most, Math.abs(value - (turned?.[i] ?? 0))), 0)
  // Blue can only come from the shadow, as the stroke is red. Without this, two pictures lacking a
  // shadow would pass.
  expect(upright?.some((value, i) => i % 4 === 2 && value > 100)).toBe(true)
  expect(furthest).toBeLessThan(20)
})
