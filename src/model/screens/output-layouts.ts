/*
 * Holds the ready-made output layouts, each a master size with the screens cut from it. Two small
 * builders fill in the neutral values, so an entry spells out just its slices, stage places, buses
 * and blends. The objects are built once when the module loads and are shared by all who import
 * them; copy a layout before changing its screens, since the readonly list doesn't protect what is
 * inside.
 */
import type { OutputLayoutPreset, OutputScreen } from './output-records'

/** A screen that shows its slice as it is. The stage place is where the slice stands in the view of the hall. */
const screen = (
  number: number,
  name: string,
  tag: string,
  [x, y, w, h]: [number, number, number, number],
  [stageX, stageY, stageScale]: [number, number, number],
): OutputScreen => ({
  id: `scr_${number}`,
  name,
  tag,
  lockOutput: false,
  lockStage: false,
  x,
  y,
  w,
  h,
  stageX,
  stageY,
  stageScale,
  stageRot: 0,
  outScaleX: 1,
  outScaleY: 1,
  outOffsetX: 0,
  outOffsetY: 0,
  outRot: 0,
  showTestCard: false,
  enabledLayers: {},
})

/**
 * The chosen side has to come last, so that it overrides its own zero above.
 */
const blended = (side: 'blendLeft' | 'blendRight', percent: number) => ({
  blendLeft: 0,
  blendRight: 0,
  blendTop: 0,
  blendBottom: 0,
  blendGamma: 2.2,
  showBlendGuide: false,
  [side]: percent,
})

export const EDGE_BLEND_LAYOUT_ID = 'outlay_dual_edgeblend'

/**
 * Screen ids start again at scr_1 in each layout, so they are unique only within one. Both totems
 * share the bus LATERALES, which makes two buses for three screens. In the blending layout each
 * slice is 0.575 × 3240 = 1863 pixels wide, and the two share the part from 0.425 to 0.575.
 */
export const DEFAULT_OUTPUT_LAYOUT_PRESETS: readonly OutputLayoutPreset[] = [
  {
    id: 'outlay_single_full',
    name: '1. Pantalla Única Full (100%)',
    masterW: 1920,
    masterH: 1080,
    screens: [screen(1, 'Pantalla Principal Full', 'LED', [0, 0, 1, 1], [0.05, 0.05, 0.9])],
  },
  {
    id: 'outlay_triple_totems',
    name: '2. Central + 2 Tótems (3 Recortes)',
    masterW: 1920,
    masterH: 1080,
    screens: [
      screen(1, 'Pantalla Central LED', 'LED', [0.25, 0.1, 0.5, 0.8], [0.28, 0.12, 1]),
      screen(2, 'Tótem Izquierdo', 'LATERALES', [0.04, 0.15, 0.18, 0.7], [0.06, 0.18, 1]),
      screen(3, 'Tótem Derecho', 'LATERALES', [0.78, 0.15, 0.18, 0.7], [0.76, 0.18, 1]),
    ],
  },
  {
    id: 'outlay_dual_side',
    name: '3. Doble Pantalla 50/50',
    masterW: 1920,
    masterH: 1080,
    screens: [
      screen(1, 'Pantalla Izquierda', 'LED', [0, 0, 0.5, 1], [0.02, 0.1, 0.92]),
      screen(2, 'Pantalla Derecha', 'LATERALES', [0.5, 0, 0.5, 1], [0.5, 0.1, 0.92]),
    ],
  },
  {
    id: EDGE_BLEND_LAYOUT_ID,
    name: '4. Blending 2 Proyectores (Solapado 15%)',
    masterW: 3240,
    masterH: 1080,
    screens: [
      {
        ...screen(1, 'Proyector Izquierdo (Blend Der 15%)', 'LED', [0, 0, 0.575, 1], [0.03, 0.12, 0.9]),
        ...blended('blendRight', 15),
      },
      {
        ...screen(2, 'Proyector Derecho (Blend Izq 15%)', 'LED', [0.425, 0, 0.575, 1], [0.48, 0.12, 0.9]),
        ...blended('blendLeft', 15),
      },
    ],
  },
]
