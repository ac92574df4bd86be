/*
 * Draws the bar for the clock item on air, or `nothing` when there is none. The length comes from
 * that item, the elapsed seconds and the pause from the shared countdown state, and the label and
 * the progress bar are worked out from the two. Buttons and scrubbing only call `actions`, so
 * their effect shows at the next draw.
 */
import { html, nothing } from 'lit-html'
import { countdownLength, findActiveProgramClockItem } from '#live/switcher/countdown-on-air'
import { formatClockSeconds } from '#model/scenes/clock-text'
import { actions } from '#state/actions'
import { getLiveCountdownElapsedSec } from '#state/countdown'
import { state } from '#state/state'
import { pressOnce } from '#ui/controls/press-once'
import { hudButton, progressBar } from './parts'

/** The countdown that the hall sees. */
export function countdownHud(): unknown {
  const clock = findActiveProgramClockItem()
  if (!clock) return nothing
  const length = countdownLength(clock)
  // May run past the length, so both uses below are limited: at 75 of 300 seconds the label has
  // 225 left and the bar stands at 25; at 310 they stop at 0 and 100.
  const elapsed = getLiveCountdownElapsedSec()
  // Time left and length go through the clock's own format, so the two halves of the label match.
  const read = (seconds: number) => formatClockSeconds(seconds, clock.clockFormat)
  const { paused } = state.countdownState
  return html`
    <div class="hud-bar" id="pgmCountdownHudBar">
      <div class="hud-row">
        ${hudButton({ id: 'pgmCdPlayPauseBtn', text: paused ? '▶' : '⏸', title: paused ? 'Seguir la cuenta' : 'Pausar la cuenta', press: pressOnce(() => actions.pauseCountdown?.()) })}
        ${hudButton({ id: 'pgmCdRestartBtn', text: '⏮', title: 'Reiniciar la cuenta', press: () => actions.restartCountdown?.() })}
        ${hudButton({ id: 'pgmCdMinus10Btn', text: '-10s', title: '10 segundos menos', press: () => actions.addToCountdown?.(-10) })}
        ${hudButton({ id: 'pgmCdPlus10Btn', text: '+10s', title: '10 segundos más', press: () => actions.addToCountdown?.(10) })}
        <span class="hud-times" id="pgmCdTimeLabel">⏱ ${read(Math.max(0, length - elapsed))} / ${read(length)}</span>
      </div>
      ${progressBar({ id: 'pgmCdProgress', title: 'Cuenta regresiva', progress: Math.min(100, (elapsed / length) * 100), step: 0.2, scrub: (percent) => actions.scrubCountdown?.(percent) })}
    </div>
  `
}
