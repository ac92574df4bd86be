/*
 * Draws a live source as a red-framed 16 to 9 box with its picture inside and a badge with a
 * loudspeaker sign over the top left corner.
 */
import type { ProgramVideoTelemetry } from '#outputs/stage/what-plays'
import { drawBox, drawPictureIn, inset, write } from '../frame'
import { mediaArea, type StageBody } from './body'

/** A camera or a captured screen on air. */
export function drawCameraBody(body: StageBody, { vidEl, audioEnabled }: ProgramVideoTelemetry): void {
  const { ctx, text, profile } = body
  const area = mediaArea(body)
  drawBox(ctx, area, { radius: 9, fill: '#05070c', stroke: '#ef4444', line: 2.5 })
  // The border reaches 1.25 pixels inward, so two pixels keep the picture's rectangle off it.
  drawPictureIn(ctx, inset(area, 2), vidEl)
  // Only an explicit false hides the badge.
  if (profile.showLiveBadge === false) return
  const badge = { x: area.x + 12, y: area.y + 12, w: Math.round(150 * text), h: Math.round(28 * text) }
  drawBox(ctx, badge, { radius: 5, fill: 'rgba(220, 38, 38, 0.92)' })
  const [centreX, centreY] = [badge.x + Math.round(75 * text), badge.y + Math.round(14 * text)]
  const size = Math.max(10, Math.round(14 * text))
  write(ctx, `● EN VIVO ${audioEnabled ? '🔊' : '🔇'}`, centreX, centreY, { size, colour: '#ffffff' })
}
