/*
 * Describes as plain data the controls of the curved chequered tunnel: where its centre lies, how
 * it moves, how finely it is divided and how it is coloured.
 */
import type { KindControls } from '../kind-controls'
import { nonZero, slider } from '../layer-rows'

/**
 * The centre can go 2 to either side of its usual 0.5. The last slider has two stops and works as
 * a switch: 0 reads 'B&N', 1 reads 'Paleta'.
 */
export const checkerTunnel: KindControls = {
  title: '🏁 Túnel Ajedrez Curvo 3D (Op-Art)',
  rows: [
    slider('Centro Horiz. X', 'centerX', [-1.5, 2.5, 0.02], 0.5, 'share'),
    slider('Centro Vert. Y', 'centerY', [-1.5, 2.5, 0.02], 0.5, 'share'),
    slider('Velocidad Viaje', 'travelSpeed', [-3, 3, 0.1], 1, 'factor'),
    slider('Rotación Túnel', 'rotSpeed', [-120, 120, 5], 0, 'degreesPerSecond'),
    nonZero('Divisiones Radiales', 'radialSegs', [12, 64, 2], 36),
    nonZero('Anillos Profundidad', 'depthRings', [8, 36, 1], 22),
    slider('Curvatura Torus', 'tunnelCurve', [0.1, 1.5, 0.05], 0.78, 'share'),
    slider('Viñeta / Grunge', 'grungeAmt', [0, 1, 0.05], 0.35, 'share'),
    slider('Usar Color Paleta', 'colorTint', [0, 1, 1], 0, (value) => (value > 0 ? 'Paleta' : 'B&N')),
  ],
}
