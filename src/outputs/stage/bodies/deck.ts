/*
 * Lays out a presentation in the room a StageBody leaves, with 12 scaled pixels kept free above
 * and below. drawDeckBody measures that room and hands it to one of two layouts: one lays the next
 * slide and the notes over a full-width slide, the other sets the next slide in a column beside
 * it, with the notes below. Both hand the notes to drawNotes, which sets them under a heading as
 * one fitted text. Later shapes cover earlier ones, so the order of the drawing calls matters.
 */
import type { Rect } from '#draw/drawing'
import { or } from '#model/basics/arithmetic'
import type { PresentationTelemetry } from '#outputs/stage/what-plays'
import { drawFittedMultilineSector, type FittedTextBlock } from '../fitted-text'
import { drawBox, drawPictureIn, inset, write } from '../frame'
import type { StageBody } from './body'

/** The slide of the deck on air, the next one, and the speaker's notes. */
export function drawDeckBody(body: StageBody, deck: PresentationTelemetry): void {
  const top = body.top + Math.round(12 * body.y)
  const height = Math.max(60, body.bottom - top - Math.round(12 * body.y))
  if (body.isOverlaid) drawOverlaid(body, deck, top, height)
  else drawSideBySide(body, deck, top, height)
}

/**
 * What the two layouts choose differently for the notes. The floor is the factor at which the text
 * stops shrinking; lines that have no room even then are left out.
 */
interface NotesLook {
  head: Partial<FittedTextBlock> & { basePx: number }
  size: number
  colour: string
  lineHeight: number
  floor: number
}

function drawNotes({ ctx, profile }: StageBody, notes: string, area: Rect, look: NotesLook): void {
  const { head, size, colour, lineHeight, floor } = look
  const blocks: FittedTextBlock[] = [
    { text: '📝 NOTAS DEL ORADOR:', ...head },
    { text: notes, font: or(profile.font, 'Inter'), weight: '700', basePx: size, color: colour, lineHeight },
  ]
  drawFittedMultilineSector(ctx, blocks, area, floor)
}

/** On a large display, or with large letters, the next slide would cover its own label. */
const heightOfLabel = (size: number, usual: number) => Math.max(usual, Math.round(1.25 * size))

function drawOverlaid(body: StageBody, deck: PresentationTelemetry, top: number, height: number): void {
  const { ctx, w, margin, text, y, profile } = body
  const box = { x: margin, y: top, w: w - 2 * margin, h: height }
  drawBox(ctx, box, { radius: 8, fill: '#04060b' })
  drawPictureIn(ctx, box, deck.curImg)
  if (deck.nextImg) {
    const width = Math.round(0.22 * w)
    const size = Math.max(9, Math.round(12 * text))
    const labelled = heightOfLabel(size, 20)
    // The label has the strip right above this slide. With text 1 the strip is 20 high and the
    // slide begins 30 below the top; with text 2 the letters are 24 and the strip grows to 30.
    const next = { x: w - margin - width - 10, y: top + 10 + labelled, w: width, h: Math.round((width * 9) / 16) }
    const card = { x: next.x - 4, y: next.y - labelled, w: next.w + 8, h: next.h + labelled + 4 }
    drawBox(ctx, card, { radius: 6, fill: 'rgba(8,10,18,0.92)', stroke: '#fbbf24' })
    write(ctx, '⏭ SIGUIENTE', next.x, next.y - 0.45 * labelled, { size, colour: '#fde047', align: 'left' })
    drawPictureIn(ctx, next, deck.nextImg)
  }
  // Without notes no bar is drawn, so the slide stays uncovered.
  if (profile.showPresNotes === false || !deck.notes) return
  // At y 1 a height of 500 would give 150, which is cut to 135.
  const bar = Math.min(Math.round(0.3 * height), Math.round(135 * y))
  const notesTop = top + height - bar
  drawBox(ctx, { ...box, y: notesTop, h: bar }, { fill: 'rgba(7, 9, 16, 0.88)' })
  drawNotes(
    body,
    deck.notes,
    { x: margin + 14, y: notesTop + 8, w: box.w - 28, h: bar - 14 },
    {
      head: { basePx: Math.max(10, Math.round(15 * text)), color: '#fbbf24', lineHeight: 1.15, gapAfter: 3 },
      size: Math.max(12, Math.round(or(profile.mainSize, 36) * 0.62 * text)),
      colour: '#f8fafc',
      lineHeight: 1.22,
      floor: 0.32,
    },
  )
}

function drawSideBySide(body: StageBody, deck: PresentationTelemetry, top: number, height: number): void {
  const { ctx, w, margin, text, mediaPart, profile } = body
  // Three margins: left, between and right. With w 1280, margin 28 and mediaPart 0.6 the slide is
  // 718 wide, the column starts at 774 and has 478.
  const width = Math.round((w - 3 * margin) * mediaPart)
  const slideHeight = Math.min(height, Math.round((width * 9) / 16))
  // Upright, most of the room lies below the slides.
  const isUpright = height > w
  const slideTop = isUpright ? top : top + Math.round((height - slideHeight) / 2)
  const slide = { x: margin, y: slideTop, w: width, h: slideHeight }
  drawBox(ctx, slide, { radius: 8, fill: '#05070c', stroke: '#ef4444' })
  drawPictureIn(ctx, inset(slide, 2), deck.curImg)

  const side = 2 * margin + width
  const sideWidth = Math.max(90, w - side - margin)
  // By its number: its picture may still load. After the last one the notes have all the room.
  const hasNext = deck.slideIdx + 1 < deck.totalSlides
  const nextHeight = hasNext ? Math.min(Math.round(0.42 * height), Math.round((sideWidth * 9) / 16)) : 0
  const size = Math.max(10, Math.round(15 * text))
  const labelled = heightOfLabel(size, 22)
  const next = { x: side, y: top + labelled, w: sideWidth, h: nextHeight }
  // slideIdx counts from zero, so the next slide's number for people is two more: index 3 of 10
  // shows 5/10.
  const label = hasNext ? `⏭ SIGUIENTE (${deck.slideIdx + 2}/${deck.totalSlides})` : '⏭ FIN DE PRESENTACIÓN'
  write(ctx, label, side, top + labelled / 2, { size, colour: '#fde047', align: 'left', room: sideWidth })
  if (hasNext) {
    drawBox(ctx, next, { radius: 7, fill: '#090d16', stroke: '#38bdf8', line: 1.5 })
    drawPictureIn(ctx, inset(next, 2), deck.nextImg)
  }

  if (profile.showPresNotes === false) return
  // After the last slide nextHeight is 0 and the notes move up to the label. On an upright display
  // they run across the whole width, so they must also clear the slide on the left.
  const notesTop = Math.max(next.y + nextHeight, isUpright ? slideTop + slideHeight : 0) + 12
  const column = isUpright ? { x: margin, w: w - 2 * margin } : { x: side, w: sideWidth }
  const area = { ...column, y: notesTop, h: Math.max(40, top + height - notesTop) }
  drawNotes(body, deck.notes || 'Sin notas del orador en esta diapositiva.', area, {
    head: { basePx: Math.max(10, Math.round(16 * text)), color: '#38bdf8', lineHeight: 1.2, gapAfter: 5 },
    size: Math.max(12, Math.round(or(profile.mainSize, 42) * 0.65 * text)),
    colour: deck.notes ? '#ffffff' : '#64748b',
    lineHeight: 1.24,
    floor: 0.28,
  })
}
