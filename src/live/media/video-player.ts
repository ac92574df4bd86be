import { patient } from '#draw/patient-player'
import { state } from '#state/state'
import { usedPlayer } from './clip-player'
import { emitLiveProgramVideoSync } from './tell-windows'
import { videoHasEnded } from './video-end'

/** A player for the program. Only the one on air is heard. */
export const createPlayer = (isCamera = false): HTMLVideoElement =>
  (isCamera ? undefined : usedPlayer('video')) ?? newPlayer()

function newPlayer(): HTMLVideoElement {
  const player = Object.assign(patient(document.createElement('video')), {
    playsInline: true,
    disablePictureInPicture: true,
  })
  // One that fades out still runs: told of its time, windows would take it away at once.
  const whileOnAir = (act: () => void) => () => state.programVideoEl === player && state.isEventVideoOnAir && act()
  for (const event of ['play', 'pause', 'seeking', 'seeked', 'timeupdate']) {
    player.addEventListener(event, whileOnAir(emitLiveProgramVideoSync))
  }
  player.addEventListener('ended', whileOnAir(videoHasEnded))
  // A file that breaks off has come to its end.
  player.addEventListener('error', whileOnAir(videoHasEnded))
  return player
}
