/*
 * Lists the settings of the stars generator: flight mode, rate, life and size, then rows for
 * single modes. 'travel' brings its speed, 'wind' its direction and force, 'snow' and 'orbit'
 * nothing more.
 */
import type { KindControls } from '../kind-controls'
import { list, nonZero, slider, when } from '../layer-rows'

/**
 * 40 per second for 4.5 seconds comes to 180 particles, the top values to 900, so rate and life
 * weigh on each other.
 */
export const stars: KindControls = {
  title: '✨ Partículas (Travel-In / Viento / Nieve / Órbita)',
  rows: [
    list('Modo Vuelo', 'particleMode', [
      ['travel', '🚀 Travel-In 3D (Hacia Cámara)'],
      ['wind', '🍃 Viento Direccional'],
      ['snow', '❄️ Nieve / Ceniza Suave'],
      ['orbit', '🪐 Órbita Galáctica'],
    ]),
    nonZero('Partículas / Seg', 'spawnRate', [5, 90, 5], 40, 'perSecond'),
    nonZero('Tiempo de Vida', 'lifeTime', [1, 10, 0.5], 4.5, 'seconds'),
    slider('Rampa Opacidad', 'lifeRamp', [0.05, 0.5, 0.05], 0.3, 'share'),
    nonZero('Tamaño Partícula', 'starSize', [1, 16, 0.5], 5, 'px'),
    slider('Vel. Travel-In', 'travelSpeed', [0.1, 3, 0.1], 1.1, 'factor', { when: when('particleMode', 'travel') }),
    slider('Dirección Viento', 'windAngle', [-180, 180, 5], -35, 'degrees', { when: when('particleMode', 'wind') }),
    slider('Fuerza Viento', 'windForce', [0, 2.5, 0.1], 0.8, 'factor', { when: when('particleMode', 'wind') }),
  ],
}
