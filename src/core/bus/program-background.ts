import type { Ctx } from '#core/draw/drawing'
import { createSurface, resetSurface, type Surface } from '#core/draw/surface'
import type { ScenePreset } from '#core/model/scene'
import { getEffectiveProgramScene, type ShownState } from '#core/model/shown-state'
import { renderSceneToContext, type SceneOptions } from '#core/scene/render-scene'
import { drawChange } from './moves'

let before: Surface | undefined
let after: Surface | undefined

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

  before ??= createSurface(w, h)
  after ??= createSurface(w, h)
  const paint = (surface: Surface, of: ScenePreset) => {
    resetSurface(surface, w, h)
    renderSceneToContext(surface.ctx, w, h, of, time, options)
    return () => ctx.drawImage(surface.canvas, 0, 0)
  }
  drawChange({ ctx, w, h }, transitionType, programTransition, paint(before, prevProgramScene), paint(after, scene))
}
