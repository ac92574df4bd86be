import type { LayerFrame } from '#draw/drawing'
import { filmGrain, paintGrain } from '#draw/grain'
import { keptDrawing } from '#draw/kept-drawings'

const TILE = 160

/** Film grain over all that is drawn, drifting with the time. */
export function drawGrain({ ctx, time, overscan }: LayerFrame, amount: number): void {
  if (amount <= 0.03) return
  const tile = keptDrawing('relief grain', TILE, TILE, (on) => paintGrain(on, 0, filmGrain(190)))
  const driftX = Math.floor((97 * time) % TILE)
  const driftY = Math.floor((61 * time) % TILE)
  ctx.globalCompositeOperation = 'overlay'
  ctx.globalAlpha = Math.min(0.85, 0.75 * amount)
  const firstTile = (edge: number) => TILE * Math.floor(edge / TILE - 1)
  for (let x = firstTile(overscan.x) + driftX; x < overscan.x + overscan.w; x += TILE) {
    for (let y = firstTile(overscan.y) + driftY; y < overscan.y + overscan.h; y += TILE) ctx.drawImage(tile, x, y)
  }
}
