/*
 * Lists the settings of the topographic background as rows: shape, number, depth and spacing of
 * the walls.
 */
import type { KindControls } from '../kind-controls'
import { list, nonZero, slider } from '../layer-rows'

/**
 * A stored 0 in bands reads as 7, so there are always walls.
 */
export const topographicCut: KindControls = {
  title: '🧱 Relieve Corpóreo 3D (Paredes Extruidas)',
  rows: [
    list('Forma Pared', 'wallStyle', [
      ['wave', 'Ondas Orgánicas'],
      ['steps', 'Bloques Escalonados'],
      ['diagonal', 'Terrazas Diagonales'],
    ]),
    nonZero('Cantidad Paredes', 'bands', [3, 16, 1], 7),
    slider('Grosor Corpóreo', 'wallDepth', [5, 80, 2], 34, 'px'),
    slider('Separación', 'bandSpacing', [0.4, 1.6, 0.05], 1, 'factor'),
  ],
}
