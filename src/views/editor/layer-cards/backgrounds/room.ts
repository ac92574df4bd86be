/*
 * Lists the settings of the room background as rows; the number of frames is offered only while
 * roomShape is 'stepped_corridor', the other rows for every shape.
 */
import type { KindControls } from '../kind-controls'
import { check, list, nonZero, slider, when } from '../layer-rows'

/**
 * An unknown roomShape reads as 'square', the first entry, so moving the entries changes what such
 * layers show.
 */
export const room: KindControls = {
  title: '🏛 Habitación 3D (Cuadrada o Arco)',
  rows: [
    list('Forma Habitación', 'roomShape', [
      ['square', 'Habitación Cuadrada'],
      ['arch', 'Habitación con Arco'],
      ['stepped_corridor', '🚪 Pasillo Marcos 3D'],
    ]),
    slider('Profundidad', 'roomDepth', [0.15, 0.8, 0.02], 0.48, 'share'),
    slider('Extruir Caras (Marco)', 'wallThickness', [0, 0.18, 0.01], 0.05, 'share'),
    slider('Sombra Esquinas (AO)', 'cornerAO', [0, 1, 0.05], 0.55, 'share'),
    slider('Ángulo Luz', 'lightAngle', [0, 360, 5], 35, 'degrees'),
    nonZero('Cantidad Marcos', 'corridorSteps', [4, 26, 1], 14, 'none', {
      when: when('roomShape', 'stepped_corridor'),
    }),
    check('Rotar Luz Auto', 'autoRotateLight'),
    check('Pared de Fondo', 'showBackWall', true),
  ],
}
