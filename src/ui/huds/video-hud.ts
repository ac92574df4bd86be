import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { playOrPause, restartAtIn, scrub, switchLoop, switchSound, videoOnAir } from '#live/media/transport'
import { stopLiveProgramVideo } from '#live/media/video'
import { type ClipTimes, clipTimes } from '#model/media/clip-times'
import { fmtMediaSec } from '#model/scenes/clock-text'
import { state } from '#state/state'
import { pressOnce } from '#ui/controls/press-once'
import { hudButton, levelMeter, progressBar } from './parts'

type Playing = NonNullable<ReturnType<typeof videoOnAir>>

/** Seconds before its end from which a clip asks for what comes next. */
const URGENT = 10

const isUrgent = ({ player, item }: Playing, { remaining }: ClipTimes) =>
  item.mediaType !== 'live' && player.duration > 0 && !item.loopItem && remaining <= URGENT

const timesOf = ({ player, item }: Playing) =>
  clipTimes(item.mediaType === 'live' ? { currentTime: 0, duration: 0 } : player, item)

/** A camera has none: paused, it would stand still in the hall. */
function transport(playing: Playing, pauseId: string, restartId: string) {
  const { player, item } = playing
  if (item.mediaType === 'live') return nothing
  const [text, title] = player.paused ? ['▶', 'Reproducir'] : ['⏸', 'Pausar']
  return [
    hudButton({ id: pauseId, text, title, press: pressOnce(() => playOrPause(playing)) }),
    hudButton({ id: restartId, text: '⏮', title: 'Reiniciar desde In', press: () => restartAtIn(playing) }),
  ]
}

const badge = (id: string, urgent: boolean, text: string) => html`
  <b class=${classMap({ 'hud-badge': true, urgent })} id=${id}>${text}</b>
`

/** What the video on air does, over the foot of the program picture. */
export function videoHud(): unknown {
  const playing = videoOnAir()
  if (!playing) return nothing
  const { player, item } = playing
  const isCamera = item.mediaType === 'live'
  const times = timesOf(playing)
  const urgent = isUrgent(playing, times)
  const isHeard = !player.muted
  return html`
    <div class="hud-bar" id="pgmVidHudBar">
      <div class="hud-row">
        ${transport(playing, 'pgmVidPlayPauseBtn', 'pgmVidRestartBtn')}
        ${hudButton({ id: 'pgmVidAudioToggleBtn', text: isHeard ? '🔊 {ON}' : '🔇 {OFF}', title: 'Sonido del video', isLit: isHeard, press: pressOnce(() => switchSound(playing)) })}
        ${isCamera ? nothing : hudButton({ id: 'pgmVidLoopToggleBtn', text: item.loopItem ? '🔁 {ON}' : '🔁 {1x}', title: 'Repetir', isLit: Boolean(item.loopItem), press: pressOnce(() => switchLoop(playing)) })}
        ${hudButton({ id: 'pgmVidStopBtn', text: '⏹', title: 'Sacar del aire', press: () => stopLiveProgramVideo() })}
        ${levelMeter('pgmVuFill', state.liveProgramVuPct)}
        <span class="hud-times" id="pgmVidElapsedDur">
          ${isCamera ? (item.name || 'Cámara/NDI').slice(0, 20) : html`<span class="long">${fmtMediaSec(times.elapsed)} / ${fmtMediaSec(times.length)}</span>`}
        </span>
        ${badge('pgmVidRemaining', isCamera || urgent, isCamera ? '● EN VIVO' : `-${fmtMediaSec(times.remaining)}`)}
      </div>
      ${isCamera ? nothing : progressBar({ id: 'pgmVidProgress', title: 'Posición del video', progress: times.progress, step: 0.1, isUrgent: urgent, scrub: (percent) => scrub(playing, percent) })}
    </div>
  `
}

/** The same in small, for the view of texts. */
export function smallVideoHud(): unknown {
  const playing = videoOnAir()
  if (!playing) return nothing
  const { player, item } = playing
  const times = timesOf(playing)
  const urgent = isUrgent(playing, times)
  return html`
    <div class="hud-bar" id="worshipPgmVidHudBar">
      <div class="hud-row">
        ${transport(playing, 'wPgmVidPlayPauseBtn', 'wPgmVidRestartBtn')}
        ${hudButton({ id: 'wPgmVidAudioBtn', text: player.muted ? '🔇' : '🔊', title: 'Sonido del video', isLit: !player.muted, press: pressOnce(() => switchSound(playing)) })}
        ${hudButton({ id: 'wPgmVidLoopBtn', text: item.loopItem ? '🔁' : '1x', title: 'Repetir', isLit: Boolean(item.loopItem), press: pressOnce(() => switchLoop(playing)) })}
        <span class="hud-times"></span>
        ${badge('wPgmVidRemLabel', urgent, `-${fmtMediaSec(times.remaining)}`)}
      </div>
      <div class=${classMap({ 'hud-progress': true, urgent })}><i id="wPgmVidProgFill" style="width:${times.progress.toFixed(1)}%"></i></div>
    </div>
  `
}
