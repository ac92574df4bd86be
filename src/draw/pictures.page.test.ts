import { expect, test, vi } from 'vitest'
import { keptPicture } from './pictures'
import { createSurface } from './surface'

const picture = (colour: string) => {
  const { canvas, ctx } = createSurface(2, 2)
  ctx.fillStyle = colour
  ctx.fillRect(0, 0, 2, 2)
  return canvas.toDataURL()
}

test('a replaced picture is loaded anew, while a copy of the layer still shows the first', async () => {
  const [first, second] = [picture('red'), picture('blue')]
  await vi.waitUntil(() => keptPicture('logo', first))
  expect(keptPicture('logo', second)).toBeUndefined()
  await vi.waitUntil(() => keptPicture('logo', first) && keptPicture('logo', second))
  expect(keptPicture('logo', second)?.src).toBe(second)
})
