import { applyDepthOfField } from '#draw/depth-of-field'
import type { Drawing, LayerFrame } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { keptDrawing } from '#draw/kept-drawings'
import { keptPicture, numberOf } from '#draw/pictures'
import { or, radians, wrap } from '#model/basics/arithmetic'
import { getProceduralPattern } from './pattern-tiles'

/** Moves the surface so that what is drawn in the frame lies in a plane, tilted, turned and brought nearer. */
function tiltPlane({ ctx, w, h, layer, time }: LayerFrame): void {
  const pitch = radians(layer.patRotX ?? 0)
  const yaw = radians(layer.patRotY ?? 0)
  const zoom = layer.patPosZ ?? 1
  ctx.translate(w / 2, h / 2)
  ctx.scale(zoom, zoom)
  ctx.rotate(radians((layer.patRotZ ?? 0) + (layer.autoRotSpeed ?? 0) * time))
  ctx.transform(
    Math.max(0.25, Math.cos(yaw)),
    0.35 * Math.sin(pitch),
    0.45 * Math.sin(yaw),
    Math.max(0.25, Math.cos(pitch)),
    0,
    0,
  )
  ctx.translate(-w / 2, -h / 2)
}

/** The tile as large as it is shown, so that its lines stay even and filling the plane takes a third of the time. */
function tileOf({ w, layer }: LayerFrame, size: number): HTMLCanvasElement | HTMLImageElement {
  const name = or(layer.patPreset, 'hexagons')
  const picture = (name === 'custom' && keptPicture(layer.id, layer.patternDataUrl)) || getProceduralPattern(name)
  if (size > w) return picture
  return keptDrawing(`pattern ${numberOf(picture)}`, size, size, (on) => {
    if (size < picture.width) on.imageSmoothingQuality = 'medium'
    on.drawImage(picture, 0, 0, size, size)
  })
}

function fillWithTiles(frame: LayerFrame): void {
  const { ctx, w, h, layer, time } = frame
  const size = Math.max(1, Math.round(w / or(layer.patTile, 2.5)))
  const tile = tileOf(frame, size)

  const drift = (layer.patDrift ?? 0.4) * time
  const circling = layer.noiseSpeed ?? 0
  const sway = circling > 0 ? 0.5 * size : 0
  const x = wrap(45 * drift + sway * Math.sin(circling * time), size)
  const y = wrap(25 * drift + sway * Math.cos(0.8 * circling * time), size)

  const tiles = ctx.createPattern(tile, 'repeat')
  if (!tiles) return
  // The first tile lies far outside the frame.
  const first = -1.8 * Math.max(w, h)
  tiles.setTransform(
    new DOMMatrix()
      .translate(Math.floor(first + x), Math.floor(first + y))
      .scale(size / tile.width, size / tile.height),
  )
  ctx.fillStyle = tiles
  // Far enough for a distant plane seen at a slant.
  const reach = 4 * Math.max(w, h)
  ctx.fillRect(w / 2 - reach, h / 2 - reach, 2 * reach, 2 * reach)
}

/** A tile repeated over a plane that drifts and turns, tinted with the layer's colours. */
export const pattern: Drawing = (frame) => {
  const { ctx, w, h, layer, overscan, colour } = frame
  ctx.save()
  tiltPlane(frame)
  fillWithTiles(frame)
  ctx.restore()

  const tint = layer.tintBlend ?? 0.6
  if (tint > 0) {
    ctx.save()
    ctx.globalCompositeOperation = 'multiply'
    ctx.globalAlpha = tint
    ctx.fillStyle = colour(2)
    ctx.fillRect(overscan.x, overscan.y, overscan.w, overscan.h)
    ctx.restore()
  }

  applyDepthOfField(frame)

  const vignette = layer.patVignette ?? 0
  if (vignette > 0.01) {
    ctx.fillStyle = withStops(
      ctx.createRadialGradient(w / 2, h / 2, 0.18 * w, w / 2, h / 2, 0.68 * w),
      [0, 'transparent'],
      [1, `rgba(0,0,0,${vignette})`],
    )
    ctx.fillRect(overscan.x, overscan.y, overscan.w, overscan.h)
  }
}
