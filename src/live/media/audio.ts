import { patient } from '#draw/patient-player'
import { goesOnAir } from '#live/switcher/off-air'
import { newestOnly } from '#model/basics/newest'
import type { MediaFileEntry, OnAirMedia } from '#model/media/media-records'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { fadeSound, isAtOut, loadClip, play, releasePlayer, restart } from './clip-player'
import { onAirRecord } from './on-air-record'
import { programAudio } from './program-audio'
import { emitLiveProgramAudioSync } from './tell-windows'

/** Milliseconds in which a track fades out. */
const FADE = 450

/** After the next launch or a stop, what loads late must not sound any more. */
const launchOrStop = newestOnly()
let callOffFade = () => {}

/** The track that still loads must not come any more. */
export const callOffAudio = (): void => void launchOrStop()

/** Sound over whatever is on screen. Answers whether it went on air. */
export async function launchAudio(press: Press, source: Readonly<MediaFileEntry>): Promise<boolean> {
  const isNewest = launchOrStop()
  const item = { ...onAirRecord(press, source), audioEnabled: true }
  item.visualEnabled = item.visualEnabled === true
  const player = createAudioPlayer()
  try {
    await loadClip(player, item)
  } catch (error) {
    releasePlayer(player)
    if (isNewest()) throw error
  }
  if (!isNewest()) {
    releasePlayer(player)
    return false
  }
  takeAudioPlayer(player, item)
  play(player)
  emitLiveProgramAudioSync()
  goesOnAir(press, 'audio')
  raise('playlist')
  emitInternalEventForAutomation('on_audio_start', { name: item.name, id: item.id })
  return true
}

export function createAudioPlayer(): HTMLAudioElement {
  const player = patient(document.createElement('audio'))
  const whileOnAir = (act: () => void) => () => programAudio.player === player && state.isProgramAudioOnAir && act()
  player.addEventListener('timeupdate', whileOnAir(emitLiveProgramAudioSync))
  player.addEventListener('ended', whileOnAir(audioHasEnded))
  player.addEventListener('error', whileOnAir(audioHasEnded))
  return player
}

export function takeAudioPlayer(player: HTMLAudioElement, item: OnAirMedia): void {
  callOffFade()
  if (programAudio.player) releasePlayer(programAudio.player)
  programAudio.player = player
  Object.assign(state, { activePgmAudioItem: item, isProgramAudioOnAir: true })
}

function audioHasEnded(): void {
  const { activePgmAudioItem: item } = state
  const { player } = programAudio
  if (player && item?.loopItem && !player.error) {
    restart(player, item)
    return
  }
  takeOff()
  emitInternalEventForAutomation('on_audio_end', { name: item?.name })
}

/** The Out mark stops a track at once, or sends it back to In. */
export function stepAudio(): void {
  const { activePgmAudioItem: item, isProgramAudioOnAir } = state
  const { player } = programAudio
  if (!player || !item || !isProgramAudioOnAir || !isAtOut(player, item)) return
  if (item.loopItem) restart(player, item)
  else stopLiveProgramAudio(false)
}

function takeOff(): void {
  callOffFade()
  Object.assign(state, { isProgramAudioOnAir: false, activePgmAudioItem: null })
  if (programAudio.player) releasePlayer(programAudio.player)
  programAudio.player = undefined
  emitLiveProgramAudioSync()
  raise('playlist')
}

/** It stays on air until it has faded out. */
export function stopLiveProgramAudio(withFade = true): void {
  callOffAudio()
  const { player } = programAudio
  if (!player || !state.isProgramAudioOnAir) return
  callOffFade()
  if (withFade) callOffFade = fadeSound(player, FADE, takeOff)
  else takeOff()
}
