/*
 * Lists the settings of the dots generator as rows: rate, size and life of the dots.
 */
import type { KindControls } from '../kind-controls'
import { nonZero, slider } from '../layer-rows'

/**
 * 30 per second for 4 seconds comes to 120 dots, the top values to 800.
 */
export const dots: KindControls = {
  title: '⚪ Generador Puntos (Dots)',
  rows: [
    nonZero('Puntos / Seg', 'spawnRate', [5, 80, 5], 30, 'perSecond'),
    nonZero('Tamaño Puntos', 'dotSize', [2, 24, 1], 8, 'px'),
    slider('Random Escala', 'randScale', [0, 1, 0.05], 0.4, 'share'),
    nonZero('Tiempo de Vida', 'lifeTime', [1, 10, 0.5], 4, 'seconds'),
    slider('Rampa Opacidad', 'lifeRamp', [0.05, 0.5, 0.05], 0.3, 'share'),
  ],
}
