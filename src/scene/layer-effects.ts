import { areaOf, grown, pixelsWithin } from '#draw/areas'
import { blurredFrame, drawEnlarged, paintBlurred, type Softness } from '#draw/blur'
import type { Ctx, Rect } from '#draw/drawing'
import { borrowSurface, giveBack, type Surface } from '#draw/surface'
import { or } from '#model/basics/arithmetic'
import type { Layer } from '#model/scenes/layer'
import type { LayerPicture } from './layer-picture'

/**
 * Adds the layer's own light around it; answers the surface that now holds the layer.
 * The picture may be smaller than the layer's frame, which is `frameWidth` wide.
 */
export function addGlow(picture: LayerPicture, layer: Readonly<Layer>, frameWidth = picture.canvas.width): Surface {
  const { canvas, ctx, filled } = picture
  // The blur counts in pixels of a frame of 0.38 the size.
  const blur =
    (Math.max(2, Math.round(0.14 * (layer.glow ?? 0))) * frameWidth) / Math.max(120, Math.round(0.38 * frameWidth))
  const size = canvas.width / frameWidth
  // At an eighth of the size a blur below 10 would swallow a fifth of the light of thin lines.
  const [lightBlur, reduction] = blur < 7 ? [blur, 4] : [Math.max(10, blur), 8]
  const softness = { blur: lightBlur * size, reduction: Math.max(1, reduction * size) }
  if (!filled) return withLight(picture, layer, softness)

  // Large steps, so that a moving layer needs few sizes of surface.
  const area = pixelsWithin(grown(filled, 3 * blur), areaOf(canvas), 32)
  const light = lightOf(canvas, layer, softness, area)
  ctx.globalAlpha = lightStrength(layer)
  ctx.globalCompositeOperation = 'lighter'
  ctx.drawImage(light.canvas, area.x, area.y, area.w, area.h)
  ctx.globalAlpha = 1
  ctx.globalCompositeOperation = 'source-over'
  return picture
}

const boostOf = ({ cat }: Readonly<Layer>): number => (cat === 'generadores' || cat === 'modificadores' ? 1.35 : 1)

const lightStrength = (layer: Readonly<Layer>): number => Math.min(1, ((layer.glow ?? 0) / 52) * boostOf(layer))

function lightOf(picture: HTMLCanvasElement, layer: Readonly<Layer>, softness: Softness, area?: Rect): Surface {
  const { glow = 0 } = layer
  const light = blurredFrame(picture, { ...softness, filters: 'brightness(175%)' }, area)
  if (glow > 65) {
    light.ctx.globalCompositeOperation = 'lighter'
    light.ctx.globalAlpha = Math.min(0.95, ((glow - 50) / 110) * boostOf(layer))
    light.ctx.drawImage(light.canvas, 0, 0)
  }
  return light
}

function withLight(picture: Surface, layer: Readonly<Layer>, softness: Softness): Surface {
  const { width: w, height: h } = picture.canvas
  const light = lightOf(picture.canvas, layer, softness)
  // The light first: enlarging it is cheaper on an empty surface, and the sum is the same.
  const lit = borrowSurface(w, h)
  lit.ctx.globalAlpha = lightStrength(layer)
  drawEnlarged(lit.ctx, light, w, h)
  lit.ctx.globalAlpha = 1
  lit.ctx.globalCompositeOperation = 'lighter'
  lit.ctx.drawImage(picture.canvas, 0, 0)
  lit.ctx.globalCompositeOperation = 'source-over'
  giveBack(picture)
  return lit
}

/** Fades the layer out towards an oval edge. */
export function fadeToOval({ ctx, canvas }: Surface, { layerVignette = 0, layerVignetteOval }: Readonly<Layer>): void {
  const { width: w, height: h } = canvas
  const oval = Math.max(0.05, or(layerVignetteOval, 1))
  const outer = 0.65 * Math.min(w, h)
  const fade = ctx.createRadialGradient(0, 0, outer * Math.max(0.05, 0.85 - 0.78 * layerVignette), 0, 0, outer)
  fade.addColorStop(0, 'rgba(0,0,0,0)')
  fade.addColorStop(1, 'rgba(0,0,0,1)')
  ctx.save()
  ctx.beginPath()
  ctx.rect(0, 0, w, h)
  ctx.translate(w / 2, h / 2)
  ctx.scale(oval, 1 / Math.max(0.4, oval))
  ctx.globalCompositeOperation = 'destination-out'
  ctx.fillStyle = fade
  ctx.fill()
  ctx.restore()
}

export const isCropped = ({ cropL = 0, cropR = 0, cropT = 0, cropB = 0 }: Readonly<Layer>): boolean =>
  cropL > 0 || cropR > 0 || cropT > 0 || cropB > 0

/** Cuts the sides off, with a soft edge when the layer has one. */
export function crop(
  picture: Surface,
  { cropL = 0, cropR = 0, cropT = 0, cropB = 0, cropFeather = 0 }: Readonly<Layer>,
) {
  const { width: w, height: h } = picture.canvas
  const [left, top] = [cropL * w, cropT * h]
  const width = Math.max(1, w - cropR * w - left)
  const height = Math.max(1, h - cropB * h - top)
  if (cropFeather <= 0) {
    const { ctx } = picture
    ctx.clearRect(0, 0, w, top)
    ctx.clearRect(0, top + height, w, h)
    ctx.clearRect(0, 0, left, h)
    ctx.clearRect(left + width, 0, w, h)
    return
  }

  const inset = cropFeather / 2
  const kept = paintBlurred(w, h, { blur: cropFeather }, (ctx) =>
    ctx.fillRect(left + inset, top + inset, Math.max(1, width - cropFeather), Math.max(1, height - cropFeather)),
  )
  keepUnder(picture, (ctx) => drawEnlarged(ctx, kept, w, h))
}

/** Keeps what lies under the mask. Cutting out its inverse takes a fraction of the time of "destination-in". */
export function keepUnder({ canvas, ctx }: Surface, drawMask: (ctx: Ctx) => void): void {
  const inverse = borrowSurface(canvas.width, canvas.height)
  inverse.ctx.fillRect(0, 0, canvas.width, canvas.height)
  inverse.ctx.globalCompositeOperation = 'destination-out'
  drawMask(inverse.ctx)
  cutOut(ctx, inverse.canvas)
  giveBack(inverse)
}

export function cutOut(ctx: Ctx, mask: HTMLCanvasElement): void {
  ctx.globalCompositeOperation = 'destination-out'
  ctx.drawImage(mask, 0, 0)
  ctx.globalCompositeOperation = 'source-over'
}
