import type { Ctx } from '#draw/drawing'
import { borrowSurface, giveBack } from '#draw/surface'
import type { TransitionType } from '#model/desk/shown-state'
import type { CarouselTransition } from '#model/media/media-records'

/** Below this a fade is not to be seen and costs nothing. */
export const SEEN = 0.005

/** Slow at both ends. Every fade and push runs through it. */
export const ease = (progress: number): number => progress * progress * (3 - 2 * progress)

export type PaintAt = (ctx: Ctx, w: number, h: number) => void

interface Frame {
  ctx: Ctx
  w: number
  h: number
}

type Move = TransitionType | CarouselTransition

/** Lays a finished picture down: painted straight into a fade, its black ground would darken what lies below. */
function lay({ ctx, w, h }: Frame, paint: PaintAt, x = 0, y = 0): void {
  const picture = borrowSurface(Math.ceil(w), Math.ceil(h))
  paint(picture.ctx, w, h)
  ctx.drawImage(picture.canvas, x, y)
  giveBack(picture)
}

/** A picture that is faded in this far, 0 to 1. */
export function drawFaded(frame: Frame, alpha: number, paint: PaintAt): void {
  const { ctx, w, h } = frame
  if (alpha >= 1) {
    paint(ctx, w, h)
    return
  }
  ctx.save()
  ctx.globalAlpha *= alpha
  lay(frame, paint)
  ctx.restore()
}

/** One picture gives way to another; `progress` runs from 0 to 1. */
export function drawChange(frame: Frame, move: Move, progress: number, before: PaintAt, after: PaintAt): void {
  const { ctx, w, h } = frame
  const part = ease(progress)
  if (move === 'push' || move === 'push_left') {
    lay(frame, before, -w * part)
    lay(frame, after, w * (1 - part))
    return
  }
  if (move === 'push_up') {
    lay(frame, before, 0, -h * part)
    lay(frame, after, 0, h * (1 - part))
    return
  }

  lay(frame, before)
  ctx.save()
  if (move === 'swipe') {
    clipTo(ctx, 0, w * part, h)
  } else {
    ctx.globalAlpha *= part
    if (move === 'zoom') {
      const size = 0.86 + 0.14 * part
      ctx.translate(w / 2, h / 2)
      ctx.scale(size, size)
      ctx.translate(-w / 2, -h / 2)
    }
  }
  lay(frame, after)
  ctx.restore()
}

/** Something comes over the picture, or leaves it, with the switcher's move. */
export function drawEntrance(
  frame: Frame,
  move: TransitionType,
  progress: number,
  isEntering: boolean,
  paint: PaintAt,
): void {
  const { ctx, w, h } = frame
  const part = ease(progress)
  const isMoving = progress < 0.999
  if (move === 'push' && isMoving) {
    lay(frame, paint, isEntering ? w * (1 - part) : -w * (1 - part))
    return
  }
  ctx.save()
  if (move === 'swipe' && isMoving) {
    if (isEntering) clipTo(ctx, 0, w * part, h)
    else clipTo(ctx, w * (1 - part), w, h)
  } else {
    ctx.globalAlpha *= part
  }
  lay(frame, paint)
  ctx.restore()
}

function clipTo(ctx: Ctx, from: number, to: number, h: number): void {
  ctx.beginPath()
  ctx.rect(from, 0, to - from, h)
  ctx.clip()
}
