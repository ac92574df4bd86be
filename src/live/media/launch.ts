import { isMediaAssetOffline } from '#library/media/offline'
import { getCurrentlyEditedMediaObject } from '#library/media/open-item'
import { findMovedFile } from '#library/media/running-order-files'
import { findClip, isFileEntry, placeOf } from '#library/media/same-clip'
import { goesOnAir, type OnAir } from '#live/switcher/off-air'
import { isPressedAlready } from '#live/switcher/press-together'
import type { MediaFileEntry, MediaPlaylistEntry, OnAirMedia } from '#model/media/media-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { launchAudio, stopLiveProgramAudio } from './audio'
import { launchImage, stopLiveImage } from './image'
import { isMediaOnAir, typeOf } from './is-on-air'
import { onAirRecord } from './on-air-record'
import { comingFor, isMediaOnItsWay, kindOf, noteOnItsWay } from './on-its-way'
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
  press: Press,
  object: MediaPlaylistEntry | string | undefined,
  forceTurnOn = false,
): Promise<boolean> {
  const item = typeof object === 'string' ? findMedia(object) : object
  // Behind a broken announcement comes the next.
  const refuse = item && 'isAnnouncement' in item ? showStatusHint : press.refuse
  if (!item) {
    refuse(NOTHING_CHOSEN)
    return false
  }
  if (isMediaAssetOffline(item)) {
    refuse(offlineText(item.name))
    return false
  }
  if (!forceTurnOn && isPressedAlready(press, `launch ${item.mediaType === 'carousel' ? item.id : placeOf(item)}`))
    return false
  if (!forceTurnOn && isMediaOnAir(item)) {
    const onAir = kindAsShown(item)
    // As if what loads had taken its place already, and this press brought it back.
    if (comingFor(onAir)) goesOnAir(press, onAir)
    else takeOff(press, item)
    raise('onItsWay')
    return false
  }
  if (item.mediaType === 'carousel') {
    actions.startSavedCarouselLive?.(press, item.carouselId, { ...item, loop: item.loopItem })
    raise('playlist')
    return state.folderSlideshowState.active
  }
  // A hand that goes on clicking must not start it anew.
  if (isMediaOnItsWay(item)) return false
  try {
    const file = onAirRecord(press, { ...item, mediaType: typeOf(item) as MediaFileEntry['mediaType'] })
    const launching = launchFile(press, file)
    noteOnItsWay(press, file, launching)
    return await launching
  } catch (error) {
    const moved = findMovedFile(item)
    if (moved) return launchMediaObjectToLive(press, moved, forceTurnOn)
    console.warn(`${item.name} can't be played:`, error)
    refuse(failureText(item))
    return false
  }
}

function launchFile(press: Press, item: OnAirMedia): Promise<boolean> {
  if (item.mediaType === 'image') return launchImage(press, item)
  if (press.by !== 'second console') actions.pauseMediaPreview?.()
  return item.mediaType === 'audio' ? launchAudio(press, item) : launchVideo(press, item)
}

/** Its settings may have been changed since. */
function kindAsShown(item: MediaPlaylistEntry): OnAir {
  const { activePgmImageItem, activePgmVideoItem } = state
  const shown = [activePgmImageItem, activePgmVideoItem].find((each) => isFileEntry(item) && each?.url === item.url)
  return kindOf(shown ?? item)
}

function takeOff(press: Press, item: MediaPlaylistEntry): void {
  const type = typeOf(item)
  if (type === 'carousel') actions.stopFolderSlideshow?.(press)
  else if (type === 'audio') stopLiveProgramAudio(true, press)
  else if (type === 'image') stopLiveImage(press)
  else stopLiveProgramVideo(press)
}

/** For the button beside the preview: what is open goes on air or off. With nothing open, what is on air goes off. */
export function sendOpenMediaToAir(press: Press): void {
  const open = getCurrentlyEditedMediaObject()
  if (open) void actions.launchMediaObjectToLive?.(press, open)
  else if (state.isEventVideoOnAir) actions.stopLiveProgramVideo?.(press)
  else if (state.isEventImageOnAir) actions.clearLiveImage?.()
  else press.refuse(NOTHING_CHOSEN)
}
