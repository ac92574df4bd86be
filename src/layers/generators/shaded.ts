import type { Ctx, Rect } from '#draw/drawing'
import { keptDrawing } from '#draw/kept-drawings'
import { strokeOutline } from '#draw/text-outline'
import type { Lettering } from './lettering'

/** Paints in the colours and with the font that the surface has. */
type Paint = (ctx: Ctx, x: number, y: number) => void
type PaintText = (ctx: Ctx, text: string, x: number, y: number) => void

/**
 * Paints something that fills this area around its place, with the layer's shadow. Shadows of long lines take up to
 * a second a frame, so what has one is painted upright once and then copied. `name` tells it from others of the layer.
 */
export function drawShaded(lettering: Lettering, name: string, area: Rect, paint: Paint, x = 0, y = 0): void {
  const { ctx, layer, accent, light } = lettering
  const { globalAlpha } = ctx
  const blur = Math.max(0, layer.txtShadowBlur ?? 0)
  const distance = layer.txtShadowDist ?? 0
  if (blur === 0 && distance === 0) {
    ctx.globalAlpha = globalAlpha * light
    paint(ctx, x, y)
    ctx.globalAlpha = globalAlpha
    return
  }

  const placement = ctx.getTransform()
  const scale = Math.hypot(placement.a, placement.b)
  const turn = Math.atan2(placement.b, placement.a)
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)]
  const { font, textAlign, textBaseline, fillStyle, strokeStyle, lineWidth } = ctx
  const look = {
    font,
    letterSpacing: `${layer.tracking ?? 4}px`,
    textAlign,
    textBaseline,
    fillStyle,
    strokeStyle,
    lineWidth,
    globalAlpha,
    shadowColor: accent,
    shadowBlur: blur,
    // Down to the right, also when the layer is turned.
    shadowOffsetX: distance * (cos + sin),
    shadowOffsetY: distance * (cos - sin),
  }
  const rim = scale * lineWidth + 1.5 * (blur + Math.abs(distance))
  const left = Math.ceil(rim - scale * area.x)
  const top = Math.ceil(rim - scale * area.y)
  const w = left + Math.ceil(scale * (area.x + area.w) + rim)
  const h = top + Math.ceil(scale * (area.y + area.h) + rim)
  const picture = keptDrawing(JSON.stringify([layer.style, name, look, scale]), w, h, (on) => {
    on.setTransform(scale, 0, 0, scale, left, top)
    Object.assign(on, look)
    paint(on, 0, 0)
  })

  const place = placement.transformPoint({ x, y })
  // Upright pictures are copied ten times as fast on whole pixels.
  if (turn === 0) ctx.setTransform(1, 0, 0, 1, Math.round(place.x), Math.round(place.y))
  else ctx.setTransform(cos, sin, -sin, cos, place.x, place.y)
  ctx.globalAlpha = light
  ctx.drawImage(picture, -left, -top)
  ctx.globalAlpha = globalAlpha
  ctx.setTransform(placement)
}

export function drawShadedText(lettering: Lettering, paint: PaintText, text: string, x: number, y: number): void {
  const ink = lettering.ctx.measureText(text)
  const area = {
    x: -ink.actualBoundingBoxLeft,
    y: -ink.actualBoundingBoxAscent,
    w: ink.actualBoundingBoxLeft + ink.actualBoundingBoxRight,
    h: ink.actualBoundingBoxAscent + ink.actualBoundingBoxDescent,
  }
  drawShaded(lettering, text, area, (ctx, left, top) => paint(ctx, text, left, top), x, y)
}

export const fillText: PaintText = (ctx, text, x, y) => ctx.fillText(text, x, y)

const fillWithOutline: PaintText = (ctx, text, x, y) => {
  // An outline takes whole pixels. Both do, or moving letters flicker along their edges.
  const [left, top] = [Math.round(x), Math.round(y)]
  ctx.fillText(text, left, top)
  strokeOutline(ctx, text, left, top)
}

/** Fills the text and, when the layer has an outline, draws that over it. */
export function drawText(lettering: Lettering, text: string, x: number, y: number, fill: string, outline: string) {
  const { ctx, layer } = lettering
  const width = layer.txtStrokeW ?? 0
  ctx.fillStyle = fill
  if (width > 0) {
    ctx.strokeStyle = outline
    ctx.lineWidth = width
  }
  drawShadedText(lettering, width > 0 ? fillWithOutline : fillText, text, x, y)
}
