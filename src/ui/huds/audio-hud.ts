import { html, nothing } from 'lit-html'
import { stopLiveProgramAudio } from '#live/media/audio'
import { programSound } from '#live/media/sound-way'
import { audioOnAir, playOrPause, restartAtIn, scrub, switchLoop } from '#live/media/transport'
import { clipTimes } from '#model/media/clip-times'
import { fmtMediaSec } from '#model/scenes/clock-text'
import { pressOnce } from '#ui/controls/press-once'
import { hudButton, levelMeter, progressBar } from './parts'

/** What sounds over the program. */
export function audioHud(): unknown {
  const playing = audioOnAir()
  if (!playing) return nothing
  const { player, item } = playing
  const { elapsed, length, remaining, progress } = clipTimes(player, item)
  return html`
    <div class="hud-bar" id="pgmAudioHudBar">
      <div class="hud-row">
        ${hudButton({ id: 'pgmAudPlayPauseBtn', text: player.paused ? '▶' : '⏸', title: player.paused ? 'Reproducir' : 'Pausar', press: pressOnce(() => playOrPause(playing)) })}
        ${hudButton({ id: 'pgmAudRestartBtn', text: '⏮', title: 'Reiniciar desde In', press: () => restartAtIn(playing) })}
        ${hudButton({ id: 'pgmAudLoopBtn', text: '🔁', title: 'Repetir', isLit: Boolean(item.loopItem), press: pressOnce(() => switchLoop(playing)) })}
        ${hudButton({ id: 'pgmAudStopBtn', text: '⏹', title: 'Apagar el audio', press: () => stopLiveProgramAudio() })}
        ${levelMeter('pgmAudVuFill', programSound.level(player))}
        <span class="hud-name" id="pgmAudTitleLabel" title=${item.name ?? ''}>${item.name}</span>
        <span class="hud-times" id="pgmAudElapsedDur">${fmtMediaSec(elapsed)} / ${fmtMediaSec(length)}</span>
        <b class="hud-badge" id="pgmAudRemaining">-${fmtMediaSec(remaining)}</b>
      </div>
      ${progressBar({ id: 'pgmAudProgress', title: 'Posición del audio', progress, step: 0.1, scrub: (percent) => scrub(playing, percent) })}
    </div>
  `
}

/** The same in small, for the view of texts: music from before the meeting goes on under the first song. */
export function smallAudioHud(): unknown {
  const playing = audioOnAir()
  if (!playing) return nothing
  const { player, item } = playing
  return html`
    <div class="hud-bar" id="worshipPgmAudHudBar">
      <div class="hud-row">
        ${hudButton({ id: 'wPgmAudStopBtn', text: '⏹', title: 'Apagar el audio', press: () => stopLiveProgramAudio() })}
        <span class="hud-name" title=${item.name ?? ''}>🎵 ${item.name}</span>
        <b class="hud-badge">-${fmtMediaSec(clipTimes(player, item).remaining)}</b>
      </div>
    </div>
  `
}
