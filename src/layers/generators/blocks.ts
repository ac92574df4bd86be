/*
 * Draws a grid of blocks in one of two styles, chosen by the layer at the end of the file. The
 * liquid style covers the overscan with rounded blocks that sway and fade in and out by age. The
 * scanned style covers just the frame with thin bars, each lit, faint or left out by a sum of
 * waves. Both compute every cell afresh from its row, its column and the time, so the same time
 * gives the same picture.
 */
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { elementAlpha, elementCount } from '#layers/elements'
import { or } from '#model/basics/arithmetic'
import { lifeFade } from './life'

/** Rounded blocks in a grid whose rows and columns sway against each other. */
const liquid: Drawing = (frame) => {
  const { ctx, layer, time, overscan, colour } = frame
  const cols = elementCount(layer.cols, 12, 100)
  const rows = elementCount(layer.rows, 7, 100)
  const cellW = overscan.w / cols
  const cellH = overscan.h / rows
  const gap = layer.gap ?? 6
  const sway = layer.gridWave ?? 0.45
  const bevel = layer.bevelScale ?? 0.9

  // A gap wider than the cell would make the size negative, so 2 pixels always remain.
  const w = Math.max(2, cellW - gap)
  const h = Math.max(2, cellH - gap)
  const radius = 0.5 * Math.min(w, h) * (layer.particleRound ?? 0.75)
  // Path and shade are built once at the origin. Moving the canvas to each block carries both
  // along, which is why the shade fits every block.
  const block = new Path2D()
  if (radius > 0.5) block.roundRect(0, 0, w, h, radius)
  else block.rect(0, 0, w, h)
  const shade = withStops(
    ctx.createLinearGradient(0, 0, 0, h),
    [0, `rgba(255,255,255,${0.48 * bevel})`],
    [1, `rgba(0,0,0,${0.58 * bevel})`],
  )

  for (let row = 0; row < rows; row++) {
    for (let col = 0; col < cols; col++) {
      // Row and column shift the age so that neighbours do not fade together. For row 1, column 2,
      // a life of 5 and time 2 it is 0.4 + 0.65, which wraps to 0.05.
      const age = (time / or(layer.lifeTime, 5) + ((31 * row + 17 * col) % 100) / 100) % 1
      // The shift across depends on the row and the one down on the column, so whole rows and
      // columns slide as one.
      const x = overscan.x + (col + sway * Math.sin(0.6 * row + 1.5 * time)) * cellW + gap / 2
      const y = overscan.y + (row + sway * Math.cos(0.6 * col - 1.3 * time)) * cellH + gap / 2
      ctx.globalAlpha = elementAlpha(frame, lifeFade(age, layer.lifeRamp ?? 0.35))
      ctx.translate(x, y)
      ctx.fillStyle = colour(row + col)
      ctx.fill(block)
      if (bevel > 0.02) {
        ctx.fillStyle = shade
        ctx.fill(block)
      }
      // Undoes the move by hand; without it the offsets would add up from block to block.
      ctx.translate(-x, -y)
    }
  }
}

/** Columns of thin bars that run up and down like a scanned code. */
const barcodeScan: Drawing = (frame) => {
  const { ctx, w, h, layer, time, colour } = frame
  const cols = Math.max(6, elementCount(layer.cols, 16, 100))
  const rows = Math.max(12, elementCount(layer.rows, 38, 100))
  const cellW = w / cols
  const cellH = h / rows
  // However large the stored gap, a bar keeps about half its cell: 38 rows in 1080 pixels are 28.4
  // high, so the gap ends at 13.6.
  const rowGap = Math.max(1.5, Math.min(0.48 * cellH, layer.gap ?? 2.5))
  const colGap = Math.max(1, 0.04 * cellW)
  const noise = layer.scanNoise ?? 0.45
  const [lit, ghost] = [colour(3), colour(1)]

  for (let col = 0; col < cols; col++) {
    const direction = col % 2 ? -1 : 1
    for (let row = 0; row < rows; row++) {
      const cluster = Math.sin(0.24 * row + 1.3 * direction * time + 2.4 * Math.cos(1.7 * col - 0.6 * time))
      const value = 0.65 * cluster + 0.35 * Math.cos(0.55 * row - 0.9 * col + 2.1 * time)
      // Looks random but follows from cell and time, and changes 18 times a second.
      const flicker = Math.sin(91.7 * row + 37.3 * col + Math.floor(18 * time))
      const jitter = noise > 0 ? (0.5 + 0.5 * flicker) * noise * 0.45 : 0
      // Jitter lights more bars yet dims them: a value of 0 with a jitter of 0.2 passes, at an
      // alpha of 0.55 - 0.07 = 0.48.
      if (value + jitter > 0.08) {
        ctx.fillStyle = lit
        ctx.globalAlpha = elementAlpha(frame, Math.min(1, 0.55 + 0.65 * value - 0.35 * jitter))
      } else if (noise > 0.1) {
        ctx.fillStyle = ghost
        ctx.globalAlpha = Math.min(0.28, elementAlpha(frame, 0.28 * noise))
      } else {
        continue
      }
      ctx.fillRect(
        col * cellW + colGap / 2,
        row * cellH + rowGap / 2,
        Math.max(2, cellW - colGap),
        Math.max(1.5, cellH - rowGap),
      )
    }
  }
}

/** A grid of blocks: liquid, or scanned like a code. */
export const blocks: Drawing = (frame) => (frame.layer.blockStyle === 'barcode_scan' ? barcodeScan : liquid)(frame)
