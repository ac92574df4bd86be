/*
 * Describes as plain data the controls of the waving flag: which flag, its mesh and tilt, the
 * wind, and the light on the cloth. The choice of countries is made from the shared flag table,
 * with one entry more for a picture of one's own.
 */
import { COUNTRIES_FLAGS } from '#model/scenes/country-flags'
import type { KindControls } from '../kind-controls'
import { check, depthOfField, list, nonZero, slider } from '../layer-rows'
import { flagUpload } from '../uploads'

/**
 * Built once at load. An entry shows the name with its code in brackets and stores the code alone;
 * 'CUSTOM' comes last and must not clash with a code.
 */
const countries = [
  ...COUNTRIES_FLAGS.map(({ code, name }) => [code, `${name} (${code})`] as const),
  ['CUSTOM', '🖼 PNG Personalizado'] as const,
]

/**
 * The depth of field rows are spread in, as the ocean and the pattern do too.
 */
export const flag: KindControls = {
  title: '🚩 Bandera 3D Poligonal (60 FPS)',
  rows: [
    list('País', 'countryCode', countries),
    flagUpload,
    nonZero('Polígonos Malla', 'polyCols', [8, 72, 2], 32),
    check('Sombrear Polígonos Facetados (Low-Poly)', 'flatPolys', true),
    slider('Inclinación 3D X', 'rotX', [-55, 55, 2], 18, 'degrees'),
    slider('Perspectiva 3D Y', 'rotY', [-65, 65, 2], -15, 'degrees'),
    slider('Rotación Z', 'rotZ', [-180, 180, 5], 0, 'degrees'),
    slider('Ondulación Tela', 'waveHeight', [0.2, 2.5, 0.1], 1.15, 'factor'),
    slider('Velocidad Viento', 'windSpeed', [0.1, 3, 0.1], 1.2, 'factor'),
    slider('✨ Brillo Especular', 'specIntensity', [0, 2, 0.05], 1.05, 'share'),
    slider('🌑 Sombra Pliegues', 'flagShadow', [0, 1.6, 0.05], 0.65, 'share'),
    slider('☀️ Brillo Tela', 'flagBright', [50, 160, 2], 100, 'percent'),
    slider('◐ Contraste Tela', 'flagContrast', [60, 180, 2], 108, 'percent'),
    ...depthOfField,
    check('Mostrar Grilla / Vértices', 'showGrid'),
  ],
}
