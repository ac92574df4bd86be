import type { Ctx, Rect } from '#draw/drawing'
import type { Surface } from '#draw/surface'
import { BREAK, type Paragraph } from './read-slide'
import { BRIGHT, DARK, readableColour } from './readable-colour'

/** Around the text of a box */
const PADDING = 10
const LINE = 1.28
const TOP = 12

/** The lines of a text, each as wide as it may be at the most; a longer word has a line for itself. */
function wrapCanvasTextLines(ctx: Ctx, text: string, widest: number): string[] {
  const lines: string[] = []
  for (const word of text.split(/\s+/).filter(Boolean)) {
    const longer = `${lines.at(-1)} ${word}`
    if (lines.length > 0 && ctx.measureText(longer).width <= widest) lines[lines.length - 1] = longer
    else lines.push(word)
  }
  return lines
}

interface Block {
  paragraph: Paragraph
  size: number
  lines: string[]
}

const fontOf = ({ isBold }: Paragraph, size: number) => `${isBold ? 800 : 600} ${size}px Inter, sans-serif`

/** Nobody reads smaller letters. */
const SMALLEST = 14
/** What an empty paragraph takes. */
const GAP = 18

/** The paragraphs in lines of this width, at a part of their size. */
const layOut = ({ canvas, ctx }: Surface, w: number, paragraphs: readonly Paragraph[], scale: number): Block[] =>
  paragraphs.map((paragraph) => {
    const { text, points } = paragraph
    const size = Math.max(SMALLEST, Math.round((scale * points * canvas.height) / 540))
    if (!text.trim()) return { paragraph, size, lines: [] }
    ctx.font = fontOf(paragraph, size)
    const widest = Math.max(80, w - 2 * PADDING)
    return { paragraph, size, lines: text.split(BREAK).flatMap((line) => wrapCanvasTextLines(ctx, line, widest)) }
  })

const heightOf = (blocks: readonly Block[]): number =>
  blocks.reduce((sum, { lines, size }) => sum + (lines.length > 0 ? (lines.length * LINE + LINE - 1) * size : GAP), 0)

/** As large as the box has room for them. */
function fitToBox(surface: Surface, { w, h }: Rect, paragraphs: readonly Paragraph[]): Block[] {
  for (let scale = 1; scale > 0.2; scale *= 0.93) {
    const blocks = layOut(surface, w, paragraphs, scale)
    if (heightOf(blocks) <= h - TOP) return blocks
  }
  return layOut(surface, w, paragraphs, 0.2)
}

/** Writes the paragraphs one below the other, and answers where they end: beyond the box, unless they shrink to it. */
export function drawText(
  surface: Surface,
  box: Rect,
  { text: paragraphs, shrinks }: Readonly<{ text: Paragraph[]; shrinks: boolean }>,
  ground: string,
): number {
  const { x, y, w } = box
  const { ctx } = surface
  const usual = ground.toLowerCase() === '#ffffff' ? DARK : BRIGHT
  const blocks = shrinks && box.h > 0 ? fitToBox(surface, box, paragraphs) : layOut(surface, w, paragraphs, 1)
  let top = y + TOP
  let end = y
  ctx.textBaseline = 'top'
  for (const { paragraph, size, lines } of blocks) {
    if (lines.length === 0) {
      top += GAP
      continue
    }
    const { colour = usual, align } = paragraph
    ctx.font = fontOf(paragraph, size)
    const area = new DOMRect(x, top, w, lines.length * LINE * size)
    ctx.fillStyle = readableColour(surface, area, colour)
    const [side, at] =
      align === 'ctr'
        ? (['center', x + w / 2] as const)
        : align === 'r'
          ? (['right', x + w - PADDING] as const)
          : (['left', x + PADDING] as const)
    ctx.textAlign = side
    for (const line of lines) {
      ctx.fillText(line, at, top)
      top += Math.round(size * LINE)
    }
    top += Math.round(size * (LINE - 1))
    end = top
  }
  return end
}
