import { isFileEntry } from '#library/media/same-clip'
import type { MediaFileEntry, MediaPlaylistEntry, OnAirMedia } from '#model/media-records'
import { post } from '../live-sync'
import { holds, loadClip, releasePlayer } from './clip-player'
import { typeOf } from './is-on-air'
import { onAirRecord } from './on-air-record'
import { createPlayer } from './video-player'

/** Milliseconds: a double click that opens a video also launches it, and needs the machine for that. */
const DELAY = 600

/** Stands ready with the video that will probably be launched next. */
let ready: HTMLVideoElement | undefined
let starting: ReturnType<typeof setTimeout> | undefined

async function load(entry: Readonly<MediaFileEntry>): Promise<void> {
  if (ready && holds(ready, entry)) return
  const player = createPlayer()
  try {
    await loadClip(player, onAirRecord(entry))
  } catch {
    // Whoever launches it is told.
    releasePlayer(player)
    return
  }
  if (ready) releasePlayer(ready)
  ready = player
}

/** Loads a video here and in the windows before it is launched: what loads only then comes late, and holds up what is on air. */
export function loadVideoAhead(entry: Readonly<MediaPlaylistEntry> | undefined): void {
  if (!entry || !isFileEntry(entry) || typeOf(entry) !== 'video') return
  post({ type: 'VIDEO_AHEAD', url: entry.url, trimIn: entry.trimIn ?? 0 })
  clearTimeout(starting)
  starting = setTimeout(load, DELAY, entry)
}

/** The player that has loaded this video, if there is one. */
export function takeVideoAhead(item: Readonly<OnAirMedia>): HTMLVideoElement | undefined {
  clearTimeout(starting)
  if (!ready || !holds(ready, item)) return undefined
  const player = ready
  ready = undefined
  return player
}
