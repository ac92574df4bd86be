import { getLayerColor, sampleColorRamp } from '#draw/colours'
import type { Ctx, LayerFrame } from '#draw/drawing'
import { drawings } from '#layers/drawings'
import { radians } from '#model/basics/arithmetic'
import type { Layer } from '#model/scenes/layer'

/** What the layers of one scene share while it is drawn. */
export interface SceneMoment {
  palette: readonly string[]
  time: number
  speed: number
  intensity: number
  isStream: boolean
  /** Whether this picture is seen for one frame only. */
  isGlimpse?: boolean
}

/** Where the layer stands on this output: the stream may place it on its own. */
function placement(layer: Readonly<Layer>, isStream: boolean) {
  const own = { posX: layer.posX ?? 0, posY: layer.posY ?? 0, scale: layer.scale ?? 1 }
  const override = layer.streamOverride
  // Every other stream format of a text plate is placed by the plate itself.
  const isPlacedHere = layer.type !== 'placa_text' || layer.streamFormatMode === 'custom_override'
  if (!isStream || !override?.enabled || !isPlacedHere) return own
  return {
    posX: override.posX ?? own.posX,
    posY: override.posY ?? own.posY,
    scale: override.scale ?? own.scale,
  }
}

/** Draws one layer as it is, without its effects. The transform stays on the surface. */
export function dispatchLayerDraw(
  ctx: Ctx,
  w: number,
  h: number,
  layer: Readonly<Layer>,
  moment: SceneMoment,
  reaches?: LayerFrame['reaches'],
): void {
  if (layer.type === 'bg_solid') {
    ctx.fillStyle = layer.customColor ?? '#000000'
    ctx.fillRect(0, 0, w, h)
    return
  }

  const { posX, posY, scale } = placement(layer, moment.isStream)
  ctx.translate(w / 2 + (posX * w) / 1280, h / 2 + (posY * h) / 720)
  if (layer.rotation) ctx.rotate(radians(layer.rotation))
  ctx.scale(scale, scale)
  ctx.translate(-w / 2, -h / 2)

  const { palette, intensity, isStream } = moment
  const frame: LayerFrame = {
    ctx,
    w,
    h,
    layer,
    palette,
    time: moment.time * moment.speed * (layer.speed ?? 1),
    intensity,
    overscan: { x: -0.6 * w, y: -0.6 * h, w: 2.2 * w, h: 2.2 * h },
    isStream,
    reaches,
    colour: (slot) => getLayerColor(layer, palette, slot),
    ramp: (position) => sampleColorRamp(layer, palette, position),
  }
  // Stored scenes may name a kind that this version does not know: it draws nothing.
  drawings[layer.type]?.(frame)
}
