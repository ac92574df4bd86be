import { addFolders } from '#library/scenes/folders'
import { putPresets } from '#library/scenes/presets'
import { chance, uniqueStamp } from '#model/basics/chance'
import { withFields } from '#model/basics/plain-data'
import { cloneScene } from '#model/scenes/layer-factory'
import type { ScenePreset } from '#model/scenes/scene'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { keepAsSaved } from './edit-scene'

/** What belongs to one scene alone: a clip's own one, or the one that clears the picture. */
const withoutMarks = {
  isPinnedEmpty: undefined,
  isMediaLoopPreset: undefined,
  linkedMediaLoopId: undefined,
  loopUrl: undefined,
  thumbDataUrl: undefined,
} satisfies Partial<ScenePreset>

/** The preset whose scene is being edited. The one that clears the picture stays as it is. */
const editedPreset = (): ScenePreset | undefined =>
  state.presets.find(({ id, isPinnedEmpty }) => id === state.editorScene.id && !isPinnedEmpty)

/** Keeps a scene in the catalogue and prepares it. Answers whether it was stored. */
function keep(changes: Partial<ScenePreset>): Promise<boolean> {
  const savedAt = chance.wallClock()
  const { folder = 'General' } = state.editorScene
  const scene = withFields(state.editorScene, { ...changes, folder, variantName: undefined, savedAt })
  addFolders([folder])
  const isStored = putPresets([scene])

  state.selectedPreviewPresetId = scene.id
  state.activeVariantIdx = 0
  state.variantsFollow = 'preview'
  state.previewScene = cloneScene(scene)
  keepAsSaved(scene)
  raise('preview', 'variants')
  return isStored
}

const newId = () => `custom_${uniqueStamp()}`

/** Saves over the preset that is being edited; a scene without one becomes a new preset. */
export function saveScene(): Promise<boolean> {
  const preset = editedPreset()
  const name = state.editorScene.name.trim()
  if (preset) return keep({ name: name || preset.name, favorite: preset.favorite })
  return keep({ ...withoutMarks, id: newId(), name: name || 'Mi Fondo', favorite: false })
}

export function saveSceneAsNew(): Promise<boolean> {
  const name = state.editorScene.name.trim() || 'Nuevo Fondo'
  return keep({ ...withoutMarks, id: newId(), name, favorite: true })
}
