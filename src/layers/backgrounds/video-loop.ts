import type { Drawing, LayerFrame } from '#draw/drawing'
import { hasFrame, runningLoop, seek, wrapBeforeEnd } from '#draw/looping-video'
import { page } from '#draw/page'
import { keptPicture } from '#draw/pictures'
import { videoPicture } from '#draw/video-picture'
import { clamp, or } from '#model/basics/arithmetic'
import type { Layer } from '#model/scenes/layer'

/** Up to this width a picture is a thumbnail, in which videos only run while the pointer is on it. */
const THUMBNAIL_WIDTH = 360

/** A looping video, its poster until it has a frame, or for the operator a note that it is loading. The video runs on its own clock. */
export const videoLoop: Drawing = (frame) => {
  const { w, layer } = frame
  const source = layer.loopId ? page.loopSource?.(layer.loopId) : undefined
  const address = source?.url || layer.loopUrl
  // The layer's own frame may be half as wide as the picture it goes to.
  const width = page.sceneTarget?.width ?? w
  const isThumbnail = page.hasThumbnails && width <= THUMBNAIL_WIDTH
  const isHovered = page.hoveredCard !== undefined && page.hoveredCard === page.sceneTarget

  if (address && (!isThumbnail || isHovered)) {
    const video = runningLoop(address)
    wrapBeforeEnd(video, layer.trimIn)
    const picture = videoPicture(video)
    if (hasFrame(video)) steer(video, layer)
    if (picture) {
      drawVideo(frame, picture)
      return
    }
  }
  const posterAddress = layer.thumbDataUrl || source?.thumbDataUrl
  const poster = posterAddress ? keptPicture('poster', posterAddress) : undefined
  if (poster) drawFitted(frame, poster, poster.naturalWidth, poster.naturalHeight)
  else if (page.hasNotes) drawNote(frame)
}

/** Keeps the video at its speed and inside its trimmed part. */
function steer(video: HTMLVideoElement, { speed, trimIn = 0, trimOut = 1 }: Readonly<Layer>): void {
  const rate = clamp(or(speed, 1), 0.15, 4)
  if (Math.abs(video.playbackRate - rate) > 0.03) video.playbackRate = rate

  const duration = or(video.duration, 0)
  const [start, end] = [trimIn * duration, trimOut * duration]
  const isOutside = video.currentTime < start || video.currentTime > end
  if (duration > 0.4 && end > start + 0.15 && isOutside) seek(video, start)
}

function drawVideo(frame: LayerFrame, picture: HTMLCanvasElement): void {
  const { ctx, w, h, layer, colour } = frame
  const { tintBlend = 0 } = layer
  drawFitted(frame, picture, picture.width, picture.height, layer.videoFit === 'contain')
  if (tintBlend <= 0.02) return
  ctx.globalCompositeOperation = 'color'
  ctx.globalAlpha = tintBlend
  ctx.fillStyle = colour(2)
  ctx.fillRect(0, 0, w, h)
}

function drawFitted(
  { ctx, w, h }: LayerFrame,
  picture: HTMLCanvasElement | HTMLImageElement,
  width: number,
  height: number,
  isWhole = false,
): void {
  const [across, down] = [w / width, h / height]
  const ratio = isWhole ? Math.min(across, down) : Math.max(across, down)
  ctx.drawImage(picture, (w - width * ratio) / 2, (h - height * ratio) / 2, width * ratio, height * ratio)
}

function drawNote({ ctx, w, h, colour }: LayerFrame): void {
  ctx.strokeStyle = colour(3)
  ctx.globalAlpha = 0.45
  ctx.lineWidth = 2
  ctx.setLineDash([8, 6])
  ctx.strokeRect(0.15 * w, 0.18 * h, 0.7 * w, 0.64 * h)

  ctx.globalAlpha = 0.85
  ctx.fillStyle = colour(3)
  ctx.font = `700 ${Math.max(12, Math.round(0.042 * h))}px Inter, sans-serif`
  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
  ctx.fillText('🎬 Videoloop cargando...', w / 2, h / 2)
}
