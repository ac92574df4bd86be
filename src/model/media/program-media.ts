import { nothingShown, type ShownState } from '#model/desk/shown-state'
import {
  type CarouselTransitionState,
  carouselTransitionAtStart,
  type FolderSlideshowState,
  type LivePresentationState,
  livePresentationAtStart,
  type OnAirMedia,
  slideshowAtStart,
} from './media-records'

/** What the console plays on air. Output windows hear of it by messages of its own and play it themselves. */
export interface ProgramMedia {
  /** How far the program's video or picture is faded in. */
  eventVideoAlpha: number
  isEventVideoOnAir: boolean
  isEventVideoFadingOut: boolean
  activePgmVideoItem: OnAirMedia | null
  programVideoEl: HTMLVideoElement | null
  isEventImageOnAir: boolean
  activePgmImageItem: OnAirMedia | null
  activePgmImageEl: HTMLImageElement | null
  isProgramAudioOnAir: boolean
  activePgmAudioItem: OnAirMedia | null
  folderSlideshowState: FolderSlideshowState
  carouselTransitionState: CarouselTransitionState
  livePresentationState: LivePresentationState
}

/** All that the console's own program picture shows. */
export interface ProgramState extends ShownState, ProgramMedia {}

/** A black picture, and nothing plays. */
export const nothingOnAir = (): ProgramState => ({
  ...nothingShown(),
  eventVideoAlpha: 0,
  isEventVideoOnAir: false,
  isEventVideoFadingOut: false,
  activePgmVideoItem: null,
  programVideoEl: null,
  isEventImageOnAir: false,
  activePgmImageItem: null,
  activePgmImageEl: null,
  isProgramAudioOnAir: false,
  activePgmAudioItem: null,
  folderSlideshowState: slideshowAtStart(),
  carouselTransitionState: carouselTransitionAtStart(),
  livePresentationState: livePresentationAtStart(),
})
