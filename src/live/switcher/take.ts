import { broadcastState } from '#live/windows/live-sync'
import { getEffectiveProgramScene } from '#model/desk/shown-state'
import { cloneScene, ensureBaseLayer } from '#model/scenes/layer-factory'
import type { ScenePreset } from '#model/scenes/scene'
import { sceneTitle } from '#model/scenes/scene-title'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { beginCountdownOf } from './countdown-on-air'
import { goesOnAir } from './off-air'
import { preparePresetInPreview } from './prepare-preset'
import { readSwitcher } from './switcher'

/** A transition that runs, but has nothing to show yet. */
const STARTED = 0.001

let left: ScenePreset | undefined

/** Whether preview still holds what the last take has taken off the air: nobody has prepared it. */
export const isLeftByTake = (): boolean => state.previewScene === left

/** Whether a scene waits in preview that is not on air. */
export const isPreviewNew = (): boolean =>
  state.selectedPreviewPresetId !== state.liveProgramPresetId ||
  state.previewScene.variantName !== state.programScene.variantName ||
  state.previewScene.savedAt !== state.programScene.savedAt

/** What the next press on the take brings. */
export interface Coming {
  name: string
  /** Somebody has prepared it; else the last take has left it there. */
  isPrepared: boolean
}

export const comingScene = (): Coming | undefined =>
  isPreviewNew() ? { name: sceneTitle(state.previewScene), isPrepared: !isLeftByTake() } : undefined

/** Preview and program change places. The fade begins with what the hall sees, which may be the scene in the editor. */
export function swapPreviewAndProgram(): void {
  readSwitcher()
  const { programScene, liveProgramPresetId } = state
  state.prevProgramScene = cloneScene(getEffectiveProgramScene(state))
  state.editorLiveBroadcast = false
  state.programScene = cloneScene(state.previewScene)
  state.liveProgramPresetId = state.selectedPreviewPresetId
  state.programTransition = state.transitionDuration === 0 ? 1 : STARTED
  beginCountdownOf(state.programScene)
  left = cloneScene(programScene)
  state.previewScene = left
  state.selectedPreviewPresetId = liveProgramPresetId
  state.variantsFollow = 'program'
  raise('onAir', 'preview', 'variants', 'editor')
}

/** Swaps preview and program with the transition chosen in the top bar. */
export function takePreviewToProgram(press: Press): void {
  swapPreviewAndProgram()
  broadcastState()
  goesOnAir(press, 'take')
  emitInternalEventForAutomation('on_take_preset', {
    name: state.programScene.name || '',
    id: state.liveProgramPresetId,
  })
}

/**
 * Puts a scene of the catalogue on air, or one in another variant or in other colours. Who has prepared one here finds it
 * as it was, if somebody else has pressed.
 */
export function takeScene(press: Press, id: string, scene = state.presets.find((each) => each.id === id)): void {
  if (!scene) return
  const { previewScene, selectedPreviewPresetId, activeVariantIdx, variantsFollow } = state
  const isElsewhere = press.by === 'second console' || press.by === 'outside'
  const isPrepared = isElsewhere && isPreviewNew() && !isLeftByTake()
  preparePresetInPreview(id)
  Object.assign(state, { previewScene: ensureBaseLayer(cloneScene(scene)), selectedPreviewPresetId: id })
  takePreviewToProgram(press)
  if (!isPrepared) return
  Object.assign(state, { previewScene, selectedPreviewPresetId, activeVariantIdx, variantsFollow })
  raise('preview', 'variants')
}
