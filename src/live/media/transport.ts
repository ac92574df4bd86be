import { seek } from '#draw/looping-video'
import { clipTimes, knownLength } from '#model/clip-times'
import type { OnAirMedia } from '#model/media-records'
import { state } from '#state/state'
import { play, restart } from './clip-player'
import { programAudio } from './program-audio'

interface Playing {
  player: HTMLMediaElement
  item: OnAirMedia
}

/** The file that plays on air. A camera can be neither stopped nor wound. */
export function videoFileOnAir(): Playing | undefined {
  const { isEventVideoOnAir, programVideoEl: player, activePgmVideoItem: item } = state
  return isEventVideoOnAir && player && item && item.mediaType !== 'live' ? { player, item } : undefined
}

export function audioOnAir(): Playing | undefined {
  const { isProgramAudioOnAir, activePgmAudioItem: item } = state
  const { player } = programAudio
  return isProgramAudioOnAir && player && item ? { player, item } : undefined
}

export function playOrPause({ player }: Playing): void {
  if (player.paused) play(player)
  else player.pause()
}

export const restartAtIn = ({ player, item }: Playing): void => restart(player, item)

/** Goes to a part of the way from In to Out, 0 to 100. */
export function scrub({ player, item }: Playing, percent: number): void {
  if (knownLength(player.duration) === 0) return
  const { from, length } = clipTimes(player, item)
  seek(player, from + (percent / 100) * length)
}
