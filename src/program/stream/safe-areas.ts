/*
 * Paints guide lines over a picture of the stream: thirds first, then the safe areas, so that the
 * latter stay on top. Each group sets the line width, and strokeDashed sets colour and dashes for
 * one path at a time. The margins come from the live output settings and the lower zone from the
 * same function that places the bar, so the guides follow what is really drawn.
 */
import type { Ctx } from '#draw/drawing'
import type { ShownState } from '#model/desk/shown-state'
import { getStreamLowerZoneBounds } from './lower-zone'

/**
 * The outline may only add to the path; beginning and stroking it happen here. The line width is
 * left to the caller, and an empty list of dashes gives a solid line.
 */
function strokeDashed(ctx: Ctx, colour: string, dashes: number[], outline: (ctx: Ctx) => void): void {
  ctx.strokeStyle = colour
  ctx.setLineDash(dashes)
  ctx.beginPath()
  outline(ctx)
  ctx.stroke()
}

/** A line from side to side or from top to bottom, or a piece of one. */
function line(ctx: Ctx, fromX: number, fromY: number, toX: number, toY: number): void {
  // Starting with a move keeps the pieces apart, so several lines fit in one path without being
  // joined.
  ctx.moveTo(fromX, fromY)
  ctx.lineTo(toX, toY)
}

/** Lines that help to place things on the stream. They lie over previews, never over an output. */
export function drawBroadcastSafeAreaGuides(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  { showSafe = true, showThirds = true } = {},
): void {
  // Dashes, colours, line width and font all change below; restoring them keeps the guides from
  // altering what the caller draws next.
  ctx.save()
  if (showThirds) drawThirds(ctx, w, h)
  if (showSafe) drawSafeAreas(ctx, w, h, live)
  ctx.restore()
}

function drawThirds(ctx: Ctx, w: number, h: number): void {
  ctx.lineWidth = 1
  strokeDashed(ctx, 'rgba(255, 255, 255, 0.13)', [4, 6], () => {
    for (const part of [1 / 3, 2 / 3]) {
      line(ctx, part * w, 0, part * w, h)
      line(ctx, 0, part * h, w, part * h)
    }
  })
}

function drawSafeAreas(ctx: Ctx, w: number, h: number, live: Readonly<ShownState>): void {
  const { safeBugMarginX, safeBugMarginY } = live.streamOutputConfig
  const { leftPx, rightPx, widthPx, bottomSafePx } = getStreamLowerZoneBounds(w, h, live)
  const logoX = (safeBugMarginX / 100) * w
  const logoY = (safeBugMarginY / 100) * h

  ctx.lineWidth = 1.5
  // Margins are percentages of their own side: 5% on 1280 by 720 would give a frame at 64, 36 that
  // is 1152 by 648.
  strokeDashed(ctx, 'rgba(34, 211, 238, 0.58)', [8, 5], () => ctx.rect(logoX, logoY, w - 2 * logoX, h - 2 * logoY))
  // The lower margin is used at the top as well, so this frame is centred in height.
  strokeDashed(ctx, 'rgba(250, 204, 21, 0.72)', [4, 4], () =>
    ctx.rect(leftPx, bottomSafePx, widthPx, h - 2 * bottomSafePx),
  )
  strokeDashed(ctx, 'rgba(244, 63, 94, 0.45)', [3, 5], () => line(ctx, leftPx, 0.74 * h, rightPx, 0.74 * h))
  // A cross of 20 pixels in the middle, which does not grow with the picture.
  strokeDashed(ctx, 'rgba(255, 255, 255, 0.35)', [], () => {
    line(ctx, w / 2 - 10, h / 2, w / 2 + 10, h / 2)
    line(ctx, w / 2, h / 2 - 10, w / 2, h / 2 + 10)
  })

  const unit = h / 720
  // Letters follow the height but stop at 9 pixels: on a preview 360 high, 11 * 0.5 would round to
  // 6.
  ctx.font = `700 ${Math.max(9, Math.round(11 * unit))}px "Space Mono", monospace`
  ctx.fillStyle = 'rgba(34, 211, 238, 0.9)'
  ctx.fillText(`MARGEN BUG (${safeBugMarginX}% / ${safeBugMarginY}%)`, logoX + 6, logoY + 13 * unit)
  ctx.fillStyle = 'rgba(250, 204, 21, 0.95)'
  ctx.fillText('ZONA SEGURA ZÓCALO / TEXTO', leftPx + 6, h - bottomSafePx - 7 * unit)
}
