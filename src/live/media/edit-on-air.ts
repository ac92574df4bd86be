import { ownSettings } from '#library/media/clip-settings'
import type { OnAirMedia } from '#model/media-records'
import { state } from '#state/state'
import { applySettings } from './clip-player'
import { programAudio } from './program-audio'
import { emitLiveProgramAudioSync, emitLiveProgramImageSync, emitLiveProgramVideoSync } from './tell-windows'

/** Gives the clip on air the settings of its record; another one stays as it is. */
export function editMediaOnAir(clip: Readonly<OnAirMedia>): void {
  const { activePgmVideoItem: video, activePgmImageItem: image, activePgmAudioItem: audio } = state
  if (video && state.isEventVideoOnAir && video.url === clip.url) {
    state.activePgmVideoItem = { ...video, ...ownSettings(clip) }
    if (state.programVideoEl) applySettings(state.programVideoEl, state.activePgmVideoItem)
    emitLiveProgramVideoSync()
  }
  if (image && state.isEventImageOnAir && image.url === clip.url) {
    state.activePgmImageItem = { ...image, ...ownSettings(clip) }
    emitLiveProgramImageSync()
  }
  if (audio && state.isProgramAudioOnAir && audio.url === clip.url) {
    state.activePgmAudioItem = { ...audio, ...ownSettings(clip) }
    if (programAudio.player) applySettings(programAudio.player, state.activePgmAudioItem)
    emitLiveProgramAudioSync()
  }
}

/** How loud the video and the track on air are, whichever they are. */
export function setMediaVolumeOnAir(volume: number): void {
  if (state.isEventVideoOnAir && state.programVideoEl) state.programVideoEl.volume = volume
  if (state.isProgramAudioOnAir && programAudio.player) programAudio.player.volume = volume
}
