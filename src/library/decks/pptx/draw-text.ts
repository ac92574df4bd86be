import type { Ctx, Rect } from '#draw/drawing'
import type { Surface } from '#draw/surface'
import { BREAK, type Paragraph } from './read-slide'
import { BRIGHT, DARK, readableColour } from './readable-colour'

/** Around the text of a box */
const PADDING = 10
const LINE = 1.28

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

/** Writes the paragraphs one below the other, also beyond the box, and answers where they end. */
export function drawText(
  surface: Surface,
  { x, y, w }: Rect,
  paragraphs: readonly Paragraph[],
  ground: string,
): number {
  const { canvas, ctx } = surface
  const usual = ground.toLowerCase() === '#ffffff' ? DARK : BRIGHT
  let top = y + 12
  let end = y
  ctx.textBaseline = 'top'
  for (const paragraph of paragraphs) {
    const { text, points, isBold, colour = usual, align } = paragraph
    if (!text.trim()) {
      top += 18
      continue
    }
    const size = Math.max(14, Math.round((points * canvas.height) / 540))
    ctx.font = `${isBold ? 800 : 600} ${size}px Inter, sans-serif`
    const lines = text.split(BREAK).flatMap((line) => wrapCanvasTextLines(ctx, line, Math.max(80, w - 2 * PADDING)))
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
