import { keptDrawing } from '#draw/kept-drawings'
import { page } from '#draw/page'
import { giveBack, type Surface } from '#draw/surface'
import { clockTextOf } from '#layers/plates/plate-items'
import { isMovingPlate } from '#layers/plates/plate-motion'
import type { Layer, LayerType } from '#model/scenes/layer'
import type { SceneMoment } from './dispatch-layer'

/** Kinds of layer that stand still with some settings, and how to see it. All others move. */
const moves: Partial<Record<LayerType, (layer: Readonly<Layer>) => boolean>> = {
  bg_solid: () => false,
  mod_png: () => false,
  mod_shape: ({ isMask, maskFillMode = 'extrude3d', autoSpin3d }) =>
    !isMask && (maskFillMode === 'backlit_godrays' || (maskFillMode === 'extrude3d' && autoSpin3d === true)),
  bg_gradient: ({ gradType, rampShift = 1 }) => gradType === 'radial' || rampShift !== 0,
  bg_pattern: ({ patDrift = 0.4, autoRotSpeed = 0, noiseSpeed = 0 }) =>
    patDrift !== 0 || autoRotSpeed !== 0 || noiseSpeed > 0,
  bg_stripes: ({ modSpeed = 1 }) => modSpeed !== 0,
  bg_dot_grid: ({ rampSpeed = 1 }) => rampSpeed !== 0,
  bg_makeroom: ({ roomShape, autoRotateLight }) => roomShape === 'stepped_corridor' || autoRotateLight === true,
}

/** Whether the layer looks the same in every frame. */
export function standsStill(
  layer: Readonly<Layer>,
  { speed, isStream }: Pick<SceneMoment, 'speed' | 'isStream'>,
): boolean {
  // Videos run on time of their own, and the stream lays out its plates by settings of its own.
  if (layer.type === 'gen_videoloop') return false
  if (layer.type === 'placa_text') return !isStream && !isMovingPlate(layer)
  return speed * (layer.speed ?? 1) === 0 || moves[layer.type]?.(layer) === false
}

/** Embedded pictures are long; their length and end tell them apart well enough, and one that arrives renews them. */
const shortened = (_name: string, value: unknown) =>
  typeof value === 'string' && value.startsWith('data:') ? `${value.length} ${value.slice(-64)}` : value

/** All that the picture of a still layer depends on, but its size. */
const keyOf = (layers: readonly Readonly<Layer>[], { palette, intensity, isStream }: SceneMoment): string =>
  JSON.stringify(
    [layers, layers.map(clockTextOf), palette, intensity, isStream, page.safeMargins, page.focusShownOn],
    shortened,
  )

/** Draws a picture of these layers and hands it on; while they all stand still, the one from before serves again. */
export function withPictureOf(
  layers: readonly Readonly<Layer>[],
  moment: SceneMoment,
  { w, h, treatment = '' }: { w: number; h: number; treatment?: string },
  draw: () => Surface,
  use: (picture: HTMLCanvasElement) => void,
): void {
  if (!layers.every((layer) => standsStill(layer, moment))) {
    const drawn = draw()
    use(drawn.canvas)
    giveBack(drawn)
    return
  }
  const kept = keptDrawing(`${treatment} ${keyOf(layers, moment)}`, w, h, (ctx) => {
    const drawn = draw()
    // Smooth, since it costs only once.
    ctx.drawImage(drawn.canvas, 0, 0, w, h)
    giveBack(drawn)
  })
  use(kept)
}
