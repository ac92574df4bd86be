import { raise } from './hub'
import { save } from './save'
import { state } from './state'

/** The folder under its proper name; a new one joins the list. "Todas" shows every style and is none of them. */
export function ensureWorshipStyleFolder(folderName?: string): string {
  const name = String(folderName ?? '').trim() || 'General'
  if (name !== 'Todas' && !state.worshipThemeFolders.includes(name)) {
    state.worshipThemeFolders = [...state.worshipThemeFolders, name]
    save('worshipThemeFolders')
    raise('worship')
  }
  return name
}
