import type { Ctx, Rect } from '#draw/drawing'
import { isLoaded, keptPicture } from '#draw/pictures'
import { clamp, or } from '#model/basics/arithmetic'
import type { ShownState } from '#model/desk/shown-state'

/** The operator's own picture, else the church's logo, else what the logo button shows. One that still loads is none. */
function pictureOf(live: Readonly<ShownState>): HTMLImageElement | undefined {
  const { bugSource, customBugDataUrl } = live.streamOutputConfig
  const { type, imageEl } = live.logoSource
  return (
    (bugSource === 'custom' ? keptPicture('channel logo', customBugDataUrl) : undefined) ??
    keptPicture('channel logo', live.ministryLogoDataUrl) ??
    (type === 'image' && imageEl && isLoaded(imageEl) ? imageEl : undefined)
  )
}

/** The room that the channel's logo takes, or nothing while it is off. */
export function getStreamBugPixelBounds(w: number, h: number, live: Readonly<ShownState>): Rect | undefined {
  const { bugEnabled, bugX, bugY, bugScale } = live.streamOutputConfig
  if (!bugEnabled) return undefined
  const picture = pictureOf(live)
  const height = Math.max(16, h * or(bugScale, 0.11))
  const width = height * (picture ? picture.naturalWidth / picture.naturalHeight : 1.8)
  return { x: (bugX / 100) * w - width / 2, y: (bugY / 100) * h - height / 2, w: width, h: height }
}

/** The logo that the stream shows in its place all the time; without a picture, the church's name. */
export function renderStreamChannelBug(ctx: Ctx, w: number, h: number, live: Readonly<ShownState>): void {
  const area = getStreamBugPixelBounds(w, h, live)
  if (!area) return
  const picture = pictureOf(live)
  ctx.save()
  ctx.globalAlpha *= clamp(live.streamOutputConfig.bugOpacity, 0, 1)
  if (picture) {
    // Else a large logo would lose its thin lines. The browser keeps what it smoothed.
    ctx.imageSmoothingQuality = 'high'
    ctx.drawImage(picture, area.x, area.y, area.w, area.h)
  } else {
    drawName(ctx, w, h, area, shortName(live.ministryInfo.churchName))
  }
  ctx.restore()
}

const shortName = (churchName: string): string =>
  or(or(churchName, 'ZOLVA LIVE').split(/[·|-]/, 1).join().trim().slice(0, 14), 'EN VIVO')

/** A name is wider than the logo's place at the edge: it moves in as far as it has to. */
function drawName(ctx: Ctx, w: number, h: number, area: Rect, name: string): void {
  const size = Math.max(10, Math.round(0.34 * area.h))
  ctx.font = `800 ${size}px "Syne", sans-serif`
  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
  const width = ctx.measureText(name).width + 1.4 * size
  const height = 1.85 * size
  const most = w - width / 2 - size / 2
  const centreX = clamp(area.x + area.w / 2, Math.min(w - most, w / 2), Math.max(most, w / 2))
  const centreY = area.y + area.h / 2
  ctx.beginPath()
  ctx.roundRect(centreX - width / 2, centreY - height / 2, width, height, height / 2)
  ctx.fillStyle = 'rgba(7, 10, 18, 0.78)'
  ctx.fill()
  ctx.lineWidth = Math.max(1, (1.5 * h) / 720)
  ctx.strokeStyle = 'rgba(56, 189, 248, 0.75)'
  ctx.stroke()
  ctx.fillStyle = '#ffffff'
  ctx.fillText(name, centreX, centreY + 1)
}
