import { isFileEntry } from '#library/media/same-clip'
import type { MediaPlaylistEntry } from '#model/media-records'
import { post } from '../live-sync'
import { typeOf } from './is-on-air'

/** Has the windows load a film before it is launched: what loads only then comes late, and holds up what is on air. */
export function tellVideoAhead(entry: Readonly<MediaPlaylistEntry> | undefined): void {
  if (entry && isFileEntry(entry) && typeOf(entry) === 'video') {
    post({ type: 'VIDEO_AHEAD', url: entry.url, trimIn: entry.trimIn ?? 0 })
  }
}
