import { seek } from '#draw/looping-video'
import { persistMediaClipSettingsEverywhere } from '#library/media/clip-settings'
import { clipTimes, knownLength } from '#model/media/clip-times'
import type { MediaClipSettings, MediaFileEntry, OnAirMedia } from '#model/media/media-records'
import { state } from '#state/state'
import { isOver, play, restart } from './clip-player'
import { editMediaOnAir } from './edit-on-air'
import { programAudio } from './program-audio'

export interface Playing {
  player: HTMLMediaElement
  item: OnAirMedia
}

export function videoOnAir(): Playing | undefined {
  const { isEventVideoOnAir, programVideoEl: player, activePgmVideoItem: item } = state
  return isEventVideoOnAir && player && item ? { player, item } : undefined
}

/** A camera can be neither stopped nor wound. */
export function videoFileOnAir(): Playing | undefined {
  const playing = videoOnAir()
  return playing?.item.mediaType === 'live' ? undefined : playing
}

export function audioOnAir(): Playing | undefined {
  const { isProgramAudioOnAir, activePgmAudioItem: item } = state
  const { player } = programAudio
  return isProgramAudioOnAir && player && item ? { player, item } : undefined
}

/** One that stands at its end begins anew: there is nothing left to play. */
export function playOrPause({ player, item }: Playing): void {
  if (!player.paused) player.pause()
  else if (isOver(player, item)) restart(player, item)
  else play(player)
}

export const restartAtIn = ({ player, item }: Playing): void => restart(player, item)

/** Goes to a part of the way from In to Out, 0 to 100. */
export function scrub({ player, item }: Playing, percent: number): void {
  if (knownLength(player.duration) === 0) return
  const { from, length } = clipTimes(player, item)
  seek(player, from + (percent / 100) * length)
}

/** The clip keeps it wherever it stands, and nothing else of how it went on air: an announcement never loops there. */
function keepSetting({ item }: Playing, changes: Partial<MediaClipSettings>): void {
  const { id, liveRefId, name, url = '', mediaType } = item
  editMediaOnAir(url, changes)
  persistMediaClipSettingsEverywhere({ id, liveRefId, name, url, mediaType, ...changes } as MediaFileEntry)
}

export const switchSound = (playing: Playing): void => keepSetting(playing, { audioEnabled: playing.player.muted })

export const switchLoop = (playing: Playing): void => keepSetting(playing, { loopItem: !playing.item.loopItem })
