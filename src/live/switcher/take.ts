import { broadcastState, post } from '#live/windows/live-sync'
import { getEffectiveProgramScene } from '#model/desk/shown-state'
import { cloneScene } from '#model/scenes/layer-factory'
import type { ScenePreset } from '#model/scenes/scene'
import { sceneTitle } from '#model/scenes/scene-title'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { beginCountdownOf } from './countdown-on-air'
import { goesOnAir } from './off-air'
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

/** Swaps preview and program with the transition chosen in the top bar. */
export function takePreviewToProgram(): void {
  if (state.IS_COMPANION_CONTROL_WIN) {
    // It may wait in another variant or in other colours than the catalogue has.
    const { selectedPreviewPresetId: presetId, previewScene: scene } = state
    post({ type: 'COMPANION_CMD', cmd: 'take_preset', presetId, goLive: true, scene })
  }
  readSwitcher()

  const { programScene, liveProgramPresetId } = state
  // The fade begins with what the hall sees, which may be the scene in the editor.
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

  broadcastState()
  goesOnAir('take')

  emitInternalEventForAutomation('on_take_preset', {
    name: state.programScene.name || '',
    id: state.liveProgramPresetId,
  })
  raise('onAir', 'preview', 'variants', 'editor')
}
