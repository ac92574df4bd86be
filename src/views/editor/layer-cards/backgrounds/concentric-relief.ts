/*
 * Describes as plain data the controls of the ring background: style, count, centre, depth, light
 * and grain.
 */
import type { KindControls } from '../kind-controls'
import { list, nonZero, slider } from '../layer-rows'

/**
 * In the list the first word of a pair is stored and the second shown, so the labels can be
 * reworded freely while stored scenes rely on the first.
 */
export const concentricRelief: KindControls = {
  title: '🎯 Anillos / Ondas Volumétricas 3D',
  rows: [
    list('Estilo Relieve', 'reliefStyle', [
      ['stepped_arches', '🔵 Arcos Escalonados 3D'],
      ['sonic_grain', '🔊 Ondas Sónicas + Grano'],
    ]),
    nonZero('Cantidad Anillos', 'ringCount', [3, 18, 1], 8),
    slider('Centro Horiz. X', 'centerX', [-1.5, 2.5, 0.02], 0.5, 'share'),
    slider('Centro Vert. Y', 'centerY', [-1.5, 2.5, 0.02], 0.92, 'share'),
    slider('Volumen / Sombra', 'reliefDepth', [0.2, 1.8, 0.05], 1, 'share'),
    slider('Ángulo Luz', 'lightAngle', [-180, 180, 5], -65, 'degrees'),
    slider('Grano Textura', 'grainAmt', [0, 1, 0.05], 0, 'share'),
  ],
}
