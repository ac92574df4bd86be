import { grown } from '#draw/areas'
import type { Ctx, Rect } from '#draw/drawing'
import { or } from '#model/basics/arithmetic'
import type { SecondaryOutputProfile } from '#model/screens/output-records'
import { setFace } from '#program/slide-text/face'
import { drawMediaVideoWithFit, type MediaFitSettings, type MediaSource } from '#scene/media-fit'

/** What all parts of a stage display share. */
export interface StageFrame {
  ctx: Ctx
  w: number
  h: number
  /** Seconds of animation. */
  time: number
  profile: SecondaryOutputProfile
  /** Pixels of this surface for one of a display of 1280 x 720. */
  x: number
  y: number
  /** The same for texts, as large as the profile wants them. */
  text: number
  margin: number
}

export function stageFrame(ctx: Ctx, w: number, h: number, time: number, profile: SecondaryOutputProfile): StageFrame {
  const [x, y] = [w / 1280, h / 720]
  return { ctx, w, h, time, profile, x, y, text: y * or(profile.scale, 1), margin: Math.max(12, Math.round(28 * x)) }
}

export interface Writing {
  size: number
  colour: string
  weight?: string
  family?: string
  align?: CanvasTextAlign
  /** The text is squeezed into it. */
  room?: number
}

export const MONO = 'Space Mono'

/** One line of text, its middle at this height. */
export function write(
  ctx: Ctx,
  text: string,
  x: number,
  y: number,
  { size, colour, weight = '800', family = 'Inter', align = 'center', room }: Writing,
): void {
  setFace(ctx, { family, weight }, size)
  ctx.textAlign = align
  ctx.textBaseline = 'middle'
  ctx.fillStyle = colour
  ctx.fillText(text, x, y, room)
}

interface BoxLook {
  radius?: number
  fill?: string
  stroke?: string
  line?: number
}

export function drawBox(ctx: Ctx, { x, y, w, h }: Rect, { radius = 0, fill, stroke, line = 2 }: BoxLook): void {
  ctx.beginPath()
  ctx.roundRect(x, y, w, h, radius)
  if (fill) {
    ctx.fillStyle = fill
    ctx.fill()
  }
  if (stroke) {
    ctx.strokeStyle = stroke
    ctx.lineWidth = line
    ctx.stroke()
  }
}

export function drawPictureIn(
  ctx: Ctx,
  { x, y, w, h }: Rect,
  picture?: MediaSource,
  settings?: MediaFitSettings,
): void {
  if (!picture || w <= 0 || h <= 0) return
  ctx.save()
  ctx.translate(x, y)
  drawMediaVideoWithFit(ctx, w, h, picture, settings)
  ctx.restore()
}

/** Between -1 and 1 and back in so many seconds: below a threshold what blinks is dark. */
export const blink = (time: number, seconds?: number): number =>
  Math.sin((time * 2 * Math.PI) / Math.max(0.25, or(seconds, 1)))

export const inset = (area: Rect, by: number): Rect => grown(area, -by)
