/*
 * Draws the strip that shows the beat and sets tempo, metre and bars for moving slides on by
 * themselves. Controls pass their values to the metronome modules, and the strip is drawn again
 * from `worshipAutoBarsState`, `switches()` and `shownBeat` on the topics `worship` and `beat`. As
 * redraws come with the beat, fields that a user may be changing are bound so that a redraw does
 * not disturb them. The strip appears only while an item on air or in preparation has bars.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { live } from 'lit-html/directives/live.js'
import { ensureMetronomeAudioReady } from '#live/worship/metronome/click'
import { resetAutoBarsPhaseOnSlideChange, setWorshipAutoBpm, shownBeat } from '#live/worship/metronome/metronome'
import { changeAutoBars, hasBars, switchAutoBars, switches } from '#live/worship/metronome/settings'
import { tapTempo } from '#live/worship/metronome/tap-tempo'
import { or } from '#model/basics/arithmetic'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { pressOnce } from '#ui/controls/press-once'
import { keepDrawn } from '#ui/frame/keep-drawn'
import './auto-advance.css'
import { bpmStep } from './bpm-stepper'

const metres = [
  [4, '4/4'],
  [3, '3/4'],
  [6, '6/8'],
  [2, '2/4'],
] as const

/**
 * Pairs each number of bars with its text, in the form that `select` below takes.
 */
const lengths = [2, 4, 8, 16].map((bars) => [bars, `${bars} barras`] as const)

const typedIn = ({ target }: Event) => (target as HTMLInputElement).value

/**
 * The audio is prepared within the press, since browsers tie the start of sound to a user's
 * action. The switch is set before the phase is reset, so the reset meets the new setting.
 */
const toggle = pressOnce(() => {
  ensureMetronomeAudioReady()
  switchAutoBars({ enabled: !switches().enabled })
  resetAutoBarsPhaseOnSlideChange()
})

/**
 * Switching the click off ends after the setting is stored. Switching it on waits for the audio
 * before the phase is reset.
 */
async function switchClick({ target }: Event): Promise<void> {
  const metronomeAudio = (target as HTMLInputElement).checked
  switchAutoBars({ metronomeAudio })
  if (!metronomeAudio) return
  await ensureMetronomeAudioReady()
  resetAutoBarsPhaseOnSlideChange()
}

/**
 * Passes the time stamp of the event itself, so a delay in handling it does not distort the gap
 * between two taps.
 */
function tap({ timeStamp }: Event): void {
  ensureMetronomeAudioReady()
  tapTempo(timeStamp)
}

/**
 * The value of a select is text, so it is turned into a number before it is handed on; a text that
 * gives no number, or 0, becomes 4.
 */
const select = (
  { id, name, title }: { id: string; name: string; title: string },
  options: readonly (readonly [number, string])[],
  chosen: number,
  choose: (value: number) => void,
) => html`
  <label title=${title}>
    ${name}
    <select class="field" id=${id} @change=${(event: Event) => choose(Number(typedIn(event)) || 4)}>
      ${options.map(([value, text]) => html`<option value=${value} .selected=${value === chosen}>${text}</option>`)}
    </select>
  </label>
`

/** Shows the tempo that was made of what was typed. */
function setTypedTempo({ target }: Event): void {
  const field = target as HTMLInputElement
  setWorshipAutoBpm(field.value)
  // Needed because `bpmField` keeps the text of a focused field: a redraw alone would leave the
  // typed text standing when the stored tempo differs from it.
  field.value = String(state.worshipAutoBarsState.bpm)
}

/** What is being typed stays. */
function bpmField() {
  // While the field has the focus its own text is given back to it, so a beat in the middle of
  // typing `128` leaves a typed `12` alone. Otherwise it shows the stored tempo. `live` compares
  // with what the field really holds, not with the last drawn value.
  const typed =
    document.activeElement?.id === 'wBpmValueInput' ? (document.activeElement as HTMLInputElement) : undefined
  return html`
    <input
      class="field"
      id="wBpmValueInput"
      type="number"
      min="35"
      max="260"
      aria-label="BPM"
      .value=${live(typed?.value ?? String(state.worshipAutoBarsState.bpm))}
      @change=${setTypedTempo}
    />
  `
}

/**
 * Beats count from 0: with four beats and `inBar` at 2, the third light is lit.
 */
const lights = (beats: number) =>
  Array.from({ length: beats }, (_, beat) => html`<i class=${classMap({ lit: beat === shownBeat.inBar })}></i>`)

/**
 * The bar counts from 0 as well and is shown one higher, so bar 1 of 4 reads `Barra 2/4`. A
 * missing metre or length is shown as 4, and the row of lights uses the same fallback as the metre
 * select, so the two agree.
 */
function strip() {
  const { bpm, beatsPerBar, defaultBars } = state.worshipAutoBarsState
  const { enabled, metronomeAudio } = switches()
  const autoSlide = `🤖 Auto-Slide: ${enabled ? 'ON' : 'OFF'}`
  const { bar, bars } = shownBeat
  return fold(
    {
      key: 'zolvavj_collapse_autobars_v66',
      title: '🎵 Compás',
      summary: `${autoSlide} · ${bpm} BPM`,
      // In a low window the slides need its room.
      isOpenAtFirst: innerHeight >= 800,
    },
    html`
      <div class="toolbar" id="worshipAutoBarsStrip">
        <button
          class=${classMap({ btn: true, small: true, active: enabled })}
          id="wAutoAdvanceToggleBtn"
          aria-pressed=${enabled}
          title="Activar avance automático de diapositivas según BPM (toma automáticamente el BPM guardado en la canción)"
          @click=${toggle}
        >
          ${autoSlide}
        </button>
        <span
          class="bpm"
          title="BPM actual (toma por defecto el BPM guardado de la canción · 1 clic ±1 · Mantener ±10)"
        >
          🎵 Click: ${bpmStep('wBpmMinusBtn', -1, '−')} ${bpmField()} ${bpmStep('wBpmPlusBtn', 1, '+')}
        </span>
        <button
          class="btn small"
          id="wTapTempoBtn"
          title="Pulsá al ritmo de la canción para detectar el BPM en vivo"
          @click=${tap}
        >
          👆 TAP
        </button>
        ${select(
          { id: 'wBeatsPerBarSelect', name: 'Compás:', title: 'Compás musical (pulsos por barra)' },
          metres,
          or(beatsPerBar, 4),
          (value) => changeAutoBars({ beatsPerBar: value }),
        )}
        ${select(
          {
            id: 'wDefaultBarsSelect',
            name: 'Por defecto:',
            title: 'Barras por defecto para los slides que no tengan un número propio editado',
          },
          lengths,
          or(defaultBars, 4),
          (value) => changeAutoBars({ defaultBars: value }),
        )}
        <label title="Escuchar metrónomo suave por la salida Cue/Previo">
          <input type="checkbox" id="wMetronomeSoundChk" .checked=${live(metronomeAudio)} @change=${switchClick} />
          🎧 Click Audio
        </label>
        <span id="wBeatDotsRow">${lights(or(beatsPerBar, 4))}</span>
        <span id="wBarCounterLabel">Barra ${bar + 1}/${bars}</span>
      </div>
    `,
  )
}

/**
 * Bars of the live item count only while it is active. A prepared item with bars is enough by
 * itself, so the tempo can be set before it goes on air.
 */
function isNeeded(): boolean {
  const { liveWorshipState: onAir, previewWorshipItem: prepared } = state
  return (onAir.active && hasBars(onAir)) || (prepared !== null && hasBars(prepared))
}

/** The beat, and what moves the slides on with it. */
export const mountAutoAdvance = (root: HTMLElement): void =>
  keepDrawn(root, ['worship', 'beat'], () => (isNeeded() ? strip() : nothing))
