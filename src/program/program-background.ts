import type { Ctx } from '#draw/drawing'
import { drawPart } from '#draw/faults'
import { getEffectiveProgramScene, type ShownState } from '#model/desk/shown-state'
import type { ScenePreset } from '#model/scenes/scene'
import { getActiveWorshipTheme } from '#model/songs/text-theme'
import type { StreamTextTheme } from '#model/stream/stream-records'
import { renderSceneToContext, type SceneOptions } from '#scene/render-scene'
import { maskOfTheme } from './mask-of-theme'
import { drawChange, type PaintAt } from './moves'
import { comesIntoView } from './new-scene'
import { isForStream, layerFilterOf, type ProgramView } from './program-view'
import { reaches } from './routing'
import { getActiveStreamBgMaskSettings } from './stream/background-mask'
import { type MaskShape, renderBackgroundWithLowerThirdMask } from './stream/masked-background'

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
    const isGlimpse = comesIntoView(scene)
    renderSceneToContext(ctx, w, h, scene, time, { ...options, isGlimpse, withBrush: editorLiveBroadcast })
    return
  }

  const paint = (shown: ScenePreset) => (on: Ctx) => renderSceneToContext(on, w, h, shown, time, options)
  drawChange({ ctx, w, h }, transitionType, programTransition, paint(prevProgramScene), paint(scene))
}

/** The program scene, behind text only as much of it as the text theme or the stream asks for. */
export function drawProgramBackground(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  time: number,
  view: ProgramView,
): void {
  const isStream = isForStream(view)
  const layerFilter = layerFilterOf(view)
  const paint: PaintAt = (target, width, height) =>
    drawPart(target, 'Program', () => drawProgramScenes(target, width, height, live, time, { layerFilter, isStream }))
  const mask = backgroundMask(live, isStream, reaches(live.busRouting, 'overlays', view.tag), view.forcedTheme)
  if (mask) renderBackgroundWithLowerThirdMask(ctx, w, h, live, paint, mask)
  else paint(ctx, w, h)
}

/** Text or an overlay this far faded in counts as activity for the background mask. */
const ACTIVE = 0.02

/** The shape that the background keeps under text: the stream's own, or the one of the text theme on air. */
function backgroundMask(
  live: Readonly<ShownState>,
  isStream: boolean,
  showsOverlays: boolean,
  forcedTheme?: StreamTextTheme,
): MaskShape | undefined {
  const hasText = live.liveWorshipState.active && live.liveWorshipState.masterFadeAlpha > ACTIVE
  if (isStream) {
    const hasOverlay = showsOverlays && [...live.overlayAlphas.values()].some((alpha) => alpha > ACTIVE)
    return getActiveStreamBgMaskSettings(live, hasText || hasOverlay, forcedTheme)
  }

  const theme = hasText ? getActiveWorshipTheme(live.worshipThemes, live.liveWorshipState.themeId) : undefined
  return theme && maskOfTheme(theme)
}
