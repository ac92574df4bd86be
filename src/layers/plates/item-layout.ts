import type { Ctx, Rect } from '#draw/drawing'
import { or } from '#model/basics/arithmetic'
import { LINE_HEIGHT } from '#model/scenes/plate-rows'
import type { PlacaTextItem } from '#model/scenes/text-item'
import { itemMotion, type Motion } from './plate-motion'

/** The room that a plate leaves its texts, in pixels. */
export interface TextRoom {
  w: number
  h: number
  /** One pixel of a frame 720 high. */
  unit: number
  safeWidth: number
  /** What image and card take off the width of a line. */
  taken: number
  /** How far the image moves the texts. */
  shiftX: number
  shiftY: number
}

/** A text of the plate, measured and placed. */
export interface LaidOutItem {
  item: Readonly<PlacaTextItem>
  lines: string[]
  size: number
  face: string
  letterSpacing: number
  /** Of the widest line. */
  width: number
  height: number
  lineStep: number
  padX: number
  padY: number
  hasBox: boolean
  /** Where it stands at rest. */
  centreX: number
  centreY: number
  motion: Motion
  /** What the text takes of the block, its own box included. */
  bounds: Rect
}

const typeFace = ({ font, bold, italic, isClock }: Readonly<PlacaTextItem>, size: number): string =>
  `${italic ? 'italic ' : ''}${bold === false ? 400 : 800} ${size}px "${or(font, isClock ? 'Space Mono' : 'Syne')}", sans-serif`

export function layOutItem(
  ctx: Ctx,
  room: TextRoom,
  item: Readonly<PlacaTextItem>,
  lines: string[],
  index: number,
  time: number,
): LaidOutItem {
  const { unit } = room
  const hasBox = (item.bgOpacity ?? 0) > 0.02 || ((item.bgBorderW ?? 0) > 0.2 && (item.bgBorderOp ?? 0.9) > 0.02)
  const padX = hasBox ? (item.bgPad ?? 18) * unit : 0
  const padY = padX * 0.55

  const letterSpacing = (Number(item.letterSpacing) || 0) * unit
  const widestAt = (size: number): number => {
    ctx.font = typeFace(item, size)
    ctx.letterSpacing = `${letterSpacing}px`
    return Math.max(...lines.map((line) => ctx.measureText(line).width))
  }
  let size = Math.round(or(item.size, 48) * unit)
  let width = widestAt(size)
  const allowed = Math.max(40, room.safeWidth - room.taken - 2 * padX)
  if (width > allowed) {
    size = Math.max(Math.round(9 * unit), Math.floor((size * allowed) / width))
    width = widestAt(size)
  }

  const lineStep = size * (item.lineHeight ?? LINE_HEIGHT)
  const height = (lines.length - 1) * lineStep + 1.1 * size
  const motion = itemMotion(item.anim, time, index)
  const centreX = room.w / 2 + ((item.x ?? 0) * room.w) / 1280 + room.shiftX
  const centreY = room.h / 2 + (item.y ?? 0) * unit + room.shiftY
  const halfWidth = Math.min(room.safeWidth / 2, width / 2 + padX)
  const halfHeight = height / 2 + padY
  return {
    item,
    lines,
    size,
    face: typeFace(item, size),
    letterSpacing,
    width,
    height,
    lineStep,
    padX,
    padY,
    hasBox,
    centreX,
    centreY,
    motion,
    bounds: {
      x: centreX - halfWidth,
      y: centreY + motion.y * unit - halfHeight,
      w: 2 * halfWidth,
      h: 2 * halfHeight,
    },
  }
}
