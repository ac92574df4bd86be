/*
 * Supplies a read-only list of scenes, which holds none.
 */
import type { ScenePreset } from './scene'

export const DEFAULT_PRESETS: readonly ScenePreset[] = []
