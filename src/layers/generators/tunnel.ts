/*
 * Strokes a set of nested rings around a centre that the layer can move. The tunnel mode picks one
 * of two makers, which answers a ring's measures, strength and colour from its number and the
 * time. The drawing then varies size and opacity, turns the ring and strokes it, with wide halo
 * strokes first when it glows. The code here keeps nothing between frames.
 */
import type { Drawing, LayerFrame } from '#draw/drawing'
import { elementAlpha, elementCount } from '#layers/elements'
import { or, radians } from '#model/basics/arithmetic'
import { lifeFade } from './life'
import { addRing } from './ring-shapes'

interface Ring {
  w: number
  h: number
  lineWidth: number
  strength: number
  colour: string
}

/** Rings that stand inside each other and breathe. */
function breathingRings({ w, h, layer, time, ramp }: LayerFrame, count: number): (i: number) => Ring {
  const spacing = layer.spacing ?? 1
  return (i) => {
    const part = (i + 1) / count
    const breath = 1 + 0.025 * Math.sin(1.6 * time - 3.2 * part)
    return {
      w: w * (0.18 + 0.76 * part * spacing) * breath,
      h: h * (0.08 + 0.82 * part * spacing) * breath,
      lineWidth: or(layer.lineWidth, 8),
      strength: 0.65 + 0.35 * Math.sin(2 * time - 0.55 * i),
      colour: ramp(1 - (0.85 * i) / Math.max(1, count - 1)),
    }
  }
}

/** Rings that come towards the viewer. */
function travellingRings({ w, h, layer, time, colour }: LayerFrame, count: number): (i: number) => Ring {
  const journey = Math.max(0.5, or(layer.lifeTime, 5) / Math.max(0.1, layer.travelSpeed ?? 1))
  return (i) => {
    // Ring i is i / count of a journey ahead of ring 0, and the remainder sends it back to the
    // start when its age reaches 1. With 16 rings and spacing 1, ring 8 has age 0.5 at time 0 and
    // so a nearness of about 0.32: the power makes rings grow faster the older they are.
    const age = (time / journey + i / count) % 1
    const near = age ** 1.65 * (layer.spacing ?? 1)
    return {
      w: w * (0.008 + 1.65 * near),
      h: h * (0.012 + 1.65 * near),
      lineWidth: Math.max(1, or(layer.lineWidth, 8) * (0.2 + 1.8 * near)),
      strength: lifeFade(age, layer.lifeRamp ?? 0.3),
      colour: colour(i),
    }
  }
}

/** Rings of one shape inside each other, each with a halo when they glow. */
export const tunnel: Drawing = (frame) => {
  const { ctx, w, h, layer, time, colour } = frame
  const count = elementCount(layer.count, 16)
  const ringAt = (layer.tunnelMode === 'concentric' ? breathingRings : travellingRings)(frame, count)
  const glow = layer.tubeGlow ?? 0
  const randomOpacity = layer.randOpacity ?? 0
  const randomSize = layer.randScale ?? 0

  ctx.translate(w * (layer.centerX ?? 0.5), h * (layer.centerY ?? 0.5))
  for (let i = count - 1; i >= 0; i--) {
    const ring = ringAt(i)
    const size = 1 + 0.15 * Math.sin(4.1 * i) * randomSize
    // The remainder runs from 0 to 4, so full randomness takes away at most 0.56; the floor of
    // 0.25 matters for larger values.
    const alpha = elementAlpha(frame, ring.strength * Math.max(0.25, 1 - 0.14 * ((7 * i) % 5) * randomOpacity))
    // Strokes whatever path is current, so addRing has to run first; halo and core share that one
    // path.
    const stroke = (style: string, width: number, part: number) => {
      ctx.strokeStyle = style
      ctx.lineWidth = width
      ctx.globalAlpha = alpha * part
      ctx.stroke()
    }

    ctx.save()
    ctx.rotate(radians((layer.rotSpeed ?? 0) * time + (layer.twistStep ?? 0) * i))
    ctx.beginPath()
    addRing(frame, ring.w * size, ring.h * size)
    if (glow > 0.05) {
      stroke(colour(1), ring.lineWidth * (2.2 + 2.5 * glow), 0.38 * glow)
      stroke(ring.colour, ring.lineWidth * (1.2 + 0.8 * glow), 0.72)
    }
    if (glow > 0.35) stroke(colour(3), Math.max(1.5, 0.55 * ring.lineWidth), 1)
    else stroke(ring.colour, Math.max(1.5, ring.lineWidth), 1)
    ctx.restore()
  }
}
