/*
 * Draws the controls for the video on air, in a full bar and a small one, both from a telemetry
 * reading taken at the call and both `nothing` without a video. They share the transport buttons,
 * the badge and the press handlers, and differ in their ids, so that the two can stand in one
 * page. A live stream changes the layout: what needs a timeline, such as pause, restart, loop and
 * scrubbing, is left out. The small bar has no stop button and no level meter, and its progress is
 * a plain strip that can't be dragged.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { programTelemetry } from '#live/media/what-plays'
import { shortened } from '#model/basics/shortened'
import { fmtMediaSec } from '#model/scenes/clock-text'
import { isUrgent, type ProgramVideoTelemetry } from '#outputs/stage/what-plays'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { pressOnce } from '#ui/controls/press-once'
import { hudButton, levelMeter, progressBar } from './parts'

/**
 * These three serve both bars, so a press in either goes through the same `pressOnce` wrapper,
 * which also stays the same from one draw to the next.
 */
const pause = pressOnce(() => actions.playOrPauseProgramVideo?.())
const switchSound = pressOnce(() => actions.switchProgramVideoSound?.())
const switchLoop = pressOnce(() => actions.switchProgramVideoLoop?.())

/** A camera has none: paused, it would stand still in the hall. */
function transport({ isLiveStream, paused }: ProgramVideoTelemetry, pauseId: string, restartId: string) {
  // The ids come from the caller because the full and the small bar would otherwise put the same
  // id in the page twice.
  if (isLiveStream) return nothing
  // Sign and title name what a press will do, not what the video is doing: a paused one offers ▶
  // and "Reproducir".
  const [text, title] = paused ? ['▶', 'Reproducir'] : ['⏸', 'Pausar']
  return [
    hudButton({ id: pauseId, text, title, press: pause }),
    hudButton({ id: restartId, text: '⏮', title: 'Reiniciar desde In', press: () => actions.restartProgramVideo?.() }),
  ]
}

/**
 * For a camera the callers pass `urgent` as true, so its "EN VIVO" wears the same class as a video
 * about which `isUrgent` holds.
 */
const badge = (id: string, urgent: boolean, text: string) => html`
  <b class=${classMap({ 'hud-badge': true, urgent })} id=${id}>${text}</b>
`

/** What the video on air does, over the foot of the program picture. */
export function videoHud(): unknown {
  const { video } = programTelemetry()
  if (!video) return nothing
  const { name, isLiveStream: isCamera, audioEnabled: isHeard, loopItem, vuLevel } = video
  // Asked once, so that the badge and the progress bar change their look in the same draw.
  const urgent = isUrgent(video)
  return html`
    <div class="hud-bar" id="pgmVidHudBar">
      <div class="hud-row">
        ${transport(video, 'pgmVidPlayPauseBtn', 'pgmVidRestartBtn')}
        ${hudButton({ id: 'pgmVidAudioToggleBtn', text: isHeard ? '🔊 {ON}' : '🔇 {OFF}', title: 'Sonido del video', isLit: isHeard, press: switchSound })}
        ${isCamera ? nothing : hudButton({ id: 'pgmVidLoopToggleBtn', text: loopItem ? '🔁 {ON}' : '🔁 {1x}', title: 'Repetir', isLit: loopItem, press: switchLoop })}
        ${hudButton({ id: 'pgmVidStopBtn', text: '⏹', title: 'Sacar del aire', press: () => actions.stopLiveProgramVideo?.(pressedHere()) })}
        ${levelMeter('pgmVuFill', vuLevel)}
        <span class="hud-times" id="pgmVidElapsedDur">
          ${isCamera ? shortened(name, 20) : html`<span class="long">${fmtMediaSec(video.elapsedSec)} / ${fmtMediaSec(video.effectiveDur)}</span>`}
        </span>
        ${badge('pgmVidRemaining', isCamera || urgent, isCamera ? '● EN VIVO' : `-${fmtMediaSec(video.remSec)}`)}
      </div>
      ${isCamera ? nothing : progressBar({ id: 'pgmVidProgress', title: 'Posición del video', progress: video.progressPct, step: 0.1, isUrgent: urgent, scrub: (percent) => actions.scrubProgramVideo?.(percent) })}
    </div>
  `
}

/** The same in small, for the view of texts. */
export function smallVideoHud(): unknown {
  const { video } = programTelemetry()
  if (!video) return nothing
  const { isLiveStream: isCamera, audioEnabled: isHeard, loopItem } = video
  // Used as it is for the strip, but for the badge a camera counts as urgent too.
  const urgent = isUrgent(video)
  return html`
    <div class="hud-bar" id="worshipPgmVidHudBar">
      <div class="hud-row">
        ${transport(video, 'wPgmVidPlayPauseBtn', 'wPgmVidRestartBtn')}
        ${hudButton({ id: 'wPgmVidAudioBtn', text: isHeard ? '🔊' : '🔇', title: 'Sonido del video', isLit: isHeard, press: switchSound })}
        ${isCamera ? nothing : hudButton({ id: 'wPgmVidLoopBtn', text: loopItem ? '🔁' : '1x', title: 'Repetir', isLit: loopItem, press: switchLoop })}
        <span class="hud-times"></span>
        ${badge('wPgmVidRemLabel', isCamera || urgent, isCamera ? '● EN VIVO' : `-${fmtMediaSec(video.remSec)}`)}
      </div>
      <div class=${classMap({ 'hud-progress': true, urgent })}><i id="wPgmVidProgFill" style="width:${video.progressPct.toFixed(1)}%"></i></div>
    </div>
  `
}
