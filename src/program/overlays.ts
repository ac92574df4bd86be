import type { Ctx } from '#draw/drawing'
import { drawPart } from '#draw/faults'
import { borrowSurface, giveBack } from '#draw/surface'
import { mapChanged, withFields } from '#model/basics/plain-data'
import type { ShownState } from '#model/desk/shown-state'
import type { Layer } from '#model/scenes/layer'
import type { ScenePreset } from '#model/scenes/scene'
import { renderSceneToContext, type SceneOptions } from '#scene/render-scene'
import { drawEntrance, SEEN } from './moves'

type LayerFilter = (layer: Layer) => boolean

/** The plates of an overlay that are to be seen. */
export function shownPlates({ layers }: Readonly<ScenePreset>): Layer[] {
  const soloed = layers.some((layer) => layer.solo)
  return layers.filter((layer) => layer.type === 'placa_text' && (soloed ? layer.solo : layer.visible))
}

/** The overlay with its stream format on its plates, so that the stream draws them alike in every window. */
export function withStreamFormat(overlay: ScenePreset): ScenePreset {
  const { streamFormatMode } = overlay
  if (!streamFormatMode) return overlay
  const plates = shownPlates(overlay)
  const layers = mapChanged(overlay.layers, (layer) =>
    plates.includes(layer) ? withFields(layer, { streamFormatMode }) : layer,
  )
  return withFields(overlay, { layers })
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

/** Lays one overlay over the picture that is there. */
export function layOverlay(
  ctx: Ctx,
  w: number,
  h: number,
  overlay: ScenePreset,
  time: number,
  options?: SceneOptions,
): void {
  const alone = borrowSurface(w, h)
  const layerFilter = overlayLayers(overlay, false)
  renderSceneToContext(alone.ctx, w, h, overlay, time, { ...options, layerFilter, transparent: true })
  ctx.drawImage(alone.canvas, 0, 0)
  giveBack(alone)
}

/** The overlays on air with those that come and go, the last switched on uppermost. */
export function drawOverlays(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  time: number,
  { isStream, layerFilter: filter }: { isStream: boolean; layerFilter?: LayerFilter },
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
