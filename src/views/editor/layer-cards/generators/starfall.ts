/*
 * Lists the settings of the starfall generator as rows; the spread of the floor is offered only in
 * the mode 'perspective_floor'.
 */
import type { KindControls } from '../kind-controls'
import { list, nonZero, slider, when } from '../layer-rows'

/**
 * The list names 'classic' as usual because it isn't the first entry: without that, a layer with
 * no mode would read as 'perspective_floor'.
 */
export const starfall: KindControls = {
  title: '🌠 Starfall / Cascada de Luz',
  rows: [
    list(
      'Modo Caída',
      'starfallMode',
      [
        ['perspective_floor', '✨ Starfall II (Piso Curvo 3D)'],
        ['vertical_rain', '🌧 Lluvia Vertical Recta'],
        ['classic', '↗ Curva Lateral Clásica'],
      ],
      { usual: 'classic' },
    ),
    slider('Apertura Piso 3D', 'floorSpread', [0.3, 2.4, 0.05], 1.2, 'factor', {
      when: when('starfallMode', 'perspective_floor'),
    }),
    nonZero('Cantidad Estelas', 'density', [20, 220, 5], 95),
    nonZero('Grosor Estelas', 'lineWidth', [1, 22, 1], 5, 'px'),
    slider('Largo Estelas', 'trailScale', [0.3, 2.2, 0.1], 1, 'factor'),
    slider('Ángulo Curva', 'bendAngle', [0, 85, 5], 45, 'degrees'),
    slider('Altura Quiebre', 'bendStart', [0.1, 0.95, 0.05], 0.55, 'share'),
  ],
}
