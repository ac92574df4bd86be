/*
 * Gathers what is on air into one record for the monitors. Each part is read afresh from the state
 * at every call, and is undefined while nothing of its kind is on air. The second console has no
 * players to ask, so there the record is made from what the hall reports.
 */
import { isLoaded } from '#draw/pictures'
import { hall } from '#live/windows/hall'
import { knownLength } from '#model/media/clip-times'
import { type ProgramTelemetry, progressOfCamera } from '#outputs/stage/what-plays'
import { programTelemetry as telemetryOfHall } from '#outputs/window/what-plays'
import { getCachedPresImage } from '#program/decks/slide-pictures'
import { state } from '#state/state'
import { programAudio } from './program-audio'
import { programSound } from './sound-way'
import { playbackOf } from './tell-windows'

function videoOnAir(): ProgramTelemetry['video'] {
  const { isEventVideoOnAir, programVideoEl: player, activePgmVideoItem: item, liveProgramVuPct } = state
  if (!isEventVideoOnAir || !player || !item) return undefined
  const isLiveStream = item.mediaType === 'live'
  // A file of unknown length has no progress to tell and is left out; a camera has no length and
  // passes.
  if (!isLiveStream && !knownLength(player.duration)) return undefined
  // Below readyState 2 there is no frame to draw, so vidEl stays undefined while name and progress
  // are told already. Muted counts as level 0, whatever was measured.
  return {
    ...(isLiveStream ? progressOfCamera : playbackOf(player, item)),
    name: item.name || (isLiveStream ? 'Cámara / NDI en VIVO' : 'Video en VIVO'),
    isLiveStream,
    vidEl: player.readyState >= 2 ? player : undefined,
    audioEnabled: !player.muted,
    vuLevel: player.muted ? 0 : liveProgramVuPct,
  }
}

function audioOnAir(): ProgramTelemetry['audio'] {
  const { isProgramAudioOnAir, activePgmAudioItem: item } = state
  const { player } = programAudio
  // Audio too is told only once its length is known.
  if (!isProgramAudioOnAir || !item || !player || !knownLength(player.duration)) return undefined
  return { ...playbackOf(player, item), name: item.name || 'Audio', vuLevel: programSound.level(player) }
}

function imageOnAir(): ProgramTelemetry['image'] {
  const { isEventImageOnAir, activePgmImageItem: item, activePgmImageEl: image } = state
  if (!isEventImageOnAir || !item || !image) return undefined
  // Name and settings come at once; only the picture waits until it has loaded.
  return { name: item.name || 'Imagen en VIVO', imgEl: isLoaded(image) ? image : undefined, cfg: item }
}

function deckOnAir(): ProgramTelemetry['presentation'] {
  const { active, closing, title, slideIdx, totalSlides, notes, curSlideUrl, nextSlideUrl } =
    state.livePresentationState
  // A deck that is closing counts as gone, though it is still active.
  if (!active || closing) return undefined
  // A total of 0 is told as 1.
  return {
    title: title || 'Presentación',
    slideIdx,
    totalSlides: Math.max(1, totalSlides),
    notes,
    curImg: getCachedPresImage(curSlideUrl),
    nextImg: getCachedPresImage(nextSlideUrl),
  }
}

/** What plays on the program, for this console's monitors of the platform's displays. */
export const programTelemetry = (): ProgramTelemetry =>
  state.IS_COMPANION_CONTROL_WIN
    ? telemetryOfHall(hall.media)
    : { video: videoOnAir(), audio: audioOnAir(), image: imageOnAir(), presentation: deckOnAir() }
