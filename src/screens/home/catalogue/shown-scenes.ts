import { PINNED_EMPTY_ID, type ScenePreset } from '#model/scene'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { element } from '#ui/element'

let query = ''

export function searchFor(text: string): void {
  query = text.toLowerCase()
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

const contains = (text = '') => text.toLowerCase().includes(query)

/** Whether a folder of the catalogue lists the scene; two of them list more than they hold. */
export function isListedIn(folder: string, scene: ScenePreset): boolean {
  if (folder === 'Todos') return true
  return folder === 'Favoritos' ? Boolean(scene.favorite) : scene.folder === folder
}

const passes = (scene: ScenePreset) =>
  !scene.isPinnedEmpty && isListedIn(state.activeFolder, scene) && (contains(scene.name) || contains(scene.folder))

export const shownOverlays = (): ScenePreset[] => state.presets.filter((scene) => scene.isOverlay && passes(scene))

/** The backgrounds and loops of the folder and search, without the empty scene. */
export const shownBackgrounds = (): ScenePreset[] => state.presets.filter((scene) => !scene.isOverlay && passes(scene))

/** The scene that clears the picture stands in every folder. */
export function shownEmptyScene(): ScenePreset[] {
  const empty = state.presets.find(({ id }) => id === PINNED_EMPTY_ID)
  return empty && contains(empty.name) ? [empty] : []
}
