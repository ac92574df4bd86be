import { stepFades } from '#core/bus/fades'
import type { Ctx } from '#core/draw/drawing'
import type { ShownState } from '#core/model/shown-state'
import { masterSize } from '#outputs/draw/master-size'
import type { OnAir } from './follow-console'
import { stepMedia } from './media-on-air'

export type DrawOutput = (ctx: Ctx, w: number, h: number, onAir: Readonly<OnAir>, time: number) => void

/** Gives the surface the shape of the master picture and at least the pixels of master and window. */
function sizeSurface(canvas: HTMLCanvasElement, live: Readonly<ShownState>): void {
  const [masterWidth, masterHeight] = masterSize(live)
  const w = Math.max(masterWidth, Math.round(innerWidth * Math.max(1, devicePixelRatio)))
  const h = Math.max(masterHeight, Math.round((w * masterHeight) / masterWidth))
  if (canvas.width !== w) canvas.width = w
  if (canvas.height !== h) canvas.height = h
}

/** Draws with every display frame for the life of the window. */
export function runWindow(canvas: HTMLCanvasElement, onAir: OnAir, draw: DrawOutput): void {
  const ctx = canvas.getContext('2d', { alpha: false })
  if (!ctx) throw new Error('This browser offers no 2D drawing')
  let drawnAt = performance.now()
  const drawFrame = (now: number) => {
    // Asked for first, so that no failure stops the picture.
    requestAnimationFrame(drawFrame)
    stepFades(onAir.live, Math.max(1, now - drawnAt))
    drawnAt = now
    stepMedia(onAir.media)
    sizeSurface(canvas, onAir.live)
    draw(ctx, canvas.width, canvas.height, onAir, now / 1000)
  }
  requestAnimationFrame(drawFrame)
}
