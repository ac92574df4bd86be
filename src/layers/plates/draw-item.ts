/*
 * Paints a laid-out text around its own centre: first its box, then its lines, each from back to
 * front. drawItem applies the motion to the surface and either paints directly or has a copy made
 * at the place of rest. Both ways use the same paint function, so they can't drift apart in look.
 * Lengths of the item are multiplied by the unit on the way.
 */
import { grown } from '#draw/areas'
import type { Ctx, Rect } from '#draw/drawing'
import { strokeOutline } from '#draw/text-outline'
import { drawCopied } from '#layers/still-picture'
import { or } from '#model/basics/arithmetic'
import type { PlacaTextItem } from '#model/scenes/text-item'
import type { LaidOutItem } from './item-layout'
import { drawStyledBox } from './styled-box'

/**
 * Draws one text of a plate with its own box. On a plate that moves, `placeOfRest` tells where the plate stands
 * without its motion: the text is copied from there, since letters keep to whole pixels and would tremble.
 */
export function drawItem(
  ctx: Ctx,
  laidOut: LaidOutItem,
  plateColour: string,
  unit: number,
  placeOfRest?: DOMMatrix,
): void {
  const { item, lines, size, centreX, centreY, motion } = laidOut
  // Worked out before painting because the copy may be painted on another surface, which doesn't
  // know the alpha set on this one.
  const opacity = ctx.globalAlpha * motion.opacity
  const paint = (on: Ctx) => {
    on.globalAlpha = opacity
    paintItem(on, laidOut, or(item.color, plateColour), unit)
  }
  ctx.save()
  ctx.translate(centreX, centreY + motion.y * unit)
  ctx.scale(motion.scale, motion.scale)
  // A shimmering text is painted directly even on a moving plate.
  if (placeOfRest && item.anim !== 'shimmer') {
    // Names everything the painted result depends on. Whatever paintItem newly reads from outside
    // the item has to be added, or a copy may no longer match its text.
    const key = JSON.stringify([item, lines, size, plateColour, opacity, unit])
    // Accents and flourishes stand out of their line.
    const area = grown(boxOf(laidOut), size / 2 + edgeOf(item) * unit)
    // Leaves out the item's own shift and scale, which are already on the surface that receives
    // the copy.
    const place = placeOfRest.translate(centreX, centreY)
    drawCopied(ctx, { key, area, margin: softEdgeOf(item) * unit, place }, paint)
  } else {
    paint(ctx)
  }
  ctx.restore()
}

const boxOf = ({ width, height, padX, padY }: LaidOutItem): Rect => ({
  x: -width / 2 - padX,
  y: -height / 2 - padY,
  w: width + 2 * padX,
  h: height + 2 * padY,
})

const edgeOf = ({ strokeW = 0, extrudeDepth = 0, bgBorderW = 0 }: Readonly<PlacaTextItem>): number =>
  strokeW + extrudeDepth + bgBorderW

const softEdgeOf = (item: Readonly<PlacaTextItem>): number => {
  const { shadowBlur = 12, shadowDist = 3, glowBlur = 0, bgBorderGlow = 0 } = item
  // Room for what fades out around the text. The defaults give 1.5 * 12 + 3 = 21, before the unit.
  return 1.5 * Math.max(shadowBlur, glowBlur, bgBorderGlow) + Math.abs(shadowDist)
}

function paintItem(ctx: Ctx, laidOut: LaidOutItem, colour: string, unit: number): void {
  const { item, lines, width, lineStep } = laidOut
  if (laidOut.hasBox) {
    drawStyledBox(ctx, boxOf(laidOut), {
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
  // The origin is the middle of the text, so aligned lines start or end at half the width of the
  // widest one.
  const x = { left: -width / 2, center: 0, right: width / 2 }[align]
  ctx.textAlign = align
  lines.forEach((line, k) => {
    // Spreads the lines evenly about the centre: three lines with a step of 60 stand at -60, 0 and
    // 60.
    drawLine(ctx, line, x, (k - (lines.length - 1) / 2) * lineStep, item, colour, unit)
  })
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
  // Copies run from the deepest to the nearest. A depth of 10 at unit 1 starts 7.5 pixels off and
  // ends 0.75 off, and the cap of 100 limits the number of copies.
  for (let depth = Math.round(Math.min(100, item.extrudeDepth ?? 0) * unit); depth > 0; depth--) {
    ctx.fillText(line, x + depth * 0.75, y + depth * 0.75)
  }

  ctx.fillStyle = colour
  if (glow > 0.5) {
    // Saving and restoring confines the shadow settings, which would otherwise stick to the
    // outline and the fill.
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
    // Only the rearmost of outline and fill casts the shadow; from the fill it would fall on the
    // outline.
    if (!hasOutline) castShadow(ctx, item, unit)
    ctx.fillText(line, x, y)
    ctx.restore()
  }
}

function castShadow(ctx: Ctx, { shadowBlur = 12, shadowDist = 3, shadowColor }: PlacaTextItem, unit: number): void {
  // With no blur but some distance there is still a hard shadow, so both must be missing to skip
  // it.
  if (shadowBlur <= 0 && shadowDist === 0) return
  ctx.shadowColor = or(shadowColor, '#000000')
  ctx.shadowBlur = shadowBlur * unit
  ctx.shadowOffsetX = 0.5 * shadowDist * unit
  ctx.shadowOffsetY = shadowDist * unit
}
