import type { MediaClipSettings } from '#model/media/media-records'
import { state } from '#state/state'
import { applySettings } from './clip-player'
import { programAudio } from './program-audio'
import { emitLiveProgramAudioSync, emitLiveProgramImageSync, emitLiveProgramVideoSync } from './tell-windows'

/** Gives the clip on air what was changed of it. All else stays as it is there: a track may have muted it. */
export function editMediaOnAir(url: string, changes: Partial<MediaClipSettings>): void {
  const { activePgmVideoItem: video, activePgmImageItem: image, activePgmAudioItem: audio } = state
  if (video && state.isEventVideoOnAir && video.url === url) {
    state.activePgmVideoItem = { ...video, ...changes }
    if (state.programVideoEl) applySettings(state.programVideoEl, state.activePgmVideoItem)
    emitLiveProgramVideoSync()
  }
  if (image && state.isEventImageOnAir && image.url === url) {
    state.activePgmImageItem = { ...image, ...changes }
    emitLiveProgramImageSync()
  }
  if (audio && state.isProgramAudioOnAir && audio.url === url) {
    state.activePgmAudioItem = { ...audio, ...changes }
    if (programAudio.player) applySettings(programAudio.player, state.activePgmAudioItem)
    emitLiveProgramAudioSync()
  }
}

/** How loud the video and the track on air are, whichever they are. */
export function setMediaVolumeOnAir(volume: number): void {
  if (state.isEventVideoOnAir && state.programVideoEl) {
    state.activePgmVideoItem = { ...state.activePgmVideoItem, volume }
    state.programVideoEl.volume = volume
  }
  if (state.isProgramAudioOnAir && programAudio.player) {
    state.activePgmAudioItem = { ...state.activePgmAudioItem, volume }
    programAudio.player.volume = volume
  }
}
