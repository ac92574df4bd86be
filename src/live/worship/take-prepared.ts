import { state } from '#state/state'
import { takePreviewToProgram } from '../take'
import { goLiveWithSlideItem } from './go-live'

const hasText = () => Boolean(state.previewWorshipItem?.slides.length)

/** Whether a scene waits in preview that is not on air. */
const hasScene = () =>
  state.selectedPreviewPresetId !== state.liveProgramPresetId ||
  state.previewScene.variantName !== state.programScene.variantName

export const isWorshipPrepared = (): boolean => hasText() || hasScene()

/** GO: puts on air what waits in preview, the scene and the text over it. A text with a background of its own goes before the scene. */
export function takeWorshipToProgram(): void {
  const item = state.previewWorshipItem
  if (hasScene() && !(hasText() && item?.bgPresetId)) takePreviewToProgram()
  if (item && hasText()) goLiveWithSlideItem(item.rawObj, item.itemType, item.themeId, item.slideIdx, item.bgPresetId)
}
