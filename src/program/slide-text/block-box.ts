import { colorWithAlpha } from '#draw/colours'
import type { Ctx, Rect } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { widthOfLine } from './line-pieces'
import { drawStreamDecorOnRect, fillAccentBar, fillBox, hasBorder, isSeen, strokeBox } from './paint-box'
import type { SlideTextStyle } from './slide-text-style'
import type { TextBlock } from './text-block'
import { inside, roomIn, startOf, type Zone } from './zone'

/** A box behind all lines. */
interface BlockBox {
  rect: Rect
  /** What it paints, where that is more. */
  covers?: Rect
  paint: (ctx: Ctx) => void
}

interface Place {
  w: number
  h: number
  zone: Zone
  style: SlideTextStyle
  block: TextBlock
  /** The upper edge of the block with its padding, and its height. */
  y: number
  height: number
}

export const hasBlockBox = ({ box }: SlideTextStyle): boolean =>
  box.shape !== 'none' && !box.shape.startsWith('lines_') && isSeen(box)

/** How far the lines may reach when the box takes all of this zone. */
export function insideBox(zone: Zone, style: SlideTextStyle): Zone {
  const { box, unit } = style
  if (!hasBlockBox(style) || box.shape === 'lower_gradient') return zone
  if (box.shape === 'lower_pill') return inside(zone, (box.decoration === 'accent_left' ? 28 : 18) * unit, 18 * unit)
  if (box.shape.startsWith('lower_full')) return inside(zone, 18 * unit)
  return inside(zone, box.shape === 'margin_box' ? box.pad : 0.8 * box.pad)
}

/** A stream theme's left bar has its place in a capsule alone. */
function drawOtherDecoration(ctx: Ctx, rect: Rect, style: SlideTextStyle): void {
  if (style.hasStreamTheme && style.box.decoration !== 'accent_left') drawStreamDecorOnRect(ctx, rect, style)
}

/** A box around the widest line. */
function fit({ zone, style, block, y, height }: Place): BlockBox {
  const { pad } = style.box
  const last = block.lines.length - 1
  const widest = Math.max(...block.lines.map((line, index) => widthOfLine(line, index === last, style, block.size)))
  const width = Math.min(roomIn(zone), Math.max(90 * style.unit, widest + 2.4 * pad))
  const rect = { x: startOf(style.align, zone, width), y, w: width, h: height }
  return {
    rect,
    paint: (ctx) => {
      fillBox(ctx, rect, style)
      strokeBox(ctx, rect, style)
      drawOtherDecoration(ctx, rect, style)
    },
  }
}

/** A rounded box across the zone, with a bar at its left. */
function lowerPill({ zone, style, y, height }: Place): BlockBox {
  const rect = { x: zone.left, y, w: roomIn(zone), h: height }
  return {
    rect,
    paint: (ctx) => {
      fillBox(ctx, rect, style)
      strokeBox(ctx, rect, style)
      if (style.hasStreamTheme) {
        drawStreamDecorOnRect(ctx, rect, style)
      } else {
        ctx.globalAlpha = 0.95
        ctx.fillStyle = style.box.accent
        fillAccentBar(ctx, rect, style.unit)
      }
    },
  }
}

/** A bar across the frame, on the stream across the zone, under a line of the accent's colour. */
function lowerFull({ w, zone, style, y, height }: Place): BlockBox {
  const { box, unit, subtitle } = style
  const rect = subtitle ? { x: zone.left, y, w: roomIn(zone), h: height } : { x: 0, y, w, h: height }
  return {
    rect,
    paint: (ctx) => {
      fillBox(ctx, rect, style, 0)
      if (!style.hasStreamTheme || box.decoration !== 'none') {
        ctx.globalAlpha = 0.95
        ctx.fillStyle = box.accent
        ctx.fillRect(rect.x, y, rect.w, Math.max(2.5, hasBorder(box) ? box.border : 3.5 * unit))
      }
      drawOtherDecoration(ctx, rect, style)
    },
  }
}

/** A box that fills the frame up to its margins, and reaches below them when the text does. */
function marginBox({ h, zone, style, height }: Place): BlockBox {
  const { box, margins } = style
  const y = (margins.top * h) / 100
  const rect = { x: zone.left, y, w: roomIn(zone), h: Math.max(height, h - y - (margins.bottom * h) / 100) }
  return {
    rect,
    paint: (ctx) => {
      const plain = { ...style, box: { ...box, shadow: 0, glow: 0 } }
      fillBox(ctx, rect, plain)
      strokeBox(ctx, rect, plain)
    },
  }
}

/** The frame darkens from above the text down to its edge. */
function lowerGradient({ w, h, zone, style, block, y, height }: Place): BlockBox {
  const { colour, opacity } = style.box
  const top = Math.max(0, y - 1.1 * block.size)
  return {
    rect: { x: zone.left, y, w: roomIn(zone), h: height },
    covers: { x: 0, y: top, w, h: h - top },
    paint: (ctx) => {
      ctx.fillStyle = withStops(
        ctx.createLinearGradient(0, top, 0, h),
        [0, 'rgba(0,0,0,0)'],
        [0.45, colorWithAlpha(colour, 0.75 * opacity)],
        [1, colorWithAlpha(colour, Math.min(1, 1.1 * opacity))],
      )
      ctx.fillRect(0, top, w, h - top)
    },
  }
}

const shapes: Record<string, (place: Place) => BlockBox> = {
  lower_pill: lowerPill,
  lower_full: lowerFull,
  lower_full_bar: lowerFull,
  margin_box: marginBox,
  lower_gradient: lowerGradient,
}

/** The box behind the block of text in a frame of this size, or nothing when the style has none to be seen. */
export function blockBoxOf(
  w: number,
  h: number,
  zone: Zone,
  style: SlideTextStyle,
  block: TextBlock,
): BlockBox | undefined {
  if (!hasBlockBox(style)) return undefined
  const { shape, pad } = style.box
  const lines = block.lines.length * block.pitch
  const y = block.centreY - lines / 2 - 0.8 * pad
  const place = { w, h, zone, style, block, y, height: lines + 1.6 * pad + block.referenceRoom }
  return (shapes[shape] ?? fit)(place)
}
