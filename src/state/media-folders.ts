import { raise } from './hub'
import { save } from './save'
import { state } from './state'

/** The folder under its proper name; a new one joins the folders of the media bank. */
export function ensureMediaFolderExists(folderName?: string): string {
  const wanted = folderName?.trim()
  // "Todas" shows what all of them hold.
  const name = !wanted || wanted === 'Todas' ? 'General' : wanted
  if (!state.mediaFolders.includes(name)) {
    state.mediaFolders = [...state.mediaFolders, name]
    save('mediaFolders')
    raise('bank')
  }
  return name
}
