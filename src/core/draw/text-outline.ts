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

/**
 * Draws the outline of a text like `strokeText`, but only where its letters end. Many families build a letter
 * from parts that overlap, and a plain stroke shows the edges of these parts inside it.
 */
export function strokeOutline(ctx: Ctx, text: string, x: number, y: number): void {
  const { font, letterSpacing, textAlign, textBaseline, strokeStyle, lineWidth, lineJoin } = ctx
  const ink = ctx.measureText(text)
  const left = Math.ceil(ink.actualBoundingBoxLeft + lineWidth)
  const top = Math.ceil(ink.actualBoundingBoxAscent + lineWidth)
  const w = left + Math.ceil(ink.actualBoundingBoxRight + lineWidth)
  const h = top + Math.ceil(ink.actualBoundingBoxDescent + lineWidth)
  const { a, b } = ctx.getTransform()
  const zoom = Math.max(1, Math.ceil(Math.hypot(a, b)))

  const face = { font, letterSpacing, textAlign, textBaseline, strokeStyle, lineWidth, lineJoin }
  const outline = keptDrawing(`outline ${JSON.stringify([text, face])}`, w * zoom, h * zoom, (on) => {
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
  ctx.drawImage(outline, Math.round(x) - left, Math.round(y) - top, w, h)
}
