import { raise } from './hub'
import { type State, state, type View } from './state'

/** Shows a view. That of the studios opens on the one that was left, and in place of the scene editor on that of texts. */
export function showView(view: View): void {
  const isOpened = view === 'editor' && state.activeView !== 'editor'
  if (isOpened && state.activeEditorMainSubTab === 'fondos') state.activeEditorMainSubTab = 'texto_temas'
  state.activeView = view
  raise('view')
}

/** Opens the scene editor or a studio. */
export function showStudio(studio: State['activeEditorMainSubTab']): void {
  showView('editor')
  state.activeEditorMainSubTab = studio
}

/** Shows the controls of scenes, media or texts below the monitors. */
export function showContext(context: State['homeRightCtxMode']): void {
  state.homeRightCtxMode = context
  raise('view')
}
