/*
 * Draws glowing particles that move in one of four ways. For each index the loop derives fixed
 * scatter values, a depth and the time lived, asks the chosen motion for a place and size, and
 * copies a glow sprite there. Nothing is stored, so any moment can be drawn on its own.
 */
import type { Drawing, LayerFrame } from '#draw/drawing'
import { getGlowSprite } from '#draw/glow-sprite'
import { elementAlpha } from '#layers/elements'
import { or, radians, wrap } from '#model/basics/arithmetic'
import { lifeFade } from './life'

interface Star {
  index: number
  /** Two fixed values from 0 to 1 that tell the stars apart. */
  first: number
  second: number
  depth: number
  /** Seconds since its life began. */
  lived: number
  size: number
}

interface Spot {
  x: number
  y: number
  size: number
}

const turn = 2 * Math.PI

/** Towards the viewer, out of the middle. */
const travel = ({ w, h, layer, time }: LayerFrame, { index, first }: Star): Spot => {
  const angle = (2.39996 * index) % turn
  // The power keeps a star near the middle for long and then speeds it up: halfway through, `near`
  // is only 0.22.
  const near = ((first + 0.25 * time * (layer.travelSpeed ?? 1.1)) % 1) ** 2.2
  const distance = (0.02 + 0.85 * near) * Math.max(w, h)
  return {
    x: w / 2 + distance * Math.cos(angle),
    y: h / 2 + distance * Math.sin(angle),
    size: or(layer.starSize, 5) * (0.25 + 3.8 * near),
  }
}

/**
 * Snow and wind wrap around the whole surface. A star jumps back to its start when `lived` does,
 * at the moment when `lifeFade` is close to 0 for a ramp above 0.
 */
const snow = ({ h, time, overscan }: LayerFrame, { index, first, second, depth, lived, size }: Star): Spot => ({
  x: overscan.x + wrap(first * overscan.w + 45 * depth * Math.sin(1.5 * time + index), overscan.w),
  y: overscan.y + wrap(second * overscan.h + lived * 0.22 * h * depth, overscan.h),
  size,
})

const orbit = ({ w, h, time }: LayerFrame, { first, second, size }: Star): Spot => {
  const radius = (0.08 + 0.45 * first) * Math.min(w, h)
  // Inner stars circle faster, up to 1.2 radians a second against 0.4 at the outermost.
  const angle = turn * second + time * (0.4 + 0.8 * (1 - first))
  return { x: w / 2 + 1.4 * radius * Math.cos(angle), y: h / 2 + radius * Math.sin(angle), size }
}

const wind = ({ w, h, layer, overscan }: LayerFrame, { first, second, depth, lived, size }: Star): Spot => {
  const angle = radians(layer.windAngle ?? -35)
  const blown = (layer.windForce ?? 0.8) * 0.18 * lived * depth
  return {
    x: overscan.x + wrap(first * overscan.w + Math.cos(angle) * blown * w, overscan.w),
    y: overscan.y + wrap(second * overscan.h + Math.sin(angle) * blown * h, overscan.h),
    size,
  }
}

const motions: Record<string, typeof wind> = { travel, snow, orbit, wind }

/** Glowing particles that come towards the viewer, fall as snow, circle or blow in the wind. */
export const stars: Drawing = (frame) => {
  const { ctx, layer, time, colour } = frame
  const life = or(layer.lifeTime, 4.5)
  // By default 40 * 4.5 = 180 stars.
  const count = Math.min(400, Math.round(or(layer.spawnRate, 40) * life))
  // A missing mode means `travel`, an unknown one `wind`.
  const place = motions[or(layer.particleMode, 'travel')] ?? wind

  for (let index = 0; index < count; index++) {
    // The multipliers here and below share no factor with 1000, so the at most 400 stars all get
    // different values.
    const first = ((8191 * index + 131) % 1000) / 1000
    const second = ((5471 * index + 977) % 1000) / 1000
    const depth = 0.4 + 0.2 * (index % 5)
    // The offset spreads the births: at time 0 star 0 has already lived 0.131 of its life.
    const lived = (time + first * life) % life
    const star = { index, first, second, depth, lived, size: or(layer.starSize, 5) * depth * 3.2 }
    const { x, y, size } = place(frame, star)
    ctx.globalAlpha = elementAlpha(frame, lifeFade(lived / life, layer.lifeRamp ?? 0.3))
    ctx.drawImage(getGlowSprite(colour(index), 24), x - size / 2, y - size / 2, size, size)
  }
}
