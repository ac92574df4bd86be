/*
 * Draws a centred row of rounded tubes, each as a pale wide shape with the bright tube on top. A
 * wave along the row sets the brightness, and tubes that it leaves almost dark are skipped. The
 * gradient fills are built on first use and shared by tubes of the same colour within one frame.
 */
import type { Ctx, Drawing } from '#draw/drawing'
import { colourStrip, stripFill } from '#layers/colour-strip'
import { elementAlpha, elementCount, vary } from '#layers/elements'
import { clamp } from '#model/basics/arithmetic'

function fillTube(ctx: Ctx, centre: number, top: number, width: number, height: number): void {
  ctx.beginPath()
  // A radius of half the width turns both ends into half circles.
  ctx.roundRect(centre - width / 2, top, width, height, width / 2)
  ctx.fill()
}

/** How tubes of each colour shine: white in the middle, weak at the ends. */
function tubeShine(ctx: Ctx, top: number, height: number): (light: string) => CanvasPattern {
  const end = 'rgba(255,255,255,0.15)'
  // The colour alone can serve as the key because top and height are the same for the whole row.
  const shines = new Map<string, CanvasPattern>()
  return (light) => {
    const known = shines.get(light)
    if (known) return known
    const strip = colourStrip(
      [1, Math.ceil(height)],
      [0, height],
      [0, end],
      [0.15, light],
      [0.5, '#ffffff'],
      [0.85, light],
      [1, end],
    )
    const shine = stripFill(ctx, strip)(top)
    shines.set(light, shine)
    return shine
  }
}

/** A row of round light tubes, each in its halo; groups of them light up in turn. */
export const ledTubes: Drawing = (frame) => {
  const { ctx, w, h, layer, time, colour } = frame
  const count = elementCount(layer.density, 48)
  const span = 0.9 * w * (layer.barSpacing ?? 1)
  const slot = span / count
  const left = (w - span) / 2
  const height = h * clamp(layer.barHeight ?? 1, 0.15, 1.2)
  const top = (h - height) / 2
  const groupWave = layer.groupWave ?? 0.5
  const randomWidth = layer.randWidth ?? 0.3
  const randomOpacity = layer.randOpacity ?? 0.3

  const shine = tubeShine(ctx, top, height)
  for (let i = 0; i < count; i++) {
    // 3 * PI over the row makes one and a half waves, so bright and dark groups stand side by
    // side.
    const group = 0.5 + 0.5 * Math.sin((3 * Math.PI * i) / count + 1.4 * time)
    // With groupWave 0 all tubes stay at 1; with 0.5 they fall to 0.5 at the wave's lowest point.
    const brightness = 1 - groupWave + groupWave * group ** 1.8
    const alpha = elementAlpha(frame, brightness * vary.alpha(17 * i, randomOpacity))
    if (alpha < 0.02) continue

    const widened = 1 - 0.4 * randomWidth + 0.1 * ((13 * i) % 10) * randomWidth
    const width = Math.max(2, slot * (layer.barWidth ?? 0.85) * widened)
    const centre = left + (i + 0.5) * slot
    const light = colour(i + 2)

    ctx.globalAlpha = 0.45 * alpha
    ctx.fillStyle = light
    // The halo reaches 0.8 widths out on either side and one width above and below. It has to come
    // before the tube, which would otherwise be tinted by it.
    fillTube(ctx, centre, top - width, 2.6 * width, height + 2 * width)

    ctx.globalAlpha = alpha
    ctx.fillStyle = shine(light)
    fillTube(ctx, centre, top, width, height)
  }
}
