/*
 * Describes as plain data the controls of the water surface: its style, mesh, waves, tilt and
 * shine, with the shared depth of field rows.
 */
import type { KindControls } from '../kind-controls'
import { check, depthOfField, list, nonZero, slider } from '../layer-rows'

/**
 * The mesh count moves in steps of 4 from 16, so the usual 72 is a stop: 16 + 14 × 4.
 */
export const ocean: KindControls = {
  title: '🌊 Océano 3D / Seda Especular',
  rows: [
    list('Estilo Superficie', 'surfaceStyle', [
      ['low_poly', 'Triángulos Low-Poly 3D'],
      ['smooth_silk', 'Seda Líquida / Agua Suave'],
    ]),
    nonZero('Resolución Triángulos', 'meshCols', [16, 140, 4], 72),
    slider('Altura Oleaje', 'waveHeight', [0.1, 2.8, 0.1], 1.1, 'factor'),
    slider('Inclinación 3D X', 'rotX', [-45, 65, 2], 22, 'degrees'),
    slider('Perspectiva 3D Y', 'rotY', [-60, 60, 2], 0, 'degrees'),
    slider('Reflejo Especular', 'specIntensity', [0.2, 1.6, 0.05], 0.95, 'share'),
    ...depthOfField,
    check('Mostrar Aristas Triangulares (Wireframe)', 'wireframe'),
  ],
}
