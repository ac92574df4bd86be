import { chance } from '#model/basics/chance'
import type { Ctx } from './drawing'
import { loadsForAll, loadsSoFar } from './loads'
import { onCanvasesLost } from './lost-canvases'
import { noteUse, showsPictures } from './pictures'
import { borrowSurface, giveBack, pixelsOf, roomForPixels, type Surface } from './surface'

interface Kept extends Surface {
  /** On the monotonic clock. */
  usedAt: number
  hasPictures: boolean
  /** What had arrived when it was made. */
  loads: number
}

/** Milliseconds; thumbnails are drawn less often than every frame. */
const UNUSED_AFTER = 5000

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

/** Its memory serves the next drawings: the system takes 25 ms to hand out as much again. */
function release(key: string, old: Kept): void {
  forget(key, old)
  giveBack(old)
}

/** The surface of a drawing that nobody shows any more. A clock needs one every second, and a new one takes longest of all. */
function takeUnused(w: number, h: number): Surface | undefined {
  for (const [key, old] of kept) {
    if (chance.monotonic() - old.usedAt < UNUSED_AFTER) return undefined
    if (old.canvas.width !== w || old.canvas.height !== h) continue
    forget(key, old)
    old.ctx.reset()
    return old
  }
  return undefined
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
    known.usedAt = chance.monotonic()
    // A drawing made of this one shows them, too.
    if (known.hasPictures) noteUse()
    return known.canvas
  }
  if (known) release(fullKey, known)

  const { canvas, ctx } = takeUnused(w, h) ?? borrowSurface(w, h)
  const hasPictures = showsPictures(() => paint(ctx))
  kept.set(fullKey, { canvas, ctx, usedAt: chance.monotonic(), hasPictures, loads: loadsSoFar() })
  pixels += pixelsOf(canvas)
  for (const [oldKey, old] of kept) {
    if (pixels <= roomForPixels() || old.canvas === canvas) break
    release(oldKey, old)
  }
  return canvas
}
