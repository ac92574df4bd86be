import type { ScenePreset } from '#model/scenes/scene'
import { raise } from '#state/hub'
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

/** The folders in which backgrounds are looked for, also those that only a scene names. */
export const backgroundFolders = (): string[] => {
  const named = state.presets.flatMap(({ isOverlay, folder }) => (isOverlay || !folder ? [] : folder))
  return [...new Set([...state.folders, ...named])].filter((name) => !['Todos', 'Todas', 'Favoritos'].includes(name))
}

/** Those that are there already stay where they are. */
export function addFolders(names: readonly string[]): void {
  const added = [...new Set(names)].filter((name) => !['Todas', 'Todos', ...state.folders].includes(name))
  if (added.length === 0) return
  state.folders = [...state.folders, ...added]
  raise('folders')
}
