/*
 * Draws the screens at their places on the stage. First all slices, or the test card, go into one
 * master picture on a borrowed surface; then each screen's area is cut out of it, moved, scaled
 * and turned. The colours of the outputs are applied to the finished arrangement, and what lies
 * between the screens is left as it was.
 */
import type { Ctx } from '#draw/drawing'
import { borrowSurface, giveBack } from '#draw/surface'
import { radians } from '#model/basics/arithmetic'
import { placeOf } from './areas'
import { masterSize } from './master-size'
import { drawCalibrated } from './output-colour'
import { renderSingleScreenSlice, type ShownByDesk } from './screen-slices'
import { drawOutputTestCard } from './test-card'

/** The screens as they stand in the hall, each with what it shows. */
export function renderStageArrangementPreview(ctx: Ctx, w: number, h: number, live: ShownByDesk, time: number): void {
  const { screens, showTestCard, targetFPS, outputColor } = live
  const master = borrowSurface(w, h)
  if (showTestCard) {
    const title = `MASTER STAGE · ${masterSize(live).join('×')}`
    drawOutputTestCard(master.ctx, { x: 0, y: 0, w, h }, title, `${targetFPS} FPS`, time)
  } else {
    for (const screen of screens) renderSingleScreenSlice(master.ctx, w, h, live, screen, time)
  }
  drawCalibrated(ctx, w, h, outputColor, (on) => {
    for (const screen of screens) {
      const { x, y, w: width, h: height } = placeOf(screen, w, h)
      const { stageX = screen.x, stageY = screen.y, stageScale = 1, stageRot = 0 } = screen
      on.save()
      // The origin moves to the middle of the scaled screen, so that it turns about its own middle
      // while stageX and stageY still name its upper left corner before the turn.
      on.translate(stageX * w + (stageScale * width) / 2, stageY * h + (stageScale * height) / 2)
      on.rotate(radians(stageRot))
      on.scale(stageScale, stageScale)
      on.drawImage(master.canvas, x, y, width, height, -width / 2, -height / 2, width, height)
      on.restore()
    }
  })
  giveBack(master)
}
