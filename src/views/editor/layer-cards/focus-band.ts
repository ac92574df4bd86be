import { state } from '#state/state'

/** Milliseconds. */
const SHOWN_FOR = 1400

let hiding: ReturnType<typeof setTimeout> | undefined

/** Marks for a moment in the picture where this layer is in focus. */
export function showFocusBand(layerId: string): void {
  state.activeDofPreviewLayerId = layerId
  clearTimeout(hiding)
  hiding = setTimeout(() => {
    state.activeDofPreviewLayerId = null
  }, SHOWN_FOR)
}
