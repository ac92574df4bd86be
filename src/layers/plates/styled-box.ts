import { grown } from '#draw/areas'
import type { Ctx, Rect } from '#draw/drawing'
import { makeLinearGradientFill } from '#draw/gradient'
import { drawStill } from '#layers/still-picture'
import { clamp, or } from '#model/basics/arithmetic'
import { drawBoxDecoration } from './box-decoration'

/** How a rounded card looks. Lengths are pixels of the surface. */
interface BoxStyle {
  radius: number
  fill?: string
  fillOpacity: number
  /** Blends the fill into a second colour; the angle is in degrees. */
  gradient?: { to?: string; angle?: number }
  /** Blur of the shadow that the card casts downwards. */
  shadow?: number
  borderWidth: number
  borderColour?: string
  borderOpacity: number
  borderGlow: number
  decoration?: string
  /** Multiplies the opacities of fill, border and decoration. */
  opacity?: number
}

/**
 * Draws a card. Its opacities replace the one in force on the surface.
 * Blurring shadow and glow takes 6 ms of a frame of 1920 x 1080, so a card that stands still is copied.
 */
export function drawStyledBox(ctx: Ctx, box: Rect, style: BoxStyle, placeOfRest?: DOMMatrix): void {
  const softness = Math.max(style.shadow ?? 0, style.borderGlow)
  const paint = (target: Ctx) => paintBox(target, box, style)
  if (softness <= 0.5) {
    paint(ctx)
    return
  }
  const area = grown(box, 2 * style.borderWidth + 6)
  drawStill(ctx, { key: JSON.stringify([box, style]), area, margin: 2 * softness, place: placeOfRest }, paint)
}

function paintBox(ctx: Ctx, box: Rect, style: BoxStyle): void {
  const { borderWidth, borderGlow, opacity = 1 } = style
  const radius = clamp(style.radius, 0, Math.max(0, Math.min(box.w, box.h) / 2))
  const borderColour = or(style.borderColour, '#38bdf8')
  const outline = new Path2D()
  outline.roundRect(box.x, box.y, box.w, box.h, radius)

  ctx.save()
  if (style.fillOpacity > 0.01) {
    ctx.save()
    ctx.globalAlpha = Math.min(1, style.fillOpacity * opacity)
    if (style.shadow && style.shadow > 0.5) {
      ctx.shadowColor = 'rgba(0,0,0,0.82)'
      ctx.shadowBlur = style.shadow
      ctx.shadowOffsetY = Math.round(style.shadow * 0.28)
    }
    ctx.fillStyle = style.gradient ? blendOf(ctx, box, style) : or(style.fill, '#000000')
    ctx.fill(outline)
    ctx.restore()
  }

  if ((borderWidth > 0.2 && style.borderOpacity > 0.01) || borderGlow > 0.5) {
    ctx.save()
    ctx.globalAlpha = Math.min(1, or(style.borderOpacity, 0.95) * opacity)
    ctx.strokeStyle = borderColour
    ctx.lineWidth = borderWidth > 0.2 ? Math.max(borderWidth, 0.5) : 1.5
    if (borderGlow > 0) {
      ctx.shadowColor = borderColour
      ctx.shadowBlur = borderGlow
    }
    ctx.stroke(outline)
    ctx.restore()
  }

  ctx.globalAlpha = Math.min(1, 0.95 * opacity)
  ctx.fillStyle = borderColour
  ctx.strokeStyle = borderColour
  drawBoxDecoration(ctx, box, style.decoration, radius, borderWidth)
  ctx.restore()
}

const blendOf = (ctx: Ctx, box: Rect, { fill, gradient }: BoxStyle): CanvasGradient =>
  makeLinearGradientFill(ctx, box, or(fill, '#070a14'), {
    to: or(gradient?.to, '#1e293b'),
    angle: gradient?.angle ?? 135,
    middle: 50,
  })
