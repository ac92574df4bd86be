/*
 * Describes as plain data the controls of the light curtains, in a classic style and as LED tubes;
 * two of the rows depend on which style is chosen.
 */
import type { KindControls } from '../kind-controls'
import { list, nonZero, slider, when } from '../layer-rows'

/**
 * Tube height and group modulation are tied to 'led_tubes'. That word must stay the same in the
 * list and in both conditions, or the two rows lose their link to the style.
 */
export const curtains: KindControls = {
  title: '🎭 Cortinas de Luz / Tubos LED Neón',
  rows: [
    list('Estilo Barras', 'curtainStyle', [
      ['classic', 'Cortinas Suaves Clásicas'],
      ['led_tubes', '💡 Tubos LED Neón'],
    ]),
    nonZero('Cantidad Barras', 'density', [6, 90, 2], 48),
    slider('Grosor Barras', 'barWidth', [0.1, 1.4, 0.05], 0.85, 'share'),
    slider('Separación Total', 'barSpacing', [0.4, 1.6, 0.05], 1, 'factor'),
    slider('Altura Tubos LED', 'barHeight', [0.2, 1, 0.05], 0.6, 'share', { when: when('curtainStyle', 'led_tubes') }),
    slider('Modulación Grupos', 'groupWave', [0, 1, 0.05], 0.8, 'share', { when: when('curtainStyle', 'led_tubes') }),
    slider('Random Grosor', 'randWidth', [0, 1, 0.05], 0.3, 'share'),
    slider('Random Opacidad', 'randOpacity', [0, 1, 0.05], 0.3, 'share'),
  ],
}
