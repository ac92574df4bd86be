import type { Drawing } from '#draw/drawing'
import { drawGrain } from './grain'
import { sonicRipples } from './sonic-ripples'
import { steppedArches } from './stepped-arches'

/** Rings of relief that travel outwards from a centre, with film grain on them. */
export const concentricRelief: Drawing = (frame) => {
  const { ctx, layer, overscan, colour } = frame
  const isSonic = layer.reliefStyle === 'sonic_grain'
  ctx.fillStyle = colour(0)
  ctx.beginPath()
  ctx.rect(overscan.x, overscan.y, overscan.w, overscan.h)
  ctx.fill()
  ctx.clip()
  if (isSonic) sonicRipples(frame)
  else steppedArches(frame)
  drawGrain(frame, layer.grainAmt ?? (isSonic ? 0.55 : 0))
}
