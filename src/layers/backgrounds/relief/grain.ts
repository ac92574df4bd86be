import type { LayerFrame } from '#core/draw/drawing'
import { filmGrain, paintGrain } from '#core/draw/grain'
import { keptDrawing } from '#core/draw/kept-drawings'

const TILE = 160

/** Film grain over all that is drawn, drifting with the time. */
export function drawGrain({ ctx, time, overscan }: LayerFrame, amount: number): void {
  if (amount <= 0.03) return
  const tile = keptDrawing('relief grain', TILE, TILE, (on) => paintGrain(on, 0, filmGrain(190)))
  const driftX = Math.floor((97 * time) % TILE)
  const driftY = Math.floor((61 * time) % TILE)
  ctx.globalCompositeOperation = 'overlay'
  ctx.globalAlpha = Math.min(0.85, 0.75 * amount)
  for (let x = overscan.x - TILE; x < overscan.x + overscan.w + TILE; x += TILE) {
    for (let y = overscan.y - TILE; y < overscan.y + overscan.h + TILE; y += TILE) {
      ctx.drawImage(tile, Math.round(x) + driftX, Math.round(y) + driftY)
    }
  }
}
