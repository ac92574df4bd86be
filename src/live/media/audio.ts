/*
 * Puts a single audio track on air, over whatever the screen shows, and takes it off again. A
 * launch loads its own player first and only then replaces programAudio.player, so the old track
 * sounds until the new one is ready. State and programAudio change together in takeAudioPlayer and
 * takeOff, and the windows are told after that.
 */
import { patient } from '#draw/patient-player'
import { goesOnAir, staysFor } from '#live/switcher/off-air'
import type { OnAirMedia } from '#model/media/media-records'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import { type Press, pressedByNobody, pressedHere } from '#state/press'
import { state } from '#state/state'
import { fadeSound, isAtOut, loadClip, play, releasePlayer, restart, usedPlayer } from './clip-player'
import { isToCome } from './on-its-way'
import { programAudio } from './program-audio'
import { emitLiveProgramAudioSync } from './tell-windows'

/** Milliseconds in which a track fades out. */
const FADE = 450

let callOffFade = () => {}

/** Sound over whatever is on screen. Answers whether it went on air. */
export async function launchAudio(press: Press, launched: Readonly<OnAirMedia>): Promise<boolean> {
  const item = { ...launched, audioEnabled: true, visualEnabled: launched.visualEnabled === true }
  const player = createAudioPlayer()
  let isThere = false
  try {
    isThere = await isToCome(press, item, loadClip(player, item))
  } finally {
    // Also reached when loading throws: isThere is still false then, so the player is let go and
    // the error goes on to the caller.
    if (!isThere) releasePlayer(player)
  }
  if (!isThere) return false
  takeAudioPlayer(player, item)
  play(player)
  emitLiveProgramAudioSync()
  goesOnAir(press, 'audio')
  raise('playlist')
  emitInternalEventForAutomation('on_audio_start', { name: item.name, id: item.id })
  return true
}

export const createAudioPlayer = (): HTMLAudioElement => usedPlayer('audio') ?? newPlayer()

function newPlayer(): HTMLAudioElement {
  const player = patient(document.createElement('audio'))
  // Asked at each event, so a player that still loads or has been replaced can't end the track on
  // air.
  const whileOnAir = (act: () => void) => () => programAudio.player === player && state.isProgramAudioOnAir && act()
  player.addEventListener('timeupdate', whileOnAir(emitLiveProgramAudioSync))
  player.addEventListener('ended', whileOnAir(audioHasEnded))
  player.addEventListener('error', whileOnAir(audioHasEnded))
  return player
}

export function takeAudioPlayer(player: HTMLAudioElement, item: OnAirMedia): void {
  // A fade of the old track would otherwise run on and call takeOff, which would end the new one.
  callOffFade()
  if (programAudio.player) releasePlayer(programAudio.player)
  programAudio.player = player
  Object.assign(state, { activePgmAudioItem: item, isProgramAudioOnAir: true })
}

function audioHasEnded(): void {
  const { activePgmAudioItem: item } = state
  const { player } = programAudio
  // A loop that has failed isn't started again; it goes off air like a track that is over.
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
  // With an Out mark at 100 seconds and normal speed, this comes from about 99.92 seconds on.
  if (item.loopItem) restart(player, item)
  else stopLiveProgramAudio(false, pressedByNobody())
}

function takeOff(): void {
  // A track may end by itself while it fades; the timer would then take off whatever plays next.
  callOffFade()
  Object.assign(state, { isProgramAudioOnAir: false, activePgmAudioItem: null })
  if (programAudio.player) releasePlayer(programAudio.player)
  programAudio.player = undefined
  emitLiveProgramAudioSync()
  raise('playlist')
}

/** It stays on air until it has faded out. */
export function stopLiveProgramAudio(withFade = true, press = pressedHere()): void {
  goesOnAir(press, 'endOfAudio')
  const { player } = programAudio
  if (!player || !state.isProgramAudioOnAir || staysFor(press, 'audio')) return
  callOffFade()
  // From volume 0.8, about 0.4 is left after 225 milliseconds. A second stop during the fade
  // begins a new one from the volume reached.
  if (withFade) callOffFade = fadeSound(player, FADE, takeOff)
  else takeOff()
}
