import { html } from 'lit-html'
import { type DeckLook, setDeckLook } from '#live/decks/look'
import { followProgramFade, setStreamRoutingFade } from '#live/switcher/stream-routing'
import { clamp } from '#model/basics/arithmetic'
import { getEffectiveStreamRoutingFadeMs } from '#model/stream/stream-modes'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { select } from '#ui/controls/select'

const fits = [
  ['contain', 'Ajustar (Contain)'],
  ['blur_mirror', '✨ Fondo Blur Espejado'],
  ['cover', 'Rellenar (Cover)'],
  ['stretch', 'Estirar 100%'],
] as const

const transitions = [
  ['fade', 'Fade'],
  ['cut', 'Cut'],
  ['push', 'Push'],
  ['swipe', 'Swipe'],
] as const

interface NumberField {
  id: string
  text: string
  title?: string
  most: number
  step: number
  value: number
  /** What an empty field means. */
  usual: number
  set: (value: number) => void
}

const number = ({ id, text, title = text, most, step, value, usual, set }: NumberField) => html`
  <label title=${title}>
    ${label(text)}
    <input
      class="field small"
      id=${id}
      type="number"
      min="0"
      max=${most}
      step=${step}
      .value=${String(value)}
      @change=${({ target }: Event) => {
        const field = target as HTMLInputElement
        const typed = Number.parseInt(field.value, 10)
        const wanted = Number.isNaN(typed) ? usual : clamp(typed, 0, most)
        // Where it was the same before, nothing draws the field anew.
        field.value = String(wanted)
        set(wanted)
      }}
    />
  </label>
`

/** That slides change by themselves is told on a laptop, too. */
const summary = ({ transType, transMs, autoAdvanceSec }: DeckLook) => {
  const name = transitions.find(([value]) => value === transType)?.[1]
  return html`
    <span class="long">${name}${transType === 'cut' ? '' : ` ${transMs} ms`} ·</span>
    <span class=${autoAdvanceSec > 0 ? '' : 'long'}>Auto: ${autoAdvanceSec}</span>
  `
}

/** How slides stand in the picture and change, and how soon the stream follows. */
export function deckSettings() {
  const live = state.livePresentationState
  return fold(
    {
      key: 'zolvavj_collapse_pres_settings_v1',
      title: '✨',
      summary: summary(live),
    },
    html`
      <label>
        ${label('🖼 Encuadre:')}
        ${select({ id: 'presFitModeSelect', options: fits, chosen: live.fitMode, choose: (fitMode) => setDeckLook({ fitMode }) })}
      </label>
      <label>
        ${label('✨ Transición:')}
        ${select({ id: 'presTransTypeSelect', options: transitions, chosen: live.transType, choose: (transType) => setDeckLook({ transType }) })}
      </label>
      ${number({
        id: 'presTransMsInput',
        text: 'ms:',
        most: 3000,
        step: 50,
        value: live.transMs,
        usual: 400,
        set: (transMs) => setDeckLook({ transMs }),
      })}
      ${number({
        id: 'presAutoSecInput',
        text: '⏱ Auto:',
        title: '0 = Manual con flechas · Mayor a 0 = Avanza sola cada X segundos en bucle',
        most: 300,
        step: 1,
        value: live.autoAdvanceSec,
        usual: 0,
        set: (autoAdvanceSec) => setDeckLook({ autoAdvanceSec }),
      })}
      ${number({
        id: 'streamRoutingFadeMsInp',
        text: '📡 Fundido Stream:',
        most: 4000,
        step: 50,
        value: getEffectiveStreamRoutingFadeMs(state),
        usual: 0,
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
