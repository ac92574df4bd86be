import { isLeftByTake, isPreviewNew, takePreviewToProgram } from '#live/switcher/take'
import type { Prepared } from '#program/worship-preview'
import { state } from '#state/state'
import { launchPrepared } from './go-live'

const hasText = () => Boolean(state.previewWorshipItem?.slides.length)

export const isWorshipPrepared = (): boolean => hasText() || isPreviewNew()

/**
 * Whether a text goes over the scene on air: it has none of its own, and nobody has prepared one since the last take.
 * An overlay is none: it stands in preview since it was switched on.
 */
const followsAir = () =>
  hasText() && !state.previewWorshipItem?.bgPresetId && (isLeftByTake() || Boolean(state.previewScene.isOverlay))

/** What waits, with the scene that will be behind it. */
export function preparedPicture(): Prepared {
  const { previewWorshipItem, previewScene, selectedPreviewPresetId, liveProgramPresetId } = state
  const sceneId = followsAir() ? liveProgramPresetId : selectedPreviewPresetId
  return { previewWorshipItem, previewScene, selectedPreviewPresetId: sceneId, liveProgramPresetId }
}

/** GO: puts on air what waits in preview, the scene and the text over it. A text with a background of its own goes before the scene. */
export function takeWorshipToProgram(): void {
  const item = state.previewWorshipItem
  if (isPreviewNew() && !followsAir() && !(hasText() && item?.bgPresetId)) takePreviewToProgram()
  if (item && hasText()) launchPrepared(item, item.slideIdx)
}
