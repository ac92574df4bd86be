/*
 * Describes as plain data the controls of the colour ramp: its shape, angle, scale and drift.
 */
import type { KindControls } from '../kind-controls'
import { list, slider } from '../layer-rows'

/**
 * A drift below 0 runs the other way, and 0 is within reach; 0 and 360 degrees are the same angle.
 */
export const gradient: KindControls = {
  title: '🌈 Gradient Ramp (Rampa de Degradado)',
  rows: [
    list('Tipo Rampa', 'gradType', [
      ['linear', 'Lineal'],
      ['radial', 'Radial Esférico'],
      ['conic', 'Cónico / Angular'],
      ['mirror', 'Banda Espejada'],
    ]),
    slider('Ángulo Rampa', 'gradAngle', [0, 360, 5], 45, 'degrees'),
    slider('Escala / Ciclos', 'rampScale', [0.3, 4, 0.1], 1, 'factor'),
    slider('Vel. Desplazamiento', 'rampShift', [-3, 3, 0.1], 1, 'factor'),
  ],
}
