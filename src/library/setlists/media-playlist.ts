import { openFile } from '#library/media/open-item'
import { newId } from '#model/basics/chance'
import { movedBy, movedTo } from '#model/basics/lists'
import type { MediaClipSettings, MediaFileEntry, MediaPlaylistEntry } from '#model/media/media-records'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { setKeepingSelection, setMediaPlaylist } from './playlists'
import { addMasterEventItem } from './setlists'

const mediaSigns = { carousel: '📢', live: '📹', audio: '🎵', image: '🖼', video: '🎬' } as const

export const signOfMedia = ({ mediaType }: Readonly<Pick<MediaPlaylistEntry, 'mediaType'>>): string =>
  mediaSigns[mediaType ?? 'video']

/** Puts a copy of a clip at the end of the media playlist; answers it. */
function addToPlaylist(clip: Readonly<MediaFileEntry>, settings: Partial<MediaClipSettings> = {}): MediaFileEntry {
  const entry: MediaFileEntry = {
    ...clip,
    ...settings,
    id: newId('evv'),
    liveRefId: clip.liveRefId ?? clip.id,
    videoEl: null,
  }
  setMediaPlaylist([...state.eventVideosPlaylist, entry], state.activeEventVideoIdx)
  return entry
}

/** Puts a clip into the media playlist and into the setlist. */
export function addToBothLists(clip: Readonly<MediaFileEntry>, settings?: Partial<MediaClipSettings>): void {
  const entry = addToPlaylist(clip, settings)
  addMasterEventItem({ kind: 'video', name: `${signOfMedia(entry)} ${entry.name}`, videoData: entry })
  // A picked file is known to this run of the program alone.
  if (window.morvaneDesktop && entry.url?.startsWith('blob:')) {
    showStatusHint(`⚠️ "${entry.name}" falta cuando vuelvas a abrir el programa: importá antes su 📁 carpeta.`)
  }
}

/** Adds what is open in preview, with the settings that it has there, and goes on editing the copy. Answers whether something was open. */
export function pushCurrentMediaToPlaylist(): boolean {
  const open = openFile()
  if (!open) return false
  addToBothLists(open, state.mediaPvwTransform)
  state.selectedMediaBankId = ''
  setMediaPlaylist(state.eventVideosPlaylist, state.eventVideosPlaylist.length - 1)
  return true
}

export const moveEventVideoPlaylistItem = (id: string, targetId?: string): void =>
  setKeepingSelection(movedTo(state.eventVideosPlaylist, id, targetId))

export const stepPlaylistEntry = (id: string, by: -1 | 1): void =>
  setKeepingSelection(movedBy(state.eventVideosPlaylist, id, by))

export const removeFromPlaylist = (id: string): void =>
  setKeepingSelection(state.eventVideosPlaylist.filter((entry) => entry.id !== id))
