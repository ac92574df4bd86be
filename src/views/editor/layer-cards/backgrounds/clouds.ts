/*
 * Describes as plain data the controls of the cloud background: cover, softness, scale and wind.
 */
import type { KindControls } from '../kind-controls'
import { slider } from '../layer-rows'

/**
 * The wind spans a whole turn, so -180 and 180 mean the same direction.
 */
export const clouds: KindControls = {
  title: '☁️ Nubes / Humo Fractal Volumétrico',
  rows: [
    slider('Cobertura Nubes', 'cloudCover', [0.15, 1, 0.05], 0.58, 'share'),
    slider('Suavidad / Esponjoso', 'cloudSoftness', [0.1, 1, 0.05], 0.75, 'share'),
    slider('Escala Nubes', 'cloudScale', [0.5, 3, 0.1], 1.4, 'factor'),
    slider('Dirección Viento', 'windAngle', [-180, 180, 5], -18, 'degrees'),
  ],
}
