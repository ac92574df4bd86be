/*
 * Draws the folded settings for how slides fit, change and advance, together with the fade of the
 * stream. The first four come from a table and are bound to livePresentationState, with changes
 * sent through the setDeckLook action. The stream fade belongs to the stream settings instead, so
 * it has its own field and handlers. The summary repeats the main values while the part is folded.
 */
import { html } from 'lit-html'
import { followProgramFade, setStreamRoutingFade } from '#live/switcher/stream-routing'
import type { DeckLook } from '#model/media/media-records'
import { getEffectiveStreamRoutingFadeMs } from '#model/stream/stream-modes'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { numberField } from '#ui/controls/number-field'
import { type Control, controls } from '#ui/controls/rows'

/**
 * Pairs of stored value and shown text. The constant types keep the values exact, so a misspelt
 * one fails against the look's own type.
 */
const fits = [
  ['contain', 'Ajustar (Contain)'],
  ['blur_mirror', '✨ Fondo Blur Espejado'],
  ['cover', 'Rellenar (Cover)'],
  ['stretch', 'Estirar 100%'],
] as const

/**
 * Also searched by the summary, so a name changed here changes there as well.
 */
const transitions = [
  ['fade', 'Fade'],
  ['cut', 'Cut'],
  ['push', 'Push'],
  ['swipe', 'Swipe'],
] as const

/**
 * Clearing a number field has a set meaning: the transition returns to 400 ms, and the automatic
 * advance goes to 0, which leaves the slides to the arrows.
 */
const rows: readonly Control<DeckLook>[] = [
  { kind: 'list', field: 'fitMode', id: 'presFitModeSelect', text: '🖼 Encuadre:', options: fits, usual: 'contain' },
  {
    kind: 'list',
    field: 'transType',
    id: 'presTransTypeSelect',
    text: '✨ Transición:',
    options: transitions,
    usual: 'fade',
  },
  {
    kind: 'number',
    field: 'transMs',
    id: 'presTransMsInput',
    text: 'ms:',
    range: [0, 3000, 50],
    usual: 400,
    emptied: 400,
  },
  {
    kind: 'number',
    field: 'autoAdvanceSec',
    id: 'presAutoSecInput',
    text: '⏱ Auto:',
    title: '0 = Manual con flechas · Mayor a 0 = Avanza sola cada X segundos en bucle',
    range: [0, 300, 1],
    usual: 0,
    emptied: 0,
  },
]

/** That slides change by themselves is told on a laptop, too. */
const summary = ({ transType, transMs, autoAdvanceSec }: DeckLook) => {
  // A push of 400 gives "Push 400 ms", while a cut gives only "Cut", as its time has no effect to
  // tell. An unknown type leaves the name blank, since lit-html draws undefined as nothing.
  const name = transitions.find(([value]) => value === transType)?.[1]
  return html`
    <span class="long">${name}${transType === 'cut' ? '' : ` ${transMs} ms`} ·</span>
    <span class=${autoAdvanceSec > 0 ? '' : 'long'}>Auto: ${autoAdvanceSec}</span>
  `
}

/** How slides stand in the picture and change, and how soon the stream follows. */
export function deckSettings() {
  const live = state.livePresentationState
  // The stream field shows the fade in effect, worked out from the whole state, which need not be
  // the number typed last when the stream follows the program's fade.
  return fold(
    {
      key: 'zolvavj_collapse_pres_settings_v1',
      title: '✨',
      summary: summary(live),
    },
    html`
      ${controls(rows, live, { drag: (look) => actions.setDeckLook?.(look) })}
      ${numberField({
        id: 'streamRoutingFadeMsInp',
        text: '📡 Fundido Stream:',
        least: 0,
        most: 4000,
        step: 50,
        value: getEffectiveStreamRoutingFadeMs(state),
        emptied: 0,
        set: setStreamRoutingFade,
      })}
      <button
        class="btn small ${state.streamOutputConfig.streamRoutingUseGlobalFade ? 'active' : ''}"
        id="syncStreamFadeWithGlobalBtn"
        @click=${followProgramFade}
      >
        ${label('🔗 Igual a VIVO')}
      </button>
    `,
  )
}
