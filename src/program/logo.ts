/*
 * Draws the logo over the frame from a video, a picture or a scene. One function decides whether
 * it can be seen and applies the switcher's move; the other fills the frame that is moved.
 * Pictures are drawn through a store of kept drawings, while videos and scenes are drawn anew for
 * each call.
 */
import type { Ctx } from '#draw/drawing'
import { keptDrawing } from '#draw/kept-drawings'
import { isLoaded } from '#draw/pictures'
import type { ShownState } from '#model/desk/shown-state'
import type { Layer } from '#model/scenes/layer'
import { drawMediaVideoWithFit } from '#scene/media-fit'
import { renderSceneToContext } from '#scene/render-scene'
import { drawVideoWithZeroGlitchCache } from '#scene/steady-video'
import { drawEntrance, SEEN } from './moves'

const BADGE_GROUND = '#050507'

export function drawLogo(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  time: number,
  layerFilter?: (layer: Layer) => boolean,
): void {
  if (live.logoModeAlpha <= SEEN) return
  drawEntrance({ ctx, w, h }, live.transitionType, live.logoModeAlpha, live.isLogoMode, (on) =>
    drawLogoFrame(on, w, h, live, time, layerFilter),
  )
}

function drawLogoFrame(
  ctx: Ctx,
  w: number,
  h: number,
  { logoSource, isLogoMode }: Readonly<ShownState>,
  time: number,
  layerFilter?: (layer: Layer) => boolean,
): void {
  const { type, videoEl, imageEl, scene, fitMode, scale } = logoSource
  const fit = { fitMode, scale: scale ?? 1 }
  if (type === 'video' && videoEl) {
    // A paused video is started only while the logo is wanted, not while it leaves. A refused
    // start is ignored, and the next frame tries again.
    if (isLogoMode && videoEl.paused) videoEl.play().catch(() => {})
    drawVideoWithZeroGlitchCache(ctx, w, h, videoEl, fit)
  } else if (type === 'image' && imageEl) {
    const { url, isTransparentBadge } = logoSource
    // Whether the picture has loaded is part of the key, so the bare ground drawn during loading
    // is not taken for the finished logo.
    const isBadge = isTransparentBadge || !isLoaded(imageEl)
    // Embedded pictures are long; their length and end tell them apart well enough.
    const key = [url.length, url.slice(-64), isBadge, isLoaded(imageEl), fitMode, fit.scale].join(' ')
    const picture = keptDrawing(`logo ${key}`, w, h, (on) => {
      // While it loads, the logo hides the program all the same.
      if (isBadge) drawBadge(on, w, h, imageEl)
      else drawMediaVideoWithFit(on, w, h, imageEl, fit)
    })
    ctx.drawImage(picture, 0, 0)
  } else if (scene) {
    // The layer filter matters only here; a video or a picture has no layers.
    renderSceneToContext(ctx, w, h, scene, time, { layerFilter })
  }
}

/** A logo with transparent parts, in the middle of a dark frame. */
function drawBadge(ctx: Ctx, w: number, h: number, image: HTMLImageElement): void {
  ctx.fillStyle = BADGE_GROUND
  ctx.fillRect(0, 0, w, h)
  if (!isLoaded(image)) return
  // The smaller ratio keeps the logo within half the frame both ways. In 1920 by 1080, a 400 by
  // 200 logo gets min(2.4, 2.7) = 2.4 and becomes 960 by 480. Small logos are enlarged too.
  const ratio = Math.min((0.5 * w) / image.naturalWidth, (0.5 * h) / image.naturalHeight)
  const [width, height] = [image.naturalWidth * ratio, image.naturalHeight * ratio]
  ctx.drawImage(image, (w - width) / 2, (h - height) / 2, width, height)
}
