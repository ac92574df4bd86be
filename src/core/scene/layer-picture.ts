import { transformed } from '#core/draw/areas'
import { blurredFrame } from '#core/draw/blur'
import type { Rect } from '#core/draw/drawing'
import { reportFault } from '#core/draw/faults'
import { borrowSurface, giveBack, type Surface } from '#core/draw/surface'
import type { Layer } from '#core/model/layer'
import { dispatchLayerDraw, type SceneMoment } from './dispatch-layer'

export interface LayerPicture extends Surface {
  /** The pixels that the layer reaches, when its drawing told. */
  filled?: Rect
}

/**
 * The layer in a frame of its own, drawn sharp and then blurred once. A layer that fails shows what it had drawn.
 * The surface is borrowed.
 */
export function drawLayerPicture(
  layer: Readonly<Layer>,
  w: number,
  h: number,
  blur: number,
  moment: SceneMoment,
): LayerPicture {
  // In large steps, so that a blur that is being set needs few sizes of surface.
  const margin = Math.min(w, 32 * Math.ceil((3 * blur) / 32))
  const sharp = borrowSurface(w + 2 * margin, h + 2 * margin)
  let hasFailed = false
  let filled: Rect | undefined
  sharp.ctx.save()
  sharp.ctx.translate(margin, margin)
  try {
    dispatchLayerDraw(sharp.ctx, w, h, layer, moment, (area) => {
      filled = transformed(area, sharp.ctx.getTransform())
    })
  } catch (error) {
    reportFault(`${layer.isMask ? 'Mask' : 'Layer'} render error: ${layer.type}`, error)
    hasFailed = true
  }
  sharp.ctx.restore()
  if (blur <= 0 && !hasFailed) return { ...sharp, filled }

  // Whatever a failed drawing left on its surface, a clip for instance, stays behind there.
  const picture = borrowSurface(w, h)
  if (blur > 0) {
    picture.ctx.drawImage(blurredFrame(sharp.canvas, { blur }, margin).canvas, 0, 0, w, h)
  } else {
    picture.ctx.drawImage(sharp.canvas, 0, 0)
  }
  giveBack(sharp)
  return picture
}
