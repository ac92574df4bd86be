/*
 * Describes as plain data the controls of the flowing light: style, count and spread.
 */
import type { KindControls } from '../kind-controls'
import { list, nonZero, slider } from '../layer-rows'

/**
 * One count serves both styles, hence the double name in its label.
 */
export const flowingLight: KindControls = {
  title: '🌊 Flowing Gradients & Haz Aurora',
  rows: [
    list('Estilo Flujo', 'flowStyle', [
      ['orbs', 'Orbes Orgánicos'],
      ['aurora_sweep', '🌌 Haz Aurora Lateral'],
    ]),
    nonZero('Cantidad Capas/Orbes', 'orbCount', [3, 14, 1], 6),
    slider('Expansión Movimiento', 'flowSpread', [0.3, 1.8, 0.05], 1.1, 'factor'),
  ],
}
