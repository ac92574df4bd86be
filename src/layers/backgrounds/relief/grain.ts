import type { LayerFrame } from '#draw/drawing'
import { filmGrain, paintGrain } from '#draw/grain'
import { keptDrawing } from '#draw/kept-drawings'

const TILE = 160
const STRIP = 12 * TILE

/** Film grain over all that is drawn, drifting with the time. */
export function drawGrain({ ctx, time, overscan }: LayerFrame, amount: number): void {
  if (amount <= 0.03) return
  const tile = keptDrawing('relief grain', TILE, TILE, (on) => paintGrain(on, 0, filmGrain(190)))
  // Long copies of the right strength take half the time of many faded tiles.
  const strength = Math.min(0.85, 0.75 * amount)
  const strip = keptDrawing(`relief grain ${strength}`, STRIP, TILE, (on) => {
    on.globalAlpha = strength
    for (let x = 0; x < STRIP; x += TILE) on.drawImage(tile, x, 0)
  })
  const driftX = Math.floor((97 * time) % TILE)
  const driftY = Math.floor((61 * time) % TILE)
  ctx.globalCompositeOperation = 'overlay'
  const firstTile = (edge: number) => TILE * Math.floor(edge / TILE - 1)
  for (let x = firstTile(overscan.x) + driftX; x < overscan.x + overscan.w; x += STRIP) {
    for (let y = firstTile(overscan.y) + driftY; y < overscan.y + overscan.h; y += TILE) ctx.drawImage(strip, x, y)
  }
}
