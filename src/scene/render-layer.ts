import { drawEnlarged } from '#draw/blur'
import type { Ctx } from '#draw/drawing'
import { page } from '#draw/page'
import { borrowSurface, giveBack, type Surface } from '#draw/surface'
import { clamp, or } from '#model/basics/arithmetic'
import type { Layer } from '#model/scenes/layer'
import type { SceneMoment } from './dispatch-layer'
import { addGlow, crop, fadeToOval, isCropped } from './layer-effects'
import { applyMask } from './layer-masks'
import { drawLayerPicture } from './layer-picture'
import { standsStill, withPictureOf } from './still-layers'

/** Below this a layer is not to be seen and costs nothing. */
const SEEN = 0.005

/** Kinds that are light all over: slightly blurred, nobody sees at which size they were drawn. */
const LIGHTS = ['gen_stars', 'bg_aurora']

/** The part of its size at which a layer is drawn. Of a light's blur, two steps of half a pixel are left then. */
const sizeFor = ({ type, blur = 0 }: Readonly<Layer>): number =>
  LIGHTS.includes(type) && blur > 0 && blur < 6 ? clamp(0.866 / blur, 0.36, 0.5) : 1

/** How much of the layer shows at this moment, 0 to 1. */
function visiblePart(layer: Readonly<Layer>, { time, intensity, isStream }: SceneMoment): number {
  const { pulseAmt = 0, pulseSpeed, streamOverride } = layer
  const wave = 0.5 + 0.5 * Math.sin(1.5 * Math.PI * or(pulseSpeed, 1) * time)
  const pulse = pulseAmt > 0 ? 1 - pulseAmt * (1 - wave) : 1
  const opacity = (isStream && streamOverride?.enabled ? streamOverride.opacity : undefined) ?? layer.opacity ?? 1
  return clamp(opacity * pulse * intensity, 0, 1)
}

/** Texts stay sharp; what is blurred anyway needs no more than half the size. */
function bufferScale({ type, blur = 0 }: Readonly<Layer>): number {
  if (blur >= 6) return Math.min(0.5, page.renderScale)
  return type === 'placa_text' ? 1 : page.renderScale
}

/**
 * Draws one layer with its effects over the picture. `masks` are the mask layers above it, the lowest first;
 * `grade` is the filter that the scene lays over each of its layers.
 */
export function renderSingleLayerWithEffects(
  target: Ctx,
  w: number,
  h: number,
  layer: Readonly<Layer>,
  masks: readonly Readonly<Layer>[],
  moment: SceneMoment,
  grade = '',
): void {
  const alpha = visiblePart(layer, moment)
  if (alpha <= SEEN) return

  const masksAbove = layer.isBase ? [] : masks
  target.save()
  target.globalAlpha = alpha
  target.globalCompositeOperation = layer.blend ?? 'source-over'
  target.imageSmoothingEnabled = !moment.isGlimpse
  if (isPlainSolid(layer) && masksAbove.length === 0 && !grade) {
    target.fillStyle = '#000000'
    target.fillStyle = layer.customColor ?? '#000000'
    target.fillRect(0, 0, w, h)
  } else {
    const scale = bufferScale(layer)
    const width = Math.max(160, Math.round(w * scale))
    const height = Math.max(90, Math.round(h * scale))
    withPictureOf(
      [layer, ...masksAbove],
      moment,
      { w, h, treatment: `${scale} ${grade}` },
      () => drawWithEffects(layer, width, height, scale, masksAbove, moment, grade),
      (canvas) => drawBlended(target, canvas, w, h),
    )
  }
  target.restore()
}

/** Draws the picture over the frame with the blend mode that is set. */
function drawBlended(target: Ctx, canvas: HTMLCanvasElement, w: number, h: number): void {
  const isPlain = target.globalCompositeOperation === 'source-over' || !target.imageSmoothingEnabled
  if (canvas.width === w || isPlain) {
    drawEnlarged(target, { canvas }, w, h)
    return
  }
  // Smoothing is dearer with any other mode: more than the copy.
  const whole = borrowSurface(w, h)
  drawEnlarged(whole.ctx, { canvas }, w, h)
  target.drawImage(whole.canvas, 0, 0)
  giveBack(whole)
}

/** A blur changes nothing on one colour. */
const isPlainSolid = (layer: Readonly<Layer>): boolean =>
  layer.type === 'bg_solid' && !isCropped(layer) && (layer.isBase || (!layer.glow && !layer.layerVignette))

function drawWithEffects(
  layer: Readonly<Layer>,
  w: number,
  h: number,
  scale: number,
  masks: readonly Readonly<Layer>[],
  moment: SceneMoment,
  grade: string,
): Surface {
  const { blur = 0, glow = 0, layerVignette = 0, isBase } = layer
  // Enlarged once at the end, a blurred layer takes half the time.
  const mayBeSmaller = !isCropped(layer) && masks.length === 0
  const isGlimpse = moment.isGlimpse && layer.type !== 'placa_text' && !standsStill(layer, moment)
  const blurNow = blur > 0 ? Math.max(1, blur * scale) : 0
  const size = mayBeSmaller ? Math.min(isGlimpse ? 0.5 : 1, sizeFor(layer)) : 1
  let picture = drawLayerPicture(layer, w, h, blurNow, moment, { size, mayBeSmaller })
  if (glow > 0 && !isBase) picture = addGlow(picture, layer, w)
  if (layerVignette > 0.01 && !isBase) fadeToOval(picture, layer)
  if (isCropped(layer)) crop(picture, layer)
  for (const mask of masks) applyMask(picture, mask, moment)
  return grade ? graded(picture, grade) : picture
}

function graded(picture: Surface, grade: string): Surface {
  const result = borrowSurface(picture.canvas.width, picture.canvas.height)
  result.ctx.filter = grade
  result.ctx.drawImage(picture.canvas, 0, 0)
  giveBack(picture)
  return result
}
