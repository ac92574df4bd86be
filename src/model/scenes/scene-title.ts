import type { ScenePreset } from './scene'

export const sceneTitle = ({ variantName, name }: ScenePreset): string => variantName || name

/** The scene in an editor, among what is saved nowhere. */
export const unsavedScene = (name: string): string => `Escena "${name}" del editor`
