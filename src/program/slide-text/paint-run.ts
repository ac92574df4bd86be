import type { Ctx } from '#draw/drawing'
import { makeLinearGradientFill } from '#draw/gradient'
import { strokeOutline } from '#draw/text-outline'
import { radians } from '#model/basics/arithmetic'
import { setFace } from './face'
import type { SlideTextStyle } from './slide-text-style'
import type { TextRun } from './text-runs'

/** Narrower outlines are not to be seen. */
const DRAWN = 0.2

function castShadow(ctx: Ctx, { shadow }: SlideTextStyle): void {
  if (!shadow) return
  ctx.shadowColor = shadow.colour
  ctx.shadowBlur = shadow.blur
  ctx.shadowOffsetX = shadow.x
  ctx.shadowOffsetY = shadow.y
}

function castNoShadow(ctx: Ctx): void {
  ctx.shadowColor = 'transparent'
}

function paintGlow(ctx: Ctx, { text, x, y }: TextRun, { glow, unit }: SlideTextStyle): void {
  if (glow.blur <= 0.5) return
  ctx.fillStyle = glow.colour
  ctx.shadowColor = glow.colour
  ctx.shadowBlur = glow.blur
  ctx.fillText(text, x, y)
  if (glow.blur > 14 * unit) ctx.fillText(text, x, y)
  castNoShadow(ctx)
}

/** Copies of the text from back to front; the last one casts the shadow. */
function paintExtrusion(ctx: Ctx, { text, x, y }: TextRun, style: SlideTextStyle): void {
  const { extrusion, outline } = style
  const reachX = extrusion.depth * Math.cos(radians(extrusion.angle))
  const reachY = extrusion.depth * Math.sin(radians(extrusion.angle))
  // On whole pixels the browser keeps the shape of each letter, and one copy for each of them leaves no gap.
  const copies = Math.round(Math.max(Math.abs(reachX), Math.abs(reachY)))
  ctx.fillStyle = extrusion.colour
  ctx.strokeStyle = extrusion.colour
  const edge = 1.6 * outline.width
  ctx.lineWidth = edge
  castShadow(ctx, style)
  for (let copy = copies; copy > 0; copy--) {
    const [backX, backY] = [x + Math.round((reachX * copy) / copies), y + Math.round((reachY * copy) / copies)]
    if (outline.width > DRAWN) {
      ctx.strokeText(text, backX, backY)
      castNoShadow(ctx)
    }
    // The outlines of the others close what a single one leaves open.
    if (copy === copies || edge < 2) ctx.fillText(text, backX, backY)
    castNoShadow(ctx)
  }
}

function paintFace(ctx: Ctx, { text, x, y, size, span }: TextRun, style: SlideTextStyle): void {
  const { fill, outline, extrusion } = style
  if (extrusion.depth === 0) castShadow(ctx, style)
  if (outline.width > DRAWN) {
    ctx.strokeStyle = outline.colour
    if (fill.mode === 'transparent') {
      ctx.lineWidth = outline.width
      strokeOutline(ctx, text, x, y)
    } else {
      // The fill covers the inner half.
      ctx.lineWidth = 2 * outline.width
      ctx.strokeText(text, x, y)
    }
    castNoShadow(ctx)
  }
  if (fill.mode === 'transparent') return
  const area = { x: span.left, y: y - 0.55 * size, w: Math.max(20, span.right - span.left), h: 1.1 * size }
  ctx.fillStyle = fill.mode === 'gradient' ? makeLinearGradientFill(ctx, area, fill.colour, fill.gradient) : fill.colour
  ctx.fillText(text, x, y)
}

export function paintRichTextRun(ctx: Ctx, run: TextRun, style: SlideTextStyle): void {
  ctx.save()
  ctx.globalAlpha = run.opacity
  ctx.lineJoin = 'round'
  ctx.miterLimit = 2
  ctx.textBaseline = 'middle'
  setFace(ctx, run.face, run.size)
  paintGlow(ctx, run, style)
  paintExtrusion(ctx, run, style)
  paintFace(ctx, run, style)
  ctx.restore()
}
