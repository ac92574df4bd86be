/*
 * Fills two caches, the kept drawings and the glow sprites, reports a loss and checks that both
 * start over.
 */
import { expect, test, vi } from 'vitest'
import { getGlowSprite } from './glow-sprite'
import { keptDrawing } from './kept-drawings'
import { createSurface } from './surface'

test('what was drawn once is drawn again when the graphics driver has started anew', () => {
  const paint = vi.fn()
  const draw = () => keptDrawing('card', 9, 9, paint)
  const sprite = getGlowSprite('#ff0000')
  draw()
  draw()
  expect(paint).toHaveBeenCalledTimes(1)
  expect(getGlowSprite('#ff0000')).toBe(sprite)

  // The event comes from a canvas that neither cache holds: one report is enough for all
  // listeners.
  createSurface(9, 9).canvas.dispatchEvent(new Event('contextrestored'))
  draw()
  expect(paint).toHaveBeenCalledTimes(2)
  expect(getGlowSprite('#ff0000')).not.toBe(sprite)
})
