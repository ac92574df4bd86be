import type { Ctx } from '#draw/drawing'
import { drawPart } from '#draw/faults'
import type { Layer } from '#model/layer'
import type { ScenePreset } from '#model/scene'
import type { ShownState } from '#model/shown-state'
import { renderSceneToContext } from '#scene/render-scene'
import { drawEntrance, SEEN } from './moves'

type LayerFilter = (layer: Layer) => boolean

/** An overlay's plates take its stream format, so that the stream draws them alike in every window. */
export function spreadStreamFormat(overlay: ScenePreset): void {
  const format = overlay.streamFormatMode
  if (!format) return
  const soloed = overlay.layers.some((layer) => layer.solo)
  for (const layer of overlay.layers) {
    if (layer.type === 'placa_text' && (soloed ? layer.solo : layer.visible)) layer.streamFormatMode = format
  }
}

/** The church's logo stands beside a plate; where the stream lays the plate out anew it has no place. */
const isLogoLeftOut = (layer: Layer, format: string): boolean =>
  layer.type === 'mod_png' &&
  layer.id.startsWith('logo_') &&
  (format === '' || format === 'auto_zocalo' || format === 'corner_badge' || format.startsWith('sth_'))

export function overlayLayers(overlay: ScenePreset, isStream: boolean, filter?: LayerFilter): LayerFilter {
  const format = overlay.streamFormatMode ?? ''
  return (layer) => {
    if (overlay.isOverlay && layer.isBase) return false
    if (isStream && isLogoLeftOut(layer, format)) return false
    return filter?.(layer) ?? true
  }
}

/** The overlays on air with those that come and go, the last switched on uppermost. */
export function drawOverlays(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  time: number,
  isStream: boolean,
  filter?: LayerFilter,
): void {
  for (const [id, alpha] of live.overlayAlphas) {
    const overlay = alpha > SEEN && live.presets.find((preset) => preset.id === id)
    if (!overlay || (isStream && overlay.streamFormatMode === 'main_only')) continue

    const isEntering = live.masterOverlaysEnabled && live.activeOverlayIds.includes(id)
    const layerFilter = overlayLayers(overlay, isStream, filter)
    drawPart(ctx, `The overlay "${overlay.name}"`, () =>
      drawEntrance({ ctx, w, h }, live.transitionType, alpha, isEntering, (on) =>
        renderSceneToContext(on, w, h, overlay, time, { layerFilter, transparent: true, isStream }),
      ),
    )
  }
}
