/*
 * Tells the windows what plays on program, with one message each for video, sound and picture.
 * Each is built afresh from the state and the player, and says "not active" where there is nothing
 * to show. Nothing is remembered between calls, so they can be repeated at any time, as the still
 * frames do for a camera.
 */
import { post } from '#live/windows/live-sync'
import { or } from '#model/basics/arithmetic'
import { chance } from '#model/basics/chance'
import type { MediaPlacement, Playback } from '#model/desk/messages'
import { clipTimes } from '#model/media/clip-times'
import type { OnAirMedia } from '#model/media/media-records'
import { state } from '#state/state'
import { programAudio } from './program-audio'
import { programSound } from './sound-way'

const placementOf = (item: Readonly<OnAirMedia>): MediaPlacement => ({
  scale: or(item.scale, 1),
  scaleX: or(item.scaleX, 1),
  scaleY: or(item.scaleY, 1),
  rot: item.rot ?? 0,
  posX: item.posX ?? 0,
  posY: item.posY ?? 0,
  fitMode: item.fitMode || 'contain',
  isAnnouncement: item.isAnnouncement,
})

/**
 * Leaves out visualEnabled and vuLevel, because video and sound fill them differently: a missing
 * visualEnabled means true for a video and false for a sound.
 */
export function playbackOf(
  player: HTMLMediaElement,
  item: Readonly<OnAirMedia>,
): Omit<Playback, 'visualEnabled' | 'vuLevel'> {
  const { elapsed, length, remaining, progress } = clipTimes(player, item)
  return {
    elapsedSec: elapsed,
    effectiveDur: length,
    remSec: remaining,
    progressPct: progress,
    paused: player.paused,
    loopItem: Boolean(item.loopItem),
  }
}

/**
 * A stream has no end and its duration is Infinity, so these take the place of the player's
 * numbers. They must be spread last in the message to win over them.
 */
const ofCamera = {
  isLiveStream: true,
  currentTime: 0,
  duration: 0,
  effectiveDur: 0,
  elapsedSec: 0,
  remSec: 0,
  progressPct: 0,
  paused: false,
  loopItem: false,
  speed: 1,
}

/** Tells the windows what the program video does now, or that there is none. */
export function emitLiveProgramVideoSync(): void {
  const { isEventVideoOnAir, activePgmVideoItem: item, programVideoEl: player } = state
  // After a crash it is on its way back: windows would take away what they show of it.
  if (isEventVideoOnAir && !player) return
  const isCamera = item?.mediaType === 'live'
  // The duration is NaN until the file's metadata is there, and NaN > 0 is false, so a file that
  // is not ready is told as not active. A camera is let through without a duration.
  if (!isEventVideoOnAir || !item || !player || !(isCamera || player.duration > 0)) {
    post({ type: 'VIDEO_SYNC', active: false })
    return
  }
  // currentTime and toldAt are read together, so the position belongs to a known moment.
  // launchedAt decides between two consoles: the other one keeps its own video unless this was
  // launched later, so the 0 for a missing time never displaces one.
  post({
    type: 'VIDEO_SYNC',
    active: true,
    name: item.name || (isCamera ? 'Señal en Vivo' : 'Video'),
    url: item.url ?? '',
    currentTime: player.currentTime,
    toldAt: chance.monotonic(),
    launchedAt: item.launchedAt ?? 0,
    duration: player.duration,
    ...playbackOf(player, item),
    audioEnabled: !player.muted,
    speed: or(item.speed, 1),
    ...placementOf(item),
    visualEnabled: item.visualEnabled !== false,
    vuLevel: state.liveProgramVuPct,
    ...(isCamera ? ofCamera : {}),
  })
}

export function emitLiveProgramAudioSync(): void {
  const { isProgramAudioOnAir, activePgmAudioItem: item } = state
  const { player } = programAudio
  // Unlike the video, a sound without its player is told as not active.
  if (!isProgramAudioOnAir || !item || !player || !(player.duration > 0)) {
    post({ type: 'AUDIO_SYNC', active: false })
    return
  }
  post({
    type: 'AUDIO_SYNC',
    active: true,
    name: item.name || 'Audio',
    url: item.url ?? '',
    ...playbackOf(player, item),
    visualEnabled: Boolean(item.visualEnabled),
    vuLevel: programSound.level(player),
  })
}

export function emitLiveProgramImageSync(): void {
  const { isEventImageOnAir, activePgmImageItem: item } = state
  // isSeeThrough matters to the other console as well: a loose picture counts there as taking the
  // hall, a pinned one alone does not.
  post(
    isEventImageOnAir && item
      ? {
          type: 'IMAGE_SYNC',
          active: true,
          url: item.url ?? '',
          name: item.name || 'Imagen',
          isSeeThrough: Boolean(item.pinAsOverlay),
          ...placementOf(item),
        }
      : { type: 'IMAGE_SYNC', active: false },
  )
}
