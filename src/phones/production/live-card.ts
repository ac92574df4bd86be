/*
 * Draws the running block with its countdown and, while editing, the buttons that drive the timer.
 * Each drawing computes the readout anew from the record and the present time, so the figures are
 * as fresh as the last redraw. Presses don't touch the record directly: they hand change a
 * function that makes the next record from the one before.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { or } from '#model/basics/arithmetic'
import type { ProductionStep } from '#model/production/production-records'
import { formatHMS } from '#model/production/time-texts'
import {
  adjustCustomMinutes,
  forTimerIn,
  nextCue,
  prevCue,
  resetCurrentTimer,
  toggleTimerPlayPause,
  updateStepMins,
} from '#model/production/timer-operations'
import { computeActiveTimerInfo } from '#model/production/timer-readout'
import { pressOnce, showsWhether } from '#ui/controls/press-once'
import { textTo, typed } from '#ui/controls/typed'
import type { Shown } from './shown'

/**
 * The extra timer's label goes before any status. Overtime shows only while running, so a block
 * paused past its end reads "PAUSADO".
 */
function stateOf({ isExtra, status, isOvertime }: ReturnType<typeof computeActiveTimerInfo>): string {
  if (isExtra) return 'EXTRAORDINARIO'
  if (status === 'running') return isOvertime ? 'EXCEDIDO' : 'EN CURSO'
  return status === 'paused' ? 'PAUSADO' : 'LISTO'
}

/**
 * While the extra timer is active its status counts, and the block's own timer is ignored.
 */
const isRunningIn = ({ timer, extra }: Shown['record']): boolean => (extra.active ? extra : timer).status === 'running'

function controls({ record, change, now }: Shown, isRunning: boolean) {
  const { stepMinutes } = record
  const drive = (step: ProductionStep) => change(forTimerIn(record, step))
  const playOrPause = () => {
    // Read at the press and outside the function given to change, so the time stays that of the
    // press whenever that function runs.
    const pressedAt = now()
    // Toggles only if the timer is still in the state that the button showed. If it read "Iniciar"
    // and another device has started the timer since, the record is returned as it was, where a
    // bare toggle would pause it.
    drive((before) => (isRunningIn(before) === isRunning ? toggleTimerPlayPause(before, pressedAt) : before))
  }
  // Uses the step that was drawn on the button, so "+5m" adds 5 even if the step has changed in
  // the record since.
  const adjust = (direction: -1 | 1) => () => drive((before) => adjustCustomMinutes(before, direction, stepMinutes))
  return html`
    <div class="timer-controls">
      <button
        class="next"
        id="btnPlay"
        ${showsWhether(isRunning)}
        @click=${pressOnce(playOrPause)}
      >
        ${isRunning ? '⏸ Pausar' : '▶ Iniciar'}
      </button>
      <button @click=${() => drive(resetCurrentTimer)}>↺ Reiniciar</button>
      <button @click=${adjust(-1)}>-${stepMinutes}m</button>
      <label>
        Paso:
        <input
          class="field"
          type="number"
          min="1"
          max="120"
          .value=${typed(String(stepMinutes))}
          @change=${textTo((text) => change((before) => updateStepMins(before, text)))}
        />
      </label>
      <button @click=${adjust(1)}>+${stepMinutes}m</button>
      <button @click=${pressOnce(() => drive(prevCue))}>⏮ Anterior</button>
      <button @click=${pressOnce(() => drive(nextCue))}>Siguiente ⏭</button>
    </div>
  `
}

/** The countdown that everybody reads. */
export function liveCard(shown: Shown) {
  const { record, schedule, isEditing, change, now } = shown
  const readout = computeActiveTimerInfo(record, now())
  const { label, nextLabel, text, isOvertime, isWarning } = readout
  const looks = {
    readout: true,
    over: isOvertime,
    blinking: isOvertime && record.overtimePulseEnabled,
    warning: isWarning,
  }
  const toggleAutoContinue = ({ target }: Event) => {
    // Takes the state that the box now shows instead of flipping the stored one, so a change from
    // elsewhere can't turn the press around.
    const autoContinue = (target as HTMLInputElement).checked
    change((before) => ({ ...before, autoContinue }))
  }
  return html`
    <section class="card live">
      <p class="line">En Curso Ahora <strong id="timerStateBadge" class="badge">${stateOf(readout)}</strong></p>
      <h2 id="activeBlockTitle">${label}</h2>
      <p id="nextBlockPreview">Siguiente: ${nextLabel}</p>
      <output
        id="activeTimerDisplay"
        class=${classMap(looks)}
        style="--pulse: ${or(record.overtimePulseSec, 2.4)}s; --letters: ${text.length}"
      >
        ${text}
      </output>
      <p>Duración total: <span class="figures">${formatHMS(schedule.totalDurationSec)}</span></p>
      ${isEditing ? controls(shown, isRunningIn(record)) : nothing}
      <p class="line">
        <label class="check">
          <input type="checkbox" role="switch" .checked=${record.autoContinue} @change=${toggleAutoContinue} />
          ${record.autoContinue ? 'Auto' : 'Control manual'}
        </label>
        ${schedule.hasWarning ? html`<strong class="badge warning">⚠ Horarios no correlativos</strong>` : nothing}
      </p>
    </section>
  `
}
