import { type Page, page } from '#draw/page'
import { mediaAddress } from '#model/media/media-address'
import { countdownSeconds } from '#model/scenes/countdown'
import { drawAdaptiveStreamPlacaFormat } from '#program/stream/plate'
import { state } from '#state/state'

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
  get focusShownOn() {
    // The program may show a copy of the layer.
    const isEditor = page.sceneTarget?.id === 'editorCanvas'
    return (isEditor && state.activeDofPreviewLayerId) || undefined
  },
  hasThumbnails: true,
  hasStreamThemes: true,
  drawStreamPlate: (frame, format) => drawAdaptiveStreamPlacaFormat(frame, format, state),
  countdownSeconds: () => countdownSeconds(state),
  mediaAddress,
  loopSource: (id) => state.videoLoopsBank.find((item) => item.id === id),
}

export const fillPage = (): void => void Object.defineProperties(page, Object.getOwnPropertyDescriptors(ofConsole))
