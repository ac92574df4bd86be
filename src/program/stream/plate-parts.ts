import { grown } from '#draw/areas'
import type { Ctx, LayerFrame, Rect } from '#draw/drawing'
import { keptPicture } from '#draw/pictures'
import { colourOr } from '#draw/sound-colour'
import { drawCodePattern } from '#layers/plates/image-slot'
import { countdownText } from '#layers/plates/plate-items'
import { drawStyledBox } from '#layers/plates/styled-box'
import { clamp, or } from '#model/basics/arithmetic'
import { asText } from '#model/basics/plain-data'
import type { Layer } from '#model/scenes/layer'
import type { PlacaTextItem } from '#model/scenes/text-item'
import { type Face, fitText, setFace } from '../slide-text/face'

/** What an item of a plate says now. */
interface PlateText {
  text: string
  item: Readonly<PlacaTextItem>
}

export interface PlateTexts {
  texts: PlateText[]
  clocks: PlateText[]
}

/** All that the plate says; empty texts are left out. */
export function textsOf({ textItems = [] }: Readonly<Layer>): PlateTexts {
  const said = textItems
    .map((item) => ({ item, text: item.isClock ? countdownText(item) : asText(item.text).trim() }))
    .filter(({ text }) => text !== '')
  return { texts: said.filter(({ item }) => !item.isClock), clocks: said.filter(({ item }) => item.isClock) }
}

/** The text on one line. */
export const joinLines = (text: string, joint: string): string => text.replace(/\n+/g, joint)

/** How a plate looks as a badge or a bar, in pixels of the frame. */
export interface PlateLook {
  /** One pixel of a frame 720 high. */
  unit: number
  /** The same, at the size that the operator gave the plate. */
  part: number
  titleSize: number
  subSize: number
  radius: number
  offX: number
  offY: number
  accent: string
}

/** What a plate is laid out by. */
export type PlateFrame = Pick<LayerFrame, 'w' | 'h' | 'layer' | 'colour'>

export function lookOf({ w, h, layer, colour }: PlateFrame): PlateLook {
  const { scale, titleSize, subSize, radius = 14, offX, offY } = layer.streamBadgeCfg ?? {}
  const unit = h / 720
  const part = unit * clamp(Number(scale) || 1, 0.45, 2)
  return {
    unit,
    part,
    titleSize: (Number(titleSize) || 26) * part,
    subSize: (Number(subSize) || 15) * part,
    radius: radius * part,
    offX: ((Number(offX) || 0) / 100) * w,
    offY: ((Number(offY) || 0) / 100) * h,
    accent: colourOr(layer.blockBorderColor, colour(2)),
  }
}

/** A card, and the bright mark inside its left edge. */
export function drawCard(
  { ctx, layer, reaches }: LayerFrame,
  { unit, radius, accent }: PlateLook,
  card: Rect,
  mark: Rect,
  border: { opacity: number; glow: number },
): void {
  reaches?.(grown(card, 3 * border.glow * unit))
  drawStyledBox(ctx, card, {
    radius,
    fill: or(layer.blockBoxColor, '#070a14'),
    fillOpacity: clamp((layer.blockBoxOp ?? 0.86) * (layer.opacity ?? 1), 0, 1),
    borderWidth: 2 * unit,
    borderColour: accent,
    borderOpacity: border.opacity,
    borderGlow: border.glow * unit,
  })
  ctx.beginPath()
  ctx.roundRect(card.x + mark.x, card.y + mark.y, mark.w, mark.h, Math.min(mark.w / 2, 3 * unit))
  ctx.fillStyle = accent
  ctx.fill()
}

export interface PlateLine {
  text: string
  face: Face
  size: number
  colour: string
}

/** Writes a line about the height y. One that is too wide shrinks, but not below the least size. */
export function drawLine(ctx: Ctx, line: PlateLine, x: number, y: number, room: number, least: number): void {
  const { size } = fitText(line.text, line.face, line.size, room, least)
  setFace(ctx, line.face, size)
  ctx.textBaseline = 'middle'
  ctx.fillStyle = line.colour
  ctx.fillText(line.text, x, y)
}

/** The plate's code on a white mat. Where there is room, a pattern tells that one is still missing. */
export function drawCode(
  ctx: Ctx,
  layer: Readonly<Layer>,
  code: Rect,
  { mat, radius, hasPattern }: { mat: number; radius: number; hasPattern?: boolean },
): void {
  const around = grown(code, mat)
  ctx.beginPath()
  ctx.roundRect(around.x, around.y, around.w, around.h, radius)
  ctx.fillStyle = '#ffffff'
  ctx.fill()
  const picture = keptPicture(layer.id, layer.qrDataUrl)
  if (picture) {
    // Phones have to read it.
    ctx.imageSmoothingQuality = 'high'
    ctx.drawImage(picture, code.x, code.y, code.w, code.h)
  } else if (hasPattern) {
    ctx.fillStyle = '#09090d'
    drawCodePattern(ctx, code)
  }
}
