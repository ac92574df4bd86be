/*
 * Makes the pairs of writers through which the controls change an overlay, its plate or its stream
 * badge. A change is passed as a function of the preset, so it is applied to the state at the time
 * of writing and not to the one that was drawn.
 */
import { changePreset, dragPreset } from '#live/editor/change-preset'
import type { Layer, StreamBadgeConfig } from '#model/scenes/layer'
import { getPrimaryPlacaLayerOfOverlay, newOverlay, withPlate } from '#model/scenes/overlay-plate'
import type { ScenePreset } from '#model/scenes/scene'
import type { Writers } from '#ui/controls/rows'

/** Both go by the overlay that the controls show, whatever is chosen by then. */
export function writersOf<R>(
  { id }: ScenePreset,
  change: (overlay: ScenePreset, changes: Partial<R>) => ScenePreset,
  asNew?: Readonly<R>,
): Writers<R> {
  return {
    drag: (changes) => dragPreset(id, (overlay) => change(overlay, changes)),
    set: (changes) => void changePreset(id, (overlay) => change(overlay, changes)),
    asNew,
  }
}

/** A plate on which nobody has set anything. */
export const newPlate = getPrimaryPlacaLayerOfOverlay(newOverlay([])) as Layer

export const ofPlate = (overlay: ScenePreset): Writers<Layer> => writersOf(overlay, withPlate, newPlate)

/**
 * The badge settings are one field of the plate, so the old ones are spread in first. Otherwise
 * setting `{ corner }` alone would drop a stored scale.
 */
export const ofBadge = (overlay: ScenePreset): Writers<StreamBadgeConfig> =>
  writersOf(
    overlay,
    (now, changes) =>
      withPlate(now, { streamBadgeCfg: { ...getPrimaryPlacaLayerOfOverlay(now)?.streamBadgeCfg, ...changes } }),
    {},
  )
