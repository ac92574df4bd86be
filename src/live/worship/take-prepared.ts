import { type Coming, comingScene, isLeftByTake, isPreviewNew } from '#live/switcher/take'
import { sceneTitle } from '#model/scenes/scene-title'
import type { Prepared } from '#program/worship-preview'
import { actions } from '#state/actions'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { launchPrepared } from './go-live'

const hasText = () => Boolean(state.previewWorshipItem?.slides.length)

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

/** The scene that a take brings with the text, unless the text has one of its own. */
const bringsScene = () => isPreviewNew() && !followsAir() && !(hasText() && state.previewWorshipItem?.bgPresetId)

export function comingText(): Coming | undefined {
  const title = hasText() && state.previewWorshipItem?.title
  if (!title) return comingScene()
  return { name: bringsScene() ? `${title} + ${sceneTitle(state.previewScene)}` : title, isPrepared: true }
}

export const isWorshipPrepared = (): boolean => comingText()?.isPrepared ?? false

/** GO: puts on air what waits in preview, the scene and the text over it. A text with a background of its own goes before the scene. */
export function takeWorshipToProgram(press: Press): void {
  const item = state.previewWorshipItem
  if (bringsScene()) actions.takePreviewToProgram?.(press)
  if (item && hasText()) launchPrepared(press, item, item.slideIdx)
}
