/*
 * Paints the boxes behind slide text: a fill, a border and the ornaments of a stream theme, all
 * from the box part of a style. Fill and border are separate calls, so that a box can have either
 * alone. Apart from the accent bar, the exported painters save and restore the canvas, so their
 * colours and shadows don't reach what is drawn next.
 */
import type { Ctx, Rect } from '#draw/drawing'
import { makeLinearGradientFill } from '#draw/gradient'
import type { BoxStyle, SlideTextStyle } from './slide-text-style'

/** Below these nobody sees a fill or a border. */
const FILLED = 0.01
const DRAWN = 0.2

export const isSeen = ({ opacity, border }: BoxStyle): boolean => opacity > FILLED || border > DRAWN

export const hasBorder = ({ border }: BoxStyle): boolean => border > DRAWN

/**
 * Glow comes first: a box with both gets no shadow. Nothing is reset here, so this has to run
 * between the caller's save and restore.
 */
function applyBoxFxShadowOrGlow(ctx: Ctx, { glow, shadow, accent }: BoxStyle, unit: number): void {
  if (glow > 0.5) {
    ctx.shadowColor = accent
    ctx.shadowBlur = glow
  } else if (shadow > 0.5) {
    ctx.shadowColor = 'rgba(0,0,0,0.82)'
    ctx.shadowBlur = shadow
    ctx.shadowOffsetY = 6 * unit
  }
}

export function fillBox(ctx: Ctx, rect: Rect, { box, unit }: SlideTextStyle, radius = box.radius): void {
  if (box.opacity <= FILLED) return
  ctx.save()
  applyBoxFxShadowOrGlow(ctx, box, unit)
  ctx.globalAlpha = box.opacity
  ctx.fillStyle = box.gradient ? makeLinearGradientFill(ctx, rect, box.colour, box.gradient) : box.colour
  ctx.beginPath()
  ctx.roundRect(rect.x, rect.y, rect.w, rect.h, radius)
  ctx.fill()
  ctx.restore()
}

/** A border glows, but casts no shadow. */
export function strokeBox(ctx: Ctx, rect: Rect, { box, unit }: SlideTextStyle): void {
  if (!hasBorder(box)) return
  ctx.save()
  applyBoxFxShadowOrGlow(ctx, { ...box, shadow: 0 }, unit)
  ctx.strokeStyle = box.accent
  ctx.lineWidth = box.border
  ctx.beginPath()
  ctx.roundRect(rect.x, rect.y, rect.w, rect.h, box.radius)
  ctx.stroke()
  ctx.restore()
}

/** The bar that stands at the left in a box. */
export function fillAccentBar(ctx: Ctx, { x, y, h }: Rect, unit: number): void {
  // Takes the fill colour that the caller has set. In a box 100 high, at a unit of 1, the bar is
  // 82 high and 6 wide.
  ctx.beginPath()
  ctx.roundRect(x + 10 * unit, y + 9 * unit, Math.max(3.5, 6 * unit), Math.max(10, h - 18 * unit), 3 * unit)
  ctx.fill()
}

/** What a text theme of the stream adorns its boxes with. */
export function drawStreamDecorOnRect(ctx: Ctx, rect: Rect, { box, unit }: SlideTextStyle): void {
  const { x, y, w, h } = rect
  const line = Math.max(2, 3 * unit)
  ctx.save()
  ctx.globalAlpha = 0.96
  ctx.fillStyle = box.accent
  ctx.strokeStyle = box.accent
  if (box.decoration === 'accent_left') fillAccentBar(ctx, rect, unit)
  if (box.decoration === 'double_rail') {
    const length = Math.max(20, w - 24 * unit)
    ctx.fillRect(x + 12 * unit, y, length, line)
    ctx.fillRect(x + 12 * unit, y + h - line, length, line)
  }
  if (box.decoration === 'corner_brackets') {
    // In a box 50 high, at a unit of 1, the arm is 0.36 · 50 = 18 instead of 22, so upper and
    // lower brackets never meet.
    const arm = Math.min(22 * unit, 0.36 * h)
    ctx.lineWidth = line
    ctx.beginPath()
    // The signed arms point from each corner into the box, so one path serves all four.
    for (const [cornerX, inwards] of [
      [x, arm],
      [x + w, -arm],
    ] as const) {
      for (const [cornerY, downwards] of [
        [y, arm],
        [y + h, -arm],
      ] as const) {
        ctx.moveTo(cornerX + inwards, cornerY)
        ctx.lineTo(cornerX, cornerY)
        ctx.lineTo(cornerX, cornerY + downwards)
      }
    }
    ctx.stroke()
  }
  ctx.restore()
}
