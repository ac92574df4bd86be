/*
 * Turns a plate's texts into one or two lines on a card, finds the card's place in its corner,
 * then paints card, lines and code in that order. Layout is separate from painting because
 * plate.ts also asks for the card's top edge without drawing anything. Painting takes its numbers
 * from that same layout, so a change of size or place belongs there. Widths are measured at the
 * wanted letter size; a line shrinks later if the card came out narrower.
 */
import type { LayerFrame, Rect } from '#draw/drawing'
import { colourOr } from '#draw/sound-colour'
import { clamp, or } from '#model/basics/arithmetic'
import type { ShownState } from '#model/desk/shown-state'
import { measureWithTracking } from '../slide-text/face'
import { getStreamBugPixelBounds } from './channel-logo'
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

/**
 * Expects at least one text or clock; both callers in plate.ts turn away empty plates first. On a
 * frame 720 high at normal scale, lines of 26 and 15 give a card 41 + 26 = 67 high.
 */
export function layOutBadge(frame: PlateFrame, texts: PlateTexts, live: Readonly<ShownState>) {
  const { layer } = frame
  const look = lookOf(frame)
  const { part } = look
  const lines = linesOf(texts, look)

  const inset = Math.round(24 * part)
  // The width that the letters cannot use: 24 + 18 = 42 at part 1, and 62 more with a code.
  // drawBadge subtracts the same number from the final card to get the room for a line.
  const taken = inset + Math.round(18 * part) + (layer.showQr ? Math.round(62 * part) : 0)
  const widest = Math.max(...lines.map(({ text, face, size }) => measureWithTracking(text, face, size)))
  const textHeight = lines.reduce((sum, { size }) => sum + size, 0)
  const w = Math.max(150 * part, widest + taken)
  const h = Math.round(textHeight + (lines.length > 1 ? 26 : 22) * part)
  return { look, lines, inset, taken, card: placeInCorner(frame, look, w, h, live) }
}

/** A plate as a small card in a corner of the stream. */
export function drawBadge(frame: LayerFrame, texts: PlateTexts, live: Readonly<ShownState>): void {
  const { ctx, layer } = frame
  const { look, lines, inset, taken, card } = layOutBadge(frame, texts, live)
  const { unit, part } = look
  const { h } = card
  const isPair = lines.length > 1

  // 9 * part stays free above and below the mark, hence 18 off the height. At part 1 it ends at
  // 14, clear of the text that starts at 24.
  const mark = { x: 9 * part, y: 9 * part, w: Math.max(3, 5 * part), h: Math.max(10, h - 18 * part) }
  drawCard(frame, look, card, mark, { opacity: 0.95, glow: 10 })
  lines.forEach((line, i) => {
    const y = card.y + h * (isPair ? ([0.36, 0.72][i] ?? 0) : 0.52)
    drawLine(ctx, line, card.x + inset, y, Math.max(40, card.w - taken), isPair ? 9 : 10)
  })

  if (!layer.showQr) return
  // At part 1 a card 67 high gets a code of 53, which begins 61 from the right edge. Text stops 80
  // from that edge, so the two do not meet.
  const size = Math.max(24, h - 14 * part)
  const code = { x: card.x + card.w - 8 * part - size, y: card.y + (h - size) / 2, w: size, h: size }
  drawCode(ctx, layer, code, { mat: 3 * unit, radius: 5 * unit })
}

/**
 * Uses the first clock, if there is one. When one of the two lines is empty, the other stands
 * alone in white at the larger of both sizes, so the layout has at least one line to measure.
 */
function linesOf({ texts, clocks: [clock] }: PlateTexts, look: PlateLook): PlateLine[] {
  const [upper, lower] = clock ? countdownLines(texts, clock.text, look) : titleLines(texts, look)
  if (upper.text && lower.text) return [upper, lower]
  const { text, face } = lower.text ? lower : upper
  return [{ text, face: { ...face, weight: '800' }, size: Math.max(upper.size, lower.size), colour: '#ffffff' }]
}

type Pair = [upper: PlateLine, lower: PlateLine]

/** What is counted down to, and below it, larger, the clock. */
const countdownLines = (texts: PlateTexts['texts'], clock: string, look: PlateLook): Pair => [
  {
    text: [...texts.map(({ text }) => joinLines(text, ' · ')).join(' · ')].slice(0, 56).join(''),
    face: { family: 'Inter', weight: '800' },
    size: Math.max(10, Math.round(look.subSize)),
    colour: look.accent,
  },
  {
    text: clock,
    face: { family: 'Space Mono', weight: '900' },
    size: Math.max(9, Math.round(1.12 * look.titleSize)),
    colour: '#ffffff',
  },
]

/** The first line is the title; all others follow one another below it. */
function titleLines([first, second, ...others]: PlateTexts['texts'], look: PlateLook): Pair {
  // Breaks in the first text become dots, those in later texts become spaces: 'A\nB' and 'C\nD'
  // give the title 'A' and below it 'B · C D'.
  const [title = '', ...more] = first?.text.split('\n') ?? []
  const below = [second, ...others].map((entry) => joinLines(entry?.text ?? '', ' '))
  return [
    {
      text: title,
      face: { family: or(first?.item.font, 'Syne'), weight: '800' },
      size: Math.max(10, Math.round(look.titleSize)),
      colour: colourOr(first?.item.color, '#ffffff'),
    },
    {
      text: [...more, ...below].filter((line) => line !== '').join(' · '),
      face: { family: or(second?.item.font, 'Inter'), weight: '700' },
      size: Math.max(9, Math.round(look.subSize)),
      colour: colourOr(second?.item.color, look.accent),
    },
  ]
}

/** In its corner inside the safe margins, beside the channel's logo, and from there as the operator moved it. */
function placeInCorner(
  { w, h, layer }: PlateFrame,
  { unit, offX, offY }: PlateLook,
  wantedWidth: number,
  height: number,
  live: Readonly<ShownState>,
): Rect {
  const { safeTextMarginX, safeTextMarginY, safeBugMarginY } = live.streamOutputConfig
  const corner = or(layer.streamBadgeCfg?.corner, 'bottom_left')
  const isRight = corner.includes('right')
  const margin = (safeTextMarginX / 100) * w
  // The margins limit the width, but never to less than 160 * unit. With margins of 5% on 1920 the
  // limit is 1728; a shorter text keeps its own width.
  const width = Math.min(Math.max(160 * unit, w - 2 * margin), wantedWidth)
  let x = isRight ? w - margin - width : margin
  const y = corner.includes('top')
    ? (Math.max(safeTextMarginY, safeBugMarginY) / 100) * h
    : h - (safeTextMarginY / 100) * h - height

  const logo = getStreamBugPixelBounds(w, h, live)
  const gap = 12 * unit
  // The two rectangles are compared with 12 units of air around the logo. Where they meet, x alone
  // gives way: a badge at the right goes to the left of the logo, one at the left to its right.
  if (
    logo &&
    x < logo.x + logo.w + gap &&
    x + width > logo.x - gap &&
    y < logo.y + logo.h + gap &&
    y + height > logo.y - gap
  ) {
    x = isRight ? Math.max(8, logo.x - width - 16 * unit) : Math.min(w - width - 8, logo.x + logo.w + 16 * unit)
  }
  // The operator's offset is added after the logo was avoided, so it can carry the badge over the
  // logo. Clamping comes last: on 1920, an offset of 45% (864) from a right corner stops with the
  // right edge at 1914. The inner maximum keeps the limits in order when the card is larger than
  // the frame.
  return {
    x: clamp(x + offX, 6, Math.max(6, w - width - 6)),
    y: clamp(y + offY, 6, Math.max(6, h - height - 6)),
    w: width,
    h: height,
  }
}
