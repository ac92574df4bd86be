/*
 * Describes as plain data the controls of the column background: count, width, gap, height and
 * three amounts of randomness.
 */
import type { KindControls } from '../kind-controls'
import { nonZero, slider } from '../layer-rows'

/**
 * The gap is given in pixels while width and height are shares, so the numbers can't be compared.
 */
export const exaltedColumns: KindControls = {
  title: '🏛 Columnas Exalted (Propiedades Barras)',
  rows: [
    nonZero('Cantidad Barras', 'panelCount', [3, 45, 1], 14),
    slider('Grosor Barras', 'colWidth', [0.15, 1.2, 0.05], 0.88, 'share'),
    slider('Separación', 'colGap', [0, 30, 1], 6, 'px'),
    slider('Altura Base', 'colHeight', [0.2, 1.3, 0.05], 0.9, 'share'),
    slider('Random Grosor', 'randWidth', [0, 1, 0.05], 0.25, 'share'),
    slider('Random Altura', 'randHeight', [0, 1, 0.05], 0.25, 'share'),
    slider('Random Opacidad', 'randOpacity', [0, 1, 0.05], 0.25, 'share'),
  ],
}
