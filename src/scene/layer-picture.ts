import { areaOf, grown, pixelsWithin, transformed } from '#draw/areas'
import { blurredFrame, reductionFor } from '#draw/blur'
import type { Rect } from '#draw/drawing'
import { reportFault } from '#draw/faults'
import { borrowSurface, giveBack, type Surface } from '#draw/surface'
import type { Layer } from '#model/scenes/layer'
import { dispatchLayerDraw, type SceneMoment } from './dispatch-layer'

export interface LayerPicture extends Surface {
  /** The pixels that the layer reaches, when its drawing told. */
  filled?: Rect
}

interface Sharpness {
  /** The part of the frame's size at which the layer is drawn. */
  size?: number
  /** Whether nothing needs the pixels of a blurred picture. */
  mayBeSmaller?: boolean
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
  { size = 1, mayBeSmaller = false }: Sharpness = {},
): LayerPicture {
  const sharp = borrowSurface(Math.round(w * size), Math.round(h * size))
  let hasFailed = false
  let filled: Rect | undefined
  sharp.ctx.save()
  sharp.ctx.scale(size, size)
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

  // Of a layer that leaves much of the frame empty, only what it reaches is blurred.
  const { width, height } = sharp.canvas
  const reached = filled && pixelsWithin(grown(filled, 3 * blur * size), areaOf(sharp.canvas), 32)
  if (reached && !hasFailed && reached.w * reached.h < 0.6 * width * height) {
    const soft = blurredFrame(sharp.canvas, { blur: blur * size }, reached)
    const picture = borrowSurface(width, height)
    picture.ctx.drawImage(soft.canvas, reached.x, reached.y, reached.w, reached.h)
    giveBack(sharp)
    return { ...picture, filled: reached }
  }

  // Whatever a failed drawing left on its surface, a clip for instance, stays behind there.
  const { canvas } =
    blur > 0
      ? blurredFrame(sharp.canvas, { blur: blur * size, reduction: Math.max(1, reductionFor(blur) * size) })
      : sharp
  const picture = mayBeSmaller ? borrowSurface(canvas.width, canvas.height) : borrowSurface(w, h)
  picture.ctx.drawImage(canvas, 0, 0, picture.canvas.width, picture.canvas.height)
  giveBack(sharp)
  return picture
}
