import type { Ctx } from './drawing'
import { loadsForAll, loadsSoFar } from './loads'
import { onCanvasesLost } from './lost-canvases'
import { noteUse, showsPictures } from './pictures'
import { createSurface, pixelsOf, roomForPixels } from './surface'

interface Kept {
  canvas: HTMLCanvasElement
  hasPictures: boolean
  /** What had arrived when it was made. */
  loads: number
}

/** The drawing used last at the end. */
const kept = new Map<string, Kept>()
let pixels = 0
onCanvasesLost(() => {
  kept.clear()
  pixels = 0
})

function forget(key: string, { canvas }: Kept): void {
  kept.delete(key)
  pixels -= pixelsOf(canvas)
}

/**
 * A drawing that looks the same every time, made once for all that its key tells.
 * A picture that it shows or a type family makes it anew when it arrives; the drawing used longest ago gives way.
 */
export function keptDrawing(key: string, w: number, h: number, paint: (ctx: Ctx) => void): HTMLCanvasElement {
  const fullKey = `${w}x${h} ${loadsForAll()} ${key}`
  const known = kept.get(fullKey)
  if (known && (!known.hasPictures || known.loads === loadsSoFar())) {
    kept.delete(fullKey)
    kept.set(fullKey, known)
    // A drawing made of this one shows them, too.
    if (known.hasPictures) noteUse()
    return known.canvas
  }
  if (known) forget(fullKey, known)

  const { canvas, ctx } = createSurface(w, h)
  const hasPictures = showsPictures(() => paint(ctx))
  kept.set(fullKey, { canvas, hasPictures, loads: loadsSoFar() })
  pixels += pixelsOf(canvas)
  for (const [oldKey, old] of kept) {
    if (pixels <= roomForPixels() || old.canvas === canvas) break
    forget(oldKey, old)
  }
  return canvas
}
