import { mixedColour } from '#draw/colours'
import type { Ctx, Drawing, LayerFrame } from '#draw/drawing'
import { paintSoftly } from '#layers/soft-light'
import { radians, wrap } from '#model/basics/arithmetic'

const STOPS = 16

function geometry({ ctx, w, h, layer, time, overscan }: LayerFrame, cycles: number, shift: number): CanvasGradient {
  const angle = radians(layer.gradAngle ?? 45)
  if (layer.gradType === 'radial') {
    const x = w * (0.5 + 0.15 * Math.sin(0.6 * time))
    const y = h * (0.5 + 0.15 * Math.cos(0.5 * time))
    return ctx.createRadialGradient(x, y, 0, w / 2, h / 2, (0.85 * Math.max(w, h)) / cycles)
  }
  if (layer.gradType === 'conic' && 'createConicGradient' in ctx) {
    return ctx.createConicGradient(angle + 2 * Math.PI * shift, w / 2, h / 2)
  }
  const reach = (0.5 * Math.hypot(overscan.w, overscan.h)) / cycles
  const [dx, dy] = [reach * Math.cos(angle), reach * Math.sin(angle)]
  return ctx.createLinearGradient(w / 2 - dx, h / 2 - dy, w / 2 + dx, h / 2 + dy)
}

/** The layer's colours as a ramp that travels: straight, from a wandering centre, around it, or there and back. */
export const gradient: Drawing = (frame) => {
  const { ctx, layer, time, overscan, ramp } = frame
  const cycles = Math.max(0.2, layer.rampScale ?? 1)
  const travelled = 0.25 * (layer.rampShift ?? 1) * time

  const colourOf = (stop: number): string => {
    const position = (stop / STOPS) * cycles
    return ramp(layer.gradType === 'mirror' ? Math.abs(wrap(2 * position, 2) - 1) : position)
  }
  const between = (at: number): string => {
    const stop = Math.floor(at)
    return mixedColour(colourOf(stop), colourOf(stop + 1), at - stop)
  }
  // The stops travel with their colours: standing still, they would flicker where the last colour meets the first.
  const start = (travelled / cycles) * STOPS
  const fill = geometry(frame, cycles, travelled)
  fill.addColorStop(0, between(start))
  for (let stop = Math.ceil(start); stop <= start + STOPS; stop++) {
    fill.addColorStop((stop - start) / STOPS, colourOf(stop))
  }
  fill.addColorStop(1, between(start + STOPS))
  // A layer made small shows where it ends, and that edge stays sharp.
  ctx.beginPath()
  ctx.rect(overscan.x, overscan.y, overscan.w, overscan.h)
  ctx.clip()
  const paint = (on: Ctx) => {
    on.fillStyle = fill
    on.fillRect(2 * overscan.x, 2 * overscan.y, 2 * overscan.w, 2 * overscan.h)
  }
  // A cone has a sharp edge where it begins, and many rings lie close together on one side.
  if (layer.gradType === 'conic' || (layer.gradType === 'radial' && cycles > 2)) paint(ctx)
  else paintSoftly(ctx, paint)
}
