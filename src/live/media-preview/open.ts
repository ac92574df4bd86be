import { loadPictureAhead } from '#draw/pictures'
import { settingsOf } from '#library/media/clip-settings'
import { deleteOpenItem } from '#library/media/delete-item'
import { captureOf } from '#library/media/offline'
import { getCurrentlyEditedMediaObject } from '#library/media/open-item'
import { findMovedFile } from '#library/media/running-order-files'
import { isFileEntry } from '#library/media/same-clip'
import { removeFromPlaylist } from '#library/setlists/media-playlist'
import { newestOnly } from '#model/basics/newest'
import type { MediaBankItem, MediaFileEntry } from '#model/media/media-records'
import { actions } from '#state/actions'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { showContext } from '#state/views'
import { tellPictureAhead } from '../media/picture-ahead'
import { applyTransformToPreviewVideoEl, loadFile, play, previewPlayer, showCamera } from './player'
import { notePreparedBefore } from './prepared-last'

let isDeleted = false

/** Whether what was open last has been deleted. */
export const isOpenDeleted = (): boolean => isDeleted

/** Whatever opens or leaves next calls off the picture that still loads. */
const openNext = newestOnly()

async function showPicture({ url }: MediaFileEntry, isOpen: () => boolean): Promise<void> {
  // One without an address counts as broken.
  const image = await loadPictureAhead(url).catch(() => new Image())
  if (!isOpen()) return
  state.previewImageEl = image
  tellPictureAhead(url, image)
  raise('clip')
}

function open(item: MediaFileEntry, autoPlay: boolean): void {
  isDeleted = false
  notePreparedBefore()
  previewPlayer.pause()
  const isOpen = openNext()
  state.previewImageEl = null
  state.mediaPvwTransform = settingsOf(item)
  applyTransformToPreviewVideoEl()
  showCamera(item.mediaType === 'live' ? (captureOf(item) ?? null) : null)
  loadFile(item.mediaType === 'image' || item.mediaType === 'live' ? '' : item.url)
  actions.loadVideoAhead?.(item)
  if (item.mediaType === 'image') void showPicture(item, isOpen)
  else if (autoPlay) play()
  if (state.homeRightCtxMode !== 'media') showContext('media')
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

/** A setlist of last year may name a file that has another place by now. */
function openMovedFile(): void {
  const entry = state.eventVideosPlaylist[state.activeEventVideoIdx]
  if (entry && isFileEntry(entry) && findMovedFile(entry)) loadEventVideoByIndex(state.activeEventVideoIdx)
}
previewPlayer.addEventListener('error', openMovedFile)

/** Deletes what is open: from the media playlist, else from the bank. */
export function deleteOpenMedia(): void {
  const entry = state.eventVideosPlaylist[state.activeEventVideoIdx]
  const item = state.videoLoopsBank.find(({ id }) => id === state.selectedMediaBankId)
  if (entry) removeFromPlaylist(entry.id)
  else if (item) deleteOpenItem(item)
  isDeleted = Boolean(entry ?? item)
  state.activeEventVideoIdx = -1
  raise('clip', 'playlist')
}

/** What has left the bank or the playlist must not play on unseen. */
function emptyWhenGone(): void {
  if (getCurrentlyEditedMediaObject()) return
  openNext()
  state.previewImageEl = null
  showCamera(null)
  loadFile('')
}
on('clip', emptyWhenGone)
