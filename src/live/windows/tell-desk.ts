/*
 * Keeps the second console's view of slideshow, carousel, video end and deck look in step with the
 * main one. The main console compares these few values with what it told last and posts them when
 * they differ; the second one merges them into its state and raises the same events for its own
 * display.
 */
import type { DeskSync } from '#model/desk/messages'
import { on, raise } from '#state/hub'
import { isSame } from '#state/merge'
import { state } from '#state/state'
import { post } from './live-sync'

function deskNow(): DeskSync {
  const { folderSlideshowState, carouselRun, videoEnd, livePresentationState } = state
  const { active, carouselId, currentIndex } = folderSlideshowState
  const { fitMode, transType, transMs, autoAdvanceSec } = livePresentationState
  return {
    type: 'DESK_SYNC',
    slideshow: { active, carouselId, currentIndex },
    carouselRun,
    videoEnd,
    deckLook: { fitMode, transType, transMs, autoAdvanceSec },
  }
}

/**
 * Undefined until the first telling, so the first event finds a difference and sends.
 */
let told: DeskSync | undefined

export function tellDesk(): void {
  told = deskNow()
  post(told)
}

/** In the main console: tells the second one what changes beside the picture. */
export const tellDeskAlways = (): void =>
  on(['carousel', 'playlist', 'decks'], () => {
    if (!isSame(told, deskNow())) tellDesk()
  })

/** In the second one: shows it. */
export function followDesk({ slideshow, carouselRun, videoEnd, deckLook }: DeskSync): void {
  // Merged over what is there, since the message holds just part of both records.
  Object.assign(state, {
    carouselRun,
    videoEnd,
    folderSlideshowState: { ...state.folderSlideshowState, ...slideshow },
    livePresentationState: { ...state.livePresentationState, ...deckLook },
  })
  raise('carousel', 'playlist', 'decks')
}
