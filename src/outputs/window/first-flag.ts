import { createSurface } from '#draw/surface'
import { createLayerObject } from '#model/scenes/layer-factory'
import { dispatchLayerDraw } from '#scene/dispatch-layer'

/**
 * A window's first flag takes a quarter of a second on a machine without a graphics card.
 * Drawn before anything is on air, it stops no picture.
 */
export function drawFirstFlag(): void {
  const [w, h] = [1920, 1080]
  const flag = createLayerObject('fondos', 'bg_flag_mesh', '')
  const moment = { palette: [], time: 0, speed: 1, intensity: 1, isStream: false }
  dispatchLayerDraw(createSurface(w, h).ctx, w, h, flag, moment)
}
