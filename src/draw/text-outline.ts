import type { Ctx } from './drawing'
import { keptDrawing } from './kept-drawings'
import { borrowSurface, giveBack, type Surface } from './surface'

/**
 * The picture grown by so many pixels to every side. It grows from what has grown before: in one long step, what is
 * thinner than the step, such as the gap in an M, would fall apart into teeth.
 */
function grown(picture: Surface, by: number): Surface {
  const { width, height } = picture.canvas
  let result = picture
  for (let reach = 0; reach < by; ) {
    const step = Math.min(by - reach, Math.max(2, 2 * reach))
    const next = borrowSurface(width, height)
    for (let i = 0; i < 12; i++) {
      const angle = (Math.PI * i) / 6
      next.ctx.drawImage(result.canvas, step * Math.cos(angle), step * Math.sin(angle))
    }
    if (result !== picture) giveBack(result)
    result = next
    reach += step
  }
  return result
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
  const zoom = isUpright ? 1 : Math.max(1, Math.ceil(Math.hypot(a, b) - 0.01))

  const face = { font, letterSpacing: letterSpacingOf(ctx), textAlign, textBaseline, strokeStyle, lineWidth, lineJoin }
  const key = `outline ${JSON.stringify([text, face])}`
  const outline = keptDrawing(key, w * zoom, h * zoom, (on) => {
    const around = borrowSurface(w * zoom, h * zoom)
    for (const surface of [on, around.ctx]) {
      surface.scale(zoom, zoom)
      Object.assign(surface, face)
    }
    on.strokeText(text, left, top)
    around.ctx.fillRect(0, 0, w, h)
    around.ctx.globalCompositeOperation = 'destination-out'
    around.ctx.fillText(text, left, top)
    const alongEdges = grown(around, (zoom * lineWidth) / 2)
    on.globalCompositeOperation = 'destination-in'
    on.drawImage(alongEdges.canvas, 0, 0, w, h)
    giveBack(alongEdges)
    giveBack(around)
  })
  const place = { x: Math.round(x) - left, y: Math.round(y) - top }
  // Shadows fall the same way however the drawing is turned or scaled.
  if (ctx.shadowBlur > 0 && isUpright) drawWithShadow(ctx, outline, key, place)
  else ctx.drawImage(outline, place.x, place.y, w, h)
}
