/*
 * Shows how a given scene would look on the screens, whether or not it is on air. The scene is
 * rendered at full size once for each set of hidden layers, then drawn through the clip of every
 * screen whose bus shows the program. Other screens get a flat dark area.
 */
import type { Ctx } from '#draw/drawing'
import { borrowSurface, giveBack, type Surface } from '#draw/surface'
import type { ShownState } from '#model/desk/shown-state'
import type { ScenePreset } from '#model/scenes/scene'
import { layerFilterOf } from '#program/program-view'
import { reaches } from '#program/routing'
import { renderSceneToContext } from '#scene/render-scene'
import { placeOf, traceRotatedScreenMaskPath } from './areas'
import { applyProjectorEdgeBlendMask } from './edge-blend'
import { tagOf } from './screen-slices'

/** Any scene as the screens would show it. */
export function renderCroppedScenePreview(
  ctx: Ctx,
  w: number,
  h: number,
  { screens, busRouting }: Readonly<ShownState>,
  scene: Readonly<ScenePreset>,
  time: number,
  { withBrush = false } = {},
): void {
  ctx.fillStyle = '#050508'
  ctx.fillRect(0, 0, w, h)
  // Screens that leave out the same layers share one picture.
  const pictures = new Map<string, Surface>()
  for (const screen of screens) {
    const area = placeOf(screen, w, h)
    ctx.save()
    traceRotatedScreenMaskPath(ctx, area, screen.outRot)
    ctx.clip()
    if (reaches(busRouting, 'program', tagOf(screen))) {
      // Only hidden layers enter the key: no setting at all and { a: true } both give "[]" and
      // share a picture, while { a: false } gets its own.
      const key = JSON.stringify(Object.entries(screen.enabledLayers ?? {}).filter(([, isShown]) => !isShown))
      const picture = pictures.get(key) ?? borrowSurface(w, h)
      if (!pictures.has(key)) {
        renderSceneToContext(picture.ctx, w, h, scene, time, { layerFilter: layerFilterOf(screen), withBrush })
        pictures.set(key, picture)
      }
      // The whole picture is drawn at the origin; the clip leaves just this screen's slice of it.
      ctx.drawImage(picture.canvas, 0, 0)
      applyProjectorEdgeBlendMask(ctx, area, screen)
    } else {
      ctx.fillStyle = '#09090d'
      ctx.fillRect(area.x, area.y, area.w, area.h)
    }
    ctx.restore()
  }
  // Surfaces go back only after the last screen, as a later one may still draw from them.
  for (const picture of pictures.values()) giveBack(picture)
}
