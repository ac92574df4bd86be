/*
 * Supplies the bar for the selected backgrounds and loops, with moving to a folder, deleting after
 * a question, and passing clips to the media tab. Its actions work on the scenes that the shared
 * selection resolves to at the time.
 */
import { sceneFolders } from '#library/scenes/folders'
import { deleteScenes, fileScenes } from '#library/scenes/library'
import { ensureMediaFolderExists } from '#state/media-folders'
import { askToDelete } from '#ui/dialogs/messages'
import { selectionBar } from '#ui/lists/selection-bar'
import { selectedScenes, selection } from './selection'
import { selectedToMediaButton } from './to-media'

function moveSelected(folder: string): void {
  ensureMediaFolderExists(folder)
  // The scenes must be read before the selection is cleared, or none would be moved.
  fileScenes(selectedScenes(), { folder })
  selection.clear()
}

async function askToDeleteSelected(): Promise<void> {
  // Taken before the question, so the number asked about and the scenes deleted are the same.
  const scenes = selectedScenes()
  if (await askToDelete(`¿Eliminar los ${scenes.length} elementos seleccionados de Loops & Fondos?`))
    deleteScenes(scenes)
}

export const scenesSelectionBar = () =>
  selectionBar({
    name: 'presets',
    selection,
    count: selectedScenes().length,
    folders: sceneFolders().filter((name) => name !== 'Todos' && name !== 'Favoritos'),
    move: moveSelected,
    remove: askToDeleteSelected,
    tools: selectedToMediaButton(),
  })
