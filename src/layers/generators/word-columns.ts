/*
 * Fills a grid of columns and rows with the words of a text, repeated in order. The row's place
 * comes from the time when the words roll, and from its number alone otherwise; variations in size
 * and opacity hang on the word's index, so a word keeps its look while it moves.
 */
import type { LayerFrame } from '#draw/drawing'
import { elementAlpha, elementCount } from '#layers/elements'
import { radians, wrap } from '#model/basics/arithmetic'

/** Columns of words that roll upwards, or stand in rows that sway. */
export function wordColumns(frame: LayerFrame, text: string): void {
  const { ctx, w, h, layer, time, colour } = frame
  const words = text.split(/\s+/)
  const columns = Math.max(1, elementCount(layer.cols, 2, 100))
  const columnWidth = (1.15 * w) / columns
  const fontSize = Math.max(14, Math.round(h / 22))
  const family = layer.font ?? 'Cormorant Garamond'
  const mode = layer.textMode ?? 'roll'
  const randomOpacity = layer.wordOpacityRand ?? 0.35
  const randomSize = layer.wordScaleRand ?? 0.25

  // Whole paragraphs follow each other, at least 1.8 frames high.
  const rowHeight = Math.round(h / 10)
  // A whole number of repeats keeps the order of words unbroken where the end meets the start. At
  // a height of 720 a row has 72 pixels and 18 rows are needed, so 5 words are repeated 4 times,
  // which makes 20 rows.
  const rows = Math.max(1, Math.ceil((1.8 * h) / rowHeight / words.length)) * words.length
  const cycle = rows * rowHeight
  const rolled = wrap(60 * time, cycle)

  ctx.translate(w / 2, h / 2)
  ctx.rotate(radians(layer.rollAngle ?? 0))
  ctx.translate(-w / 2, -h / 2)
  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
  for (let column = 0; column < columns; column++) {
    // The columns share 1.15 of the frame's width, centred on it: two columns have their middles
    // at 0.2125 and 0.7875 of the width.
    const middle = (column + 0.5) * columnWidth - 0.075 * w
    for (let row = 0; row < rows; row++) {
      const standing = row * rowHeight
      const rolling = standing - rolled < -2 * rowHeight ? standing - rolled + cycle : standing - rolled
      if (rolling > h + 2 * rowHeight) continue

      const index = (row + 3 * column) % words.length
      const opacity = 1 - 0.09 * ((13 * index) % 10) * randomOpacity
      const size = fontSize * (1 + (0.07 * ((7 * index) % 10) - 0.3) * randomSize)
      const sway = mode === 'scroll' ? 45 * Math.sin(1.2 * time + 0.5 * row) : 0
      ctx.font = `700 ${Math.round(size)}px "${family}", serif`
      ctx.fillStyle = colour(index)
      ctx.globalAlpha = elementAlpha(frame, Math.max(0.15, opacity))
      ctx.fillText(words[index] ?? '', middle + sway, mode === 'roll' ? rolling : standing - 0.2 * h)
    }
  }
}
