import type { Ctx, Rect } from '#draw/drawing'
import type { Surface } from '#draw/surface'
import { BRIGHT, DARK, readableColour } from './readable-colour'
import { all, colourIn, first, textOf } from './xml'

/** Around the text of a box */
const PADDING = 10
const LINE = 1.28
/** No text of a file holds it. */
const BREAK = '\v'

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

/** A paragraph has one look: the last size and colour that stand in it, and bold as soon as a part is. */
function readParagraph(paragraph: Element) {
  const runs = all(paragraph, 'a:r')
  const looks = runs.flatMap((run) => first(run, 'a:rPr') ?? [])
  // Without its breaks, the words at the ends of two lines would be one.
  const breakBefore = (run: Element) => (run.previousElementSibling?.localName === 'br' ? BREAK : '')
  const written = runs.map((run) => breakBefore(run) + textOf([first(run, 'a:t')])).join('')
  return {
    // A slide number, say, stands in no run.
    text: written.trim() ? written : textOf(all(paragraph, 'a:t')),
    points: (looks.map((look) => Number(look.getAttribute('sz'))).findLast((size) => size > 0) ?? 2800) / 100,
    isBold: looks.some((look) => ['1', 'true'].includes(look.getAttribute('b') ?? '')),
    colour: looks.map(colourIn).findLast(Boolean),
    align: first(paragraph, 'a:pPr')?.getAttribute('algn'),
  }
}

/** Writes the paragraphs one below the other, also beyond the box, and answers where they end. */
export function drawText(surface: Surface, { x, y, w }: Rect, paragraphs: readonly Element[], ground: string): number {
  const { canvas, ctx } = surface
  const usual = ground.toLowerCase() === '#ffffff' ? DARK : BRIGHT
  let top = y + 12
  let end = y
  ctx.textBaseline = 'top'
  for (const paragraph of paragraphs) {
    const { text, points, isBold, colour = usual, align } = readParagraph(paragraph)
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
