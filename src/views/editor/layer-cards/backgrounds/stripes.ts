/*
 * Lists the settings of the stripes background as rows, none of which depends on the chosen style.
 */
import type { KindControls } from '../kind-controls'
import { list, nonZero, slider } from '../layer-rows'

/**
 * stripeCount starts at 6 and moves by 2, so the slider gives even counts; a stored 0 reads as 40.
 */
export const stripes: KindControls = {
  title: '🪟 Franjas / Vidrio Acanalado 3D',
  rows: [
    list('Estilo Franjas', 'stripeStyle', [
      ['fluted_3d', 'Vidrio Acanalado 3D'],
      ['classic', 'Franjas Planas Clásicas'],
    ]),
    nonZero('Cantidad Franjas', 'stripeCount', [6, 80, 2], 40),
    slider('Grosor Franja', 'stripeThick', [0.2, 1.05, 0.02], 0.94, 'share'),
    slider('Frecuencia Luz', 'modFreq', [0.4, 5, 0.1], 2.2, 'factor'),
    slider('Vel. Modulación', 'modSpeed', [0, 3, 0.1], 1, 'factor'),
    slider('Relieve Cilíndrico', 'bevelShine', [0, 1.5, 0.05], 0.9, 'share'),
  ],
}
