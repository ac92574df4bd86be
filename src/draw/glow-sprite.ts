import { onCanvasesLost } from './lost-canvases'
import { createSurface } from './surface'

const glowSpriteCache = new Map<string, HTMLCanvasElement>()
onCanvasesLost(() => glowSpriteCache.clear())

/** A square picture of a soft light, twice the radius wide, made once for each colour and radius. */
export function getGlowSprite(colour: string, radius = 32): HTMLCanvasElement {
  const key = `${colour}_${radius}`
  const cached = glowSpriteCache.get(key)
  if (cached) return cached

  const { canvas, ctx } = createSurface(radius * 2, radius * 2)
  const light = ctx.createRadialGradient(radius, radius, 0, radius, radius, radius)
  light.addColorStop(0, '#ffffff')
  light.addColorStop(0.28, colour)
  light.addColorStop(1, 'transparent')
  ctx.fillStyle = light
  ctx.fillRect(0, 0, radius * 2, radius * 2)
  glowSpriteCache.set(key, canvas)
  return canvas
}
