import { keepLatest } from '#model/basics/keep-latest'
import type { Ctx } from './drawing'
import { onCanvasesLost } from './lost-canvases'
import { borrowSurface, createSurface, type Surface } from './surface'

const MOST = 24

/** Surfaces that keep their filter, by it and their size. What was asked for once has none yet. */
const lenses = new Map<string, Surface | undefined>()
onCanvasesLost(() => lenses.clear())

function lensFor(w: number, h: number, filter: string): Surface | undefined {
  const key = `${w}x${h} ${filter}`
  let lens = lenses.get(key)
  if (!lens && lenses.has(key)) {
    lens = createSurface(w, h)
    lens.ctx.filter = filter
  }
  keepLatest(lenses, key, lens, MOST)
  return lens
}

/**
 * What is painted through a filter, on a borrowed surface. Filters that are set anew in every frame leave so much
 * behind that every few seconds the browser stops the window to clean up, for up to 60 ms.
 */
export function paintFiltered(w: number, h: number, filter: string, paint: (ctx: Ctx) => void): Surface {
  const painted = borrowSurface(w, h)
  const lens = filter === 'none' ? undefined : lensFor(w, h, filter)
  const { ctx } = lens ?? painted
  if (lens) ctx.clearRect(0, 0, w, h)
  else ctx.filter = filter
  ctx.save()
  paint(ctx)
  ctx.restore()
  if (lens) painted.ctx.drawImage(lens.canvas, 0, 0)
  else ctx.filter = 'none'
  return painted
}
