import type { Ctx } from '#draw/drawing'
import type { ProgramState } from '#model/media/program-media'
import { fitOf } from '#model/screens/fit'
import type { OutputScreen } from '#model/screens/output-records'
import { drawBlackout } from '#program/blackout'
import { drawProgramPicture } from '#program/frame-pictures'
import type { ProgramView } from '#program/program-view'
import { placeOf, traceRotatedScreenMaskPath } from './areas'
import { applyProjectorEdgeBlendMask } from './edge-blend'
import { masterSize } from './master-size'
import { calibration, drawInOutputColour } from './output-colour'
import { drawOutputTestCard } from './test-card'

/** What the console knows beyond what is on air, for its own pictures of the outputs. */
export type ShownByDesk = Readonly<ProgramState & { targetFPS: number }>

export const tagOf = ({ tag }: Readonly<OutputScreen>): string => tag || 'LED'

/** What of the program this screen shows. */
export const viewOf = (screen: Readonly<OutputScreen>): ProgramView => ({
  tag: tagOf(screen),
  enabledLayers: screen.enabledLayers,
})

/** The program as one screen shows it, at its place in a master picture of w to h. */
export function renderSingleScreenSlice(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ProgramState>,
  screen: Readonly<OutputScreen>,
  time: number,
): void {
  const { scaleX, scaleY, offsetX, offsetY, turn } = fitOf(screen)
  const [masterWidth, masterHeight] = masterSize(live)
  const area = placeOf(screen, w, h)
  ctx.save()
  traceRotatedScreenMaskPath(ctx, area, turn)
  ctx.clip()
  if (screen.showTestCard) {
    const { x, y, w: width, h: height } = placeOf(screen, masterWidth, masterHeight)
    const size = `${Math.round(width)}×${Math.round(height)}px @ (${Math.round(x)},${Math.round(y)})`
    drawOutputTestCard(ctx, area, `${screen.name} [${tagOf(screen)}]`, size, time)
  } else {
    const centreX = area.x + area.w / 2
    const centreY = area.y + area.h / 2
    ctx.translate(centreX + (offsetX * w) / masterWidth, centreY + (offsetY * h) / masterHeight)
    ctx.scale(scaleX, scaleY)
    ctx.translate(-centreX, -centreY)
    drawProgramPicture(ctx, w, h, live, time, viewOf(screen))
    applyProjectorEdgeBlendMask(ctx, area, screen)
  }
  ctx.restore()
}

/** The master output: every screen's slice of the program, in the colours of the outputs. */
export function renderRealOutputCrop(ctx: Ctx, w: number, h: number, live: ShownByDesk, time: number): void {
  const { screens, showTestCard, targetFPS } = live
  drawInOutputColour(ctx, w, h, live.outputColor, (on) => {
    if (showTestCard) {
      const title = `MASTER CANVAS · ${masterSize(live).join('×')}`
      drawOutputTestCard(on, { x: 0, y: 0, w, h }, title, `${screens.length} SALIDAS · ${targetFPS} FPS`, time)
      return
    }
    if (screens.length === 0) drawProgramPicture(on, w, h, live, time)
    for (const screen of screens) renderSingleScreenSlice(on, w, h, live, screen, time)
  })
  // Less contrast would make black grey.
  if (!showTestCard && calibration(live.outputColor) !== 'none') drawBlackout(ctx, w, h, live)
}
