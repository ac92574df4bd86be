/*
 * Describes as plain data the controls of the pillar background: a count, two sizes and two
 * amounts of randomness.
 */
import type { KindControls } from '../kind-controls'
import { nonZero, slider } from '../layer-rows'

/**
 * Ranges read lowest, highest, step. Width and height go beyond 1.
 */
export const auroraPillars: KindControls = {
  title: '🌌 Pilares Aurora',
  rows: [
    nonZero('Cantidad Pilares', 'pillarCount', [4, 60, 1], 22),
    slider('Ancho / Grosor', 'pillarWidth', [0.15, 1.6, 0.05], 0.85, 'share'),
    slider('Altura Pilares', 'pillarHeight', [0.2, 1.5, 0.05], 0.85, 'share'),
    slider('Random Grosor', 'randWidth', [0, 1, 0.05], 0.35, 'share'),
    slider('Random Opacidad', 'randOpacity', [0, 1, 0.05], 0.35, 'share'),
  ],
}
