import type { ScenePreset } from '#model/scene'
import { state } from '#state/state'

/** Folders come and go, here and in the second console; one is always there. */
export const sceneFolders = (): string[] =>
  state.folders.includes('General') ? state.folders : state.folders.toSpliced(2, 0, 'General')

/** The folder on show, as long as there is one of that name. */
export const shownFolder = (): string => (sceneFolders().includes(state.activeFolder) ? state.activeFolder : 'Todos')

/** Whether a folder lists the scene; two of them list more than they hold. */
export function isListedIn(folder: string, scene: ScenePreset): boolean {
  if (folder === 'Todos') return true
  return folder === 'Favoritos' ? Boolean(scene.favorite) : scene.folder === folder
}
