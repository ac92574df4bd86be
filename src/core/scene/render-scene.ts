/*
 * Paints the visible layers of a scene in list order onto one context, so later layers land on
 * top. Each goes through dispatchLayerDraw with the same palette, time, speed and intensity. The
 * outer save and restore hand the context back with the state it came with.
 */
import { usedColours } from '#core/draw/colours'
import type { Ctx } from '#core/draw/drawing'
import type { Layer } from '#core/model/layer'
import type { ScenePreset } from '#core/model/scene'
import { dispatchLayerDraw } from './dispatch-layer'

export interface SceneOptions {
  /** Leaves out the layers for which it answers false; masks always apply. */
  layerFilter?: (layer: Layer) => boolean
  withBrush?: boolean
  transparent?: boolean
  isStream?: boolean
}

/** Draws the whole scene over the surface. */
export function renderSceneToContext(
  ctx: Ctx,
  w: number,
  h: number,
  scene: Readonly<ScenePreset>,
  time: number,
  { layerFilter, transparent = false, isStream = false }: SceneOptions = {},
): void {
  ctx.save()
  if (transparent) ctx.clearRect(0, 0, w, h)
  else ctx.fillRect(0, 0, w, h)
  const palette = usedColours(scene.palette ?? ['#020914', '#082f49', '#0369a1', '#bae6fd'], scene.paletteCount)
  for (const layer of scene.layers) {
    // Without a filter the call gives undefined, which is not false, so the layer is drawn.
    if (!layer.visible || layerFilter?.(layer) === false) continue
    // Keeps the opacity, transform or clip of one layer from reaching the next.
    ctx.save()
    ctx.globalAlpha = layer.opacity ?? 1
    dispatchLayerDraw(ctx, w, h, layer, {
      palette,
      time,
      speed: scene.speed ?? 1,
      intensity: scene.intensity ?? 1,
      isStream,
    })
    ctx.restore()
  }
  ctx.restore()
}
