import { stampOf } from '#draw/file-stamp'
import { isFileEntry } from '#library/media/same-clip'
import { post } from '#live/windows/live-sync'
import type { MediaFileEntry, MediaPlaylistEntry, OnAirMedia } from '#model/media/media-records'
import { pressedByNobody } from '#state/press'
import { holds, loadClip, releasePlayer } from './clip-player'
import { typeOf } from './is-on-air'
import { onAirRecord } from './on-air-record'
import { createPlayer } from './video-player'

/** Milliseconds: a double click that opens a video also launches it, and needs the machine for that. */
const DELAY = 600

/** Stands ready with the video that will probably be launched next. */
let ready: { player: HTMLVideoElement; stamp?: string } | undefined
let starting: ReturnType<typeof setTimeout> | undefined
/** Its address. Whoever opens one video after the other wants the last of them ready. */
let wanted = ''

async function load(entry: Readonly<MediaFileEntry>): Promise<void> {
  if (ready && holds(ready.player, entry)) return
  const player = createPlayer()
  const stamp = await stampOf(entry.url)
  const isLoaded = await loadClip(player, onAirRecord(pressedByNobody(), entry)).then(
    () => true,
    // Whoever launches it is told.
    () => false,
  )
  if (!isLoaded || wanted !== entry.url) {
    releasePlayer(player)
    return
  }
  if (ready) releasePlayer(ready.player)
  ready = { player, stamp }
}

/** Loads a video here and in the windows before it is launched: what loads only then comes late, and holds up what is on air. */
export function loadVideoAhead(entry: Readonly<MediaPlaylistEntry> | undefined): void {
  if (!entry || !isFileEntry(entry) || typeOf(entry) !== 'video') return
  post({ type: 'VIDEO_AHEAD', url: entry.url, trimIn: entry.trimIn ?? 0 })
  clearTimeout(starting)
  wanted = entry.url
  starting = setTimeout(load, DELAY, entry)
}

/** The player that has loaded this video, if there is one. A file that was replaced since would break off in the middle. */
export async function takeVideoAhead(item: Readonly<OnAirMedia>): Promise<HTMLVideoElement | undefined> {
  clearTimeout(starting)
  if (item.url === wanted) wanted = ''
  if (!ready || !holds(ready.player, item)) return undefined
  const { player, stamp } = ready
  ready = undefined
  const stampNow = stamp === undefined ? undefined : await stampOf(item.url)
  if (stampNow === undefined || stampNow === stamp) return player
  releasePlayer(player)
  post({ type: 'VIDEO_AHEAD', url: '', trimIn: 0 })
  return undefined
}
