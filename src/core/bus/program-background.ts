/*
 * Draws the background of the program picture: one scene straight onto the target, or, during a
 * transition, two finished pictures that drawChange moves or fades against each other.
 */
import type { Ctx } from '#core/draw/drawing'
import { borrowSurface, giveBack } from '#core/draw/surface'
import type { ScenePreset } from '#core/model/scene'
import { getEffectiveProgramScene, type ShownState } from '#core/model/shown-state'
import { renderSceneToContext, type SceneOptions } from '#core/scene/render-scene'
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
  // One of these is enough to skip the transition: no outgoing scene, progress at 1, a cut, or the
  // editor broadcasting live. Only the last also turns the brush on.
  if (!prevProgramScene || programTransition >= 1 || transitionType === 'cut' || editorLiveBroadcast) {
    renderSceneToContext(ctx, w, h, scene, time, { ...options, withBrush: editorLiveBroadcast })
    return
  }

  // Each scene is finished on its own surface, so a fade treats it as one picture; fading its
  // layers singly would let lower ones shine through upper ones.
  const pictureOf = (of: ScenePreset) => {
    const picture = borrowSurface(w, h)
    renderSceneToContext(picture.ctx, w, h, of, time, options)
    return picture
  }
  const [before, after] = [pictureOf(prevProgramScene), pictureOf(scene)]
  drawChange(
    { ctx, w, h },
    transitionType,
    programTransition,
    () => ctx.drawImage(before.canvas, 0, 0),
    () => ctx.drawImage(after.canvas, 0, 0),
  )
  // Only now, since drawChange reads both canvases while it paints.
  giveBack(before)
  giveBack(after)
}
