import type { View } from '#state/state'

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
