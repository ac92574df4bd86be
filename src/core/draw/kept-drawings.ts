import type { Ctx } from './drawing'
import { loadsSoFar } from './loads'
import { onCanvasesLost } from './lost-canvases'
import { createSurface } from './surface'

/** Pixels kept in all, about 100 MB. */
const ROOM = 24_000_000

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
  pixels += w * h
  for (const [oldKey, old] of kept) {
    if (pixels <= ROOM || old === canvas) break
    kept.delete(oldKey)
    pixels -= old.width * old.height
  }
  return canvas
}
