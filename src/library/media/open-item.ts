import type { MediaFileEntry, MediaPlaylistEntry } from '#model/media/media-records'
import { state } from '#state/state'
import { isFileEntry } from './same-clip'

/** What is open in preview and in the clip editor: an entry of the media playlist, else an item of the bank. */
export const getCurrentlyEditedMediaObject = (): MediaPlaylistEntry | undefined =>
  state.eventVideosPlaylist[state.activeEventVideoIdx] ??
  state.videoLoopsBank.find(({ id }) => id === state.selectedMediaBankId)

/** The same, but for a carousel, which has no settings of a clip. */
export function openFile(): MediaFileEntry | undefined {
  const open = getCurrentlyEditedMediaObject()
  return open && isFileEntry(open) ? open : undefined
}
