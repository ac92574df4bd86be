/*
 * Connects the `page` object that drawings read to the state of the console.
 */
import { type Page, page } from '#core/draw/page'
import { countdownSeconds } from '#core/model/countdown'
import { mediaAddress } from '#core/model/media-address'
import { state } from '#core/state/state'

/** What drawings read of this window, as it is at each moment. */
const ofConsole: Partial<Page> = {
  get renderScale() {
    return state.perfRenderScale
  },
  get safeMargins() {
    return state.safeMargins
  },
  get brushStrokes() {
    return state.editorBrushStrokes
  },
  // The state may hold null here, where drawings expect undefined.
  get focusShownOn() {
    return state.activeDofPreviewLayerId ?? undefined
  },
  hasThumbnails: true,
  countdownSeconds: () => countdownSeconds(state),
  mediaAddress,
  loopSource: (id) => state.videoLoopsBank.find((item) => item.id === id),
}

/**
 * Copies the getters themselves. Object.assign would read each one once and freeze its value at
 * the start.
 */
export const fillPage = (): void => void Object.defineProperties(page, Object.getOwnPropertyDescriptors(ofConsole))
