/*
 * Describes as plain data the controls of the tilted pattern plane: the motif or an uploaded
 * picture, its tiling and place in space, its motion, and the vignette and tint over it.
 */
import type { KindControls } from '../kind-controls'
import { depthOfField, list, nonZero, slider } from '../layer-rows'
import { patternUpload } from '../uploads'

/**
 * The upload row follows the list, whose 'custom' entry stands for the uploaded picture. Tiling
 * takes fractions, from 0.5 to 8. Tilt, automatic turning and noise start at 0, so a new plane
 * faces the viewer and just drifts, at 0.4.
 */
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
    patternUpload,
    nonZero('Repetición (Tile)', 'patTile', [0.5, 8, 0.1], 2.5, 'factor'),
    slider('Velocidad Deriva', 'patDrift', [0, 2.5, 0.1], 0.4, 'factor'),
    slider('Rotación Plano 3D X', 'patRotX', [-65, 65, 2], 0, 'degrees'),
    slider('Rotación Plano 3D Y', 'patRotY', [-65, 65, 2], 0, 'degrees'),
    slider('Rotación Plano 3D Z', 'patRotZ', [-180, 180, 5], 0, 'degrees'),
    slider('Posición 3D (Zoom Z)', 'patPosZ', [0.4, 2.5, 0.05], 1, 'factor'),
    slider('Rotación Automática', 'autoRotSpeed', [-45, 45, 1], 0, 'degreesPerSecond'),
    slider('Sobrevuelo Noise', 'noiseSpeed', [0, 2, 0.1], 0, 'factor'),
    ...depthOfField,
    slider('Viñeta en Pattern', 'patVignette', [0, 0.95, 0.05], 0, 'share'),
    slider('Tinte Paleta', 'tintBlend', [0, 1, 0.05], 0.6, 'share'),
  ],
}
