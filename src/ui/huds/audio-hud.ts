/*
 * Draws the controls for the program's audio, as a full bar and as a small one that can only stop
 * it. Both take a fresh telemetry reading when called and give lit-html's `nothing` when it holds
 * no audio, so no bar is drawn without sound. Presses go out through optional entries of
 * `actions`, looked up at the moment of the press; where an entry is not set, the press does
 * nothing. No result is written back here: a change shows at the next draw.
 */
import { html, nothing } from 'lit-html'
import { programTelemetry } from '#live/media/what-plays'
import { fmtMediaSec } from '#model/scenes/clock-text'
import { actions } from '#state/actions'
import { pressOnce } from '#ui/controls/press-once'
import { hudButton, levelMeter, progressBar } from './parts'

/**
 * Wrapped once for the module, so a redraw hands lit-html the same function again instead of a
 * fresh wrapper.
 */
const pause = pressOnce(() => actions.playOrPauseProgramAudio?.())
const switchLoop = pressOnce(() => actions.switchProgramAudioLoop?.())
const stop = () => actions.stopLiveProgramAudio?.()

/** What sounds over the program. */
export function audioHud(): unknown {
  const { audio } = programTelemetry()
  if (!audio) return nothing
  // Without the default an undefined `vuLevel` would end up as the invalid style
  // `width:undefined%` in the meter.
  const { name, paused, loopItem, vuLevel = 0, elapsedSec, effectiveDur, remSec, progressPct } = audio
  return html`
    <div class="hud-bar" id="pgmAudioHudBar">
      <div class="hud-row">
        ${hudButton({ id: 'pgmAudPlayPauseBtn', text: paused ? '▶' : '⏸', title: paused ? 'Reproducir' : 'Pausar', press: pause })}
        ${hudButton({ id: 'pgmAudRestartBtn', text: '⏮', title: 'Reiniciar desde In', press: () => actions.restartProgramAudio?.() })}
        ${hudButton({ id: 'pgmAudLoopBtn', text: '🔁', title: 'Repetir', isLit: loopItem, press: switchLoop })}
        ${hudButton({ id: 'pgmAudStopBtn', text: '⏹', title: 'Apagar el audio', press: stop })}
        ${levelMeter('pgmAudVuFill', vuLevel)}
        <span class="hud-name" id="pgmAudTitleLabel" title=${name}>${name}</span>
        <span class="hud-times" id="pgmAudElapsedDur">${fmtMediaSec(elapsedSec)} / ${fmtMediaSec(effectiveDur)}</span>
        <b class="hud-badge" id="pgmAudRemaining">-${fmtMediaSec(remSec)}</b>
      </div>
      ${progressBar({ id: 'pgmAudProgress', title: 'Posición del audio', progress: progressPct, step: 0.1, scrub: (percent) => actions.scrubProgramAudio?.(percent) })}
    </div>
  `
}

/** The same in small, for the view of texts: music from before the meeting goes on under the first song. */
export function smallAudioHud(): unknown {
  const { audio } = programTelemetry()
  if (!audio) return nothing
  return html`
    <div class="hud-bar" id="worshipPgmAudHudBar">
      <div class="hud-row">
        ${hudButton({ id: 'wPgmAudStopBtn', text: '⏹', title: 'Apagar el audio', press: stop })}
        <span class="hud-name" title=${audio.name}>🎵 ${audio.name}</span>
        <b class="hud-badge">-${fmtMediaSec(audio.remSec)}</b>
      </div>
    </div>
  `
}
