import { html } from 'lit-html'
import { findClockItemInOverlayPreset } from '#live/carousel/clock'
import { type Carousel, editCarousel } from '#live/carousel/profiles'
import { clamp } from '#model/basics/arithmetic'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { select } from '#ui/controls/select'
import { streamModeChoice } from '#ui/controls/stream-mode-choice'
import { carouselEnd, endTexts } from './carousel-end'

interface NumberField {
  id: string
  setting: 'imgDurationSec' | 'transMs' | 'totalMins' | 'totalSecs'
  text: string
  unit: string
  title: string
  most: number
  step: number
  /** What counts of a typed number; an empty field is 0. */
  read: (typed: number) => number
}

const number = (carousel: Carousel, { id, setting, text, unit, title, most, step, read }: NumberField) => html`
  <label class="short-number" title=${title}>
    ${label(text)}
    <input
      class="field small"
      type="number"
      id=${id}
      min="0"
      max=${most}
      step=${step}
      .value=${String(carousel[setting])}
      @change=${({ target }: Event) => {
        const field = target as HTMLInputElement
        const wanted = read(Math.trunc(field.valueAsNumber || 0))
        // Where it was the same before, nothing draws the field anew.
        field.value = String(wanted)
        editCarousel({ [setting]: wanted })
      }}
    />
    ${unit}
  </label>
`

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

const overlays = () => [
  ['', '💬 Sin Overlay'] as const,
  ...state.presets
    .filter(({ isOverlay }) => isOverlay)
    .map((scene) => [scene.id, `${findClockItemInOverlayPreset(scene) ? '⏱' : '💬'} ${scene.name}`] as const),
]

const settings = (carousel: Carousel) => html`
  <div class="toolbar">
    ${number(carousel, {
      id: 'ssImgDurInput',
      setting: 'imgDurationSec',
      text: '🖼 Seg/Img:',
      unit: 's',
      title: 'Segundos que dura cada imagen fija en pantalla (los videos respetan su duración)',
      most: 180,
      step: 1,
      read: (typed) => (typed === 0 ? 7 : Math.max(1, typed)),
    })}
    ${select({
      id: 'ssTransTypeSelect',
      title: 'Estilo de transición entre un anuncio y el siguiente',
      options: moves,
      chosen: carousel.transType,
      choose: (transType) => editCarousel({ transType }),
    })}
    ${number(carousel, {
      id: 'ssTransMsInput',
      setting: 'transMs',
      text: '✨',
      unit: 'ms',
      title: 'Duración de transición entre un anuncio y el siguiente',
      most: 3000,
      step: 50,
      read: (typed) => Math.max(0, typed),
    })}
    ${select({
      id: 'ssOrderSelect',
      title: 'Orden de reproducción de los archivos',
      options: orders,
      chosen: carousel.orderMode,
      choose: (orderMode) => editCarousel({ orderMode }),
    })}
    ${check({
      id: 'ssLoopChk',
      text: '🔁 Loop',
      title: 'Repetir el carrusel indefinidamente',
      isOn: carousel.loop,
      set: (loop) => editCarousel({ loop }),
    })}
  </div>
  <div class="toolbar">
    ${check({
      id: 'ssUseStageTimerChk',
      text: '⏱ Timer Secundaria:',
      title:
        "Gobierna cuánto tiempo total duran los anuncios en Loop (muestra la cuenta regresiva sólo en las Pantallas Secundarias/Prompter y al llegar a 00:00 ejecuta 'Al terminar')",
      isOn: carousel.useStageTimer,
      set: (useStageTimer) => editCarousel({ useStageTimer }),
    })}
    ${number(carousel, {
      id: 'ssTotalMinsInput',
      setting: 'totalMins',
      text: '',
      unit: 'm',
      title: 'Minutos totales del bloque de anuncios',
      most: 180,
      step: 1,
      read: (typed) => Math.max(0, typed),
    })}
    ${number(carousel, {
      id: 'ssTotalSecsInput',
      setting: 'totalSecs',
      text: '',
      unit: 's',
      title: 'Segundos',
      most: 59,
      step: 5,
      read: (typed) => clamp(typed, 0, 59),
    })}
    ${select({
      id: 'ssLinkedOverlaySelect',
      title:
        'Activa automáticamente una capa de Overlay sobre los anuncios. Si el Overlay elegido tiene un Contador Regresivo, su cuenta se sincroniza y gobierna el fin de los anuncios!',
      options: overlays(),
      chosen: carousel.linkedOverlayId,
      choose: (linkedOverlayId) => editCarousel({ linkedOverlayId }),
    })}
    ${carouselEnd(carousel)}
  </div>
  <div class="toolbar">${label('📡 En Salida Stream:')} ${streamModeChoice('carousel')}</div>
`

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
