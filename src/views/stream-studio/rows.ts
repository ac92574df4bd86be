/*
 * Describes the controls of the stream studio as data: for each one an element id, a label, the
 * field it edits, its choices or range, and the value that counts when the field isn't set. The
 * cards and the preset settings hand these rows to `control` or `controls` together with a record
 * and a writer, so nothing is read or written here. Rows are grouped by where they are shown. The
 * one function that looks at a record is `chosenText`, which puts a choice into words.
 */
import { fontOptions } from '#library/fonts'
import type { StreamOutputConfig, StreamTextTheme } from '#model/stream/stream-records'
import type { Control, ListRow } from '#ui/controls/rows'
import { namedTableOf } from '#ui/controls/table'

/**
 * Read-only, because the same tables serve each drawing.
 */
export type Rows<R> = readonly Control<R>[]
type Config = StreamOutputConfig
type Preset = StreamTextTheme

/**
 * Two builders, one for the settings of the whole stream and one for a single preset. The builder
 * a row comes from decides which record it must be given, and so which writer goes with it.
 */
const ofStream = namedTableOf<Config>()
const ofPreset = namedTableOf<Preset>()

/**
 * Rounds the text and not the value. The sliders move by halves, so 74.5 is shown as "75%" while
 * the setting stays 74.5.
 */
const wholePercent = (value: number) => `${Math.round(value)}%`

/**
 * On its own and not in `logo`, because the card shows it in its heading.
 */
export const logoSwitch = ofStream.check('stBugEnabledChk', 'Activo{ en Stream}', 'bugEnabled', false)

/**
 * The logo card also sets this field without the list: an upload sets `custom`, and its reset
 * button sets `ministry`.
 */
export const logoSource = ofStream.list(
  'stBugSourceSelect',
  'Origen PNG',
  'bugSource',
  [
    ['ministry', '⛪ Logo de Info Ministerio'],
    ['custom', '📂 PNG Propio de Stream'],
  ],
  'ministry',
)

/**
 * Positions are percents, while size and opacity are parts of one. The position ranges equal the
 * limits for dragging on the monitor. Opacity ends at 0.1, so hiding the logo altogether is left
 * to its switch.
 */
export const logo: Rows<Config> = [
  ofStream.slider('stBugXSlider', '↔ Posición X', 'bugX', [3, 97, 0.5], 91, wholePercent),
  ofStream.slider('stBugScaleSlider', '🔍 Tamaño{ Bug}', 'bugScale', [0.04, 0.32, 0.01], 0.11, 'share'),
  ofStream.slider('stBugYSlider', '↕ Posición Y', 'bugY', [4, 96, 0.5], 10, wholePercent),
  ofStream.slider('stBugOpSlider', '💧 Opacidad', 'bugOpacity', [0.1, 1, 0.05], 0.9, 'share'),
]

/**
 * Apart from `pipLook`, because the card gives these two a drag writer of their own.
 */
export const pipPlace: Rows<Config> = [
  ofStream.slider('stPresPipXEdSlider', '↔ Pos. PiP X', 'presPipX', [10, 90, 0.5], 74, wholePercent),
  ofStream.slider('stPresPipYEdSlider', '↕ Pos. PiP Y', 'presPipY', [10, 90, 0.5], 28, wholePercent),
]

/**
 * The usual scale of 0.42 is also what a template without a scale is shown with.
 */
export const pipLook: Rows<Config> = [
  ofStream.slider('stPresPipScaleEdSlider', '🔍 Escala{ PiP}', 'presPipScale', [0.2, 0.75, 0.01], 0.42, 'share'),
  ofStream.slider('stPresPipRadEdSlider', 'Radio{ Curva}', 'presPipRadius', [0, 36, 2], 16, 'px'),
]

export const pipBorder: Rows<Config> = [
  ofStream.colour('stPresPipBorderColInp', 'Marco{ PiP}:', 'presPipBorderColor', '#38bdf8'),
  ofStream.slider('stPresPipBorderWSlider', 'Grosor:', 'presPipBorderW', [0, 8, 0.5], 2.5, 'px'),
]

/**
 * The last argument is the longer explanation, and the one before it is the usual state: avoiding
 * the text counts as on until somebody turns it off.
 */
export const pipDodge = ofStream.check(
  'stPipAutoDodgeTextChk',
  '🧲 Anti-colisión{ fluida con Zócalo de Texto/Citas}',
  'presPipAutoDodgeText',
  true,
  'Cuando entran subtítulos o citas en Stream, eleva suavemente el PiP o ajusta el margen del zócalo para que jamás se tapen entre sí',
)

/**
 * The title is added to the finished row. It stands after the spread, so it would win over a title
 * that the builder had set.
 */
export const backdrop: ListRow<Config> = {
  ...ofStream.list(
    'stStudioBackdropModeSelect',
    '👁 {Fondo:}',
    'studioBackdropMode',
    [
      ['live_program', '🔴 Ver Program VIVO'],
      ['checker', '🏁 Transparencia (Damero)'],
      ['black', '⬛ Fondo Negro Puro'],
      ['white', '⬜ Fondo Blanco (Contraste)'],
    ],
    'live_program',
  ),
  title: 'Podés ver lo que sale en Program VIVO o apagarlo y probar sobre fondo Transparencia, Negro o Blanco puro',
}

export const guides: Rows<Config> = [
  ofStream.check('stShowSafeGuidesChk', '📐 Guías', 'showSafeGuides', true),
  ofStream.check('stShowThirdsChk', '⌗ Tercios', 'showThirdsGrid', true),
]

/**
 * Though it is shown beside the preset's name, this belongs to the stream settings: it stays as it
 * is when another preset is chosen.
 */
export const presetSwitch = ofStream.check('stSubOverrideChk', 'Activo', 'subtitleOverrideEnabled', true)

/**
 * In percent. The usual values appear again as `recommended` in the preset settings, where the
 * reset button uses them.
 */
export const safeMargins: Rows<Config> = [
  ofStream.slider('stSafeTxtXSlider', '↔ Margen Texto X', 'safeTextMarginX', [2, 22, 0.5], 5, 'percent'),
  ofStream.slider('stSafeTxtYSlider', '↕ Margen Texto Y', 'safeTextMarginY', [2, 20, 0.5], 5, 'percent'),
  ofStream.slider('stSafeBugXSlider', '↔ Margen Bug X', 'safeBugMarginX', [2, 22, 0.5], 7, 'percent'),
  ofStream.slider('stSafeBugYSlider', '↕ Margen Bug Y', 'safeBugMarginY', [2, 22, 0.5], 8, 'percent'),
]

/**
 * On its own, because it must stay usable when the fieldset around `mask` is disabled. The preset
 * settings look for `none_transparent` and `full` by name; another mode without a shape would have
 * to be added there too.
 */
export const maskMode = ofPreset.list(
  'stBgMaskModeSelect',
  '',
  'bgMaskMode',
  [
    ['none_transparent', '⬛ Fondo Apagado / Transparente (OBS Key)'],
    ['full', '🖥 Fondo Animado Pleno (Sin máscara)'],
    ['pill_lower', '💊 Loop recortado en Cápsula Lower Third'],
    ['bar_bottom', '▬ Loop recortado en Banda Ancho Completo'],
    ['angled_broadcast', '▱ Loop recortado en Cinta Broadcast'],
    ['gradient_fade', '🌘 Loop en Degradé Suave Inferior'],
  ],
  'none_transparent',
)

/**
 * These matter for the modes with a shape; for the others the preset settings disable the whole
 * group.
 */
export const mask: Rows<Preset> = [
  ofPreset.check(
    'stBgMaskOnlyTextChk',
    'Mostrar fondo enmascarado solo cuando haya texto activo',
    'bgMaskOnlyWhenText',
    false,
  ),
  ofPreset.slider('stBgMaskHeightSlider', 'Alto Zócalo', 'bgMaskHeightPct', [10, 55, 1], 24, 'percent'),
  ofPreset.slider('stBgMaskBottomSlider', 'Despegue Inf.', 'bgMaskBottomPct', [0, 25, 1], 4, 'percent'),
  ofPreset.slider('stBgMaskMarginXSlider', 'Margen Lateral', 'bgMaskMarginXPct', [0, 25, 1], 5, 'percent'),
  ofPreset.slider('stBgMaskRadSlider', 'Radio / Curva', 'bgMaskRadius', [0, 50, 2], 18, 'px'),
  ofPreset.slider('stBgMaskOpSlider', 'Opacidad Loop', 'bgMaskOpacity', [0.15, 1, 0.05], 0.9, 'share'),
  ofPreset.colour('stBgMaskBorderColInput', 'Borde Zócalo:', 'bgMaskBorderColor', '#38bdf8'),
  ofPreset.slider('stBgMaskBorderWSlider', 'Grosor:', 'bgMaskBorderW', [0, 8, 0.5], 2, 'px'),
]

/**
 * The font choices are given as the function itself, not as its result, so the fonts are asked for
 * when the list is needed and not once when the module loads.
 */
export const face: Rows<Preset> = [
  ofPreset.list('stSubFontSelect', 'Tipografía', 'font', fontOptions, 'Montserrat'),
  ofPreset.list(
    'stSubStyleModeSelect',
    'Formato Letra',
    'styleMode',
    [
      ['ALL_CAPS', 'TODO MAYÚSCULAS'],
      ['SENTENCE_CLEAN', 'Oración Limpia (Mayúsc. inicial)'],
    ],
    'ALL_CAPS',
  ),
  ofPreset.list(
    'stSubAlignSelect',
    'Alineación',
    'align',
    [
      ['center', 'Centrado (Subtítulo)'],
      ['left', 'Izquierda (Zócalo TV)'],
      ['right', 'Derecha'],
    ],
    'center',
  ),
  ofPreset.check(
    'stSubCompactChk',
    'Auto-compactar renglones y achicar si excede',
    'compactLines',
    true,
    'Une renglones sueltos en 1–2 líneas compactas; si hay mucho texto achica y acomoda automáticamente',
  ),
  ofPreset.slider('stSubSizeSlider', 'Tam. Base', 'size', [16, 58, 1], 30, 'px'),
  ofPreset.slider('stSubYSlider', '↕ Altura (Y)', 'yPct', [50, 93, 1], 85, 'percent'),
  ofPreset.slider('stSubMaxWSlider', '↔ Ancho Máx.', 'maxWidthPct', [50, 96, 1], 88, 'percent'),
  ofPreset.slider('stSubLineSpSlider', '↕ Interlineado', 'lineSpacing', [0.8, 2, 0.05], 1.22, 'times'),
  ofPreset.slider('stSubLetterSpSlider', '↔ Interletrado', 'letterSpacing', [-4, 20, 0.5], 0, 'px'),
]

export const colours: Rows<Preset> = [
  ofPreset.colour('stSubTextColInput', 'Letra', 'textColor', '#ffffff'),
  ofPreset.colour('stSubStrokeColInput', 'Stroke', 'strokeColor', '#000000'),
  ofPreset.colour('stSubBoxColInput', 'Caja', 'boxColor', '#050814'),
  ofPreset.colour('stSubAccColInput', 'Acento', 'accentColor', '#38bdf8'),
]

export const outline: Rows<Preset> = [
  ofPreset.slider('stSubStrokeWSlider', 'Grosor Stroke', 'strokeW', [0, 8, 0.5], 0, 'px'),
  ofPreset.slider('stSubShadowSlider', 'Sombra (Blur)', 'shadowBlur', [0, 36, 1], 12, 'px'),
]

/**
 * Style, opacity and border are fields of their own, so choosing `none` doesn't overwrite the
 * other two.
 */
export const box: Rows<Preset> = [
  ofPreset.list(
    'stSubBoxStyleSelect',
    'Caja de Texto',
    'boxStyle',
    [
      ['none', 'Sin Caja Sólida (Solo Letra / Fondo)'],
      ['lines_fit', '▤ Caja por Línea (Al Texto)'],
      ['lines_margin', '▤ Líneas a Margen Completo'],
      ['lower_pill', '💊 Cápsula Lower Third + Acento'],
      ['lower_full_bar', '▬ Barra Zócalo Ancho Completo'],
      ['lower_gradient', '🌘 Degradé Oscuro Inferior'],
      ['fit', '▢ Caja por Bloque'],
    ],
    'none',
  ),
  ofPreset.slider('stSubBoxOpSlider', 'Opacidad Caja', 'boxOp', [0, 1, 0.05], 0.85, 'share'),
  ofPreset.slider('stSubBoxBorderWSlider', 'Grosor Marco Caja', 'boxBorderW', [0, 8, 0.5], 0, 'px'),
]

/**
 * Shown in one fold with `extrusion`, and both count for its summary. The usual look isn't bare:
 * it has the left bar and a box shadow of 18, while both glows start at 0.
 */
export const effects: Rows<Preset> = [
  ofPreset.list(
    'stBoxDecorSelect',
    'Detalle Zócalo',
    'boxDecorStyle',
    [
      ['accent_left', 'Barra Izquierda Clásica'],
      ['double_rail', '═ Doble Riel Sup/Inf'],
      ['corner_brackets', '⌜⌟ Esquineros Broadcast'],
      ['none', 'Sin Detalle Adicional'],
    ],
    'accent_left',
  ),
  ofPreset.slider('stBoxShadowSlider', '🌑 Sombra Caja', 'boxShadowBlur', [0, 42, 2], 18, 'px'),
  ofPreset.slider('stBoxGlowSlider', '💡 Glow Zócalo', 'boxGlowBlur', [0, 40, 2], 0, 'px'),
  ofPreset.slider('stTextGlowSlider', '💡 Glow Letra', 'textGlowBlur', [0, 36, 1], 0, 'px'),
]

/**
 * Kept apart from `effects` because it stands under a heading of its own. The usual depth is 0.
 */
export const extrusion: Rows<Preset> = [
  ofPreset.colour('stExtrudeColInp', 'Color:', 'extrudeColor', '#0f172a'),
  ofPreset.slider('stExtrudeDepthSlider', 'Profundidad 3D', 'extrudeDepth', [0, 14, 1], 0, 'px'),
]

/**
 * On its own, so that the fold can name the chosen place through `chosenText` while it is closed.
 */
export const referencePlace = ofPreset.list(
  'stRefPosSelect',
  'Ubicación Cita',
  'refPos',
  [
    ['box_top_left', '🏷 Pestaña Sup. Izq. del Zócalo'],
    ['box_top_right', '🏷 Pestaña Sup. Der. del Zócalo'],
    ['bottom_center', 'Debajo del Versículo (Centro)'],
    ['inline_end', 'Debajo Alineado con el Texto'],
    ['bottom_right', 'Abajo a la Derecha'],
    ['bottom_left', 'Abajo a la Izquierda'],
    ['top_center', 'Arriba del Zócalo (Centro)'],
    ['hidden', 'Ocultar Cita en Stream'],
  ],
  'bottom_center',
)

/**
 * The reference can have a font of its own. Its list is a function that puts the choice to follow
 * the stream text before the fonts, and asks for them anew at each call. The vertical shift goes
 * both ways, from -45 to 45.
 */
export const reference: Rows<Preset> = [
  ofPreset.list(
    'stRefStyleSelect',
    'Estilo Cita',
    'refStyle',
    [
      ['pill_badge', 'Pastilla / Tag con Fondo'],
      ['clean_bold', 'Negrita Limpia'],
      ['dash_accent', 'Guión Editorial (— Juan 3:16)'],
      ['italic_serif', 'Itálica Suave'],
    ],
    'pill_badge',
  ),
  ofPreset.list(
    'stRefFontSelect',
    'Fuente Cita',
    'refFont',
    () => [['', '(Igual al Texto Stream)'], ...fontOptions()],
    '',
  ),
  ofPreset.slider('stRefSizeSlider', 'Tam. Cita', 'refSize', [12, 42, 1], 19, 'px'),
  ofPreset.slider('stRefOffsetYSlider', '↕ Ajuste Y', 'refOffsetY', [-45, 45, 1], 0, 'px'),
]

export const referenceColours: Rows<Preset> = [
  ofPreset.colour('stRefColorInput', 'Color Cita', 'refColor', '#04131c'),
  ofPreset.colour('stRefBgColorInput', 'Fondo Pastilla', 'refBgColor', '#38bdf8'),
]

/** What a list says of the record, for a fold that hides it. */
export function chosenText<R>({ options, field, usual }: ListRow<R>, record: Readonly<R>): string {
  // An unset field counts as the usual value, just as the row declares it. A preset without
  // `refPos` is described as `bottom_center`, so the fold says "Debajo del Versículo (Centro)".
  const value = (record[field] ?? usual) as string
  // Choices can be a fixed list or a function of the record, as with the fonts.
  const all = typeof options === 'function' ? options(record) : options
  // A value that isn't among the choices, such as one from an imported preset, is shown as it is,
  // so the summary doesn't end up blank.
  return all.find(([each]) => each === value)?.[1] ?? value
}
