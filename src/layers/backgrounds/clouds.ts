/*
 * Works out the clouds on a field of 112 by 64 points, enlarges and blurs them on a surface of
 * their own, and draws the result over a sky gradient. One small surface serves all cloud layers,
 * so its picture has to be used before the next call paints over it.
 */
import { paintBlurred } from '#draw/blur'
import { hexToRgbArr } from '#draw/colours'
import type { Drawing, LayerFrame } from '#draw/drawing'
import { fillDown } from '#draw/fill-gradient'
import { createSurface, type Surface } from '#draw/surface'
import { paintSoftly } from '#layers/soft-light'
import { clamp, radians } from '#model/basics/arithmetic'
import { cloudNoise, FIELD_HEIGHT, FIELD_WIDTH } from './cloud-field'

let field: Surface | undefined

/** The clouds as a small transparent picture. */
function paintField({ w, h, layer, time, colour }: LayerFrame): HTMLCanvasElement {
  const scale = Math.max(0.4, layer.cloudScale ?? 1.4)
  const softness = layer.cloudSoftness ?? 0.75
  const wind = radians(layer.windAngle ?? -18)
  const [windX, windY] = [0.45 * time * Math.cos(wind), 0.45 * time * Math.sin(wind)]
  const frequency = 2.6 / scale
  // Across, the width counts in heights, so clouds keep their shape in any frame. At scale 1.4 the
  // height spans 1.86 lattice cells, and 16:9 makes that 3.3 across.
  const noise = cloudNoise(
    Float64Array.from({ length: FIELD_WIDTH }, (_, i) => ((i / FIELD_WIDTH) * frequency * w) / h + windX),
    Float64Array.from({ length: FIELD_HEIGHT }, (_, i) => (i / FIELD_HEIGHT) * frequency + windY),
    time,
  )

  // Noise below this is clear sky: a cover of 0.58 gives 0.49. With no cover it is 1, which the
  // octaves cannot reach, as their strengths add up to 0.975.
  const clearBelow = 1 - 0.88 * (layer.cloudCover ?? 0.58)
  const power = 1 / Math.max(0.5, softness + 0.35)
  const strength = 0.65 * (1.2 + 4.5 * (1 - softness))
  const edge = hexToRgbArr(colour(2))
  const heart = hexToRgbArr(colour(3))

  field ??= createSurface(FIELD_WIDTH, FIELD_HEIGHT)
  const image = field.ctx.createImageData(FIELD_WIDTH, FIELD_HEIGHT)
  for (let i = 0; i < noise.length; i++) {
    const raw = ((noise[i] ?? 0) - clearBelow) / Math.max(0.08, 1 - clearBelow)
    // New image data is all zeros, so a skipped point stays transparent.
    if (raw <= 0) continue
    const density = Math.min(1, raw ** power * strength)
    const core = density ** 1.5
    for (let channel = 0; channel < 3; channel++) {
      const from = edge[channel] ?? 0
      image.data[4 * i + channel] = from + ((heart[channel] ?? 0) - from) * core
    }
    image.data[4 * i + 3] = 255 * density
  }
  // This replaces the points with their alpha instead of blending, so the shared surface needs no
  // clearing.
  field.ctx.putImageData(image, 0, 0)
  return field.canvas
}

/** Soft clouds that drift with the wind, over a sky of the layer's colours. */
export const clouds: Drawing = (frame) => {
  const { ctx, w, h, layer, intensity, overscan, colour } = frame
  const blur = Math.round(6 + 14 * clamp(layer.cloudSoftness ?? 0.75, 0, 1))
  // Room for the blur to fade out: a softness of 0.75 blurs by 17 and leaves 51 on each side.
  const margin = 3 * blur
  const [cloudWidth, cloudHeight] = [1.12 * w, 1.12 * h]
  const [fullWidth, fullHeight] = [cloudWidth + 2 * margin, cloudHeight + 2 * margin]
  const soft = paintBlurred(fullWidth, fullHeight, { blur }, (on) =>
    on.drawImage(paintField(frame), margin, margin, cloudWidth, cloudHeight),
  )
  paintSoftly(ctx, (on) => {
    fillDown(on, overscan, [0, colour(0)], [0.6, colour(1)], [1, colour(2)])
    // Set only after the sky is painted, so opacity and intensity fade the clouds alone.
    on.globalAlpha = Math.min(1, (layer.opacity ?? 1) * intensity)
    on.drawImage(soft.canvas, -0.06 * w - margin, -0.06 * h - margin, fullWidth, fullHeight)
  })
}
