import { editPresetsLightly, setPresets } from '#library/scenes/presets'
import { tellStep } from '#live/windows/tell-step'
import { mapChanged } from '#model/basics/plain-data'
import type { ScenePreset } from '#model/scenes/scene'
import { raise } from '#state/hub'
import { state } from '#state/state'

type Change = (preset: ScenePreset) => ScenePreset

/** One that was deleted since stays away. */
const only =
  (id: string, change: Change): Change =>
  (preset) =>
    preset.id === id ? change(preset) : preset

/** Changes a preset of the catalogue, also on air. Answers whether it was stored. */
export const changePreset = (id: string, change: Change): Promise<boolean> =>
  setPresets(mapChanged(state.presets, only(id, change)))

/** The same with every step of a drag: the hall follows, and it is stored when it is let go. */
export function dragPreset(id: string, change: Change): void {
  const find = () => state.presets.find((preset) => preset.id === id)
  const before = find()
  editPresetsLightly(only(id, change))
  raise('editor')
  tellStep('presets', id, before, find())
}
