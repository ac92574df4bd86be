import type { LayerCategory } from './layer'

/**
 * Every kind of layer, on the button that adds it. The category of an entry, not the prefix of its type,
 * is what the new layer gets: it decides blend and glow.
 */
const catalogue = {
  fondos: [
    { type: 'bg_ocean_mesh', label: '+ Océano / Seda 3D' },
    { type: 'bg_makeroom', label: '+ Habitación 3D (Extrude)' },
    { type: 'bg_gradient', label: '+ Gradient Ramp' },
    { type: 'bg_stripes', label: '+ Franjas / Vidrio Acanalado' },
    { type: 'bg_clouds', label: '+ Nubes / Humo Fractal' },
    { type: 'bg_topocut', label: '+ Relieve Corpóreo 3D' },
    { type: 'bg_aurora', label: '+ Pilares Aurora' },
    { type: 'bg_exalted', label: '+ Columnas Exalted' },
    { type: 'bg_resonance', label: '+ Resonance Líquido' },
    { type: 'bg_pattern', label: '+ Pattern Geométrico' },
    { type: 'bg_torus_checker', label: '+ Túnel Ajedrez 3D' },
    { type: 'bg_concentric_relief', label: '+ Anillos / Ondas 3D' },
    { type: 'bg_sunbeam', label: '+ Sol & Rayos Curvos' },
    { type: 'bg_flowing', label: '+ Flowing Gradients' },
    { type: 'bg_curtains', label: '+ Cortinas / Tubos LED' },
  ],
  generadores: [
    { type: 'bg_flag_mesh', label: '+ Bandera 3D Poligonal' },
    { type: 'bg_dot_grid', label: '+ Grilla Puntos / Símbolos' },
    { type: 'gen_stars', label: '+ Partículas (Travel/Viento/Nieve)' },
    { type: 'gen_blocks', label: '+ Bloques Líquidos' },
    { type: 'gen_dots', label: '+ Puntos (Dots)' },
    { type: 'gen_paragraph', label: '+ Párrafo / Roll Texto' },
    { type: 'gen_horizon', label: '+ Horizonte Curvo' },
    { type: 'gen_starfall', label: '+ Starfall' },
    { type: 'gen_tunnel', label: '+ Túnel Formas' },
    { type: 'gen_waves', label: '+ Ondas Paramétricas' },
    { type: 'gen_jesus', presetStyle: 'stencil_wall', label: '+ Muro Stencil / Nombres' },
    { type: 'gen_jesus', presetStyle: 'wall', label: '+ Muro de Texto / 3D' },
    { type: 'gen_jesus', presetStyle: 'hero', label: '+ Texto Cinético Hero' },
  ],
  video: [{ type: 'gen_videoloop', label: '+ Capa Video / Loop' }],
  modificadores: [
    { type: 'mod_shape', label: '+ Forma 3D / Máscara Ajuste' },
    { type: 'mod_png', label: '+ Cargar PNG / Máscara' },
  ],
  placas: [{ type: 'placa_text', label: '+ Placa Multi-Texto & Reloj' }],
} as const satisfies Record<LayerCategory, readonly { type: string; label: string; presetStyle?: string }[]>

export type AddedLayerType = (typeof catalogue)[LayerCategory][number]['type']

/** A kind of layer that the operator can add. */
export interface LayerTypeEntry {
  type: AddedLayerType
  label: string
  /** The style of the moving word that this button makes. */
  presetStyle?: string
}

export const LAYER_CATEGORIES: Readonly<Record<LayerCategory, readonly LayerTypeEntry[]>> = catalogue
