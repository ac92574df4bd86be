import { goesOnAir } from '#live/switcher/off-air'
import { broadcastState } from '#live/windows/live-sync'
import { shortened } from '#model/basics/shortened'
import type { CarouselProfile, MediaBankItem, OnAirMedia } from '#model/media/media-records'
import { actions } from '#state/actions'
import { on, raise } from '#state/hub'
import { type Press, pressedByNobody } from '#state/press'
import { state } from '#state/state'
import { onItsWay } from '../media/on-its-way'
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

/** The addresses of what may be on air while the carousel runs: its present item, and until that has loaded what was there before. */
let own: (string | undefined)[] = []

// The next announcement would take a clip out of the hall that the operator has put there since.
on('playlist', () => {
  const { isEventVideoOnAir, activePgmVideoItem, isEventImageOnAir, activePgmImageItem } = state
  const onAir = [isEventVideoOnAir && activePgmVideoItem, isEventImageOnAir && activePgmImageItem]
  // A pinned picture lies over the announcements.
  const isForeign = (item?: OnAirMedia | false | null) => item && !item.pinAsOverlay && !own.includes(item.url)
  // Taken off by hand: the next one would come back into the hall, or wait for ever for the end of a video.
  const isOff = own.length === 1 && !onAir.some(Boolean) && !onItsWay()
  if (isOff || (own.length > 0 && onAir.some(isForeign))) endRun()
})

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
  goesOnAir(press, 'carousel')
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
  const coming = onItsWay()
  if (!coming || coming.item.url === own[0]) end()
}

function next(): void {
  // Another announcement would call off the clip that the operator has launched.
  if (onItsWay()) {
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
  own = [item.url, state.activePgmVideoItem?.url, state.activePgmImageItem?.url]
  const launching = actions.launchMediaObjectToLive?.(press, { ...item, loopItem: false, isAnnouncement: true }, true)
  void launching?.then((isOnAir) => {
    if (isOnAir && own[0] === item.url) own = [item.url]
  })
  if (item.mediaType === 'image') {
    showNextLater()
  } else {
    waitsForVideo = true
    // One that can't be played has no end to wait for.
    void launching?.then((isOnAir) => {
      if (isOnAir || !waitsForVideo || queue[state.folderSlideshowState.currentIndex] !== item) return
      waitsForVideo = false
      showNextLater()
    })
  }
  raise('carousel')
}

const stillThere = (addresses: readonly string[]) =>
  addresses.flatMap((address) => state.videoLoopsBank.find(({ url }) => url === address) ?? [])

/** Goes on with the carousel that ran when the console broke down. Call it when the bank is filled, before what was on air plays again. */
export function bringBackCarousel(): void {
  const { folderSlideshowState, carouselRun, isEventVideoOnAir, activePgmVideoItem, activePgmImageItem } = state
  // The operator may have been faster.
  if (!folderSlideshowState.active || own.length > 0) return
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
  own = [shown.url]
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
  own = []
  state.folderSlideshowState = { ...state.folderSlideshowState, active: false }
  state.carouselTransitionState = { ...state.carouselTransitionState, active: false }
  endTotalTime()
  raise('carousel', 'playlist', 'setlists')
}

/** Ends the carousel; what it shows goes, or stays as its last picture. */
export function stopFolderSlideshow(press: Press, keepsLast = false): void {
  endRun()
  goesOnAir(press, keepsLast ? 'lastOfCarousel' : 'endOfCarousel')
}

/** For one button: it ends what runs, else it starts the carousel in use. */
export function toggleCarousel(press: Press): void {
  if (state.folderSlideshowState.active) actions.stopFolderSlideshow?.(press)
  else actions.startSavedCarouselLive?.(press, getActiveCarouselProfile().id)
}
