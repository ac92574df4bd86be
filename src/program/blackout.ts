/*
 * Lays black over the whole frame at the strength of the blackout, and draws nothing while that is
 * too faint to see.
 */
import type { Ctx } from '#draw/drawing'
import type { ShownState } from '#model/desk/shown-state'
import { SEEN } from './moves'

export function drawBlackout(ctx: Ctx, w: number, h: number, { blackoutAlpha }: Readonly<ShownState>): void {
  if (blackoutAlpha <= SEEN) return
  ctx.save()
  ctx.globalAlpha = blackoutAlpha
  ctx.fillStyle = '#000000'
  ctx.fillRect(0, 0, w, h)
  ctx.restore()
}
