import type { Ctx } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { colourOr } from '#draw/sound-colour'
import type { StreamOutputConfig } from '#model/stream/stream-records'
import type { PipWindow } from './pip-window'

const bars = ['#ffffff', '#facc15', '#22d3ee', '#10b981', '#ec4899', '#ef4444', '#3b82f6']

/** A card in the small window, to see where it stands while there is no deck. */
export function drawPipBroadcastTestCard(
  ctx: Ctx,
  { x, y, w, h, radius, borderW }: PipWindow,
  config: Readonly<StreamOutputConfig>,
): void {
  const outline = new Path2D()
  outline.roundRect(0, 0, w, h, Math.max(0, radius))
  ctx.save()
  ctx.translate(x, y)

  // The shadow falls outside the outline, so it has to come before the clip. Restoring ends it, or
  // the shapes and texts that follow would cast one too.
  ctx.save()
  ctx.shadowColor = 'rgba(0, 0, 0, 0.78)'
  ctx.shadowBlur = Math.max(12, (24 * h) / 300)
  ctx.shadowOffsetY = Math.max(4, (8 * h) / 300)
  ctx.fillStyle = '#090f1d'
  ctx.fill(outline)
  ctx.restore()

  ctx.save()
  ctx.clip(outline)
  ctx.fillStyle = withStops(ctx.createLinearGradient(0, 0, w, h), [0, '#0f172a'], [0.55, '#1e1b4b'], [1, '#082f49'])
  ctx.fillRect(0, 0, w, h)
  drawGrid(ctx, w, h)
  // Seven bars share 56 % of the width, 8 % each, which leaves 22 % free on both sides.
  const barWidth = (0.56 * w) / bars.length
  bars.forEach((colour, i) => {
    ctx.fillStyle = colour
    // Half a pixel more closes the seams.
    ctx.fillRect(0.22 * w + i * barWidth, 0.78 * h, barWidth + 0.5, Math.max(5, 0.055 * h))
  })
  // Ends the clip, so that the border keeps its outer half.
  ctx.restore()

  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
  ctx.font = `800 ${Math.max(11, Math.round(0.105 * h))}px "Montserrat", sans-serif`
  ctx.fillStyle = '#ffffff'
  ctx.fillText('TEST CARD · VENTANA PiP', w / 2, 0.42 * h)
  ctx.font = `700 ${Math.max(9, Math.round(0.068 * h))}px "Space Mono", monospace`
  ctx.fillStyle = '#7dd3fc'
  const { presPipScale, presPipX, presPipY } = config
  // The scale is a fraction and the places are already percent: 0.42 is written as 42.
  const place = [100 * presPipScale, presPipX, presPipY].map(Math.round)
  ctx.fillText(`Escala ${place[0]}% · X:${place[1]}% Y:${place[2]}%`, w / 2, 0.57 * h)

  if (borderW > 0.2) {
    ctx.strokeStyle = colourOr(config.presPipBorderColor, '#38bdf8')
    ctx.lineWidth = borderW
    ctx.stroke(outline)
  }
  ctx.restore()
}

function drawGrid(ctx: Ctx, w: number, h: number): void {
  const step = Math.max(16, Math.round(w / 8))
  ctx.beginPath()
  // Starts one step in, so no line lies on the edge. A window 538 wide has a step of 67 and lines
  // from 67 to 536.
  for (let x = step; x < w; x += step) {
    ctx.moveTo(x, 0)
    ctx.lineTo(x, h)
  }
  for (let y = step; y < h; y += step) {
    ctx.moveTo(0, y)
    ctx.lineTo(w, y)
  }
  ctx.lineWidth = 1
  ctx.strokeStyle = 'rgba(255, 255, 255, 0.08)'
  ctx.stroke()

  // A new path: otherwise the grid would be stroked a second time in the colour of the circle.
  ctx.beginPath()
  ctx.arc(w / 2, 0.46 * h, 0.24 * Math.min(w, h), 0, 2 * Math.PI)
  ctx.lineWidth = 1.5
  ctx.strokeStyle = 'rgba(56, 189, 248, 0.45)'
  ctx.stroke()
}
