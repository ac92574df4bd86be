import { randomScene } from '#model/scenes/random-scene'
import { type AdminTasteModel, learnTaste } from '#model/scenes/taste'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { store } from '#state/store'
import { readRecordLike } from '#state/stored-values'
import { openNewScene } from './edit-scene'

const ADMIN_TASTE_STORAGE_KEY = 'zolvavj_admin_taste_model_v1'

/** Read each time: it may have come from another computer since. */
export const getAdminTasteModel = (): AdminTasteModel =>
  readRecordLike(store, ADMIN_TASTE_STORAGE_KEY, { likes: 0, dislikes: 0, weights: {} })

const saveAdminTasteModel = (taste: AdminTasteModel): void =>
  void store.write({ [ADMIN_TASTE_STORAGE_KEY]: JSON.stringify(taste) })

/** Opens a new scene of the operator's taste in the editor. */
export function createAndLoadRandomScene(): void {
  const scene = randomScene(getAdminTasteModel())
  state.editorBrushStrokes = []
  openNewScene(scene, scene.layers.length - 1)
}

/** Learns from the scene in the editor. One that is not liked gives way to another. */
export function recordAdminSceneFeedback(isLike: boolean): void {
  saveAdminTasteModel(learnTaste(getAdminTasteModel(), state.editorScene, isLike))
  if (isLike) raise('editor')
  else createAndLoadRandomScene()
}
