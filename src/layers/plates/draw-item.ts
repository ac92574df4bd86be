import type { Ctx } from '#core/draw/drawing'
import { strokeOutline } from '#core/draw/text-outline'
import { or } from '#core/model/fallback'
import type { PlacaTextItem } from '#core/model/text-item'
import type { LaidOutItem } from './item-layout'
import { drawStyledBox } from './styled-box'

/** Draws one text of a plate with its own box. */
export function drawItem(ctx: Ctx, laidOut: LaidOutItem, plateColour: string, unit: number): void {
  const { item, lines, width, height, lineStep, padX, padY, motion } = laidOut
  ctx.save()
  ctx.globalAlpha *= motion.opacity
  ctx.translate(laidOut.centreX, laidOut.centreY)
  ctx.scale(motion.scale, motion.scale)

  if (laidOut.hasBox) {
    const box = { x: -width / 2 - padX, y: -height / 2 - padY, w: width + 2 * padX, h: height + 2 * padY }
    drawStyledBox(ctx, box, {
      radius: (item.bgRadius ?? 14) * unit,
      fill: item.bgColor,
      fillOpacity: item.bgOpacity ?? 0,
      borderWidth: (item.bgBorderW ?? 0) * unit,
      borderColour: or(item.bgBorderColor, '#ffffff'),
      borderOpacity: item.bgBorderOp ?? 0.9,
      borderGlow: (item.bgBorderGlow ?? 0) * unit,
    })
  }

  ctx.font = laidOut.face
  ctx.letterSpacing = `${laidOut.letterSpacing}px`
  ctx.textBaseline = 'middle'
  const align = item.align === 'left' || item.align === 'right' ? item.align : 'center'
  const x = { left: -width / 2, center: 0, right: width / 2 }[align]
  ctx.textAlign = align
  const colour = or(item.color, plateColour)
  lines.forEach((line, k) => {
    drawLine(ctx, line, x, (k - (lines.length - 1) / 2) * lineStep, item, colour, unit)
  })
  ctx.restore()
}

/** Letters from back to front: extrusion, glow, outline, fill. */
function drawLine(
  ctx: Ctx,
  line: string,
  x: number,
  y: number,
  item: Readonly<PlacaTextItem>,
  colour: string,
  unit: number,
): void {
  const isFilled = item.fillEnabled !== false
  const strokeWidth = (item.strokeW ?? 0) * unit
  const hasOutline = strokeWidth > 0.2
  const glow = (item.glowBlur ?? 0) * unit

  ctx.fillStyle = or(item.extrudeColor, '#0f172a')
  for (let depth = Math.round(Math.min(100, item.extrudeDepth ?? 0) * unit); depth > 0; depth--) {
    ctx.fillText(line, x + depth * 0.75, y + depth * 0.75)
  }

  ctx.fillStyle = colour
  if (glow > 0.5) {
    ctx.save()
    ctx.shadowColor = or(item.glowColor, colour)
    ctx.shadowBlur = glow
    ctx.fillText(line, x, y)
    ctx.restore()
  }

  if (hasOutline) {
    ctx.save()
    castShadow(ctx, item, unit)
    ctx.strokeStyle = or(item.strokeColor, '#000000')
    // The fill covers the inner half.
    ctx.lineWidth = isFilled ? 2 * strokeWidth : strokeWidth
    ctx.lineJoin = 'round'
    // Only a full fill hides the lines that a plain stroke leaves inside the letters.
    if (isFilled && ctx.globalAlpha === 1) ctx.strokeText(line, x, y)
    else strokeOutline(ctx, line, x, y)
    ctx.restore()
  }

  if (isFilled) {
    ctx.save()
    if (!hasOutline) castShadow(ctx, item, unit)
    ctx.fillText(line, x, y)
    ctx.restore()
  }
}

function castShadow(ctx: Ctx, { shadowBlur = 12, shadowDist = 3, shadowColor }: PlacaTextItem, unit: number): void {
  if (shadowBlur <= 0 && shadowDist === 0) return
  ctx.shadowColor = or(shadowColor, '#000000')
  ctx.shadowBlur = shadowBlur * unit
  ctx.shadowOffsetX = 0.5 * shadowDist * unit
  ctx.shadowOffsetY = shadowDist * unit
}
