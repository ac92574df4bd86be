/*
 * Lists the settings of the symbol grid: what stands in a cell, how many cells there are, and how
 * colour and size run over them. Only the text of a cell has a condition: it is offered while
 * gridSymbol is 'text'.
 */
import type { KindControls } from '../kind-controls'
import { list, nonZero, slider, text, when } from '../layer-rows'

/**
 * Columns times rows gives the cells to draw: 24 × 14 = 336 as usual, 50 × 32 = 1600 at the top,
 * which matters when a range is widened.
 */
export const symbolGrid: KindControls = {
  title: '⠿ Grilla de Puntos / Símbolos & Rampa Color',
  rows: [
    list('Elemento Grilla', 'gridSymbol', [
      ['dot', '● Puntos (Círculos)'],
      ['plus', '✚ Signo Más (+)'],
      ['minus', '▬ Signo Menos (-)'],
      ['cross_x', '✕ Cruz Diagonal (×)'],
      ['square', '■ Cuadrados'],
      ['diamond', '◆ Diamantes'],
      ['text', '🔤 Texto Propio'],
    ]),
    text('Texto Celda', 'customGlyph', { placeholder: 'FE', when: when('gridSymbol', 'text') }),
    nonZero('Columnas', 'cols', [4, 50, 1], 24),
    nonZero('Filas', 'rows', [3, 32, 1], 14),
    slider('Tamaño Elemento', 'symbolSize', [0.1, 1.2, 0.05], 0.45, 'share'),
    slider('Grosor Línea (+/-/×)', 'strokeW', [1, 10, 0.5], 2.5, 'px'),
    list('Rampa de Color', 'rampMode', [
      ['radial_wave', 'Onda Radial Concéntrica'],
      ['linear_x', 'Lineal Horizontal'],
      ['linear_y', 'Lineal Vertical'],
      ['radial', 'Radial Continua'],
      ['diag_wave', 'Onda Diagonal'],
    ]),
    slider('Frecuencia Rampa', 'rampFreq', [0.3, 4, 0.1], 1.4, 'factor'),
    slider('Velocidad Rampa', 'rampSpeed', [0, 3, 0.1], 1, 'factor'),
    slider('Onda de Tamaño', 'waveAmt', [0, 0.9, 0.05], 0.35, 'share'),
  ],
}
