/*
 * Turns a text, its reference and a style into a finished layout: how far it reaches up and down,
 * and a function that paints it. The reach is known before anything is painted. The order of the
 * steps matters: the block decides the box, the box the zone, the zone the lines, and the
 * reference is placed by all of these.
 */
import { around } from '#draw/areas'
import type { Ctx } from '#draw/drawing'
import { blockBoxOf, insideBox } from './block-box'
import { fillBox, strokeBox } from './paint-box'
import { paintRichTextRun } from './paint-run'
import { drawScriptureRefLayer, placeReference } from './reference'
import { clearOfCorner } from './reference-size'
import type { SlideTextStyle } from './slide-text-style'
import { layOutBlock } from './text-block'
import { lineBoxesOf, placeLines } from './text-lines'
import { type PlacedText, runsOf } from './text-runs'
import type { Zone } from './zone'

/** A slide ready to be painted. */
export interface SlideLayout {
  /** From where to where it reaches down, but for soft edges. */
  top: number
  bottom: number
  paint: (ctx: Ctx) => void
}

/** Accents and flourishes stand out of their line. */
const inkOf = ({ y, size }: PlacedText) => ({ y: y - size, h: 2 * size })

/** Lays text and reference out in a frame of this size, with lines that keep to the zone. */
export function layOutSlide(
  w: number,
  h: number,
  firstZone: Zone,
  text: string,
  reference: string,
  ownStyle: SlideTextStyle,
): SlideLayout | undefined {
  const style = reference ? clearOfCorner(ownStyle, h) : ownStyle
  const block = layOutBlock(text, reference !== '', style, firstZone, h)
  if (!block) return undefined

  const box = blockBoxOf(w, h, firstZone, style, block)
  // The block was laid out for the first zone; from here on a box, where there is one, decides
  // where its lines may stand.
  const zone = box ? insideBox({ left: box.rect.x, right: box.rect.x + box.rect.w }, style) : firstZone
  const lines = placeLines(block, style, zone)
  const lineBoxes = lineBoxesOf(lines, style, zone)
  const runs = lines.flatMap((line) => runsOf(line, style, zone))
  // When lines have boxes of their own, the reference goes by the area around them all.
  const drawnBox = lineBoxes.length > 0 ? around(lineBoxes) : box?.rect
  const placed = placeReference(reference, { w, h, style, block, zone, box: drawnBox })

  // Added at both ends, whichever way the extrusion points, so the reach is rather too large than
  // too small.
  const edge = style.extrusion.depth + style.outline.width + style.box.border
  const parts = [...runs.map(inkOf), ...lineBoxes]
  if (box) parts.push(box.covers ?? box.rect)
  if (placed) parts.push(placed.badge ?? inkOf(placed))
  return {
    top: Math.min(...parts.map(({ y }) => y)) - edge,
    bottom: Math.max(...parts.map(({ y, h }) => y + h)) + edge,
    paint(ctx) {
      if (box) {
        ctx.save()
        box.paint(ctx)
        ctx.restore()
      }
      for (const rect of lineBoxes) {
        fillBox(ctx, rect, style)
        strokeBox(ctx, rect, style)
      }
      // Letters wait until all line boxes are painted, or the box of one line could cover the
      // letters of its neighbour.
      for (const run of runs) paintRichTextRun(ctx, run, style)
      if (placed) drawScriptureRefLayer(ctx, placed, style)
    },
  }
}
