import type { Ctx } from './drawing'

/** An offscreen picture with its drawing context. */
export interface Surface {
  canvas: HTMLCanvasElement
  ctx: Ctx
}

export function createSurface(w: number, h: number, options?: CanvasRenderingContext2DSettings): Surface {
  const canvas = document.createElement('canvas')
  canvas.width = w
  canvas.height = h
  const ctx = canvas.getContext('2d', options)
  if (!ctx) throw new Error('This browser offers no 2D drawing')
  return { canvas, ctx }
}

/** Gives the surface this size and clears it, keeping its memory when the size is the same. */
export function resetSurface({ canvas, ctx }: Surface, w: number, h: number): void {
  if (canvas.width !== w || canvas.height !== h) {
    canvas.width = w
    canvas.height = h
  } else {
    ctx.reset()
  }
}
