/*
 * Describes the settings of a text style as plain data. A row ties one field of the theme to a
 * kind of control, with its range or options and its usual value, and where needed a `when` test
 * that reads the theme it is given. The small builders at the top fill in what rows of one kind
 * share, and the exported constants group the rows by topic. Nothing here draws or reads state, so
 * the order within a list and the values in it are the whole content. The tests compare stored
 * option values, so such a value and its test must change together.
 */
import { fontOptions } from '#library/fonts'
import { clamp } from '#model/basics/arithmetic'
import type { WorshipTheme } from '#model/songs/text-theme'
import type { Control, FieldOf, SliderRow } from '#ui/controls/rows'

export type Row = Control<WorshipTheme>

/**
 * A range is lowest, highest and step. `more` is spread last, so a unit given there replaces the
 * `px` that applies otherwise: `mainSize` stays in px, while `lineSpacing` passes `times`.
 */
const slider = (
  id: string,
  text: string,
  field: FieldOf<WorshipTheme, number>,
  range: SliderRow<WorshipTheme>['range'],
  usual: number,
  more: Partial<Pick<SliderRow<WorshipTheme>, 'unit' | 'when'>> = {},
): Row => ({ kind: 'slider', id, text, field, range, usual, unit: 'px', ...more })

/**
 * A colour without a condition gets `when` as undefined. Further properties can be spread on top
 * by the caller, as the second box colour does with its title.
 */
const colour = (
  id: string,
  text: string,
  field: FieldOf<WorshipTheme, string>,
  usual: string,
  when?: Row['when'],
): Row => ({ kind: 'colour', id, text, field, usual, when })

/**
 * Takes two upper limits: `offered` ends the range of the field, and `most` is what a typed number
 * is held to. An emptied field gives 8, the same as the usual value.
 */
const margin = (
  id: string,
  text: string,
  field: FieldOf<WorshipTheme, number>,
  offered: number,
  most: number,
): Row => ({
  kind: 'number',
  id,
  text,
  field,
  range: [0, offered, 1],
  usual: 8,
  emptied: 8,
  // For the left margin, offered up to 40 with a limit of 42, a typed 41 stays 41 and a typed 50
  // becomes 42. Using `offered` here would cut values that a style may have.
  read: (typed) => clamp(typed, 0, most),
  atOnce: true,
})

/**
 * Steps by 15 degrees, but a typed number need not be a multiple of 15: only its fraction is
 * dropped, so 92.7 becomes 92. An emptied field goes back to the usual angle of its own row, not
 * to a shared one.
 */
const angle = (id: string, text: string, field: FieldOf<WorshipTheme, number>, usual: number): Row => ({
  kind: 'number',
  id,
  text,
  field,
  range: [0, 360, 15],
  usual,
  emptied: usual,
  read: Math.trunc,
  atOnce: true,
})

/**
 * `fontOptions` is handed over uncalled, so the offered fonts are not fixed at the moment this
 * module loads. In the written lists the first of each pair is the value for the theme and the
 * second is the text to read; changing a first value would orphan styles that already hold it.
 */
export const face: readonly Row[] = [
  { kind: 'list', id: 'ttFontSelect', text: 'Fuente', field: 'font', options: fontOptions, usual: 'Syne' },
  {
    kind: 'list',
    id: 'ttAutoStyleSelect',
    text: 'Énfasis / Mayúsc.',
    field: 'autoStyleMode',
    options: [
      ['ALL_CAPS', 'TODO MAYÚSCULAS'],
      ['SENTENCE_CLEAN', 'Oración Normal (Aa)'],
      ['SEMANTIC_ACCENT', 'IA: Agrandar Palabra Clave'],
      ['SEMANTIC_ITALIC', 'IA: Énfasis Itálica + Escala'],
    ],
    usual: 'ALL_CAPS',
  },
  {
    kind: 'list',
    id: 'ttAlignSelect',
    text: 'Alineación Horiz.:',
    field: 'align',
    options: [
      ['center', '☰ Centro'],
      ['left', '⫷ Izquierda'],
      ['right', '⫸ Derecha'],
      ['justify', '☰ Justificado'],
    ],
    usual: 'center',
  },
  {
    kind: 'list',
    id: 'ttValignSelect',
    text: 'Alineación Vert.:',
    field: 'valign',
    options: [
      ['middle', '↕ Centro'],
      ['top', '⬆ Arriba'],
      ['bottom', '⬇ Abajo'],
    ],
    usual: 'middle',
  },
]

/**
 * Two of these replace the px of the builder: line spacing is a factor, so 1.32 means 1.32 times,
 * and the vertical offset is a percentage that may go 35 either way from 0.
 */
export const spacing: readonly Row[] = [
  slider('ttMainSizeSlider', 'Tam. Base', 'mainSize', [22, 135, 1], 56),
  slider('ttLineSpacingSlider', '↕ Interlineado', 'lineSpacing', [0.7, 2.2, 0.05], 1.32, { unit: 'times' }),
  slider('ttLetterSpacingSlider', '↔ Interletrado', 'letterSpacing', [-6, 32, 0.5], 0),
  slider('ttMarginYSlider', '↕ Offset Fino Y', 'marginY', [-35, 35, 1], 0, { unit: 'percent' }),
]

/** Each stands at its side of the frame. A field offers less than a style may have. */
export const margins: readonly Row[] = [
  margin('ttMarginTopInp', '⬆ {Sup %}', 'marginTop', 45, 45),
  margin('ttMarginLeftInp', '⬅ {Izq %}', 'marginLeft', 40, 42),
  margin('ttMarginRightInp', '➡ {Der %}', 'marginRight', 40, 42),
  margin('ttMarginBottomInp', '⬇ {Inf %}', 'marginBottom', 45, 45),
]

/**
 * A theme without a `fillMode` is not a gradient, which agrees with the usual value `solid` of the
 * row below.
 */
const isGradient = ({ fillMode }: WorshipTheme) => fillMode === 'gradient'

/**
 * The value `gradient` is the one that `isGradient` looks for; the other two make the gradient
 * position not apply.
 */
export const fill: Row = {
  kind: 'list',
  id: 'ttFillModeSelect',
  text: 'Relleno Letra',
  field: 'fillMode',
  options: [
    ['solid', '🎨 Color Sólido'],
    ['gradient', '🌈 Gradiente Lineal (2 Colores)'],
    ['transparent', '⭕ Transparente (Solo Contorno)'],
  ],
  usual: 'solid',
}
export const firstColour = colour('ttTextColorInput', 'Color 1:', 'textColor', '#ffffff')
/** Faint while the letters have one colour. */
export const secondColour: readonly Row[] = [
  colour('ttTextColor2Input', 'Color 2:', 'textColor2', '#fbbf24'),
  angle('ttGradAngleInput', 'Ángulo:', 'gradAngle', 90),
]
/**
 * The middle stays between 10 and 90 percent, in steps of 2, so it cannot reach either end. The
 * condition reads the fill mode, not whether a second colour is set.
 */
export const gradientPlace = slider('ttGradMidSlider', '⇄ Pos. Gradiente', 'gradMid', [10, 90, 2], 50, {
  unit: 'percent',
  when: isGradient,
})

/** What surrounds the letters: under its name how it looks, and how strong it is. */
export const effects: readonly { title: string; looks: readonly Row[]; strength: Row }[] = [
  {
    title: '🧊 Extrude 3D{ (Bloque)}:',
    looks: [
      {
        ...angle('ttExtrudeAngleInput', 'Áng:', 'extrudeAngle', 135),
        // The condition is added after the spread because `angle` takes none. A missing depth
        // counts as 0, the usual value of the depth slider in this same entry, so the angle
        // applies from a depth of 1 on.
        when: ({ extrudeDepth = 0 }) => extrudeDepth > 0,
      },
      colour('ttExtrudeColorInput', 'Color 3D:', 'extrudeColor', '#1e293b'),
    ],
    strength: slider('ttExtrudeDepthSlider', 'Profundidad 3D', 'extrudeDepth', [0, 24, 1], 0),
  },
  {
    title: '💡 Glow / Neón Exterior:',
    looks: [colour('ttGlowColorInput', 'Color Glow:', 'glowColor', '#38bdf8')],
    strength: slider('ttGlowBlurSlider', 'Intensidad Glow', 'glowBlur', [0, 48, 1], 0),
  },
  {
    title: '✒ Contorno de Letra (Stroke):',
    looks: [colour('ttStrokeColorInput', 'Color:', 'strokeColor', '#000000')],
    strength: slider('ttStrokeWSlider', 'Grosor Stroke', 'strokeW', [0, 18, 0.5], 2),
  },
]

/**
 * Only an explicit false switches the shadow off. A theme that lacks the field has a shadow, in
 * line with the usual value `true` of the check below.
 */
const hasShadow = ({ shadowEnabled }: WorshipTheme) => shadowEnabled !== false

/**
 * The check carries no condition of its own: if it depended on `hasShadow`, a shadow that was
 * switched off could not be switched on again through it.
 */
export const shadowHead: readonly Row[] = [
  { kind: 'check', id: 'ttShadowEnabledChk', text: '🌑 Sombra de Letra', field: 'shadowEnabled', usual: true },
  colour('ttShadowColorInput', 'Color Sombra:', 'shadowColor', '#000000', hasShadow),
]
/**
 * All four follow the shadow check. The opacity is a share from 0 to 1, so 0.9 is nine tenths;
 * blur and offsets are in px, and the offsets can go to either side of 0.
 */
export const shadow: readonly Row[] = [
  slider('ttShadowOpSlider', 'Opacidad Sombra', 'shadowOpacity', [0, 1, 0.05], 0.9, { unit: 'share', when: hasShadow }),
  slider('ttShadowSlider', 'Blur Sombra', 'shadowBlur', [0, 45, 1], 18, { when: hasShadow }),
  slider('ttShadowOffXSlider', '↔ Sombra X', 'shadowOffX', [-30, 30, 1], 0, { when: hasShadow }),
  slider('ttShadowOffYSlider', '↕ Sombra Y', 'shadowOffY', [-30, 30, 1], 4, { when: hasShadow }),
]

const hasBox = ({ boxStyle }: WorshipTheme) => boxStyle !== 'none'
/**
 * A missing shape counts as `full`, which is no mask.
 */
const isMasked = ({ bgMaskShape = 'full' }: WorshipTheme) => bgMaskShape !== 'full'
/**
 * Needs both, because `boxGrad` can still be true after the box style was set to `none`; then
 * there is no box gradient. A missing `boxGrad` counts as off.
 */
const hasBoxGradient = (theme: WorshipTheme) => hasBox(theme) && theme.boxGrad === true

/**
 * The value `none` is what `hasBox` compares with, and through it the rows for the colours, the
 * gradient and the measures of the box depend on this choice.
 */
export const box: Row = {
  kind: 'list',
  id: 'ttBoxStyleSelect',
  text: 'Tipo de Caja',
  field: 'boxStyle',
  options: [
    ['none', 'Sin Caja'],
    ['lines_fit', '▤ Caja por Línea (Al Ancho del Texto)'],
    ['lines_margin', '▤ Líneas a Margen Completo (Lines Margin)'],
    ['fit', '▢ Caja por Bloque (Box)'],
    ['margin_box', '⛶ Caja a Margen Completo'],
    ['lower_pill', '💊 Cápsula Lower Third + Barra'],
    ['lower_full', '▬ Barra Ancho Completo'],
    ['lower_gradient', '🌘 Degradé Oscuro Inferior'],
  ],
  usual: 'none',
}
/**
 * The second colour has no text beside it, so its title is what names it.
 */
export const boxColours: readonly Row[] = [
  colour('ttBoxColorInput', 'Fondo:', 'boxColor', '#050814', hasBox),
  { kind: 'check', id: 'ttBoxGradChk', text: 'Grad.', field: 'boxGrad', when: hasBox },
  { ...colour('ttBoxColor2Input', '', 'boxColor2', '#1e293b', hasBox), title: 'Color 2 de la caja' },
  // The edge of a masked background has this colour, too.
  colour('ttBoxAccentInput', 'Borde/Acento:', 'boxAccentColor', '#38bdf8', (theme) => hasBox(theme) || isMasked(theme)),
]
/**
 * Both follow `hasBoxGradient`, so they apply only with a box and its gradient check on. The angle
 * goes round in steps of 15 degrees, and the middle keeps 10 percent away from both ends.
 */
export const boxGradient: readonly Row[] = [
  slider('ttBoxGradAngleSlider', '↻ Ángulo Grad.', 'boxGradAngle', [0, 360, 15], 90, {
    unit: 'degrees',
    when: hasBoxGradient,
  }),
  slider('ttBoxGradMidSlider', '⇄ Pos. Gradiente', 'boxGradMid', [10, 90, 2], 50, {
    unit: 'percent',
    when: hasBoxGradient,
  }),
]
/**
 * The opacity is a share, so 0.78 stands for 78 percent; the other three are px. A border width of
 * 0, the usual one, is the lowest value offered.
 */
export const boxMeasures: readonly Row[] = [
  slider('ttBoxOpSlider', 'Opacidad Relleno', 'boxOp', [0, 1, 0.05], 0.78, { unit: 'share', when: hasBox }),
  slider('ttBoxPadSlider', 'Padding Caja', 'boxPad', [2, 48, 1], 14, { when: hasBox }),
  slider('ttBoxRadiusSlider', 'Radio Esquina', 'boxRadius', [0, 45, 1], 12, { when: hasBox }),
  slider('ttBoxBorderWSlider', 'Grosor Marco Caja', 'boxBorderW', [0, 12, 0.5], 0, { when: hasBox }),
]

/**
 * Any position other than `hidden`, a missing one included, means that the reference is shown.
 */
const hasReference = ({ refPos }: WorshipTheme) => refPos !== 'hidden'

/**
 * The position row has no condition, since it is the way back from `hidden`. The style and font
 * rows follow it.
 */
export const reference: readonly Row[] = [
  {
    kind: 'list',
    id: 'ttRefPosSelect',
    text: 'Ubicación Cita',
    field: 'refPos',
    options: [
      ['bottom_center', 'Debajo (Centro)'],
      ['top_center', 'Arriba (Centro)'],
      ['inline_end', 'Debajo Alineado'],
      ['bottom_right', 'Inferior Derecho'],
      ['bottom_left', 'Inferior Izquierdo'],
      ['top_right', 'Superior Derecho'],
      ['top_left', 'Superior Izquierdo'],
      ['hidden', 'Ocultar Cita'],
    ],
    usual: 'bottom_center',
  },
  {
    kind: 'list',
    id: 'ttRefStyleSelect',
    text: 'Estilo Cita',
    field: 'refStyle',
    options: [
      ['clean_bold', 'Negrita Limpia'],
      ['dash_accent', 'Guión Editorial (— Juan 3:16)'],
      ['italic_serif', 'Itálica Suave'],
      ['pill_badge', 'Pastilla / Etiqueta con Fondo'],
    ],
    usual: 'clean_bold',
    when: hasReference,
  },
  {
    kind: 'list',
    id: 'ttRefFontSelect',
    text: 'Fuente Cita',
    field: 'refFont',
    // A function, so that `fontOptions()` is called anew for each request and fonts found later
    // are included. The entry for the same font as the verse is put in front of them.
    options: () => [['', '(Igual al Versículo)'], ...fontOptions()],
    usual: '',
    when: hasReference,
  },
]
/**
 * The background colour needs a visible reference as well as the `pill_badge` style: with that
 * style but the position `hidden`, the condition is false.
 */
export const referenceColours: readonly Row[] = [
  colour('ttRefColorInput', 'Color Cita:', 'refColor', '#7dd3fc', hasReference),
  colour(
    'ttRefBgColorInput',
    'Fondo Pastilla:',
    'refBgColor',
    '#070b16',
    (theme) => hasReference(theme) && theme.refStyle === 'pill_badge',
  ),
]
export const referenceMeasures: readonly Row[] = [
  slider('ttRefSizeSlider', 'Tam. Cita', 'refSize', [14, 64, 1], 25, { when: hasReference }),
  slider('ttRefOffsetYSlider', '↕ Ajuste Dist.', 'refOffsetY', [-60, 60, 2], 0, { when: hasReference }),
]

/**
 * One field holds the choice for both coming and going, so the two cannot be set apart here.
 */
export const entrance: Row = {
  kind: 'list',
  id: 'ttInOutAnimSelect',
  text: 'Entrada / Salida',
  field: 'inOutAnim',
  options: [
    ['fade', 'Fundido Suave (Fade)'],
    ['push_up', 'Push desde Abajo'],
    ['push_left', 'Push Lateral'],
    ['zoom_soft', 'Zoom Suave'],
  ],
  usual: 'fade',
}

/**
 * The height applies to every shape but `full`, the value that `isMasked` looks for. Choosing
 * another shape also makes the accent colour among the box rows apply, even without a box.
 */
export const mask: readonly Row[] = [
  {
    kind: 'list',
    id: 'ttBgMaskShapeSelect',
    text: 'Enmascarar Loop',
    field: 'bgMaskShape',
    options: [
      ['full', 'Pleno (Sin máscara)'],
      ['bar_bottom', 'Zócalo Banda Inferior'],
      ['pill_lower', 'Cápsula Flotante Inferior'],
      ['angled_broadcast', 'Cinta Esquinada Broadcast'],
      ['center_frame', 'Marco Central Recortado'],
      ['gradient_fade', 'Degradé Inferior del Loop'],
    ],
    usual: 'full',
  },
  slider('ttBgMaskHeightSlider', 'Alto Másc. Loop', 'bgMaskHeightPct', [14, 65, 1], 26, {
    unit: 'percent',
    when: isMasked,
  }),
]
