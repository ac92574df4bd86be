/*
 * Lists the settings of the tunnel generator: where its centre lies, how it moves and turns, then
 * form, number and look of the rings. No row depends on another.
 */
import type { KindControls } from '../kind-controls'
import { list, nonZero, slider } from '../layer-rows'

/**
 * The centre may lie outside the picture: -1.5 to 2.5 is 2 to either side of the middle, 0.5.
 * Ranges belong to the kind, not to the field: travelSpeed ends at 3.5 here and at 3 for the
 * stars.
 */
export const tunnel: KindControls = {
  title: '🌀 Túnel de Formas',
  rows: [
    slider('Centro Horiz. X', 'centerX', [-1.5, 2.5, 0.02], 0.5, 'share'),
    slider('Centro Vert. Y', 'centerY', [-1.5, 2.5, 0.02], 0.5, 'share'),
    slider('Velocidad Túnel', 'travelSpeed', [0.1, 3.5, 0.1], 1, 'factor'),
    slider('Rotación Continua', 'rotSpeed', [-120, 120, 5], 0, 'degreesPerSecond'),
    slider('Torsión Espiral', 'twistStep', [-25, 25, 1], 0, 'degrees'),
    list('Modo Anillos', 'tunnelMode', [
      ['perspective', 'Viaje en Perspectiva'],
      ['concentric', 'Concéntrico Equidistante'],
    ]),
    list('Forma Túnel', 'shape', [
      ['arch', 'Arcos Catedral'],
      ['round_rect', 'Cápsulas Redondeadas'],
      ['circle', 'Círculos'],
      ['triangle', 'Triángulos'],
      ['diamond', 'Rombo / Diamante'],
      ['rect', 'Rectángulos'],
      ['sunrays', 'Rayos de Sol'],
    ]),
    nonZero('Cantidad Anillos', 'count', [6, 28, 1], 16),
    nonZero('Grosor Línea', 'lineWidth', [1, 45, 1], 8, 'px'),
    slider('Distancia', 'spacing', [0.4, 1.8, 0.05], 1, 'factor'),
    nonZero('Tiempo de Vida', 'lifeTime', [1, 12, 0.5], 5, 'seconds'),
    slider('Rampa Opacidad', 'lifeRamp', [0.05, 0.5, 0.05], 0.3, 'share'),
    slider('Radio Esquinas', 'cornerRadius', [0, 1, 0.05], 0.45, 'share'),
    slider('Bisel / Halo Tubo', 'tubeGlow', [0, 1, 0.05], 0, 'share'),
  ],
}
