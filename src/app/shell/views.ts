/*
 * Names the views of the program in two lists and ties each to the function that fills it. The
 * shell makes one section per entry from both lists, and the top bar draws the first as tabs and
 * the second inside the "Estudio" menu. The order here is the order on screen.
 */
import type { View } from '#state/state'
import { mountAlertsView } from '#views/alerts/alerts-view'
import { mountExternalView } from '#views/external/external-view'
import { mountMinistryView } from '#views/ministry/ministry-view'
import { mountSetupView } from '#views/setup/setup-view'
import { mountWorshipView } from '#views/worship/worship-view'
import { mountEditorView } from './editor-view'
import { mountMediaView } from './media-view'

export interface ViewEntry {
  /**
   * Must be unique across both lists: it becomes the id of the section, as in "view-home", and is
   * compared with state.activeView.
   */
  view: View
  label: string
  /** Fills the view when it is first shown. */
  mount?: (root: HTMLElement) => void
}

export const mainViews: readonly ViewEntry[] = [
  { view: 'home', label: '🎬 Media', mount: mountMediaView },
  { view: 'worship', label: '📖 Textos', mount: mountWorshipView },
  { view: 'alerts', label: '🛎 Avisos{ & Stage}', mount: mountAlertsView },
]

/** What is prepared before the service. */
export const studioViews: readonly ViewEntry[] = [
  { view: 'editor', label: '🎨 Estilos, Stream & Overlays', mount: mountEditorView },
  { view: 'ministry', label: '⛪ Info Ministerio & Placas', mount: mountMinistryView },
  { view: 'setup', label: '🖥 Setup, Blending & Salidas', mount: mountSetupView },
  { view: 'external', label: '🎹 Control Externo & Cues', mount: mountExternalView },
]
