/*
 * Draws an overlay for a preview in two ways, over the scene on program: as the hall sees it and
 * as the stream does. Both paint the overlay on a borrowed surface first and then lay it over the
 * ground. Without an overlay only the ground is drawn, with the stream's own additions where it is
 * the stream.
 */
import { drawCheckerboard } from '#draw/checkerboard'
import type { Ctx } from '#draw/drawing'
import { borrowSurface, giveBack } from '#draw/surface'
import { getEffectiveProgramScene, type ShownState } from '#model/desk/shown-state'
import { streamFormOf } from '#model/scenes/overlay-plate'
import type { ScenePreset } from '#model/scenes/scene'
import { renderSceneToContext } from '#scene/render-scene'
import { overlayLayers, withStreamFormat } from './overlays'
import { getActiveStreamBgMaskSettings } from './stream/background-mask'
import { renderStreamChannelBug } from './stream/channel-logo'
import { renderBackgroundWithLowerThirdMask } from './stream/masked-background'
import { drawBroadcastSafeAreaGuides } from './stream/safe-areas'

function layOver(ctx: Ctx, w: number, h: number, overlay: ScenePreset, time: number, { isStream = false } = {}): void {
  const picture = borrowSurface(w, h)
  // This leaves out the base layer of an overlay, which would hide the ground, and for the stream
  // also a logo that has no place there.
  const layerFilter = overlayLayers(overlay, isStream)
  renderSceneToContext(picture.ctx, w, h, overlay, time, { layerFilter, transparent: true, isStream })
  ctx.drawImage(picture.canvas, 0, 0)
  giveBack(picture)
}

/** An overlay as the hall would see it, over the scene on program. */
export function drawOverlayInHall(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  time: number,
  overlay?: ScenePreset,
): void {
  renderSceneToContext(ctx, w, h, getEffectiveProgramScene(live), time)
  if (overlay) layOver(ctx, w, h, overlay, time)
}

/** The same overlay as the stream would show it, with as much of the background as the stream keeps behind texts. */
export function drawOverlayOnStream(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  time: number,
  overlay?: ScenePreset,
): void {
  const form = overlay && streamFormOf(overlay)
  // Without an overlay, or when no theme carries the name of its form, this is undefined and the
  // mask settings are asked for without a theme.
  const theme = live.streamTextThemes.find(({ id }) => id === form)
  // The measure grows with the picture, 18 at a width of 640 and 54 at 1920, so the pattern looks
  // alike at both.
  drawCheckerboard(ctx, w, h, (18 * w) / 640, ['#080a11', '#111521'])
  renderBackgroundWithLowerThirdMask(
    ctx,
    w,
    h,
    live,
    (on, width, height) =>
      renderSceneToContext(on, width, height, getEffectiveProgramScene(live), time, { isStream: true }),
    getActiveStreamBgMaskSettings(live, true, theme),
  )
  // An overlay meant for the hall alone is not laid over, but the rest of the stream picture is
  // still drawn.
  if (overlay && form !== 'main_only') layOver(ctx, w, h, withStreamFormat(overlay), time, { isStream: true })
  renderStreamChannelBug(ctx, w, h, live)
  // Last, so that the guides lie over the overlay and the logo.
  drawBroadcastSafeAreaGuides(ctx, w, h, live, { showThirds: false })
}
