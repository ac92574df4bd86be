import { followNames } from '#library/setlists/follow-names'
import { mapChanged } from '#model/basics/plain-data'
import type { ScenePreset } from '#model/scenes/scene'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

/** Puts another list in place of the catalogue, and stores it with its folders. Answers whether the store kept both. */
export function setPresets(presets: ScenePreset[]): Promise<boolean> {
  followNames(state.presets, presets)
  state.presets = presets
  raise('presets')
  return save('presets', 'folders')
}

/** For what is dragged, or completed when it is shown: the next change stores it. */
export function editPresetsLightly(change: (preset: ScenePreset) => ScenePreset): void {
  state.presets = mapChanged(state.presets, change)
}

/** New scenes stand first, after the one that clears the picture. */
export const withFirst = (added: readonly ScenePreset[], others: readonly ScenePreset[]): ScenePreset[] =>
  others.toSpliced(others.findIndex(({ isPinnedEmpty }) => isPinnedEmpty) + 1, 0, ...added)

function withPreset(presets: readonly ScenePreset[], preset: ScenePreset): ScenePreset[] {
  const at = presets.findIndex(({ id }) => id === preset.id)
  return at < 0 ? withFirst([preset], presets) : presets.with(at, preset)
}

/** Each takes the place of the one with its id, or the first place when it is new. */
export const putPresets = (presets: readonly ScenePreset[]): Promise<boolean> =>
  setPresets(presets.reduce(withPreset, state.presets))
