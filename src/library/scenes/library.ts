import { takeOutOfBank } from '#library/media/bank'
import type { ScenePreset } from '#model/scenes/scene'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { saveToStorage } from '#state/save'
import { state } from '#state/state'

export const sceneById = (id?: string): ScenePreset | undefined => state.presets.find((scene) => scene.id === id)

export const overlays = (): ScenePreset[] => state.presets.filter(({ isOverlay }) => isOverlay)
export const backgrounds = (): ScenePreset[] => state.presets.filter(({ isOverlay }) => !isOverlay)

const idsOf = (scenes: readonly ScenePreset[]) => new Set(scenes.map(({ id }) => id))

/** A loop of the media bank has a scene in the catalogue that mirrors it. */
const loopIdsOf = (scenes: readonly ScenePreset[]) =>
  new Set(scenes.filter((scene) => scene.isMediaLoopPreset).map((scene) => scene.linkedMediaLoopId))

function keep(): void {
  saveToStorage()
  raise('presets', 'bank')
}

/** New scenes stand first, after the one that clears the picture. */
export const withFirst = (added: readonly ScenePreset[], others: readonly ScenePreset[]): ScenePreset[] =>
  others.toSpliced(others.findIndex(({ isPinnedEmpty }) => isPinnedEmpty) + 1, 0, ...added)

/** Gives scenes another folder or mark; the loops that they mirror go along. */
export function fileScenes(scenes: readonly ScenePreset[], place: Pick<ScenePreset, 'folder' | 'favorite'>): void {
  const ids = idsOf(scenes)
  const loopIds = loopIdsOf(scenes)
  state.presets = state.presets.map((scene) => (ids.has(scene.id) ? { ...scene, ...place } : scene))
  state.videoLoopsBank = state.videoLoopsBank.map((item) => (loopIds.has(item.id) ? { ...item, ...place } : item))
  for (const item of state.videoLoopsBank) if (loopIds.has(item.id)) actions.saveMediaLoopMetaEntry?.(item)
  keep()
}

/** Removes scenes with the loops that they mirror. */
export function deleteScenes(scenes: readonly ScenePreset[]): void {
  const ids = idsOf(scenes.filter((scene) => !scene.isPinnedEmpty))
  const loopIds = loopIdsOf(scenes)
  state.presets = state.presets.filter(({ id }) => !ids.has(id))
  takeOutOfBank(state.videoLoopsBank.filter(({ id }) => loopIds.has(id)))
  keep()
}

/** Puts a scene beside another: after it when it comes from further up, before it when it comes from further down. */
export function moveCatalogPresetInVisibleList(movedId: string, targetId: string): void {
  const from = state.presets.findIndex(({ id }) => id === movedId)
  const to = state.presets.findIndex(({ id }) => id === targetId)
  const [moved, target] = [state.presets[from], state.presets[to]]
  if (!moved || !target || moved === target || moved.isPinnedEmpty || target.isPinnedEmpty) return
  state.presets = state.presets.toSpliced(from, 1).toSpliced(Math.max(1, to), 0, moved)
  keep()
}

/** Swaps a scene with its neighbour among those shown; what is hidden between them stays where it is. */
export function stepCatalogPresetInVisibleList(
  visibleArr: readonly ScenePreset[],
  itemId: string,
  delta: number,
): void {
  const at = visibleArr.findIndex(({ id }) => id === itemId)
  const [scene, neighbour] = [visibleArr[at], visibleArr[at + delta]]
  if (!scene || !neighbour) return
  state.presets = state.presets.map((each) => (each === scene ? neighbour : each === neighbour ? scene : each))
  keep()
}
