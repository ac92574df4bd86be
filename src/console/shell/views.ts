/*
 * Lists the views of the console with their labels and switches between them. A switch writes the
 * state first and then raises `view`, so that listeners find the new view in place.
 */
import { cloneScene, ensureBaseLayer } from '#core/model/layer-factory'
import { raise } from '#core/state/hub'
import { state, type View } from '#core/state/state'

export interface ViewEntry {
  view: View
  label: string
}

export const mainViews: readonly ViewEntry[] = [
  { view: 'home', label: '🎬 Media' },
  { view: 'worship', label: '📖 Textos' },
  { view: 'alerts', label: '🛎 Avisos & Stage' },
]

export const studioViews: readonly ViewEntry[] = [
  { view: 'editor', label: '🎨 Estilos, Stream & Overlays' },
  { view: 'ministry', label: '⛪ Info Ministerio & Placas' },
  { view: 'setup', label: '🖥 Setup, Blending & Salidas' },
  { view: 'external', label: '🎹 Control Externo & Cues' },
]

/** Shows a view. The editor always opens on what is prepared. */
export function showView(view: View): void {
  state.activeView = view
  // Works on a clone, so edits leave the prepared scene alone. It replaces what the editor held,
  // even if the editor is already open.
  if (view === 'editor') state.editorScene = ensureBaseLayer(cloneScene(state.previewScene))
  raise('view')
}
