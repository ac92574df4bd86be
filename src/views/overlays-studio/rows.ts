/*
 * Holds plain tables that describe the controls of the overlay editor, without drawing or writing
 * anything. An entry ties an element id and a label to one field of a record, with the range or
 * choices for it and the value the control takes as usual. Two kinds of record are edited: the
 * plate layer, and the badge settings that say how the stream shows it. The tables are handed to
 * `controls` along with the record's present values and its writers, as stream-form.ts does with
 * `streamMeasures`.
 */
import type { Layer, StreamBadgeConfig } from '#model/scenes/layer'
import type { Control } from '#ui/controls/rows'
import { namedTableOf } from '#ui/controls/table'

/**
 * The type argument ties field names to the plate layer, so a misspelt field is meant to fail in
 * the type check and not at run time.
 */
const ofPlate = namedTableOf<Layer>()
const ofBadge = namedTableOf<StreamBadgeConfig>()

type Rows = readonly Control<Layer>[]

/**
 * A triple in a slider is least value, greatest value and step: `[-520, 520, 5]` runs from -520 to
 * 520 in fives, and the 0 after it is the usual position. Scale and opacity have 1 as usual, which
 * leaves the plate as it is.
 */
export const place: Rows = [
  ofPlate.slider('ovBlockOffXSlider', '↔ Posición X', 'blockOffX', [-520, 520, 5], 0, 'none'),
  ofPlate.slider('ovBlockOffYSlider', '↕ Posición Y', 'blockOffY', [-320, 320, 5], 0, 'none'),
  ofPlate.slider('ovBlockScaleSlider', '🔍 Escala Bloque', 'blockScale', [0.5, 1.8, 0.05], 1, 'share'),
  ofPlate.slider('ovMasterOpSlider', '💧 Opacidad{ Gral.}', 'opacity', [0.1, 1, 0.05], 1, 'share'),
  ofPlate.list(
    'ovBlockAnimSelect',
    '🎞 Movimiento',
    'blockAnim',
    [
      ['none', 'Estático (Sin movimiento)'],
      ['breathe', 'Respiración Suave'],
      ['float', 'Flotar Vertical'],
      ['sway', 'Balanceo Horizontal Suave'],
      ['pulse', 'Pulso Rítmico'],
    ],
    'none',
  ),
]

export const boxSwitch = ofPlate.check('ovBoxEnabledChk', 'Mostrar Fondo', 'blockBoxEnabled', true)

/**
 * The spread copies the control that `list` made, and `isClosed` comes after it so that this value
 * wins over one from the copy.
 */
export const boxMode = {
  ...ofPlate.list(
    'ovBoxModeSelect',
    'Tipo de Fondo',
    'blockBoxMode',
    [
      ['fit', '▢ Caja Ajustada al Contenido'],
      ['full_width', '▬ Banda Ancho Completo'],
    ],
    'fit',
  ),
  // Any other value is drawn as a fitted box.
  isClosed: true,
}

/**
 * The second colour has an empty label because it sits right behind the gradient tick; its `title`
 * is what tells the two colour fields apart.
 */
export const boxColours: Rows = [
  ofPlate.colour('ovStudioBoxColInput', 'Fondo:', 'blockBoxColor', '#070a14'),
  ofPlate.check('ovBoxGradChk', 'Grad.', 'blockBoxGrad', false),
  {
    ...ofPlate.colour('ovStudioBoxCol2Input', '', 'blockBoxColor2', '#1e293b'),
    title: 'Color del gradiente',
  },
  ofPlate.colour('ovStudioBorderColInput', 'Borde:', 'blockBorderColor', '#38bdf8'),
]

/**
 * In steps of 15 the usual 135 degrees is the ninth stop, so the slider can return to it exactly.
 */
export const gradientAngle = ofPlate.slider(
  'ovBoxGradAngleSlider',
  '↻ Ángulo Grad.',
  'blockBoxGradAngle',
  [0, 360, 15],
  135,
  'degrees',
)

export const boxMeasures: Rows = [
  ofPlate.slider('ovStudioBoxOpSlider', 'Opacidad Placa', 'blockBoxOp', [0, 1, 0.05], 0.86, 'share'),
  ofPlate.slider('ovBoxPadSlider', 'Padding Caja', 'blockBoxPad', [6, 64, 2], 26, 'px'),
  ofPlate.slider('ovBoxRadiusSlider', 'Radio Curva', 'blockBoxRadius', [0, 48, 2], 18, 'px'),
  ofPlate.slider('ovBoxBorderWSlider', 'Grosor Borde', 'blockBorderW', [0, 10, 0.5], 2, 'px'),
  ofPlate.slider('ovBoxGlowSlider', '💡 Glow Placa', 'blockBorderGlow', [0, 48, 2], 0, 'px'),
  ofPlate.slider('ovBoxShadowSlider', '🌑 Sombra Placa', 'blockBoxShadow', [0, 48, 2], 18, 'px'),
  ofPlate.list(
    'ovBoxDecorSelect',
    'Detalle Placa',
    'blockDecor',
    [
      ['none', 'Sin detalle extra'],
      ['accent_left', 'Barra Lateral Acento'],
      ['double_rail', '═ Doble Riel Sup/Inf'],
      ['corner_brackets', '⌜⌟ Esquineros Broadcast'],
    ],
    'none',
  ),
]

export const pictureSwitch = ofPlate.check('ovStudioShowQrChk', 'Activar', 'showQr', false)

export const picture: Rows = [
  ofPlate.list(
    'ovImgSideSelect',
    'Ubicación:',
    'imgSide',
    [
      ['right', '➡ A la Derecha'],
      ['left', '⬅ A la Izquierda'],
      ['top', '⬆ Arriba Centro'],
    ],
    'right',
  ),
  ofPlate.check(
    'ovImgWhiteFrameChk',
    'Marco blanco',
    'imgWhiteFrame',
    true,
    'Desactivalo si subiste un Logo PNG con fondo transparente',
  ),
  ofPlate.slider('ovImgScaleSlider', '🔍 Tamaño Img', 'imgScale', [0.4, 1.8, 0.05], 1, 'share'),
  ofPlate.slider('ovImgRadiusSlider', 'Radio / Forma', 'imgRadius', [0, 50, 2], 12, 'px'),
]

/**
 * These fields belong to the nested badge settings and not to the plate, so they need the badge
 * writers. The offsets here are percentages from -45 to 45, unlike the plate's own offsets above.
 */
export const streamMeasures: readonly Control<StreamBadgeConfig>[] = [
  ofBadge.slider('ovStreamScaleSlider', '🔍 Escala{ Stream}', 'scale', [0.55, 1.75, 0.05], 1, 'share'),
  ofBadge.slider('ovStreamTitleSzSlider', 'Tam. Línea 1', 'titleSize', [14, 54, 1], 26, 'px'),
  ofBadge.slider('ovStreamOffXSlider', '↔ Ajuste X', 'offX', [-45, 45, 1], 0, 'percent'),
  ofBadge.slider('ovStreamSubSzSlider', 'Tam. Línea 2', 'subSize', [10, 36, 1], 15, 'px'),
  ofBadge.slider('ovStreamOffYSlider', '↕ Ajuste Y', 'offY', [-45, 45, 1], 0, 'percent'),
  ofBadge.slider('ovStreamRadSlider', 'Radio{ Curva}', 'radius', [0, 36, 2], 14, 'px'),
]
