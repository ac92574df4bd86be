/*
 * Draws a plate as a wide card over the lower zone of the stream: the card, then up to two lines
 * of text, the clock, and the code at the far right. The place is worked out by a function of its
 * own, because plate.ts also needs the top edge without drawing. The widths of clock and code are
 * settled before anything is written, since the texts get what these leave.
 */
import type { LayerFrame, Rect } from '#draw/drawing'
import { colourOr } from '#draw/sound-colour'
import { clamp, or } from '#model/basics/arithmetic'
import type { ShownState } from '#model/desk/shown-state'
import { getStreamLowerZoneBounds } from './lower-zone'
import {
  drawCard,
  drawCode,
  drawLine,
  joinLines,
  lookOf,
  type PlateFrame,
  type PlateLine,
  type PlateLook,
  type PlateTexts,
} from './plate-parts'

/** Where the bar stands. */
export function placeBar(frame: PlateFrame, live: Readonly<ShownState>): Rect {
  const { w, h, layer } = frame
  const { unit, part, titleSize, subSize, offX, offY } = lookOf(frame)
  const zone = getStreamLowerZoneBounds(w, h, live)

  // Both line heights count even if one line or just a clock is shown, so the height does not
  // depend on the wording. At 1080 high and normal scale it is 39 + 23 + 48 = 110, and 144 with a
  // code.
  const textHeight = Math.round(titleSize) + Math.round(subSize)
  const height = Math.round(layer.showQr ? Math.max(96 * unit, textHeight + 36 * unit) : textHeight + 32 * unit)
  // part / unit is the operator's scale. It may narrow the bar but widens it by 8% at most: at 1.5
  // a zone of 1728 gives 1866. The cap of w - 16 keeps the limits for x below in order.
  const width = Math.min(w - 16, zone.widthPx * Math.min(1.08, part / unit))
  return {
    x: clamp(zone.leftPx + (zone.widthPx - width) / 2 + offX, 8, w - width - 8),
    y: clamp(h - zone.bottomSafePx - height + offY, 8, Math.max(8, h - height - 6)),
    w: width,
    h: height,
  }
}

/** A plate as a bar across the lower third of the stream, its clock at the right. */
export function drawBar(frame: LayerFrame, { texts, clocks: [clock] }: PlateTexts, live: Readonly<ShownState>): void {
  const { ctx, layer } = frame
  const look = lookOf(frame)
  const { unit, part } = look
  const card = placeBar(frame, live)
  const { w: width, h: height } = card
  const mark = { x: 10 * unit, y: 11 * unit, w: 6 * unit, h: Math.max(10, height - 22 * unit) }
  drawCard(frame, look, card, mark, { opacity: 0.92, glow: 12 })

  const forCode = layer.showQr ? height + 18 * unit : 0
  const forClock = clock ? 175 * part : 0
  // At 720 high and normal scale, texts stop 191 from the right edge when there is a clock and no
  // code. The clock ends at 18 and may be 163 wide, so it reaches 181 and leaves 10 between them.
  const room = Math.max(60, width - 46 * unit - forCode - forClock)
  for (const { at, least, ...line } of linesOf(texts, look)) {
    drawLine(ctx, line, card.x + 30 * unit, card.y + at * height, room, least)
  }
  if (clock) {
    const face = { family: 'Space Mono', weight: '900' }
    const line = { text: clock.text, face, size: Math.round(38 * part), colour: colourOr(clock.item.color, '#ffffff') }
    // Set after the texts are written: drawLine leaves the alignment as it finds it, and the texts
    // start at their x while the clock ends at its own.
    ctx.textAlign = 'right'
    drawLine(ctx, line, card.x + width - forCode - 18 * unit, card.y + 0.53 * height, forClock - 12 * unit, 12)
  }
  if (layer.showQr) {
    const size = height - 16 * unit
    const code = { x: card.x + width - 10 * unit - size, y: card.y + 8 * unit, w: size, h: size }
    drawCode(ctx, layer, code, { mat: 4 * unit, radius: 6 * unit, hasPattern: true })
  }
}

type BarLine = PlateLine & { at: number; least: number }

/** The first text is the title, all others stand below it; a single text of several lines is split like that. */
function linesOf([first, ...others]: PlateTexts['texts'], look: PlateLook): BarLine[] {
  // A plate with nothing but a clock has no texts; the clock then stands alone in the bar.
  if (!first) return []
  const [title = '', ...more] =
    others.length > 0
      ? [joinLines(first.text, ' · '), others.map(({ text }) => joinLines(text, '  |  ')).join('  ·  ')]
      : first.text.split('\n').filter((line) => line.trim() !== '')
  const upper = {
    text: title,
    face: { family: or(first.item.font, 'Syne'), weight: '800' },
    size: Math.round(look.titleSize),
    colour: '#ffffff',
  }
  // One line is left when a single text has no second line that is not blank. It grows a little,
  // from 26 to 28, and sits near the middle of the bar.
  if (more.length === 0) return [{ ...upper, size: Math.round(1.08 * upper.size), at: 0.52, least: 12 }]

  const [second] = others
  const lower = {
    text: more.join(' · '),
    face: { family: or(second?.item.font, 'Inter'), weight: '700' },
    size: Math.round(look.subSize),
    colour: colourOr(second?.item.color, look.accent),
  }
  return [
    { ...upper, colour: colourOr(second && first.item.color, upper.colour), at: 0.37, least: 11 },
    { ...lower, at: 0.73, least: 10 },
  ]
}
