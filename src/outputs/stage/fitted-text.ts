import type { Ctx, Rect } from '#draw/drawing'
import { keptDrawing } from '#draw/kept-drawings'
import { type Face, measureWithTracking, setFace } from '#program/slide-text/face'
import { wordsOf } from '#program/slide-text/split-lines'

export interface FittedTextBlock {
  text: string
  font?: string
  weight?: string
  /** Pixels before the text shrinks. */
  basePx: number
  color?: string
  lineHeight?: number
  gapAfter?: number
  /** For chords and tablatures, whose columns matter. */
  preserveSpaces?: boolean
  /** Stays above the next block line by line, where both are broken. */
  isAbove?: boolean
}

interface SetBlock {
  lines: string[]
  face: Face
  size: number
  pitch: number
  gap: number
  colour: string
}

const PASSES = 8
/** Pixels by which a line may stand over the edge. */
const OVERHANG = 2

/** A quarter of the frame, half of it or all, so that each text finds a surface of one that is gone. */
const roomFor = (length: number, frame: number): number =>
  [4, 2, 1].map((part) => Math.floor(frame / part)).find((room) => room >= length) ?? length

/** Texts from the top of a rectangle, all of them as much smaller as it asks for. What still has no room is left out. */
export function drawFittedMultilineSector(
  ctx: Ctx,
  blocks: readonly FittedTextBlock[],
  { x, y, w, h }: Rect,
  floor = 0.26,
): void {
  if (blocks.length === 0 || w <= 20 || h <= 14) return
  // Of capitals in the first line the accents stand above it, and of the last line some letters reach below.
  const edge = OVERHANG + Math.ceil(0.25 * Math.min(h, Math.max(...blocks.map(({ basePx }) => basePx))))
  const width = roomFor(Math.ceil(w) + 2 * edge, ctx.canvas.width)
  const height = roomFor(Math.ceil(h) + 2 * edge, ctx.canvas.height)
  // Wrapping measures every word many times.
  const picture = keptDrawing(JSON.stringify(['fitted', blocks, w, h, floor]), width, height, (on) => {
    on.translate(edge, edge)
    paint(on, shrink(blocks, w, h, floor), h)
  })
  ctx.drawImage(picture, Math.round(x) - edge, Math.round(y) - edge)
}

/** Whoever sings stumbles over a broken word: the text begins as small as its longest one needs, unless that halves it. */
function factorOfWords(blocks: readonly FittedTextBlock[], w: number): number {
  const factors = blocks
    .filter(({ preserveSpaces }) => !preserveSpaces)
    .flatMap(({ text, font: family = 'Inter', weight = '800', basePx }) =>
      wordsOf(text).map((word) => (0.98 * w) / measureWithTracking(word, { family, weight }, basePx)),
    )
  return Math.min(1, ...factors.filter((factor) => factor >= 0.5))
}

function shrink(blocks: readonly FittedTextBlock[], w: number, h: number, floor: number): SetBlock[] {
  let factor = factorOfWords(blocks, w)
  for (let pass = 1; ; pass++) {
    const set = withChordsAbove(
      blocks,
      blocks.map((block, index) => setBlock(block, factor, w, besideOf(blocks, index))),
    )
    const total = set.reduce((sum, { lines, pitch, gap }) => sum + lines.length * pitch + gap, 0)
    const widest = Math.max(
      ...set.flatMap(({ lines, face, size }) => lines.map((line) => measureWithTracking(line, face, size))),
    )
    const isWide = widest > 1.01 * w
    if ((total <= h && !isWide) || pass === PASSES) return set
    const step = Math.min(h / Math.max(1, total), isWide ? w / widest : 1, 0.88)
    const next = Math.max(floor, factor * Math.max(0.55, Math.sqrt(step)))
    if (Math.abs(next - factor) < 0.015) return set
    factor = next
  }
}

/** Each part of a long line keeps its own chords. */
const withChordsAbove = (blocks: readonly FittedTextBlock[], set: SetBlock[]): SetBlock[] =>
  set.flatMap((block, index) => {
    const below = set[index + 1]
    if (blocks[index - 1]?.isAbove) return []
    if (!blocks[index]?.isAbove || !below) return [block]
    const rows = Math.max(block.lines.length, below.lines.length)
    return Array.from({ length: 2 * rows }, (_, at) => {
      const [its, row] = [at % 2 ? below : block, Math.floor(at / 2)]
      return { ...its, lines: its.lines.slice(row, row + 1) }
    })
  })

/** The words below chords, or the chords above words: they are broken at the same columns. */
const besideOf = (blocks: readonly FittedTextBlock[], index: number): string =>
  (blocks[index]?.isAbove ? blocks[index + 1]?.text : blocks[index - 1]?.isAbove && blocks[index - 1]?.text) || ''

function setBlock(block: FittedTextBlock, factor: number, w: number, beside: string): SetBlock {
  const { font = 'Inter', weight = '800', lineHeight = 1.22, gapAfter = 0, color = '#ffffff' } = block
  const face = { family: font, weight }
  const size = Math.max(8, Math.round(block.basePx * factor))
  const widthOf = (text: string) => measureWithTracking(text, face, size)
  const lines = block.text.split('\n').flatMap((line) => {
    if (block.preserveSpaces) return breakColumns(line, beside, w, widthOf)
    return widthOf(line) <= w ? [line] : breakWords(line, w, widthOf)
  })
  return { lines, face, size, pitch: size * lineHeight, gap: gapAfter * factor, colour: color }
}

type WidthOf = (text: string) => number

/** Keeps every column, and where it can the words and chords: of an Em7 the band would play the Em. */
function breakColumns(line: string, beside: string, w: number, widthOf: WidthOf): string[] {
  const both = [line, beside]
  const fits = (end: number) => both.every((text) => widthOf(text.slice(0, end)) <= w)
  const length = Math.max(line.length, beside.length)
  if (fits(length)) return [line]
  let [most, tooMany] = [1, length]
  while (tooMany - most > 1) {
    const middle = Math.floor((most + tooMany) / 2)
    if (fits(middle)) most = middle
    else tooMany = middle
  }
  const isInWord = (at: number) => both.some((text) => /^\S\S/.test(text.slice(at - 1)))
  let end = most
  while (end > most / 2 && isInWord(end)) end--
  if (isInWord(end)) end = most
  const rest = line.slice(end)
  return [line.slice(0, end), ...(rest ? breakColumns(rest, beside.slice(end), w, widthOf) : [])]
}

function breakLetters(line: string, w: number, widthOf: WidthOf): string[] {
  const lines: string[] = []
  let current = ''
  for (const letter of line) {
    if (current && widthOf(current + letter) > w) {
      lines.push(current)
      current = ''
    }
    current += letter
  }
  return [...lines, current]
}

function breakWords(line: string, w: number, widthOf: WidthOf): string[] {
  const lines: string[] = []
  let current = ''
  for (const word of wordsOf(line)) {
    const longer = current ? `${current} ${word}` : word
    if (widthOf(longer) <= w) {
      current = longer
      continue
    }
    if (current) lines.push(current)
    const pieces = breakLetters(word, w, widthOf)
    current = pieces.pop() ?? ''
    lines.push(...pieces)
  }
  return current ? [...lines, current] : [line]
}

function paint(ctx: Ctx, blocks: readonly SetBlock[], h: number): void {
  ctx.textBaseline = 'top'
  let top = 0
  for (const { lines, face, size, pitch, gap, colour } of blocks) {
    setFace(ctx, face, size)
    ctx.fillStyle = colour
    for (const line of lines) {
      if (top + 0.85 * size > h + OVERHANG) break
      ctx.fillText(line, 0, top)
      top += pitch
    }
    top += gap
  }
}
