/*
 * Puts a video or camera on the program and takes it off again. A launch readies a player while
 * the old picture still stands, swaps it into the shared state and only then tells windows,
 * playlist and automation. A stop clears the on-air flag at once but leaves the player in the
 * state until its sound has faded. Both first call off a fade that still runs.
 */
import { goesOnAir, staysFor } from '#live/switcher/off-air'
import { fadeInTime, fadeOutTime } from '#live/switcher/switcher'
import { post } from '#live/windows/live-sync'
import { chance } from '#model/basics/chance'
import type { OnAirMedia } from '#model/media/media-records'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { fadeSound, loadClip, play, releasePlayer } from './clip-player'
import { followsByItself } from './end-action'
import { isToCome } from './on-its-way'
import { emitLiveProgramVideoSync } from './tell-windows'
import { loadVideoAhead, takeVideoAhead } from './video-ahead'
import { createPlayer } from './video-player'

let callOffFade = () => {}

/** Answers whether it went on air. Fails when it can't be played. */
export async function launchVideo(press: Press, item: Readonly<OnAirMedia>): Promise<boolean> {
  // A camera gets a new element if none was loaded ahead; a file may get a used one.
  const player = (await takeVideoAhead(item)) ?? createPlayer(item.mediaType === 'live')
  let isThere = false
  try {
    isThere = await isToCome(press, item, loadClip(player, item))
  } finally {
    // Runs also when loading throws: the player is released and the failure still reaches the
    // caller.
    if (!isThere) releasePlayer(player)
  }
  if (!isThere) return false
  putOnAir(press, player, item)
  loadVideoAhead(followsByItself())
  return true
}

function putOnAir(press: Press, player: HTMLVideoElement, item: OnAirMedia): void {
  takePlayer(player, item)
  state.transitionDuration = fadeInTime()
  play(player)
  emitLiveProgramVideoSync()
  if (item.visualEnabled !== false) goesOnAir(press, 'video')
  // The stamp is read back from the state because takePlayer sets it there.
  soundGoesOnAir(press, player, state.activePgmVideoItem?.launchedAt)
  const isCamera = item.mediaType === 'live'
  if (!isCamera) post({ type: 'LIVE_FRAME_SYNC', active: false })
  raise('playlist')
  emitInternalEventForAutomation(isCamera ? 'on_live_cam_start' : 'on_video_start', { name: item.name, id: item.id })
}

/** Only files tell whether they have sound, and only once it was decoded. */
const hasSound = (player: HTMLVideoElement & { webkitAudioDecodedByteCount?: number }): boolean =>
  player.srcObject !== null || player.webkitAudioDecodedByteCount !== 0

/** The music on air plays on under a film without sound. */
function soundGoesOnAir(press: Press, player: HTMLVideoElement, launchedAt?: number): void {
  const { isEventVideoOnAir, activePgmVideoItem } = state
  // Asked again at each timeupdate until sound was decoded. The stamp tells this launch from a
  // later one; a muted player ends the asking.
  if (!isEventVideoOnAir || activePgmVideoItem?.launchedAt !== launchedAt || player.muted) return
  if (hasSound(player)) goesOnAir(press, 'soundOfVideo')
  else player.addEventListener('timeupdate', () => soundGoesOnAir(press, player, launchedAt), { once: true })
}

/** The player takes the place of the one before, which showed its picture until now. */
export function takePlayer(player: HTMLVideoElement, item: OnAirMedia): void {
  // Must come before the swap: the end of an old fade sets programVideoEl to null and would drop
  // the new player.
  callOffFade()
  const before = state.programVideoEl
  Object.assign(state, {
    programVideoEl: player,
    activePgmVideoItem: { launchedAt: chance.monotonic(), ...item },
    isEventVideoOnAir: true,
    isEventVideoFadingOut: false,
  })
  if (before) releasePlayer(before)
}

/** Takes the program video off the air; picture and sound fade together. */
export function stopLiveProgramVideo(press: Press, withFade = true): void {
  goesOnAir(press, 'endOfVideo')
  const { programVideoEl: player, isEventVideoOnAir, isEventVideoFadingOut } = state
  if (staysFor(press, 'video')) return
  // A second press must not make the fade longer.
  if (!player || !(isEventVideoOnAir || (isEventVideoFadingOut && !withFade))) return
  // A cut during a fade gets here too; without this the fade's end would let go a second time.
  callOffFade()
  const fadeOutMs = withFade ? fadeOutTime() : 0
  // From here on the player's own listeners do nothing, so a file that ends during the fade starts
  // no end action.
  state.isEventVideoOnAir = false
  state.isEventVideoFadingOut = fadeOutMs > 0
  post({ type: 'VIDEO_SYNC', active: false, fadeOutMs })
  post({ type: 'LIVE_FRAME_SYNC', active: false })
  raise('playlist')
  if (fadeOutMs === 0) {
    state.eventVideoAlpha = 0
    letGo(player)
    return
  }
  state.transitionDuration = fadeOutMs
  callOffFade = fadeSound(player, fadeOutMs, () => {
    state.isEventVideoFadingOut = false
    letGo(player)
  })
}

/**
 * The state forgets the player first, so that nobody finds a released one there.
 */
function letGo(player: HTMLVideoElement): void {
  state.programVideoEl = null
  releasePlayer(player)
}
