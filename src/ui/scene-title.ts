/*
 * Gives a scene's variant name, or its plain name when that is empty.
 */
import type { ScenePreset } from '#model/scene'

export const sceneTitle = ({ variantName, name }: ScenePreset): string => variantName || name
