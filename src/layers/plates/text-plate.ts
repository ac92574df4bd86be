/*
 * Lays out and draws a plate of texts, an optional picture and an optional card. The stream may
 * skip it, hand it to page.drawStreamPlate or draw it here with its own texts and sizes. drawPlate
 * moves the surface first, then draws the card, the texts and the picture at the places that
 * layOutPlate found for the unmoved block. placeBlock uses the same layout, card test and scale,
 * so a change here also moves where a dragged block stops.
 */
import { around, grown } from '#draw/areas'
import type { Drawing, LayerFrame, Rect } from '#draw/drawing'
import { page } from '#draw/page'
import { clamp, or } from '#model/basics/arithmetic'
import type { Layer } from '#model/scenes/layer'
import { drawItem } from './draw-item'
import { drawSlot, placeSlot } from './image-slot'
import { type LaidOutItem, layOutItem, type TextRoom } from './item-layout'
import { itemsOf, linesOf } from './plate-items'
import { blockMotion, isMovingPlate } from './plate-motion'
import { drawStyledBox } from './styled-box'

/**
 * A stored mode wins over the override; an empty one counts as unset.
 */
export const streamFormatOf = ({ streamFormatMode, streamOverride }: Readonly<Layer>): string =>
  streamFormatMode || (streamOverride?.enabled ? 'auto_zocalo' : 'full')

/** Whether the stream lays such a plate out anew. */
export const hasStreamForm = (format: string): boolean =>
  format === 'auto_zocalo' || format === 'corner_badge' || format.startsWith('sth_')

/** Texts and a countdown as one block, with a picture beside them and a card behind. */
export const textPlate: Drawing = (frame) => {
  if (!frame.isStream) return drawPlate(frame, false)

  const mode = streamFormatOf(frame.layer)
  if (mode === 'main_only') return
  // Without a stream drawer such a form falls back to the ordinary plate, still with the stream's
  // texts and sizes.
  if (hasStreamForm(mode) && page.drawStreamPlate) page.drawStreamPlate(frame, mode)
  else drawPlate(frame, mode !== 'full')
}

export const hasCard = ({ blockBoxEnabled }: Readonly<Layer>): boolean => blockBoxEnabled !== false

type PlateFrame = Pick<LayerFrame, 'ctx' | 'w' | 'h' | 'layer' | 'time'>

/** Where everything stands before the block is moved; nothing on an empty plate. */
export function layOutPlate({ ctx, w, h, layer, time }: PlateFrame, inStreamLayout = false) {
  const unit = h / 720
  const slotSide = layer.imgSide ?? 'right'
  const margin = (page.safeMargins.x * w) / 100
  const safeWidth = Math.max(40, w - 2 * margin)
  // At 1280 x 720 with margins of 10% this is min(201.6, 225.3) = 201.6, and 129.6 in the stream
  // layout.
  const slotSize =
    (inStreamLayout ? Math.min(0.18 * h, 0.14 * safeWidth) : Math.min(0.28 * h, 0.22 * safeWidth)) *
    clamp(layer.imgScale ?? 1, 0.3, 2.2)
  const cardPad = (layer.blockBoxPad ?? 26) * unit

  const room: TextRoom = { w, h, unit, safeWidth, taken: hasCard(layer) ? cardPad : 0, shiftX: 0, shiftY: 0 }
  if (layer.showQr && (slotSide === 'right' || slotSide === 'left')) {
    room.taken += slotSize + 36 * unit
    // The text gives way by half of picture and gap, (201.6 + 22) / 2 = 111.8, so that both
    // together stand in the middle.
    room.shiftX = ((slotSize + 22 * unit) / 2) * (slotSide === 'right' ? -1 : 1)
  }
  if (layer.showQr && slotSide === 'top') room.shiftY = (slotSize + 18 * unit) / 2

  const items = itemsOf(layer, inStreamLayout)
  const texts: LaidOutItem[] = []
  linesOf(items).forEach((lines, index) => {
    const item = items[index]
    // Items without lines drop out, but the others keep their index in the plate.
    if (item && lines.length > 0) texts.push(layOutItem(ctx, room, item, lines, index, time))
  })

  let block = texts.length > 0 ? around(texts.map(({ bounds }) => bounds)) : undefined
  let slot: Rect | undefined
  if (layer.showQr) {
    // Without any text width the picture stands alone in the middle of the frame.
    slot = block?.w
      ? placeSlot(block, slotSide, slotSize, 22 * unit)
      : { x: (w - slotSize) / 2, y: (h - slotSize) / 2, w: slotSize, h: slotSize }
    block = block?.w ? around([block, slot]) : slot
  }

  if (!block?.w) return undefined

  const isWide = layer.blockBoxMode === 'full_width' || (inStreamLayout && layer.streamOverride?.fullWidthBox)
  const padY = 0.72 * cardPad
  // A full-width card spans the safe width, whatever the block measures.
  const across = isWide ? { x: margin, w: safeWidth } : { x: block.x - cardPad, w: block.w + 2 * cardPad }
  return { texts, slot, block, card: { ...across, y: block.y - padY, h: block.h + 2 * padY } }
}

function drawPlate(frame: LayerFrame, inStreamLayout: boolean): void {
  const { ctx, h, layer } = frame
  const unit = h / 720
  // Even a stored opacity of 0 leaves the texts faintly visible. The card sets its own opacity
  // instead.
  ctx.globalAlpha *= clamp(layer.opacity ?? 1, 0.05, 1)
  const placeOfRest = moveBlock(frame)
  const plate = layOutPlate(frame, inStreamLayout)
  if (!plate) return
  const { texts, slot, block, card } = plate
  // Shadows and glows reach beyond the card.
  frame.reaches?.(grown(around([block, card]), 40 * unit))
  if (hasCard(layer)) drawStyledBox(ctx, card, cardStyle(layer, unit), placeOfRest)
  const isMoving = isMovingPlate(layer)
  // On a still plate the texts get no place of rest; the card gets it either way.
  for (const text of texts) drawItem(ctx, text, frame.colour(3), unit, isMoving ? placeOfRest : undefined)
  if (slot) drawSlot(ctx, slot, layer, unit)
}

export const scaleOfBlock = ({ blockScale }: Readonly<Layer>): number => clamp(blockScale ?? 1, 0.35, 2.2)

/** Places, sizes and moves the whole block about the middle of the frame; answers its place without the motion. */
function moveBlock({ ctx, w, h, layer, time }: LayerFrame): DOMMatrix {
  const place = (offsetX: number, offsetY: number, scale: number) => {
    // Read from the bottom up: the middle goes to the origin, is scaled there and moves to its
    // place. An offset of 64 is 96 pixels in a frame 1920 wide.
    ctx.translate(w / 2 + (offsetX * w) / 1280, h / 2 + (offsetY * h) / 720)
    ctx.scale(scale, scale)
    ctx.translate(-w / 2, -h / 2)
  }
  const scale = scaleOfBlock(layer)
  place(Number(layer.blockOffX) || 0, Number(layer.blockOffY) || 0, scale)
  // Taken before the motion is added, so it stays the same from frame to frame while the block
  // moves.
  const placeOfRest = ctx.getTransform()
  const motion = blockMotion(layer.blockAnim, time)
  // These lengths are scaled by the first call too. At scale 2 a sway of 14 is passed as 7 and
  // shows as 14.
  place(motion.x / scale, motion.y / scale, motion.scale)
  return placeOfRest
}

/**
 * Numbers fall back with ??, so a stored 0 switches a shadow or border off.
 */
const cardStyle = (layer: Readonly<Layer>, unit: number) => ({
  radius: (layer.blockBoxRadius ?? 18) * unit,
  fill: or(layer.blockBoxColor, '#090c14'),
  fillOpacity: layer.blockBoxOp ?? 0.86,
  gradient: layer.blockBoxGrad ? { to: layer.blockBoxColor2, angle: layer.blockBoxGradAngle } : undefined,
  shadow: (layer.blockBoxShadow ?? 18) * unit,
  borderWidth: (layer.blockBorderW ?? 2) * unit,
  borderColour: layer.blockBorderColor,
  borderOpacity: layer.blockBorderOp ?? 0.95,
  borderGlow: (layer.blockBorderGlow ?? 0) * unit,
  decoration: layer.blockDecor,
})
