import type { ProgramImageTelemetry } from '#outputs/stage/what-plays'
import { drawBox, drawPictureIn, inset } from '../frame'
import { mediaArea, type StageBody } from './body'

/** The still picture on air, in the program's own framing. */
export function drawPictureBody(body: StageBody, { imgEl, cfg }: ProgramImageTelemetry): void {
  const area = mediaArea(body)
  drawBox(body.ctx, inset(area, -1), { stroke: '#10b981' })
  drawPictureIn(body.ctx, area, imgEl, cfg)
}
