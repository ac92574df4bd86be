import type { ScenePreset } from '#model/scene'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { shownBackgrounds } from './shown-scenes'

/** The selected backgrounds and loops by id, also those that the folder or search hides. */
export const selectedCatalogPresetIds = new Set<string>()

/** Where a range begins. */
let anchor = ''

export const selectedScenes = (): ScenePreset[] => state.presets.filter(({ id }) => selectedCatalogPresetIds.has(id))

export function clearSelection(): void {
  if (selectedCatalogPresetIds.size === 0) return
  selectedCatalogPresetIds.clear()
  raise('catalogue')
}

export function toggleSelected(id: string): void {
  if (!selectedCatalogPresetIds.delete(id)) selectedCatalogPresetIds.add(id)
  startRangeAt(id)
  raise('catalogue')
}

export function selectShown(): void {
  for (const { id } of shownBackgrounds()) selectedCatalogPresetIds.add(id)
  raise('catalogue')
}

/** The next range begins here. */
export function startRangeAt(id: string): void {
  anchor = id
}

/** Adds all that is shown from the anchor to here. Without an anchor there is no range. */
export function selectRangeTo(id: string): boolean {
  if (!anchor) return false
  const ids = shownBackgrounds().map((scene) => scene.id)
  const [first, last] = [ids.indexOf(anchor), ids.indexOf(id)].sort((a, b) => a - b) as [number, number]
  for (const each of first < 0 ? [id] : ids.slice(first, last + 1)) selectedCatalogPresetIds.add(each)
  raise('catalogue')
  return true
}

/** Scenes that are gone, here or in the second console, are not selected any more. */
on('presets', () => {
  const ids = new Set(state.presets.map(({ id }) => id))
  for (const id of selectedCatalogPresetIds) if (!ids.has(id)) selectedCatalogPresetIds.delete(id)
})
