import { findActiveProgramClockItem } from '#live/switcher/countdown-on-air'
import { scheduleLightBroadcastState } from '#live/windows/live-sync'
import { mapChanged, withFields } from '#model/basics/plain-data'
import type { Layer } from '#model/scenes/layer'
import { cloneScene, ensureBaseLayer } from '#model/scenes/layer-factory'
import type { ScenePreset } from '#model/scenes/scene'
import { resetLiveCountdown } from '#state/countdown'
import { raise } from '#state/hub'
import { state } from '#state/state'

/** The edited scene as it was opened or last saved. */
let saved = state.editorScene
/** What was in preview then: who has prepared nothing since finds the own work again. */
let preparedThen: ScenePreset | undefined

export const hasUnsavedChanges = (): boolean => state.editorScene !== saved

export const isPreparedSince = (): boolean => state.previewScene !== preparedThen

/** The scene as it is now counts as saved, or as opened. */
export function isSaved(scene: ScenePreset): void {
  state.editorScene = scene
  saved = scene
  preparedThen = state.previewScene
  raise('editor')
}

/** Opens a copy of a scene, with the settings of one of its layers. */
export function openScene(scene: ScenePreset, openLayerIndex = state.openLayerIndex): void {
  state.openLayerIndex = openLayerIndex
  isSaved(ensureBaseLayer(cloneScene(scene)))
}

/** Changes the scene that is being edited; nothing else does. */
export function editScene(changes: Partial<ScenePreset>): void {
  state.editorScene = withFields(state.editorScene, changes)
  raise('editor')
  if (state.editorLiveBroadcast) scheduleLightBroadcastState()
}

const FOCUS_SHOWN = 1400
let hidingFocus: ReturnType<typeof setTimeout> | undefined

/** While the depth of field is set, the picture shows where it is sharp. */
function showFocus(layerId: string): void {
  clearTimeout(hidingFocus)
  state.activeDofPreviewLayerId = layerId
  hidingFocus = setTimeout(() => {
    state.activeDofPreviewLayerId = null
  }, FOCUS_SHOWN)
}

const clocksIn = ({ textItems = [] }: Readonly<Partial<Layer>>) =>
  JSON.stringify(textItems.map(({ id, isClock, clockSec }) => isClock && [id, clockSec]))

/** A new countdown is seen from its beginning, unless the hall reads another one: all share one clock. */
function beginNewCountdown(before: Readonly<Layer>, changes: Partial<Layer>): void {
  if (!changes.textItems || clocksIn(before) === clocksIn(changes)) return
  if (state.editorLiveBroadcast || !findActiveProgramClockItem()) resetLiveCountdown()
}

/** Some fields only tell which settings stand open: the scene looks the same. */
const isOnlyView = (changes: object) => Object.keys(changes).every((field) => field.endsWith('Open'))

let movedAt = Number.NEGATIVE_INFINITY

/** Whether a setting of a layer moves under the hand. */
export const isLayerMoving = (): boolean => performance.now() - movedAt < 250

/** Changes a layer when something is chosen, or let go. */
export function setLayer(id: string, changes: Partial<Layer>): void {
  const wasSaved = !hasUnsavedChanges()
  const layers = mapChanged(state.editorScene.layers, (layer) => {
    if (layer.id !== id) return layer
    beginNewCountdown(layer, changes)
    return withFields(layer, changes)
  })
  movedAt = Number.NEGATIVE_INFINITY
  editScene({ layers })
  if (wasSaved && isOnlyView(changes)) saved = state.editorScene
}

/** The same with every step of a drag. */
export function editLayer(id: string, changes: Partial<Layer>): void {
  setLayer(id, changes)
  movedAt = performance.now()
  if (['dofAmt', 'dofFocus', 'dofAngle'].some((field) => field in changes)) showFocus(id)
}
