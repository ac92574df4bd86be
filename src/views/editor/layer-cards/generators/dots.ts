import type { KindControls } from '../kind-controls'
import { slider } from '../layer-rows'

export const dots: KindControls = {
  title: '⚪ Generador Puntos (Dots)',
  rows: [
    slider('Puntos / Seg', 'spawnRate', [5, 80, 5], 30, 'perSecond', { zeroIsMissing: true }),
    slider('Tamaño Puntos', 'dotSize', [2, 24, 1], 8, 'px', { zeroIsMissing: true }),
    slider('Random Escala', 'randScale', [0, 1, 0.05], 0.4, 'share'),
    slider('Tiempo de Vida', 'lifeTime', [1, 10, 0.5], 4, 'seconds', { zeroIsMissing: true }),
    slider('Rampa Opacidad', 'lifeRamp', [0.05, 0.5, 0.05], 0.3, 'share'),
  ],
}
