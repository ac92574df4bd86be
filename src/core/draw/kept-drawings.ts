import type { Ctx } from './drawing'
import { loadsSoFar } from './loads'
import { onCanvasesLost } from './lost-canvases'
import { createSurface, pixelsOf, roomFor } from './surface'

const kept = new Map<string, HTMLCanvasElement>()
let pixels = 0
onCanvasesLost(() => {
  kept.clear()
  pixels = 0
})

/**
 * A drawing that looks the same every time, made once for all that its key tells.
 * A picture or type family that arrives makes it anew; the drawing used longest ago gives way.
 */
export function keptDrawing(key: string, w: number, h: number, paint: (ctx: Ctx) => void): HTMLCanvasElement {
  const fullKey = `${w}x${h} ${loadsSoFar()} ${key}`
  const known = kept.get(fullKey)
  if (known) {
    kept.delete(fullKey)
    kept.set(fullKey, known)
    return known
  }

  const { canvas, ctx } = createSurface(w, h)
  paint(ctx)
  kept.set(fullKey, canvas)
  pixels += pixelsOf(canvas)
  const room = roomFor([...kept.values()].map(pixelsOf))
  for (const [oldKey, old] of kept) {
    if (pixels <= room || old === canvas) break
    kept.delete(oldKey)
    pixels -= pixelsOf(old)
  }
  return canvas
}
