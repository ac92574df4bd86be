import type { KindControls } from '../kind-controls'
import { check, list, slider } from '../layer-rows'

export const ocean: KindControls = {
  title: '🌊 Océano 3D / Seda Especular',
  rows: [
    list('Estilo Superficie', 'surfaceStyle', [
      ['low_poly', 'Triángulos Low-Poly 3D'],
      ['smooth_silk', 'Seda Líquida / Agua Suave'],
    ]),
    slider('Resolución Triángulos', 'meshCols', [16, 140, 4], 72, 'none', { zeroIsMissing: true }),
    slider('Altura Oleaje', 'waveHeight', [0.1, 2.8, 0.1], 1.1, 'factor'),
    slider('Inclinación 3D X', 'rotX', [-45, 65, 2], 22, 'degrees'),
    slider('Perspectiva 3D Y', 'rotY', [-60, 60, 2], 0, 'degrees'),
    slider('Reflejo Especular', 'specIntensity', [0.2, 1.6, 0.05], 0.95, 'share'),
    slider('📷 Profundidad Campo', 'dofAmt', [0, 1, 0.05], 0, 'share'),
    slider('📷 Plano Enfoque', 'dofFocus', [0.1, 0.9, 0.05], 0.5, 'share'),
    slider('📷 Ángulo Tilt-Shift', 'dofAngle', [-90, 90, 5], 0, 'degrees'),
    slider('📷 Ancho Zona Foco', 'dofWidth', [0.05, 0.45, 0.02], 0.22, 'share'),
    check('Mostrar Aristas Triangulares (Wireframe)', 'wireframe'),
  ],
}
