/*
 * Declares the settings of a shape layer. Form, mode and base size are there in every mode, while
 * the other rows depend on the value of maskFillMode. The modes fall into three groups: extruded,
 * backlit, and the rest.
 */
import type { KindControls } from '../kind-controls'
import { check, list, nonZero, slider, when } from '../layer-rows'

/**
 * A layer with no maskFillMode matches neither this condition nor the next one.
 */
const isExtruded = when('maskFillMode', 'extrude3d')
const isBacklit = when('maskFillMode', 'backlit_godrays')

/**
 * The value of a mode in the list must be spelled as in the conditions above. Otherwise choosing
 * it would show the tube width in place of its own rows.
 */
export const shape: KindControls = {
  title: '🧊 Forma 3D Extrude / Máscara',
  rows: [
    list('Forma', 'shapeType', [
      ['cross', 'Cruz'],
      ['square', 'Cuadrado 1:1 (Monolito)'],
      ['arch', 'Arco'],
      ['circle', 'Círculo'],
      ['diamond', 'Rombo / Diamante'],
      ['three_rects', 'Tres Rectángulos Paralelos'],
      ['diag_bars', 'Barras Diagonales'],
      ['rect_frame', 'Rectángulo'],
    ]),
    list('Estilo / Modo', 'maskFillMode', [
      ['extrude3d', '🧊 Objeto 3D Extruido'],
      ['backlit_godrays', '🌅 Silueta Contraluz (God-Rays)'],
      ['neon_tube', '💡 Tubo Neón Luminoso'],
      ['outline', 'Contorno (Línea)'],
      ['filled', 'Relleno Sólido'],
      ['perimeter', 'Perímetro Exterior'],
    ]),
    nonZero('Tamaño Base', 'size', [80, 500, 10], 250, 'px'),
    slider('Extrude (Profundidad)', 'extrudeDepth', [5, 150, 5], 45, 'px', { when: isExtruded }),
    slider('Rotación 3D X', 'rotX', [-75, 75, 5], 12, 'degrees', { when: isExtruded }),
    slider('Rotación 3D Y', 'rotY', [-85, 85, 5], 22, 'degrees', { when: isExtruded }),
    slider('Rotación 3D Z', 'rotZ', [-180, 180, 5], 0, 'degrees', { when: isExtruded }),
    check('Tapar Caras Exteriores', 'capFaces', true, { when: isExtruded }),
    check('Giro 3D Auto', 'autoSpin3d', false, { when: isExtruded }),
    slider('Largo Rayos Luz', 'godRayLen', [0.4, 2.2, 0.05], 1.15, 'share', { when: isBacklit }),
    slider('Intensidad Contraluz', 'godRayInt', [0.3, 2.2, 0.05], 1.1, 'share', { when: isBacklit }),
    slider('Grosor Tubo / Línea', 'tubeWidth', [2, 32, 1], 8, 'px', {
      // Whatever is neither extruded nor backlit gets the width: 'neon_tube', 'outline', 'filled'
      // and 'perimeter', and also a layer without a mode.
      when: (layer) => !isExtruded(layer) && !isBacklit(layer),
    }),
  ],
}
