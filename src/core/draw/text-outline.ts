import type { Ctx } from './drawing'
import { keptDrawing } from './kept-drawings'
import { borrowSurface, giveBack } from './surface'

/** Letters that lack a rim of this width along their edges. */
function fillShrunk(ctx: Ctx, text: string, x: number, y: number, rim: number): void {
  ctx.fillText(text, x, y)
  ctx.globalCompositeOperation = 'destination-in'
  for (let i = 0; i < 16; i++) {
    const angle = (Math.PI * i) / 8
    ctx.fillText(text, x + rim * Math.cos(angle), y + rim * Math.sin(angle))
  }
}

/** Keeps the picture with its soft shadow, which else takes a pass over the whole picture each time. */
function drawWithShadow(ctx: Ctx, picture: HTMLCanvasElement, key: string, { x, y }: { x: number; y: number }): void {
  const { shadowColor, shadowBlur, shadowOffsetX, shadowOffsetY } = ctx
  const shadow = { shadowColor, shadowBlur, shadowOffsetX, shadowOffsetY }
  const reach = Math.ceil(1.5 * shadowBlur + Math.max(Math.abs(shadowOffsetX), Math.abs(shadowOffsetY)))
  const [w, h] = [picture.width + 2 * reach, picture.height + 2 * reach]
  const shaded = keptDrawing(`${JSON.stringify(shadow)} ${key}`, w, h, (on) => {
    Object.assign(on, shadow)
    on.drawImage(picture, reach, reach)
  })
  ctx.save()
  ctx.shadowColor = 'transparent'
  ctx.drawImage(shaded, x - reach, y - reach)
  ctx.restore()
}

/** After a save() the browser still spaces the letters, but no longer tells by how much. */
function letterSpacingOf(ctx: Ctx): string {
  ctx.save()
  const spaced = ctx.measureText('H').width
  ctx.letterSpacing = '0px'
  const spacing = spaced - ctx.measureText('H').width
  ctx.restore()
  return `${spacing.toFixed(3)}px`
}

/**
 * Draws the outline of a text like `strokeText`, but only where its letters end. Many families build a letter
 * from parts that overlap, and a plain stroke shows the edges of these parts inside it.
 */
export function strokeOutline(ctx: Ctx, text: string, x: number, y: number): void {
  const { font, textAlign, textBaseline, strokeStyle, lineWidth, lineJoin } = ctx
  const ink = ctx.measureText(text)
  const left = Math.ceil(ink.actualBoundingBoxLeft + lineWidth)
  const top = Math.ceil(ink.actualBoundingBoxAscent + lineWidth)
  const w = left + Math.ceil(ink.actualBoundingBoxRight + lineWidth)
  const h = top + Math.ceil(ink.actualBoundingBoxDescent + lineWidth)
  const { a, b } = ctx.getTransform()
  // A text that only breathes keeps the picture that it has at rest.
  const isUpright = b === 0 && Math.abs(a - 1) < 0.1
  const zoom = isUpright ? 1 : Math.max(1, Math.ceil(Math.hypot(a, b)))

  const face = { font, letterSpacing: letterSpacingOf(ctx), textAlign, textBaseline, strokeStyle, lineWidth, lineJoin }
  const key = `outline ${JSON.stringify([text, face])}`
  const outline = keptDrawing(key, w * zoom, h * zoom, (on) => {
    const inside = borrowSurface(w * zoom, h * zoom)
    for (const surface of [on, inside.ctx]) {
      surface.scale(zoom, zoom)
      Object.assign(surface, face, { fillStyle: strokeStyle })
    }
    on.fillText(text, left, top)
    on.strokeText(text, left, top)
    fillShrunk(inside.ctx, text, left, top, lineWidth / 2)
    on.globalCompositeOperation = 'destination-out'
    on.drawImage(inside.canvas, 0, 0, w, h)
    giveBack(inside)
  })
  const place = { x: Math.round(x) - left, y: Math.round(y) - top }
  // Shadows fall the same way however the drawing is turned or scaled.
  if (ctx.shadowBlur > 0 && isUpright) drawWithShadow(ctx, outline, key, place)
  else ctx.drawImage(outline, place.x, place.y, w, h)
}
