import { cloneScene, ensureBaseLayer } from '#model/scenes/layer-factory'
import { raise } from './hub'
import { type State, state, type View } from './state'

/** Shows a view. The editor always opens on what is prepared. */
export function showView(view: View): void {
  state.activeView = view
  if (view === 'editor') state.editorScene = ensureBaseLayer(cloneScene(state.previewScene))
  raise('view')
}

/** Shows the controls of scenes, media or texts below the monitors. */
export function showContext(context: State['homeRightCtxMode']): void {
  state.homeRightCtxMode = context
  raise('view')
}
