import { takeOutOfBank } from '#library/media/bank'
import { editBankItems } from '#library/media/bank-items'
import { rememberClips } from '#library/media/clip-memory'
import type { ScenePreset } from '#model/scenes/scene'
import { state } from '#state/state'
import { setPresets } from './presets'

export const sceneById = (id?: string): ScenePreset | undefined => state.presets.find((scene) => scene.id === id)

export const overlays = (): ScenePreset[] => state.presets.filter(({ isOverlay }) => isOverlay)
export const backgrounds = (): ScenePreset[] => state.presets.filter(({ isOverlay }) => !isOverlay)

const idsOf = (scenes: readonly ScenePreset[]) => new Set(scenes.map(({ id }) => id))

/** A loop of the media bank has a scene in the catalogue that mirrors it. */
const loopIdsOf = (scenes: readonly ScenePreset[]) =>
  new Set(scenes.flatMap((scene) => (scene.isMediaLoopPreset && scene.linkedMediaLoopId) || []))

/** Gives scenes another folder or mark; the loops that they mirror go along. */
export function fileScenes(scenes: readonly ScenePreset[], place: Pick<ScenePreset, 'folder' | 'favorite'>): void {
  const ids = idsOf(scenes)
  const loopIds = loopIdsOf(scenes)
  void setPresets(state.presets.map((scene) => (ids.has(scene.id) ? { ...scene, ...place } : scene)))
  editBankItems(loopIds, place)
  rememberClips(state.videoLoopsBank.filter(({ id }) => loopIds.has(id)))
}

/** Removes scenes with the loops that they mirror. */
export function deleteScenes(scenes: readonly ScenePreset[]): void {
  const ids = idsOf(scenes.filter((scene) => !scene.isPinnedEmpty))
  const loopIds = loopIdsOf(scenes)
  void setPresets(state.presets.filter(({ id }) => !ids.has(id)))
  takeOutOfBank(state.videoLoopsBank.filter(({ id }) => loopIds.has(id)))
}

/** Puts a scene beside another: after it when it comes from further up, before it when it comes from further down. */
export function moveCatalogPresetInVisibleList(movedId: string, targetId: string): void {
  const from = state.presets.findIndex(({ id }) => id === movedId)
  const to = state.presets.findIndex(({ id }) => id === targetId)
  const [moved, target] = [state.presets[from], state.presets[to]]
  if (!moved || !target || moved === target || moved.isPinnedEmpty || target.isPinnedEmpty) return
  void setPresets(state.presets.toSpliced(from, 1).toSpliced(Math.max(1, to), 0, moved))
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
  void setPresets(state.presets.map((each) => (each === scene ? neighbour : each === neighbour ? scene : each)))
}
