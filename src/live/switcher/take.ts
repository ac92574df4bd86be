import { broadcastState } from '#live/windows/live-sync'
import { getEffectiveProgramScene } from '#model/desk/shown-state'
import { cloneScene, ensureBaseLayer } from '#model/scenes/layer-factory'
import type { ScenePreset } from '#model/scenes/scene'
import { sceneTitle } from '#model/scenes/scene-title'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import { overrules, type Press } from '#state/press'
import { state } from '#state/state'
import { beginCountdownOf } from './countdown-on-air'
import { goesOnAir } from './off-air'
import { UNSEEN } from './press-together'
import { readSwitcher } from './switcher'

/** A transition that runs, but has nothing to show yet. */
const STARTED = 0.001

let left: ScenePreset | undefined

/** Who has put the scene on air, and the id of the one before it. */
let last: Press | undefined
let gone = ''

/** Another number for each scene that comes on air. */
export const takeOnAir = (): number => last?.number ?? 0

/** Whether preview still holds what the last take has taken off the air: nobody has prepared it. */
export const isLeftByTake = (): boolean => state.previewScene === left

const isSame = (one: ScenePreset, other: ScenePreset): boolean =>
  one.variantName === other.variantName && one.savedAt === other.savedAt

const isOnAir = (scene: ScenePreset, id: string): boolean =>
  id === state.liveProgramPresetId && isSame(scene, state.programScene)

const isInPreview = (scene: ScenePreset, id: string): boolean =>
  id === state.selectedPreviewPresetId && isSame(scene, state.previewScene)

/** Whether a scene waits in preview that is not on air. */
export const isPreviewNew = (): boolean => !isOnAir(state.previewScene, state.selectedPreviewPresetId)

/** What the next press on the take brings. */
export interface Coming {
  name: string
  /** Somebody has prepared it; else the last take has left it there. */
  isPrepared: boolean
}

export const comingScene = (): Coming | undefined =>
  isPreviewNew() ? { name: sceneTitle(state.previewScene), isPrepared: !isLeftByTake() } : undefined

/** Puts a scene on air. The one that goes waits in preview, unless what is prepared there stays. */
function changeScene(press: Press, scene: ScenePreset, id: string, isPreviewKept = false): void {
  readSwitcher()
  const { programScene, liveProgramPresetId } = state
  // What the hall sees may be the scene in the editor.
  state.prevProgramScene = cloneScene(getEffectiveProgramScene(state))
  state.editorLiveBroadcast = false
  state.programScene = cloneScene(scene)
  state.liveProgramPresetId = id
  state.programTransition = state.transitionDuration === 0 ? 1 : STARTED
  beginCountdownOf(state.programScene)
  last = press
  if (id !== liveProgramPresetId) gone = liveProgramPresetId
  if (!isPreviewKept) {
    left = cloneScene(programScene)
    state.previewScene = left
    state.selectedPreviewPresetId = liveProgramPresetId
    state.variantsFollow = 'program'
  }
  raise('onAir', 'preview', 'variants', 'editor')
}

/** Preview and program change places. */
export const swapPreviewAndProgram = (press: Press): void =>
  changeScene(press, state.previewScene, state.selectedPreviewPresetId)

/** A scene comes from elsewhere, and what is prepared stays so. One that is on air already moves nothing in preview. */
export function bringScene(press: Press, scene: ScenePreset, id: string): void {
  // The first of two quick clicks has prepared what the second one takes, and two operators may have prepared the same.
  const isPreviewKept = isOnAir(scene, id) || (isPreviewNew() && !isLeftByTake() && !isInPreview(scene, id))
  if (!isPreviewKept) state.activeVariantIdx = 0
  changeScene(press, ensureBaseLayer(cloneScene(scene)), id, isPreviewKept)
}

function tellTake(press: Press): void {
  broadcastState()
  goesOnAir(press, 'take')
  emitInternalEventForAutomation('on_take_preset', {
    name: state.programScene.name || '',
    id: state.liveProgramPresetId,
  })
}

/** Of two who press at once, the later one must not bring back what the first has just taken off the air. */
const isJustGone = (id: string, { by, at }: Press): boolean =>
  id === gone && last !== undefined && last.by !== by && Math.abs(at - last.at) < UNSEEN

/** What was pressed later in the other console may be on air already. */
const isOverruled = (press: Press): boolean => last !== undefined && overrules(last, press)

/** Swaps preview and program with the transition chosen in the top bar. */
export function takePreviewToProgram(press: Press): void {
  if (isOverruled(press) || isJustGone(state.selectedPreviewPresetId, press)) return
  swapPreviewAndProgram(press)
  tellTake(press)
}

export const sceneOfCatalogue = (id: string): ScenePreset | undefined => state.presets.find((each) => each.id === id)

/** Puts a scene of the catalogue on air, or one in another variant or in other colours: for all but the take itself. */
export function takeScene(press: Press, id: string, scene = sceneOfCatalogue(id)): void {
  if (!scene) return
  // The second console's take comes here, too. It has shown its scene already.
  if (isOverruled(press) || (press.by === 'second console' && isJustGone(id, press))) {
    broadcastState()
    return
  }
  bringScene(press, scene, id)
  tellTake(press)
}
