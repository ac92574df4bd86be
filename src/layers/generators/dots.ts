/*
 * Scatters glowing dots whose place, age and size follow from their number and the time, so no
 * list of particles is kept.
 */
import type { Drawing } from '#draw/drawing'
import { getGlowSprite } from '#draw/glow-sprite'
import { elementAlpha } from '#layers/elements'
import { or } from '#model/basics/arithmetic'
import { lifeFade } from './life'

/** Soft dots that drift to the right, bob, and come and go. */
export const dots: Drawing = (frame) => {
  const { ctx, layer, time, overscan, colour } = frame
  const life = or(layer.lifeTime, 4)
  // Rate times life is how many dots live at once: 30 * 4 = 120.
  const count = Math.min(350, Math.round(or(layer.spawnRate, 30) * life))
  const spread = layer.randScale ?? 0.4

  for (let i = 0; i < count; i++) {
    const across = ((7919 * i) % 1000) / 1000
    const down = ((6271 * i) % 1000) / 1000
    const age = ((time + across * life) % life) / life
    const x = overscan.x + ((across + 0.04 * time * ((i % 3) + 1)) % 1) * overscan.w
    // The added 1 keeps the sum positive, since % keeps the sign: 0 - 0.03 becomes 0.97.
    const y = overscan.y + ((down + 0.03 * Math.sin(time + i) + 1) % 1) * overscan.h
    // At size 8 and spread 0.4 the radius runs from 6.4 to 9.28.
    const radius = Math.max(1.5, or(layer.dotSize, 8) * (1 - 0.5 * spread + 0.1 * spread * ((13 * i) % 10)))
    const size = 3.5 * radius
    ctx.globalAlpha = elementAlpha(frame, lifeFade(age, layer.lifeRamp ?? 0.3))
    ctx.drawImage(getGlowSprite(colour(i), 24), x - size / 2, y - size / 2, size, size)
  }
}
