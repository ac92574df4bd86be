import type { Ctx } from '#draw/drawing'
import { drawPart } from '#draw/faults'
import type { ShownState } from '#model/desk/shown-state'
import { calibration } from '#outputs/output-colour'
import { drawBlackout } from '#program/blackout'
import { drawLogo } from '#program/logo'

/** The logo and the blackout cover all of an output, whatever it shows. */
export function drawCovers(ctx: Ctx, w: number, h: number, live: Readonly<ShownState>, time: number): void {
  drawPart(ctx, 'Logo', () => {
    ctx.filter = calibration(live.outputColor)
    drawLogo(ctx, w, h, live, time)
  })
  drawBlackout(ctx, w, h, live)
}
