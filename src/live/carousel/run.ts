import { goesOnAir, isCalledOff, staysFor } from '#live/switcher/off-air'
import { broadcastState } from '#live/windows/live-sync'
import { shortened } from '#model/basics/shortened'
import type { CarouselProfile, MediaBankItem } from '#model/media/media-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { type Press, pressedByNobody } from '#state/press'
import { state } from '#state/state'
import { comingFor } from '../media/on-its-way'
import { onVideoEnd } from '../media/video-end'
import { executeCarouselEndAction } from './end-action'
import {
  buildSlideshowQueue,
  carouselAtStart,
  findCarousel,
  getActiveCarouselProfile,
  syncFolderSlideshowFromProfile,
} from './profiles'
import { beginTotalTime, endTotalTime, watchTotalTime } from './total-time'
import { captureCarouselOutgoingFrameSnapshot } from './transition'

/** The media of this pass, in their order. */
let queue: readonly MediaBankItem[] = []
/** One step waits for one thing only. */
let waitsForVideo = false
let pictureTimer = 0

onVideoEnd({
  follow() {
    if (waitsForVideo && state.folderSlideshowState.active) next()
  },
  hasNext() {
    const { active, currentIndex, loop, endAction = 'back_to_preset' } = state.folderSlideshowState
    const isLast = loop === false && currentIndex >= queue.length - 1
    return waitsForVideo && active && !(isLast && (endAction === 'back_to_preset' || endAction === 'hold_last'))
  },
})

function playInTurn(items: readonly MediaBankItem[]): void {
  queue = items
  state.carouselRun = { ...state.carouselRun, addresses: items.map(({ url }) => url) }
}

function stopWaiting(): void {
  clearTimeout(pictureTimer)
  waitsForVideo = false
}

/** What stands on air of how many, for the operator. */
export const carouselPlace = (): string => {
  const { active, currentIndex } = state.folderSlideshowState
  const { addresses } = state.carouselRun
  const item = state.videoLoopsBank.find(({ url }) => url === addresses[currentIndex])
  return active && item ? `${currentIndex + 1}/${addresses.length} · ${shortened(item.name, 18)}` : ''
}

/** Starts a saved carousel, or one that only a stored copy still knows. */
export function startSavedCarouselLive(press: Press, id: string, copy?: Readonly<CarouselProfile>): void {
  if (isCalledOff(press, 'carousel')) return
  const carousel = findCarousel(id) ?? (copy ? { ...carouselAtStart(), ...copy, id } : getActiveCarouselProfile())
  const items = buildSlideshowQueue(carousel)
  if (items.length === 0) {
    press.refuse(`La carpeta "${carousel.folder || 'Todas'}" de este carrusel no tiene imágenes ni videos cargados.`)
    return
  }
  stopWaiting()
  if (findCarousel(carousel.id)) state.activeCarouselId = carousel.id
  syncFolderSlideshowFromProfile(carousel)
  state.folderSlideshowState = { ...state.folderSlideshowState, active: true, currentIndex: 0 }
  playInTurn(items)
  beginTotalTime(carousel, timeIsOver)
  broadcastState()
  raise('carousel', 'playlist', 'setlists')
  play(press, true)
}

/** Nobody has pressed what follows now, also where the last step was made by hand. */
function end(): void {
  const press = pressedByNobody()
  const carousel = state.folderSlideshowState
  stopFolderSlideshow(press, true)
  executeCarouselEndAction(press, carousel)
}

/** Asked again until it has ended: what the operator has launched comes first, and takes its place. */
function timeIsOver(): void {
  if (!comingFor('carousel')) end()
}

function next(): void {
  // The last one stays until the clip is there that the operator has launched.
  if (comingFor('carousel')) {
    pictureTimer = window.setTimeout(next, 100)
    return
  }
  setIndex(state.folderSlideshowState.currentIndex + 1)
  playSlideshowStep(pressedByNobody())
}

function setIndex(currentIndex: number): void {
  state.folderSlideshowState = { ...state.folderSlideshowState, currentIndex }
}

/** Shows what comes now; behind the last one it begins anew or ends. */
function playSlideshowStep(press: Press): void {
  const { folder = 'Todas', orderMode = 'sequential', loop, currentIndex } = state.folderSlideshowState
  if (currentIndex >= queue.length) {
    if (loop === false) {
      end()
      return
    }
    playInTurn(buildSlideshowQueue({ folder, orderMode }))
    setIndex(0)
  }
  play(press)
}

function showNextLater(): void {
  const { imgDurationSec } = state.folderSlideshowState
  clearTimeout(pictureTimer)
  pictureTimer = window.setTimeout(next, 1000 * Math.max(1, Math.trunc(imgDurationSec || 7)))
}

function play(press: Press, isFirst = false): void {
  stopWaiting()
  const { active, currentIndex } = state.folderSlideshowState
  const item = queue[currentIndex]
  if (!active || !item) {
    stopFolderSlideshow(press)
    return
  }
  if (!isFirst) captureCarouselOutgoingFrameSnapshot()
  goesOnAir(press, 'carousel')
  const announcement = { ...item, loopItem: false, isAnnouncement: true }
  const launching = actions.launchMediaObjectToLive?.(press, announcement, true)
  waitsForVideo = item.mediaType !== 'image'
  if (!waitsForVideo) showNextLater()
  void launching?.then((isOnAir) => {
    if (queue[state.folderSlideshowState.currentIndex] !== item || (isOnAir && waitsForVideo)) return
    // A picture has its full time from now on. A video that can't be played has no end to wait for.
    waitsForVideo = false
    showNextLater()
  })
  raise('carousel')
}

const stillThere = (addresses: readonly string[]) =>
  addresses.flatMap((address) => state.videoLoopsBank.find(({ url }) => url === address) ?? [])

/** Goes on with the carousel that ran when the console broke down. Call it when the bank is filled, before what was on air plays again. */
export function bringBackCarousel(): void {
  const { folderSlideshowState, carouselRun, isEventVideoOnAir, activePgmVideoItem, activePgmImageItem } = state
  // The operator may have been faster.
  if (!folderSlideshowState.active || queue.length > 0) return
  const press = pressedByNobody()
  playInTurn(stillThere(carouselRun.addresses))
  if (queue.length === 0) {
    stopFolderSlideshow(press)
    return
  }
  setIndex(stillThere(carouselRun.addresses.slice(0, folderSlideshowState.currentIndex)).length)
  watchTotalTime(timeIsOver)
  const shown = isEventVideoOnAir ? activePgmVideoItem : activePgmImageItem
  if (!shown?.url || shown.url !== queue[state.folderSlideshowState.currentIndex]?.url) {
    playSlideshowStep(press)
    return
  }
  if (isEventVideoOnAir) waitsForVideo = true
  else showNextLater()
  raise('carousel')
}

/** By hand, while it runs. */
export function stepCarousel(press: Press, by: -1 | 1): void {
  const { active, currentIndex } = state.folderSlideshowState
  if (!active) return
  setIndex(Math.max(0, currentIndex + by))
  playSlideshowStep(press)
}

/** No further item comes. What is on air stays there. */
function endRun(): void {
  stopWaiting()
  queue = []
  state.folderSlideshowState = { ...state.folderSlideshowState, active: false }
  state.carouselTransitionState = { ...state.carouselTransitionState, active: false }
  endTotalTime()
  raise('carousel', 'playlist', 'setlists')
}

/** Something else takes the place of its announcement, or that was taken off by hand. */
export function endCarousel(): void {
  if (state.folderSlideshowState.active) endRun()
}

/** Ends the carousel; what it shows goes, or stays as its last picture. */
export function stopFolderSlideshow(press: Press, keepsLast = false): void {
  if (!state.folderSlideshowState.active || staysFor(press, 'carousel')) return
  endRun()
  goesOnAir(press, keepsLast ? 'lastOfCarousel' : 'endOfCarousel')
}

/** For one button: it ends what runs, else it starts the carousel in use. */
export function toggleCarousel(press: Press): void {
  if (state.folderSlideshowState.active) actions.stopFolderSlideshow?.(press)
  else actions.startSavedCarouselLive?.(press, getActiveCarouselProfile().id)
}
