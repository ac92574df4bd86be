/*
 * Writes down what is on air and where it stands, and puts it back after a breakdown. The clocks
 * of video and track go into the shared state, from which they are read at the next start; each
 * player is then loaded aside and takes its place only if nobody else has it. What can't be loaded
 * loses its on-air flag, and the windows and the playlist are told either way.
 */
import { readyPicture } from '#draw/pictures'
import { keepOnAir } from '#live/windows/kept-on-air'
import { chance } from '#model/basics/chance'
import type { ClipClock } from '#model/media/clip-times'
import type { OnAirMedia } from '#model/media/media-records'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { bringBackCarousel } from '../carousel/run'
import { createAudioPlayer, takeAudioPlayer } from './audio'
import { loadClip, play, releasePlayer } from './clip-player'
import { programAudio } from './program-audio'
import { emitLiveProgramAudioSync, emitLiveProgramImageSync, emitLiveProgramVideoSync } from './tell-windows'
import { takePlayer } from './video'
import { createPlayer } from './video-player'

/**
 * The moment of reading is kept beside the position, so that the time that went by since can be
 * added later.
 */
const clockOf = (player?: HTMLMediaElement | null): ClipClock | undefined =>
  player
    ? {
        currentTime: player.currentTime,
        toldAt: chance.monotonic(),
        paused: player.paused,
        speed: player.playbackRate,
      }
    : undefined

/** Keeps what plays, and where it stands. */
function keep(): void {
  state.programClocks = {
    video: clockOf(state.isEventVideoOnAir ? state.programVideoEl : undefined),
    audio: clockOf(state.isProgramAudioOnAir ? programAudio.player : undefined),
  }
  keepOnAir()
}

/** Goes on with what played when the console broke down. Cameras and files without a place on the disk are gone. */
export async function bringBackMedia(bankIsFilled: Promise<unknown>): Promise<void> {
  if (state.folderSlideshowState.active) {
    // A film that has ended by now is followed by the next announcement.
    await bankIsFilled.catch(console.error)
    bringBackCarousel()
  }
  // Read before `keep` can run, which writes empty clocks as long as no player is there.
  const { programClocks, activePgmVideoItem, activePgmAudioItem, activePgmImageItem } = state
  if (state.isEventVideoOnAir) void bringBackVideo(activePgmVideoItem ?? {}, programClocks.video)
  if (state.isProgramAudioOnAir) void bringBackAudio(activePgmAudioItem ?? {}, programClocks.audio)
  if (state.isEventImageOnAir) void bringBackImage(activePgmImageItem ?? {})
  on('playlist', keep)
  // A picture has no position, so it alone needs no writing by the second.
  setInterval(() => (state.isEventVideoOnAir || state.isProgramAudioOnAir) && keep(), 1000)
}

async function bringBackVideo(item: OnAirMedia, clock?: ClipClock): Promise<void> {
  const player = createPlayer()
  const isThere = await isLoaded(player, item, clock)
  // Something else may have taken its place by now.
  if (!state.isEventVideoOnAir || state.programVideoEl) return releasePlayer(player)
  if (isThere) takePlayer(player, item)
  else state.isEventVideoOnAir = false
  if (isThere && !clock?.paused) play(player)
  emitLiveProgramVideoSync()
  raise('playlist')
}

async function bringBackAudio(item: OnAirMedia, clock?: ClipClock): Promise<void> {
  const player = createAudioPlayer()
  const isThere = await isLoaded(player, item, clock)
  // The flag stays as it is here, since it now speaks for the track that came in between.
  if (!state.isProgramAudioOnAir || programAudio.player) return releasePlayer(player)
  if (isThere) takeAudioPlayer(player, item)
  else state.isProgramAudioOnAir = false
  // Without a clock it plays, as nothing says that it was paused.
  if (isThere && !clock?.paused) play(player)
  emitLiveProgramAudioSync()
  raise('playlist')
}

async function isLoaded(player: HTMLMediaElement, item: OnAirMedia, clock?: ClipClock): Promise<boolean> {
  try {
    // A live source has no file to load, so the caller takes its flag away.
    if (item.mediaType === 'live') return false
    await loadClip(player, item, clock)
    return true
  } catch {
    releasePlayer(player)
    return false
  }
}

async function bringBackImage({ url = '' }: OnAirMedia): Promise<void> {
  const picture = await readyPicture(url).catch(() => undefined)
  // Loading took time: a picture that was taken off or replaced meanwhile must not come back.
  if (!state.isEventImageOnAir || state.activePgmImageEl) return
  if (picture) state.activePgmImageEl = picture
  else state.isEventImageOnAir = false
  emitLiveProgramImageSync()
  raise('playlist')
}
