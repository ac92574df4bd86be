import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { or } from '#model/basics/arithmetic'
import { formatHMS } from '#model/production/time-texts'
import {
  adjustCustomMinutes,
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

function stateOf({ isExtra, status, isOvertime }: ReturnType<typeof computeActiveTimerInfo>): string {
  if (isExtra) return 'EXTRAORDINARIO'
  if (status === 'running') return isOvertime ? 'EXCEDIDO' : 'EN CURSO'
  return status === 'paused' ? 'PAUSADO' : 'LISTO'
}

const isRunningIn = ({ timer, extra }: Shown['record']): boolean => (extra.active ? extra : timer).status === 'running'

const controls = ({ record, change, now }: Shown, isRunning: boolean) => html`
  <div class="timer-controls">
    <button
      class="next"
      id="btnPlay"
      ${showsWhether(isRunning)}
      @click=${pressOnce(() => change((before) => (isRunningIn(before) === isRunning ? toggleTimerPlayPause(before, now()) : before)))}
    >
      ${isRunning ? '⏸ Pausar' : '▶ Iniciar'}
    </button>
    <button @click=${() => change(resetCurrentTimer)}>↺ Reiniciar</button>
    <button @click=${() => change((before) => adjustCustomMinutes(before, -1))}>-${record.stepMinutes}m</button>
    <label>
      Paso:
      <input
        class="field"
        type="number"
        min="1"
        max="120"
        .value=${typed(String(record.stepMinutes))}
        @change=${textTo((text) => change((before) => updateStepMins(before, text)))}
      />
    </label>
    <button @click=${() => change((before) => adjustCustomMinutes(before, 1))}>+${record.stepMinutes}m</button>
    <button @click=${pressOnce(() => change(prevCue))}>⏮ Anterior</button>
    <button @click=${pressOnce(() => change(nextCue))}>Siguiente ⏭</button>
  </div>
`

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
