import type { MediaPlaylistEntry } from '#model/media-records'
import { state } from '#state/state'

/** What is open in preview and in the clip editor: an entry of the media playlist, else an item of the bank. */
export const getCurrentlyEditedMediaObject = (): MediaPlaylistEntry | undefined =>
  state.eventVideosPlaylist[state.activeEventVideoIdx] ??
  state.videoLoopsBank.find(({ id }) => id === state.selectedMediaBankId)
