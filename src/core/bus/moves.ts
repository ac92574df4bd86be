import type { Ctx } from '#core/draw/drawing'
import type { CarouselTransition } from '#core/model/media-records'
import type { TransitionType } from '#core/model/shown-state'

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

/** One picture gives way to another; `progress` runs from 0 to 1. */
export function drawChange({ ctx, w, h }: Frame, move: Move, progress: number, before: PaintAt, after: PaintAt): void {
  const part = ease(progress)
  const at = (x: number, y: number, paint: PaintAt) => {
    ctx.save()
    ctx.translate(x, y)
    paint(ctx, w, h)
    ctx.restore()
  }

  if (move === 'push' || move === 'push_left') {
    at(-w * part, 0, before)
    at(w * (1 - part), 0, after)
    return
  }
  if (move === 'push_up') {
    at(0, -h * part, before)
    at(0, h * (1 - part), after)
    return
  }

  at(0, 0, before)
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
  after(ctx, w, h)
  ctx.restore()
}

/** Something comes over the picture, or leaves it, with the switcher's move. */
export function drawEntrance(
  { ctx, w, h }: Frame,
  move: TransitionType,
  progress: number,
  isEntering: boolean,
  paint: PaintAt,
): void {
  const part = ease(progress)
  const isMoving = progress < 0.999
  ctx.save()
  if (move === 'push' && isMoving) {
    ctx.translate(isEntering ? w * (1 - part) : -w * (1 - part), 0)
  } else if (move === 'swipe' && isMoving) {
    if (isEntering) clipTo(ctx, 0, w * part, h)
    else clipTo(ctx, w * (1 - part), w, h)
  } else {
    ctx.globalAlpha *= part
  }
  paint(ctx, w, h)
  ctx.restore()
}

function clipTo(ctx: Ctx, from: number, to: number, h: number): void {
  ctx.beginPath()
  ctx.rect(from, 0, to - from, h)
  ctx.clip()
}
