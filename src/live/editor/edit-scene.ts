import { scheduleLightBroadcastState } from '#live/windows/live-sync'
import { newId } from '#model/basics/chance'
import { mapChanged, withFields } from '#model/basics/plain-data'
import type { Layer } from '#model/scenes/layer'
import { cloneScene, ensureBaseLayer } from '#model/scenes/layer-factory'
import type { ScenePreset } from '#model/scenes/scene'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { setEditorLive } from './live-output'

/** The edited scene as it was opened or last saved. */
let saved: ScenePreset | undefined = state.editorScene
/** What was in preview then: who has prepared nothing since finds the own work again. */
let preparedThen: ScenePreset | undefined

export const hasUnsavedChanges = (): boolean => state.editorScene !== saved

export const isPreparedSince = (): boolean => state.previewScene !== preparedThen

/** The scene as it is now counts as saved, or as opened. */
export function keepAsSaved(scene: ScenePreset): void {
  state.editorScene = scene
  saved = scene
  preparedThen = state.previewScene
  raise('editor')
}

/** The editor knows layers by their ids, which a file may lack or repeat. */
const withOwnIds = (layers: Layer[]): Layer[] =>
  mapChanged(layers, (layer, index) =>
    layer.id && layers.findIndex(({ id }) => id === layer.id) === index ? layer : { ...layer, id: newId('layer') },
  )

/** Opens a copy of a scene, with the settings of one of its layers. The hall keeps what is on program. */
export function openScene(scene: ScenePreset, openLayerIndex = state.openLayerIndex): void {
  setEditorLive(false)
  state.openLayerIndex = openLayerIndex
  const copy = ensureBaseLayer(cloneScene(scene))
  keepAsSaved({ ...copy, layers: withOwnIds(copy.layers) })
}

/** The same for one that is kept nowhere yet. */
export function openNewScene(scene: ScenePreset, openLayerIndex?: number): void {
  openScene(scene, openLayerIndex)
  saved = undefined
}

let movedAt = Number.NEGATIVE_INFINITY

/** Whether a setting moves under the hand: the picture then has to follow it more than to be fine. */
export const isSceneMoving = (): boolean => performance.now() - movedAt < 250

/** Changes the scene that is being edited; nothing else does. */
export function editScene(changes: Partial<ScenePreset>): void {
  movedAt = Number.NEGATIVE_INFINITY
  state.editorScene = withFields(state.editorScene, changes)
  raise('editor')
  if (state.editorLiveBroadcast) scheduleLightBroadcastState()
}

/** The same with every step of a drag. */
export function dragScene(changes: Partial<ScenePreset>): void {
  editScene(changes)
  movedAt = performance.now()
}

/** Some fields only tell which settings stand open: the scene looks the same. */
const isOnlyView = (changes: object) => Object.keys(changes).every((field) => field.endsWith('Open'))

/** Changes a layer when something is chosen, or let go. */
export function setLayer(id: string, changes: Partial<Layer>): void {
  const wasSaved = !hasUnsavedChanges()
  editScene({
    layers: mapChanged(state.editorScene.layers, (layer) => (layer.id === id ? withFields(layer, changes) : layer)),
  })
  if (wasSaved && isOnlyView(changes)) saved = state.editorScene
}

/** The same with every step of a drag. */
export function editLayer(id: string, changes: Partial<Layer>): void {
  setLayer(id, changes)
  movedAt = performance.now()
}
