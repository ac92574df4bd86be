/*
 * Decides which scenes the two grids list, by combining the open folder with the search text. The
 * folder lives in state and the search as a matching function in this module. Changing either
 * scrolls both grids to the top and raises the catalogue topic, and the lists are worked out
 * afresh at each call.
 */
import { isListedIn, shownFolder } from '#library/scenes/folders'
import { finder } from '#model/basics/finder'
import { PINNED_EMPTY_ID, type ScenePreset } from '#model/scenes/scene'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { element } from '#ui/frame/element'

/**
 * Replaced as a whole on each search, so the text is prepared once and not again for each scene.
 */
let isFound = finder('')

export function searchFor(text: string): void {
  isFound = finder(text)
  showFromTop()
}

export function showFolder(folder: string): void {
  state.activeFolder = folder
  raise('folders')
  showFromTop()
}

function showFromTop(): void {
  for (const grid of ['overlayGrid', 'presetGrid']) element(grid).scrollTop = 0
  raise('catalogue')
}

/** The scenes of the folder that the search finds, without the empty one. */
function found(): ScenePreset[] {
  const folder = shownFolder()
  return state.presets.filter(
    (scene) => !scene.isPinnedEmpty && isListedIn(folder, scene) && isFound(scene.name, scene.folder),
  )
}

export const shownOverlays = (): ScenePreset[] => found().filter(({ isOverlay }) => isOverlay)

export const shownBackgrounds = (): ScenePreset[] => found().filter(({ isOverlay }) => !isOverlay)

/** The scene that clears the picture stands in every folder. */
export function shownEmptyScene(): ScenePreset[] {
  const empty = state.presets.find(({ id }) => id === PINNED_EMPTY_ID)
  // The folder is not asked here, but the search still is, so a text that does not match its name
  // hides this scene too.
  return empty && isFound(empty.name) ? [empty] : []
}
