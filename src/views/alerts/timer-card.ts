/*
 * Draws the card that starts, corrects and stops the speaker's timer, and exports the step buttons
 * that the rundown card uses as well. The timer itself is read from state.stageControlState, and
 * presses go to optional actions, which do nothing while unregistered. The three ways of starting
 * keep their inputs in the page and read them at the press. Only the step size is written to state
 * directly, followed by a raise so that others learn of it.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import type { StageControlState } from '#model/stage/stage-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { blinkKnob } from '#ui/controls/knob'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { type Control, controls } from '#ui/controls/rows'
import { element } from '#ui/frame/element'
import { sectionHead } from '#ui/frame/section-head'
import { textField } from './parts'

/**
 * Reads the page at the moment of the call, so it belongs in handlers, after the card was drawn.
 */
const typedIn = (id: string) => element<HTMLInputElement>(id).value
/**
 * An emptied field gives NaN, which becomes 0, so hours or seconds may be left blank without
 * spoiling the sum.
 */
const numberOf = (id: string) => Number.parseInt(typedIn(id), 10) || 0

/** A time that ran out at once would only blink. */
const SHORTEST = 5

/**
 * The three fields add up to seconds: 0 h, 35 min, 0 s give 2100, and 1 h, 2 min, 3 s give 3723.
 * With all of them empty the sum is 0 and the countdown starts from 5.
 */
const startTyped = () =>
  actions.startCountdown?.(
    Math.max(SHORTEST, 3600 * numberOf('stCdHours') + 60 * numberOf('stCdMins') + numberOf('stCdSecs')),
  )

/**
 * Lets one set of buttons serve two clocks, each with its own ids, its own remembered step and its
 * own receiver.
 */
interface Steps {
  /**
   * The order matters, as the ids are taken apart by position: less, field, more.
   */
  ids: readonly [minus: string, minutes: string, plus: string]
  /** Where the minutes are kept. */
  field: 'stageTimerStepMins' | 'rundownStepMins'
  /**
   * In whole minutes. It replaces an entry that is empty or comes to 0 once its fraction is cut
   * off.
   */
  usual: number
  /**
   * Gets seconds, not minutes, and negative ones for less time.
   */
  step: (seconds: number) => void
}

/** Less time, how much, and more time. */
export function stepButtons({ ids: [minus, minutes, plus], field, usual, step }: Steps) {
  // The step is looked up at the press, not at the drawing, so a size changed just before counts
  // at once. With 3 kept in state, the minus button passes -180 and the plus button 180.
  const button = (id: string, text: string, sign: number) => html`
    <button class="btn small" id=${id} title="${sign < 0 ? 'Menos' : 'Más'} tiempo" @click=${() => step(sign * 60 * state[field])}>
      ${text}
    </button>
  `
  // Fractions are cut off, so 7.9 is kept as 7; an empty field or 0.5 gives the usual step, and -3
  // is raised to 1. The result is written back to the input by hand, because lit-html skips a
  // binding whose value is unchanged: with 2 in state and a usual 2, a typed 0 would otherwise
  // stay visible.
  return html`
    <span class="steps">
      ${button(minus, '−m', -1)}
      <input
        class="field small"
        id=${minutes}
        type="number"
        min="1"
        max="60"
        aria-label="Minutos"
        .value=${String(state[field])}
        @change=${({ target }: Event) => {
          const input = target as HTMLInputElement
          state[field] = Math.max(1, Math.trunc(input.valueAsNumber) || usual)
          input.value = String(state[field])
          raise('stage')
        }}
      />
      ${button(plus, '＋m', 1)}
    </span>
  `
}

/**
 * Has a step field apart from that of the rundown, so changing the size in one card leaves the
 * other as it was.
 */
const timerSteps: Steps = {
  ids: ['stTimerMinus1mBtn', 'stTimerStepMinsInput', 'stTimerPlus1mBtn'],
  field: 'stageTimerStepMins',
  usual: 1,
  step: (seconds) => actions.adjustStageTimerSec?.(seconds),
}

/**
 * Sends only the changed fields of the stage, and serves the rows as well as the blink knob.
 */
const edit = (changes: Partial<StageControlState>) => actions.editStage?.(changes)

/**
 * Both checks are on unless told otherwise. The folded summary follows the same rule by comparing
 * with false, so a missing value reads as on in both places.
 */
const shownRows: Control<StageControlState>[] = [
  {
    kind: 'check',
    id: 'stShowTimerInNormalChk',
    field: 'showTimerInNormal',
    text: 'Mostrar Cuenta en vista Normal',
    usual: true,
  },
  { kind: 'colour', id: 'stClockColorPicker', field: 'clockColor', text: '🕒 Color Hora:', usual: '#fde047' },
  { kind: 'colour', id: 'stTimerColorPicker', field: 'timerColor', text: '⏱ Color Timer:', usual: '#34d399' },
  { kind: 'check', id: 'stOvertimeBlinkChk', field: 'overtimeBlink', text: '🚨 Parpadeo Excedido', usual: true },
]

/**
 * Inactive is asked first and wins: a timer left with the status 'paused' but no longer active
 * reads as disabled. Any other status of an active timer counts as running.
 */
function statusPill() {
  const { active, status } = state.stageControlState.timer
  const isPaused = status === 'paused'
  const text = !active ? '⏹ DESHABILITADO / OCULTO' : isPaused ? '⏸ EN PAUSA (EN PANTALLA)' : '● EN CURSO (VISIBLE)'
  // At most one of the two marks is set, and an inactive timer gets neither.
  const looks = { 'timer-status': true, 'on-air': active && !isPaused, muted: active && isPaused }
  return html`<span class=${classMap(looks)} id="stTimerStatusPill">${text}</span>`
}

/**
 * Made once and reused at each drawing. The numbers in it are plain starting attributes without
 * bindings, so a redraw does not touch what the operator has typed. That is also why the handlers
 * must read the inputs from the page; state knows nothing of them until a start button is pressed.
 */
const startModes = html`
  <div class="timer-modes">
    <div>
      <span class="remark">1. Cuenta Regresiva</span>
      <span class="times">
        <input class="field small" id="stCdHours" type="number" min="0" max="23" value="0" aria-label="Horas" />h
        <input class="field small" id="stCdMins" type="number" min="0" max="59" value="35" aria-label="Minutos" />m
        <input class="field small" id="stCdSecs" type="number" min="0" max="59" value="0" aria-label="Segundos" />s
      </span>
      <button class="btn small" id="stStartCountdownModeBtn" @click=${pressOnce(startTyped)}>▶ Lanzar Regresiva</button>
    </div>
    <div>
      <span class="remark">2. Cronómetro Ascendente</span>
      <input class="field small" id="stCountupTitleInp" value="TIEMPO TRANSCURRIDO" autocomplete="off" aria-label="Título" />
      <button
        class="btn small"
        id="stStartCountupModeBtn"
        @click=${pressOnce(() => actions.startCountUp?.(typedIn('stCountupTitleInp')))}
      >
        ▶ Lanzar Cronómetro
      </button>
    </div>
    <div>
      <span class="remark">3. Hasta Hora Exacta</span>
      <input class="field small" id="stTargetClockInp" type="time" step="1" value="12:00:00" aria-label="Hora" />
      <button
        class="btn small"
        id="stStartTargetTimeBtn"
        @click=${pressOnce(() => actions.countToTime?.(typedIn('stTargetClockInp')))}
      >
        ▶ Contar hasta Hora
      </button>
    </div>
  </div>
`

/** The time of whoever speaks, which the congregation never sees. */
export function timerCard() {
  const control = state.stageControlState
  // The blink time must be a number whenever blinking is not switched off, since toFixed is called
  // on it; 1 is shown as 1.0s.
  const { timer, overtimeBlink, overtimeBlinkSec, showTimerInNormal } = control
  const blinks = overtimeBlink === false ? 'Sin parpadeo' : `🚨 Parpadeo Excedido ${overtimeBlinkSec.toFixed(1)}s`
  // The readout is left without a binding, so redrawing the card does not wipe a time written into
  // it by its id.
  return html`
    ${sectionHead('⏱ Cuenta / Timer{ Exclusivo para Pantalla Secundaria} (Orador / Banda)', statusPill())}
    <div class="timer">
      <output class="readout" id="stTimerLiveReadout"></output>
      <div class="timer-tools">
        <div class="row-of-tools">
          ${textField({
            id: 'stTimerLabelInput',
            name: 'Etiqueta',
            placeholder: 'Etiqueta del Timer...',
            value: timer.label,
            set: (text) => actions.nameStageTimer?.(text),
          })}
          ${stepButtons(timerSteps)}
        </div>
        <div class="row-of-tools">
          <button class="btn" id="stTimerPlayPauseBtn" @click=${pressOnce(() => actions.playOrPauseStageTimer?.())}>
            ▶ Iniciar / Pausar
          </button>
          <button class="btn" id="stTimerResetBtn" @click=${() => actions.resetStageTimer?.()}>↺ Reiniciar</button>
          <button class="btn" id="stTimerStopOffBtn" title="Parar / Ocultar Cuenta" @click=${() => actions.stopAndDisableStageTimer?.()}>
            ${label('⏹ Parar / Ocultar{ Cuenta}')}
          </button>
        </div>
      </div>
    </div>
    ${startModes}
    ${fold(
      {
        key: 'zolvavj_stage_fold_timer',
        title: '',
        summary: `${showTimerInNormal === false ? 'Sin Cuenta' : 'Mostrar Cuenta'} en vista Normal · ${blinks}`,
      },
      html`
        <div class="toolbar">
          ${controls(shownRows, control, { drag: edit })}
          ${blinkKnob({
            id: 'overtimeBlinkKnob',
            needleId: 'overtimeBlinkKnobNeedle',
            shownId: 'overtimeBlinkSecLabel',
            title: 'Velocidad del parpadeo',
            value: overtimeBlinkSec,
            set: (seconds) => edit({ overtimeBlinkSec: seconds }),
          })}
        </div>
      `,
    )}
  `
}
