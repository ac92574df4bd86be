/*
 * Lets the shape of one layer cut, keep or alter the picture beneath it. `applyMask` has the shape
 * drawn in a frame as large as the picture, and `maskWith` chooses what to do with it. The given
 * surface is changed in place and stays with the caller.
 */
import { drawEnlarged, paintBlurred } from '#draw/blur'
import type { Ctx } from '#draw/drawing'
import { borrowSurface, giveBack, type Surface } from '#draw/surface'
import { radians } from '#model/basics/arithmetic'
import type { Layer } from '#model/scenes/layer'
import type { SceneMoment } from './dispatch-layer'
import { cutOut, keepUnder } from './layer-effects'
import { drawLayerPicture } from './layer-picture'
import { withPictureOf } from './still-layers'

/** Lets a mask layer work on the picture below it. Only the shape that the mask draws counts. */
export function applyMask(picture: Surface, mask: Readonly<Layer>, moment: SceneMoment): void {
  const { width: w, height: h } = picture.canvas
  // Full intensity and no stream placement: the mask stands where its own position puts it, on
  // either output.
  const asMask = { ...moment, intensity: 1, isStream: false }
  withPictureOf(
    [mask],
    asMask,
    { w, h },
    () => drawLayerPicture(mask, w, h, mask.blur ?? 0, asMask),
    (shape) => maskWith(picture, mask, shape),
  )
}

function maskWith(picture: Surface, mask: Readonly<Layer>, shape: HTMLCanvasElement): void {
  // Comes first, so `maskInvert` plays no part in an adjusting mask.
  if (mask.maskEffectType === 'adjust') adjustInside(picture, mask, shape)
  else if (mask.maskInvert) cutOut(picture.ctx, shape)
  else keepUnder(picture, (ctx) => ctx.drawImage(shape, 0, 0))
}

/** Inside the shape the layer shows a turned, enlarged and softened copy of itself over its own picture. */
function adjustInside(picture: Surface, mask: Readonly<Layer>, shape: HTMLCanvasElement): void {
  const { adjRot = 0, adjScale = 1.15, adjBlur = 0, adjGlow = 0 } = mask
  const { width: w, height: h } = picture.canvas
  const drawTurned = (ctx: Ctx) => {
    ctx.translate(w / 2, h / 2)
    ctx.rotate(radians(adjRot))
    ctx.scale(adjScale, adjScale)
    ctx.drawImage(picture.canvas, -w / 2, -h / 2)
  }

  // The copy needs a surface of its own, since `drawTurned` reads the picture while it is still
  // unchanged.
  const adjusted = borrowSurface(w, h)
  if (adjBlur > 0) {
    const softness = { blur: adjBlur, filters: `brightness(${100 + adjGlow}%)` }
    drawEnlarged(adjusted.ctx, paintBlurred(w, h, softness, drawTurned), w, h)
  } else {
    drawTurned(adjusted.ctx)
    // `keepUnder` draws its mask through this context, so a transform left by `drawTurned` would
    // turn and enlarge the shape as well.
    adjusted.ctx.resetTransform()
  }
  keepUnder(adjusted, (ctx) => ctx.drawImage(shape, 0, 0))
  // Outside the shape the copy is now transparent, so the original picture remains there.
  picture.ctx.drawImage(adjusted.canvas, 0, 0)
  giveBack(adjusted)
}
