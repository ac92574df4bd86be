import type { Ctx } from '#draw/drawing'
import type { ScenePreset } from '#model/scene'
import { getEffectiveProgramScene, type ShownState } from '#model/shown-state'
import { renderSceneToContext, type SceneOptions } from '#scene/render-scene'
import { drawChange } from './moves'

/** The program scene, or the outgoing and the incoming one while a transition runs. */
export function drawProgramScenes(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  time: number,
  options: SceneOptions,
): void {
  const scene = getEffectiveProgramScene(live)
  const { prevProgramScene, programTransition, transitionType, editorLiveBroadcast } = live
  if (!prevProgramScene || programTransition >= 1 || transitionType === 'cut' || editorLiveBroadcast) {
    renderSceneToContext(ctx, w, h, scene, time, { ...options, withBrush: editorLiveBroadcast })
    return
  }

  const paint = (shown: ScenePreset) => (on: Ctx) => renderSceneToContext(on, w, h, shown, time, options)
  drawChange({ ctx, w, h }, transitionType, programTransition, paint(prevProgramScene), paint(scene))
}
