import { isMediaAssetOffline } from '#library/media/offline'
import { getCurrentlyEditedMediaObject } from '#library/media/open-item'
import { findMovedFile } from '#library/media/running-order-files'
import { findClip } from '#library/media/same-clip'
import { isByItself, laterAsNow } from '#live/switcher/off-air'
import { isPressedAlready, isPressedThere, laterFromThere, refusal } from '#live/switcher/press-together'
import { clearLiveImage } from '#live/switcher/stop-media'
import type { MediaFileEntry, MediaPlaylistEntry } from '#model/media/media-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { launchAudio, stopLiveProgramAudio } from './audio'
import { launchImage } from './image'
import { isMediaOnAir, typeOf } from './is-on-air'
import { isMediaOnItsWay, keepsItsPlace, noteOnItsWay } from './on-its-way'
import { launchVideo, stopLiveProgramVideo } from './video'

const NOTHING_CHOSEN = 'Seleccioná primero un loop, video, imagen o audio.'

const offlineText = (name: string) =>
  `⚠️ "${name}" está fuera de línea o fue eliminado de Media. Volvé a importar el archivo para poder enviarlo a Program.`

/** To import a damaged file again helps nobody. */
const failureText = (item: Readonly<MediaFileEntry>) =>
  findClip(state.videoLoopsBank, item)?.isUnreadable
    ? `⚠️ "${item.name}" no se puede abrir: está dañado, en otro formato o ya no está en su carpeta.`
    : offlineText(item.name)

export const findMedia = (id: string): MediaPlaylistEntry | undefined => {
  const carousel = state.savedCarousels.find((saved) => saved.id === id)
  return (
    state.videoLoopsBank.find((item) => item.id === id) ??
    state.eventVideosPlaylist.find((entry) => entry.id === id) ??
    (carousel && { ...carousel, carouselId: id, mediaType: 'carousel' })
  )
}

/**
 * Puts a media object on program. One that is there already goes off unless `forceTurnOn`, or stays in place of what still loads.
 * Answers whether it went on air, once it is seen or heard there.
 */
export async function launchMediaObjectToLive(
  object: MediaPlaylistEntry | string | undefined,
  forceTurnOn = false,
): Promise<boolean> {
  const item = typeof object === 'string' ? findMedia(object) : object
  // The first moment of an end action alone knows that nobody has pressed. Behind a broken announcement comes the next.
  const isQuiet = isByItself() || (item && 'isAnnouncement' in item)
  const tell = isQuiet ? showStatusHint : refusal()
  if (!item) {
    tell(NOTHING_CHOSEN)
    return false
  }
  if (isMediaAssetOffline(item)) {
    tell(offlineText(item.name))
    return false
  }
  if (!forceTurnOn && isPressedAlready(`launch ${item.name}`)) return false
  if (!forceTurnOn && isMediaOnAir(item)) {
    if (!keepsItsPlace(item)) takeOff(item)
    return false
  }
  if (item.mediaType === 'carousel') {
    actions.startSavedCarouselLive?.(item.carouselId, { ...item, loop: item.loopItem })
    raise('playlist')
    return state.folderSlideshowState.active
  }
  const launchAgain = laterAsNow(laterFromThere(launchMediaObjectToLive))
  // A hand that goes on clicking must not start it anew.
  if (isMediaOnItsWay(item)) return false
  try {
    const file = { ...item, mediaType: typeOf(item) as MediaFileEntry['mediaType'] }
    const launching = launchFile(file)
    noteOnItsWay(file, launching)
    return await launching
  } catch (error) {
    const moved = findMovedFile(item)
    if (moved) return launchAgain(moved, forceTurnOn)
    console.warn(`${item.name} can't be played:`, error)
    tell(failureText(item))
    return false
  }
}

function launchFile(item: MediaFileEntry): Promise<boolean> {
  if (item.mediaType === 'image') return launchImage(item)
  if (!isPressedThere()) actions.pauseMediaPreview?.()
  return item.mediaType === 'audio' ? launchAudio(item) : launchVideo(item)
}

function takeOff(item: MediaPlaylistEntry): void {
  const type = typeOf(item)
  if (type === 'carousel') actions.stopFolderSlideshow?.()
  else if (type === 'audio') stopLiveProgramAudio()
  else if (type === 'image') clearLiveImage()
  else stopLiveProgramVideo()
}

/** For the button beside the preview: what is open goes on air or off. With nothing open, what is on air goes off. */
export function sendOpenMediaToAir(): void {
  const open = getCurrentlyEditedMediaObject()
  if (open) void actions.launchMediaObjectToLive?.(open)
  else if (state.isEventVideoOnAir) actions.stopLiveProgramVideo?.()
  else if (state.isEventImageOnAir) actions.clearLiveImage?.()
  else actions.showAlert?.(NOTHING_CHOSEN)
}
