import type { ScenePreset } from './scene'

/** A scene that is nothing but video, or nothing at all: palettes and variants have no hold on it. */
export function isClosedVideoPresetScene(scene?: Readonly<ScenePreset>): boolean {
  if (!scene) return false
  if (scene.isPinnedEmpty || scene.isMediaLoopPreset) return true
  const content = scene.layers.filter((layer) => layer.visible !== false && !layer.isBase && layer.type !== 'bg_solid')
  return content.length > 0 && content.every((layer) => layer.type === 'gen_videoloop')
}
