/*
 * Builds the folded settings of one carousel: two tables of controls bound to its fields, the
 * choices for its end and for the stream, and a one-line summary for the fold. carouselSettings
 * passes the same carousel to summaryOf for the line and to settings for the rows. Both tables
 * hand their changes to editCarousel, and no copy is held here, so what is drawn follows from the
 * carousel passed in. The read functions turn a typed number into one the carousel can use.
 */
import { html } from 'lit-html'
import { findClockItemInOverlayPreset } from '#live/carousel/clock'
import { type Carousel, editCarousel } from '#live/carousel/profiles'
import { clamp } from '#model/basics/arithmetic'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { type Control, controls } from '#ui/controls/rows'
import { streamModeChoice } from '#ui/controls/stream-mode-choice'
import { carouselEnd, endTexts } from './carousel-end'

/**
 * Pairs of stored value and shown text. summaryOf looks the text up here as well, so a transition
 * added to the carousel needs its pair in this list to be named in the summary.
 */
const moves = [
  ['fade', 'Fundido'],
  ['push_left', 'Push Lateral'],
  ['push_up', 'Push Vertical'],
  ['swipe', 'Barrido (Swipe)'],
  ['zoom', 'Zoom Suave'],
  ['cut', 'Corte Directo'],
] as const

const orders = [
  ['sequential', '🔢 En Orden'],
  ['shuffle', '🔀 Aleatorio'],
] as const

/**
 * A function, unlike the two lists above, because presets come and go while the program runs: the
 * list is built from the state at the time of the call. The empty id in front stands for no
 * overlay and is also the usual value of linkedOverlayId.
 */
const overlays = () => [
  ['', '💬 Sin Overlay'] as const,
  ...state.presets
    .filter(({ isOverlay }) => isOverlay)
    .map((scene) => [scene.id, `${findClockItemInOverlayPreset(scene) ? '⏱' : '💬'} ${scene.name}`] as const),
]

/**
 * Cuts the fraction off and lifts negatives to zero: 12.7 gives 12 and -3 gives 0. It sets no
 * upper limit.
 */
const whole = (typed: number) => Math.max(0, Math.trunc(typed))

const pace: readonly Control<Carousel>[] = [
  {
    kind: 'number',
    field: 'imgDurationSec',
    id: 'ssImgDurInput',
    text: '🖼 Seg/Img:',
    title: 'Segundos que dura cada imagen fija en pantalla (los videos respetan su duración)',
    range: [0, 180, 1],
    usual: 0,
    emptied: 7,
    // Zero and what is no number are falsy after the cut and become 7, while a negative ends at 1:
    // 0.5 gives 7, -3 gives 1, 12.9 gives 12. So an image never gets a duration of zero, though
    // the range starts there.
    read: (typed) => Math.max(1, Math.trunc(typed) || 7),
  },
  {
    kind: 'list',
    field: 'transType',
    id: 'ssTransTypeSelect',
    text: '',
    title: 'Estilo de transición entre un anuncio y el siguiente',
    options: moves,
    usual: 'fade',
  },
  {
    kind: 'number',
    field: 'transMs',
    id: 'ssTransMsInput',
    text: '✨ ms',
    title: 'Duración de transición entre un anuncio y el siguiente',
    range: [0, 3000, 50],
    usual: 0,
    emptied: 0,
    read: whole,
  },
  {
    kind: 'list',
    field: 'orderMode',
    id: 'ssOrderSelect',
    text: '',
    title: 'Orden de reproducción de los archivos',
    options: orders,
    usual: 'sequential',
  },
  { kind: 'check', field: 'loop', id: 'ssLoopChk', text: '🔁 Loop', title: 'Repetir el carrusel indefinidamente' },
]

const total: readonly Control<Carousel>[] = [
  {
    kind: 'check',
    field: 'useStageTimer',
    id: 'ssUseStageTimerChk',
    text: '⏱ Timer Secundaria:',
    title:
      "Gobierna cuánto tiempo total duran los anuncios en Loop (muestra la cuenta regresiva sólo en las Pantallas Secundarias/Prompter y al llegar a 00:00 ejecuta 'Al terminar')",
  },
  {
    kind: 'number',
    field: 'totalMins',
    id: 'ssTotalMinsInput',
    text: 'm',
    title: 'Minutos totales del bloque de anuncios',
    range: [0, 180, 1],
    usual: 0,
    emptied: 0,
    read: whole,
  },
  {
    kind: 'number',
    field: 'totalSecs',
    id: 'ssTotalSecsInput',
    text: 's',
    title: 'Segundos',
    range: [0, 59, 5],
    usual: 0,
    emptied: 0,
    // Held below a full minute, since minutes have their own field: 75 becomes 59 and is not
    // carried over as 1 m 15 s.
    read: (typed) => clamp(Math.trunc(typed), 0, 59),
  },
  {
    kind: 'list',
    field: 'linkedOverlayId',
    id: 'ssLinkedOverlaySelect',
    text: '',
    title:
      'Activa automáticamente una capa de Overlay sobre los anuncios. Si el Overlay elegido tiene un Contador Regresivo, su cuenta se sincroniza y gobierna el fin de los anuncios!',
    options: overlays,
    usual: '',
  },
]

const settings = (carousel: Carousel) => html`
  <div class="toolbar">${controls(pace, carousel, { drag: editCarousel })}</div>
  <div class="toolbar">${controls(total, carousel, { drag: editCarousel })} ${carouselEnd(carousel)}</div>
  <div class="toolbar">${label('📡 En Salida Stream:')} ${streamModeChoice('carousel')}</div>
`

/**
 * Loop is named only when it is on; otherwise its place is undefined and the filter drops it, so
 * no empty part is left between the dots. With 7 seconds, a fade of 500 ms, order kept and no
 * loop, the line begins "7 s/img · Fundido 500ms · En Orden · al terminar:".
 */
const summaryOf = ({ imgDurationSec, transType, transMs, orderMode, loop, endAction }: Carousel) =>
  [
    `${imgDurationSec} s/img`,
    `${moves.find(([type]) => type === transType)?.[1]} ${transMs}ms`,
    orderMode === 'shuffle' ? 'Aleatorio' : 'En Orden',
    loop ? 'Loop' : undefined,
    `al terminar: ${endTexts[endAction]}`,
  ]
    .filter(Boolean)
    .join(' · ')

/** How a carousel runs, under a line that says it. */
export const carouselSettings = (carousel: Carousel) =>
  fold({ key: 'zolvavj_carousel_settings', title: '⚙ Ajustes', summary: summaryOf(carousel) }, settings(carousel))
