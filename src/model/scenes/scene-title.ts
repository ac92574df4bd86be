import type { ScenePreset } from './scene'

export const sceneTitle = ({ variantName, name }: ScenePreset): string => variantName || name
