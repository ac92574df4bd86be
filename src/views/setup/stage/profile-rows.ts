/*
 * Describes the controls of the profile editor as data: the field, the texts, the range and the
 * value that stands in for a missing one. The editor puts the lists into its folds, and the order
 * in a list is the order of its controls. The ids and fields tie each row to the page and to the
 * stored profile, so a renamed field would lose touch with saved values.
 */
import { getAllAvailableFonts } from '#library/fonts'
import type { SecondaryOutputProfile } from '#model/screens/output-records'
import { state } from '#state/state'
import type { Control, FieldOf } from '#ui/controls/rows'

type Profile = SecondaryOutputProfile
type Rows = readonly Control<Profile>[]

/** Most things are shown unless they were switched off. */
const flag = (id: string, field: FieldOf<Profile, boolean>, text: string, usual = true): Control<Profile> => ({
  kind: 'check',
  id,
  field,
  text,
  usual,
})

/**
 * The hour has to be switched on, while the timer is there unless it was switched off.
 */
export const clock: Rows = [
  flag('secOutClockChk', 'showClock', '🕒 Hora', false),
  {
    kind: 'colour',
    id: 'secOutClockColInp',
    text: '',
    title: 'Color de la hora',
    field: 'clockColor',
    // A function, because the shared colour of the stage control can change: a display without a
    // colour of its own follows it. An empty shared colour gives way to the fixed one.
    usual: () => state.stageControlState.clockColor || '#fde047',
  },
  flag('secOutStageTimerChk', 'showStageTimer', '⏱ Timer'),
  {
    kind: 'colour',
    id: 'secOutTimerColInp',
    text: '',
    title: 'Color del timer',
    field: 'timerColor',
    usual: () => state.stageControlState.timerColor || '#34d399',
  },
]

export const title = flag('secOutHeaderTitleChk', 'showHeaderTitle', '🏷 Mostrar Nombre Archivo / Estado')

/**
 * In each option the first part is the stored value and the second the text to read, so texts can
 * be changed freely but values cannot.
 */
export const background: Rows = [
  {
    kind: 'list',
    id: 'secOutBgMode',
    text: 'Fondo Salida',
    field: 'bgMode',
    options: [
      ['solid', 'Color Sólido'],
      ['black', 'Forzar Negro Puro'],
      ['transparent', 'Forzar Transparente'],
      ['preset_video', 'Ver Fondo / Loop Vivo'],
    ],
    usual: 'solid',
  },
  { kind: 'colour', id: 'secOutBgColor', text: '', title: 'Color del fondo', field: 'bgColor', usual: '#06070b' },
]

export const bar: Rows = [
  {
    kind: 'list',
    id: 'secOutClockBarPos',
    text: '↕ Ubicación Barra',
    field: 'clockBarPos',
    options: [
      ['top', '⬆ Arriba'],
      ['bottom', '⬇ Abajo'],
    ],
    usual: 'top',
  },
  flag('secOutSwapSidesChk', 'swapHeaderSides', '⇄ Invertir', false),
]

/**
 * A range is lowest, highest and step: the clock goes from 14 to 68 by 2, and its usual 26 is six
 * steps up. Zero lies outside both ranges and is marked as a missing value.
 */
export const sizes: Rows = [
  {
    kind: 'slider',
    id: 'secOutClockSize',
    text: '🕒 Tam. Hora',
    field: 'clockSize',
    range: [14, 68, 2],
    usual: 26,
    zeroIsMissing: true,
    unit: 'px',
  },
  {
    kind: 'slider',
    id: 'secOutScale',
    text: '🔍 Escala General',
    field: 'scale',
    range: [0.5, 1.8, 0.05],
    usual: 1,
    zeroIsMissing: true,
    unit: 'times',
  },
]

/**
 * No default is passed here, so all four are on until they are switched off.
 */
export const mediaShown = [
  flag('secChkVideo', 'showVideoMonitor', '🎬 Videos / Cámaras'),
  flag('secChkImage', 'showImageMonitor', '🖼 Imágenes'),
  flag('secChkLiveBadge', 'showLiveBadge', '🔴 Cartel "EN VIVO"'),
  flag('secChkAudio', 'showAudioStatus', '🎵 Barra Música/Audio'),
]

/**
 * The usual 65 is repeated in the summary of the editor's media fold, and the two have to be
 * changed together.
 */
export const mediaPlace: Rows = [
  {
    kind: 'slider',
    id: 'secMediaScaleSlider',
    text: '🔍 Escala Visual',
    field: 'mediaScalePct',
    range: [30, 100, 2],
    usual: 65,
    unit: 'percent',
  },
  flag('secMediaOverlayChk', 'mediaOverlayInfo', '🖥 Pantalla Máxima{ (100% + Info/Notas superpuestas)}', false),
]

/**
 * Both are on by default, which the editor's summary relies on when it tests for false.
 */
export const decksShown = [
  flag('secChkPres', 'showPresMonitor', '📊 Ver Diapositivas'),
  flag('secChkNotes', 'showPresNotes', '📝 Notas del Orador'),
]

export const slides: Rows = [
  {
    kind: 'list',
    id: 'secOutSlideMode',
    text: 'Modo Slides',
    field: 'slideMode',
    options: [
      ['current_only', 'Solo Slide Actual'],
      ['current_and_first_line', 'Barra Inf.: 1ª Línea Sig.'],
      ['current_and_next', 'Barra Inf.: Siguiente Completo'],
      ['side_by_side', '◫ Lado a Lado (Actual | Siguiente)'],
    ],
    usual: 'current_only',
  },
  {
    kind: 'list',
    id: 'secOutFont',
    text: 'Tipografía Letra',
    field: 'font',
    // Asked for when the list is needed, so the families are not fixed at the moment this module
    // loads.
    options: () => getAllAvailableFonts().map((family) => [family, family] as const),
    usual: '',
  },
]

export const letters: Rows = [
  {
    kind: 'slider',
    id: 'secOutSize',
    text: 'Tamaño Letra',
    field: 'mainSize',
    range: [20, 96, 2],
    usual: 50,
    zeroIsMissing: true,
    unit: 'px',
  },
  {
    kind: 'slider',
    id: 'secOutTagSize',
    text: '🏷 Escala Global Tags',
    field: 'tagSize',
    range: [14, 52, 2],
    usual: 26,
    zeroIsMissing: true,
    // Shown relative to the usual size, so the 26 here must follow the one above: 26 reads 100%,
    // the lowest 14 reads 54% and the highest 52 reads 200%.
    unit: (size) => `${Math.round((size / 26) * 100)}%`,
  },
  {
    kind: 'slider',
    id: 'secOutNextScale',
    text: '⏭ Escala Sig.',
    field: 'nextScale',
    range: [0.5, 1.8, 0.05],
    usual: 1,
    unit: 'times',
  },
]

/**
 * Off unless switched on, unlike most flags. It stands alone because the editor draws it beside
 * the name and outside the folds.
 */
export const enabled = flag('secOutEnChk', 'enabled', 'Activa', false)
