import { drawBlackout } from '#core/bus/blackout'
import { drawLogo } from '#core/bus/logo'
import { calibration, drawInOutputColour } from '#outputs/draw/output-colour'
import { renderFullCompositeForTag } from './composite-for-tag'
import type { DrawOutput } from './run-window'

/** The whole master picture, under the logo and the blackout that cover all of it. */
export const drawMasterOutput: DrawOutput = (ctx, w, h, onAir, time) => {
  const { live } = onAir
  drawInOutputColour(ctx, w, h, live.outputColor, (on) => renderFullCompositeForTag(on, w, h, onAir, time))
  ctx.save()
  ctx.filter = calibration(live.outputColor)
  drawLogo(ctx, w, h, live, time)
  ctx.restore()
  drawBlackout(ctx, w, h, live)
}
