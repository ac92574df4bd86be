import { drawEnlarged, paintBlurred } from '#draw/blur'
import type { Ctx } from '#draw/drawing'
import { isLoaded } from '#draw/pictures'
import { videoPicture } from '#draw/video-picture'
import { or, radians } from '#model/basics/arithmetic'
import type { MediaClipSettings } from '#model/media/media-records'

export type MediaSource = HTMLVideoElement | HTMLImageElement | HTMLCanvasElement | ImageBitmap

export type MediaFitSettings = Partial<
  Pick<MediaClipSettings, 'fitMode' | 'posX' | 'posY' | 'rot' | 'scale' | 'scaleX' | 'scaleY'>
> & {
  /** Nothing beneath it: what lies below is seen around it and through its transparent parts. */
  isSeeThrough?: boolean
  isAnnouncement?: boolean
}

type Picture = Exclude<MediaSource, HTMLVideoElement>

export function sizeOf(source: MediaSource): [width: number, height: number] {
  if (source instanceof HTMLVideoElement) return [source.videoWidth, source.videoHeight]
  if (source instanceof HTMLImageElement) return [source.naturalWidth, source.naturalHeight]
  return [source.width, source.height]
}

/** What to draw of it, once there is something: of a video the copy that all share who show it. */
export function pictureOf(media: MediaSource): Picture | undefined {
  if (media instanceof HTMLVideoElement) return videoPicture(media)
  return media instanceof HTMLImageElement && !isLoaded(media) ? undefined : media
}

/** Whether these media, drawn over a frame, leave nothing of it to see. */
export const coverFrame = (media: MediaSource, { isSeeThrough }: MediaFitSettings): boolean =>
  !isSeeThrough && pictureOf(media) !== undefined

/** Puts a video, a picture or a canvas into the frame, usually on black. Media that are not ready leave the frame as it is. */
export function drawMediaVideoWithFit(
  ctx: Ctx,
  w: number,
  h: number,
  media: MediaSource,
  settings: MediaFitSettings = {},
): void {
  const source = pictureOf(media)
  if (!source) return
  const { fitMode = 'contain', posX = 0, posY = 0, rot = 0, scale = 1, scaleX = 1, scaleY = 1 } = settings
  const [sourceWidth, sourceHeight] = sizeOf(source)
  const [width, height] = [or(sourceWidth, w), or(sourceHeight, h)]
  const cover = Math.max(w / width, h / height)
  const drawCentred = (on: Ctx, drawnWidth: number, drawnHeight: number) =>
    on.drawImage(source, -drawnWidth / 2, -drawnHeight / 2, drawnWidth, drawnHeight)

  ctx.save()
  ctx.beginPath()
  ctx.rect(0, 0, w, h)
  ctx.clip()
  if (!settings.isSeeThrough) {
    ctx.fillStyle = '#000000'
    ctx.fillRect(0, 0, w, h)
  }

  if (fitMode === 'blur_mirror' && !settings.isSeeThrough) {
    const blurred = paintBlurred(w, h, { blur: 24, filters: 'brightness(62%) saturate(125%)' }, (on) => {
      on.translate(w / 2, h / 2)
      drawCentred(on, width * cover * 1.18, height * cover * 1.18)
    })
    drawEnlarged(ctx, blurred, w, h)
  }

  // The browser keeps a smoothed image; anything else it would smooth anew in every frame, for 20 ms.
  if (source instanceof HTMLImageElement) ctx.imageSmoothingQuality = 'high'
  ctx.translate(w / 2 + (posX * w) / 1280, h / 2 + (posY * h) / 720)
  ctx.rotate(radians(rot))
  ctx.scale(scale * scaleX, scale * scaleY)
  if (fitMode === 'stretch') {
    drawCentred(ctx, w, h)
  } else {
    const ratio = fitMode === 'cover' ? cover : Math.min(w / width, h / height)
    drawCentred(ctx, width * ratio, height * ratio)
  }
  ctx.restore()
}
