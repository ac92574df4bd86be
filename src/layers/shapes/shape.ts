/*
 * Turns the settings of a layer into contours and a centred path, then hands both to the one
 * painter that its fill mode selects. Two cases are settled before the table of modes is asked:
 * the plate around the figure, and the plain fill that masks get. The prism works from the
 * contours, the other painters from the path. Lengths are set for a reference height and grow with
 * the frame.
 */
import { colorWithAlpha, shadeHexColor } from '#draw/colours'
import type { Drawing, LayerFrame } from '#draw/drawing'
import { drawCopied } from '#layers/still-picture'
import { or } from '#model/basics/arithmetic'
import { type Contour, getShapePolygonContours, pathOf } from './contours'
import { drawGodRays } from './god-rays'
import { renderExtruded3DShape } from './prism'

interface Outlined {
  contours: Contour[]
  path: Path2D
  size: number
}

/** A cross, an arch or another figure as a solid, a light or a plain form. As a mask it covers its inside. */
export const shape: Drawing = (frame) => {
  const { ctx, w, h, layer, colour } = frame
  // Sizes count for a height of 540: 250 becomes 500 on a frame 1080 high.
  const size = (or(layer.size, 250) * h) / 540
  const contours = getShapePolygonContours(layer.shapeType, size)
  const figure = { contours, path: pathOf(contours, w / 2, h / 2), size }
  const mode = or(layer.maskFillMode, 'extrude3d')

  // This has to come before the mask check, which would fill the inside instead.
  if (mode === 'perimeter') return drawPlateAround(frame, figure)
  if (layer.isMask || mode === 'filled') {
    ctx.fillStyle = colour(3)
    ctx.fill(figure.path)
    return
  }
  // `outline` has no entry in the table and, like an unknown mode, ends at `drawOutline`.
  const draw = fillModes[mode] ?? drawOutline
  draw(frame, figure)
}

const fillModes: Record<string, (frame: LayerFrame, figure: Outlined) => void> = {
  extrude3d: drawPrism,
  backlit_godrays: drawBacklit,
  neon_tube: drawNeonTube,
}

function drawPrism({ ctx, w, h, layer, time, colour, reaches }: LayerFrame, { contours }: Outlined): void {
  const { rotX = 10, rotY = 20, rotZ = 0 } = layer
  const area = renderExtruded3DShape(ctx, w, h, contours, {
    depth: ((layer.extrudeDepth ?? 45) * h) / 540,
    rotX: layer.autoSpin3d ? rotX + 8 * Math.cos(0.7 * time) : rotX,
    rotY: layer.autoSpin3d ? rotY + 28 * Math.sin(1.1 * time) : rotY,
    rotZ,
    baseColour: colour(1),
    lightColour: colour(3),
    shadowColour: colour(0),
    hasCaps: layer.capFaces !== false,
  })
  reaches?.(area)
}

/** A dark figure with rays of light behind it. */
function drawBacklit(frame: LayerFrame, { path, size }: Outlined): void {
  const { ctx, w, h, layer, colour } = frame
  drawGodRays(frame, path, size)
  // The finished figure is copied while this key and the transform stay the same, so whatever
  // changes its look must be part of the key. The rays are drawn outside the copy.
  const key = `backlit ${[w, h, layer.shapeType, size, colour(0), colour(1), colour(3)]}`
  const area = { x: w / 2 - 0.56 * size, y: h / 2 - 0.56 * size, w: 1.12 * size, h: 1.12 * size }
  drawCopied(ctx, { key, area, margin: 40 }, (on) => {
    on.save()
    on.shadowColor = colour(3)
    on.shadowBlur = 18
    for (const shade of [shadeHexColor(colour(0), 0.45), shadeHexColor(colour(1), 0.22)]) {
      on.fillStyle = shade
      on.fill(path)
    }
    on.strokeStyle = colorWithAlpha(colour(3), 0.33)
    on.lineWidth = 1.2
    on.stroke(path)
    on.restore()
  })
}

function drawNeonTube({ ctx, h, layer, colour }: LayerFrame, { path }: Outlined): void {
  const width = (or(layer.tubeWidth, 8) * h) / 720
  ctx.lineJoin = 'round'
  ctx.lineCap = 'round'
  ctx.globalAlpha = 0.2
  ctx.fillStyle = colour(2)
  ctx.fill(path)
  // From wide to narrow, so that the white core ends on top. A width of 8 at height 720 gives
  // 28.8, 14.4 and 6.
  for (const [stroke, alpha, lineWidth] of [
    [colour(2), 0.42, 3.6 * width],
    [colour(3), 0.75, 1.8 * width],
    ['#ffffff', 1, Math.max(2, 0.75 * width)],
  ] as const) {
    ctx.strokeStyle = stroke
    ctx.globalAlpha = alpha
    ctx.lineWidth = lineWidth
    ctx.stroke(path)
  }
}

function drawOutline({ ctx, h, layer, colour }: LayerFrame, { path, size }: Outlined): void {
  ctx.strokeStyle = colour(3)
  ctx.lineJoin = 'round'
  // Without a tube width, size 250 gives 11.25, and small figures keep at least 4.
  ctx.lineWidth = layer.tubeWidth ? (layer.tubeWidth * h) / 720 : Math.max(4, 0.045 * size)
  ctx.stroke(path)
}

/** Covers the frame and leaves the figure open. */
function drawPlateAround({ ctx, overscan, colour }: LayerFrame, { path }: Outlined): void {
  const plate = new Path2D(path)
  plate.rect(overscan.x, overscan.y, overscan.w, overscan.h)
  ctx.fillStyle = colour(3)
  // Inside the figure a point lies within both outlines, an even count, and stays open.
  ctx.fill(plate, 'evenodd')
}
