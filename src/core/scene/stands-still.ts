import type { Layer, LayerType } from '#core/model/layer'
import { isMovingPlate } from '#layers/plates/plate-motion'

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

/** Whether the layer looks the same in every frame. `speed` is the scene's. */
export function standsStill(layer: Readonly<Layer>, speed: number): boolean {
  // Videos and clocks run on time of their own.
  if (layer.type === 'gen_videoloop') return false
  if (layer.type === 'placa_text') return !isMovingPlate(layer)
  return speed * (layer.speed ?? 1) === 0 || moves[layer.type]?.(layer) === false
}
