import { loadPicture } from '#draw/pictures'
import { settingsOf } from '#library/media/clip-settings'
import { isFileEntry } from '#library/media/same-clip'
import type { MediaBankItem, MediaFileEntry } from '#model/media-records'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { showContext } from '#state/views'
import { applyTransformToPreviewVideoEl, loadCamera, loadFile, play, previewPlayer } from './player'

const captureOf = ({ id, liveRefId }: MediaFileEntry) => state._liveMediaStreamsRegistry.get(liveRefId || id)

/** A large photo is shown once it is decoded: the monitors don't wait for it. */
async function showPicture({ url }: MediaFileEntry): Promise<void> {
  const image = loadPicture(url)
  state.previewImageEl = image
  await image.decode().catch(() => {})
  raise('clip')
}

function open(item: MediaFileEntry, autoPlay: boolean): void {
  previewPlayer.pause()
  state.previewImageEl = null
  state.mediaPvwTransform = settingsOf(item)
  const stream = item.mediaType === 'live' && captureOf(item)
  if (stream) loadCamera(stream)
  else loadFile(item.mediaType === 'image' || item.mediaType === 'live' ? '' : item.url)
  applyTransformToPreviewVideoEl()
  if (item.mediaType === 'image') void showPicture(item)
  else if (autoPlay) play()
  showContext('media')
  raise('clip', 'bank', 'playlist')
}

/** Opens an item of the bank in preview and in the clip editor. Nothing of it goes on air. */
export function openBankItem(item: MediaBankItem, autoPlay = false): void {
  state.selectedMediaBankId = item.id
  state.activeEventVideoIdx = -1
  open(item, autoPlay)
}

/** The same for an entry of the media playlist. */
export function loadEventVideoByIndex(index: number, autoPlay = false): void {
  const entry = state.eventVideosPlaylist[index]
  if (!entry || !isFileEntry(entry)) return
  state.selectedMediaBankId = ''
  state.activeEventVideoIdx = index
  open(entry, autoPlay)
}
