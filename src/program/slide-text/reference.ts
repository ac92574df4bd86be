/*
 * Works out where the reference of a slide stands, and paints it. Placing first shrinks the words
 * until they have room, then looks the position up in a table of anchors and turns the anchor into
 * a left edge, with a badge around the text where the look asks for one. Painting takes that
 * result as it is and measures nothing. The size has to be settled before the anchor, because the
 * distances to the text grow with it.
 */
import type { Ctx, Rect } from '#draw/drawing'
import { fitText, setFace } from './face'
import { clearance, cornerY, distanceBelow, heightOf, usualSizeOf } from './reference-size'
import type { ReferenceStyle, SlideTextStyle } from './slide-text-style'
import type { TextBlock } from './text-block'
import type { PlacedText } from './text-runs'
import { startOf, type Zone } from './zone'

interface Place {
  w: number
  h: number
  style: SlideTextStyle
  block: TextBlock
  /** Where the lines of the text may reach. */
  zone: Zone
  /** The box that was drawn behind the text. */
  box?: Rect
  size: number
}

/** Left edge, right edge or middle of the reference, and the height of its middle. */
interface Anchor {
  align: string
  x: number
  y: number
}

const halfOf = ({ lines, pitch }: TextBlock): number => ((lines.length - 1) * pitch) / 2

/**
 * The distance counts in text sizes from the middle of the first line. With a centre at 300, three
 * lines at a pitch of 50, a size of 40 and a distance of 0.75, the height is 300 − 50 − 30 = 220.
 */
const aboveText = ({ block }: Place, distance: number): number => block.centreY - halfOf(block) - distance * block.size

/**
 * Under a text that reaches far down the frame wins: the reference stops where its lower edge
 * meets that of the picture, even if it then comes closer to the text.
 */
const belowText = ({ h, style, block, size }: Place): number =>
  Math.min(block.centreY + halfOf(block) + distanceBelow(style, block.size, size), h - heightOf(style, size) / 2)

/** The lowest place above the text where it covers none of it. */
const clearAbove = (place: Place): number => aboveText(place, 0) - clearance(place.style, place.block.size, place.size)

/** Like a tab on the box, but never over the letters of the first line. */
const onBox = (place: Place): number =>
  place.box
    ? Math.min(place.box.y, aboveText(place, 0.5) - heightOf(place.style, place.size) / 2)
    : Math.min(aboveText(place, 0.75), clearAbove(place))

const cornerX = ({ w, style }: Place): number => Math.max(24 * style.unit, (style.reference.sideMargin * w) / 100)

/** In line with the text. */
const onZone = (align: string, zone: Zone) => ({ align, x: startOf(align, zone, 0) })

/**
 * A smaller y is higher up, so where two heights above the text compete, Math.min takes the one
 * farther from it. A position that is not listed here is treated as bottom_center.
 */
const anchors: Record<string, (place: Place) => Anchor> = {
  bottom_center: (place) => ({
    ...onZone(place.style.subtitle ? place.style.align : 'center', place.zone),
    y: belowText(place),
  }),
  inline_end: (place) => ({ ...onZone(place.style.align, place.zone), y: belowText(place) }),
  box_top_left: (place) => ({
    align: 'left',
    x: place.box ? place.box.x + 18 * place.style.unit : place.zone.left,
    y: onBox(place),
  }),
  box_top_right: (place) => ({
    align: 'right',
    x: place.box ? place.box.x + place.box.w - 18 * place.style.unit : place.zone.right,
    y: onBox(place),
  }),
  top_center: (place) => ({
    ...onZone('center', place.zone),
    y: Math.min(place.box ? place.box.y - 0.7 * place.size : aboveText(place, 0.88), clearAbove(place)),
  }),
  bottom_right: (place) =>
    place.style.subtitle
      ? { ...onZone('right', place.zone), y: belowText(place) }
      : { align: 'right', x: place.w - cornerX(place), y: place.h - cornerY(place.style, place.h) },
  bottom_left: (place) =>
    place.style.subtitle
      ? { ...onZone('left', place.zone), y: belowText(place) }
      : { align: 'left', x: cornerX(place), y: place.h - cornerY(place.style, place.h) },
  top_right: (place) => ({ align: 'right', x: place.w - cornerX(place), y: cornerY(place.style, place.h) }),
  top_left: (place) => ({ align: 'left', x: cornerX(place), y: cornerY(place.style, place.h) }),
}

interface PlacedReference extends PlacedText {
  /** A filled plate behind it. */
  badge?: Rect
}

function textOf(reference: string, { look }: ReferenceStyle): string {
  const text = reference.trim()
  if (look === 'italic_serif') return text
  return (look === 'dash_accent' ? `— ${text}` : text).toUpperCase()
}

/** Places the passage, or the name of whoever a text is from, by its text; nothing when it is hidden. */
export function placeReference(reference: string, place: Omit<Place, 'size'>): PlacedReference | undefined {
  const { w, zone, style } = place
  const { look, position, family, offsetY } = style.reference
  if (!reference || position === 'hidden') return undefined

  const isItalic = look === 'italic_serif'
  const face = { family, weight: isItalic ? '700' : '800', isItalic, letterSpacing: style.face.letterSpacing }
  const text = textOf(reference, style.reference)
  const usualSize = usualSizeOf(style)
  // A zone without width leaves the frame less both corner margins. The usual size only completes
  // the place: cornerX doesn't read it, and the final one isn't known yet.
  const room = Math.max(60, zone.right - zone.left || w - 2 * cornerX({ ...place, size: usualSize }))
  const { size, width } = fitText(text, face, usualSize, room)

  const sized = { ...place, size }
  const { align, x, y: anchorY } = (anchors[position] ?? anchors.bottom_center)(sized)
  // The offset comes after the limits of the anchors, so it can move the reference past them.
  const y = anchorY + offsetY
  const placed = { text, face, size, width, y }
  // A zone shrunk to one point, so that startOf aligns the text, or the whole badge, to the
  // anchor.
  const at = { left: x, right: x }
  if (look !== 'pill_badge') return { ...placed, x: startOf(align, at, width) }

  // At a size of 20 the padding is 13 and the badge 20 + 2 · 7 = 34 high; a text 100 wide gets one
  // 126 wide.
  const padX = Math.round(0.65 * size)
  const h = heightOf(style, size)
  const badge = { x: startOf(align, at, width + 2 * padX), y: y - h / 2, w: width + 2 * padX, h }
  return { ...placed, x: badge.x + padX, badge }
}

export function drawScriptureRefLayer(ctx: Ctx, placed: PlacedReference, { reference, unit }: SlideTextStyle): void {
  const { badge } = placed
  ctx.save()
  if (badge) {
    ctx.globalAlpha = 0.96
    ctx.fillStyle = reference.badgeColour
    ctx.beginPath()
    ctx.roundRect(badge.x, badge.y, badge.w, badge.h, Math.min(8 * unit, 0.38 * badge.h))
    ctx.fill()
  } else {
    ctx.shadowColor = 'rgba(0,0,0,0.92)'
    ctx.shadowBlur = 9 * unit
  }
  // Without a badge the shadow is still in force here and falls from the letters.
  ctx.globalAlpha = 0.98
  ctx.fillStyle = reference.colour
  setFace(ctx, placed.face, placed.size)
  ctx.textBaseline = 'middle'
  ctx.fillText(placed.text, placed.x, placed.y)
  ctx.restore()
}
