import type { Drawing, LayerFrame } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { keptDrawing } from '#draw/kept-drawings'
import { elementAlpha, elementCount } from '#layers/elements'
import { visibleArea } from '#layers/visible-area'
import { or } from '#model/basics/arithmetic'

/**
 * Gives all that is drawn colours from left to right. Strokes that each have this gradient look the same
 * and take three times as long.
 */
function tint({ ctx, overscan, colour }: LayerFrame): void {
  const [edge, middle] = [colour(2), colour(3)]
  const { width, height } = ctx.canvas
  const placement = ctx.getTransform()
  const light = keptDrawing(`horizon ${edge} ${middle} ${placement}`, width, height, (on) => {
    on.setTransform(placement)
    const gradient = on.createLinearGradient(overscan.x, 0, overscan.x + overscan.w, 0)
    on.fillStyle = withStops(gradient, [0, edge], [0.5, middle], [1, edge])
    const seen = visibleArea(on)
    on.fillRect(seen.x, seen.y, seen.w, seen.h)
  })
  ctx.resetTransform()
  ctx.globalAlpha = 1
  ctx.globalCompositeOperation = 'source-atop'
  ctx.drawImage(light, 0, 0)
}

/** Wide beams of light, bent away from the middle of the frame, that pulse and sway. */
export const horizon: Drawing = (frame) => {
  const { ctx, w, h, layer, time, overscan, colour } = frame
  const count = elementCount(layer.streakCount, 22)
  const thickness = or(layer.thickness, 12)

  ctx.strokeStyle = colour(3)
  for (let i = 0; i < count; i++) {
    const place = (2 * i) / count - 1
    const offset = 0.55 * h * place
    const bend = 0.45 * h * place * (layer.curveAmt ?? 0.7)
    const sway = 0.25 * h * (layer.waveTwist ?? 0.3) * Math.cos(1.1 * time + 0.4 * i)
    const pulse = 0.5 + 0.5 * Math.sin(1.6 * (layer.freq ?? 1.2) * time + 0.6 * i)
    const end = h / 2 + offset - bend + sway

    ctx.lineWidth = Math.max(2, thickness * (0.4 + 1.4 * pulse))
    ctx.globalAlpha = elementAlpha(frame, 0.25 + 0.45 * pulse)
    ctx.beginPath()
    ctx.moveTo(overscan.x, end)
    ctx.quadraticCurveTo(w / 2, h / 2 + 0.25 * offset - sway, overscan.x + overscan.w, end)
    ctx.stroke()
  }
  tint(frame)
}
