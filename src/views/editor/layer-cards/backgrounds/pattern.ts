import type { KindControls } from '../kind-controls'
import { list, slider } from '../layer-rows'

export const pattern: KindControls = {
  title: '💠 Pattern Plano 3D, Profundidad Campo & Viñeta',
  rows: [
    list('Tipo Pattern', 'patPreset', [
      ['hexagons', 'Hexágonos Panal'],
      ['chevron', 'Ondas Chevron'],
      ['caustics', 'Cáusticas de Luz'],
      ['grid_cross', 'Grilla Cruces'],
      ['diagonal_weave', 'Trama Diagonal'],
      ['custom', 'Pattern Imagen Subida'],
    ]),
    slider('Repetición (Tile)', 'patTile', [0.5, 8, 0.1], 2.5, 'factor', { zeroIsMissing: true }),
    slider('Velocidad Deriva', 'patDrift', [0, 2.5, 0.1], 0.4, 'factor'),
    slider('Rotación Plano 3D X', 'patRotX', [-65, 65, 2], 0, 'degrees'),
    slider('Rotación Plano 3D Y', 'patRotY', [-65, 65, 2], 0, 'degrees'),
    slider('Rotación Plano 3D Z', 'patRotZ', [-180, 180, 5], 0, 'degrees'),
    slider('Posición 3D (Zoom Z)', 'patPosZ', [0.4, 2.5, 0.05], 1, 'factor'),
    slider('Rotación Automática', 'autoRotSpeed', [-45, 45, 1], 0, 'degreesPerSecond'),
    slider('Sobrevuelo Noise', 'noiseSpeed', [0, 2, 0.1], 0, 'factor'),
    slider('📷 Profundidad Campo', 'dofAmt', [0, 1, 0.05], 0, 'share'),
    slider('📷 Plano Enfoque', 'dofFocus', [0.1, 0.9, 0.05], 0.5, 'share'),
    slider('📷 Ángulo Tilt-Shift', 'dofAngle', [-90, 90, 5], 0, 'degrees'),
    slider('📷 Ancho Zona Foco', 'dofWidth', [0.05, 0.45, 0.02], 0.22, 'share'),
    slider('Viñeta en Pattern', 'patVignette', [0, 0.95, 0.05], 0, 'share'),
    slider('Tinte Paleta', 'tintBlend', [0, 1, 0.05], 0.6, 'share'),
  ],
}
