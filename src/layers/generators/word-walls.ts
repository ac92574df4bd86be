import { withStops } from '#draw/gradient'
import { drawBoxBehind, type Lettering, repeated, rowCount, setFont, type WordStyle } from './lettering'
import { drawText } from './shaded'

interface Wall {
  rows: number
  /** The size of the letters as a part of the row's height, and at least in pixels. */
  size: number
  leastSize: number
  gap: string
  /** Pixels a second. */
  speed: number
  /** Pixels by which each row is ahead of the one above. */
  lead: number
}

interface Row {
  index: number
  text: string
  size: number
  x: number
  y: number
  colour: string
}

/** Rows of the word that drift against each other, every second one in the accent colour. */
function drawRows(lettering: Lettering, wall: Wall, drawRow: (row: Row) => void): void {
  const { ctx, w, h, time, word, main, accent, strength } = lettering
  const rows = rowCount(lettering, 3, wall.rows)
  const size = Math.max(wall.leastSize, Math.round((wall.size * h) / rows))
  setFont(lettering, 900, size)
  const text = repeated(lettering, word + wall.gap)

  ctx.globalAlpha = strength
  for (let index = 0; index < rows; index++) {
    const isEven = index % 2 === 0
    const shift = (wall.speed * time * (isEven ? 1 : -1) + wall.lead * index) % (0.45 * w)
    drawRow({ index, text, size, x: w / 2 + shift, y: ((index + 0.5) * h) / rows, colour: isEven ? main : accent })
  }
}

const lens: Wall = { rows: 7, size: 0.78, leastSize: 10, gap: '   ', speed: 45, lead: 40 }

/** Rows that move up and down as if seen through a lens. */
export const warpPinch: WordStyle = (lettering) => {
  const { h, layer, time, accent } = lettering
  const pinch = 0.08 * h * (layer.lensPinch ?? 0.65)
  drawRows(lettering, lens, ({ index, text, x, y, colour }) => {
    const bulge = ((2 * y) / h - 1) * pinch * Math.sin(1.5 * time + 0.5 * index)
    drawText(lettering, text, x, y + bulge, colour, accent)
  })
}

const relief: Wall = { rows: 5, size: 0.82, leastSize: 12, gap: '  ', speed: 24, lead: 55 }

/** Large rows that stand out from a dark edge, with a light behind them. */
export const backlitWall: WordStyle = (lettering) => {
  const { ctx, w, h, layer, accent, mid, dark, strength, overscan } = lettering
  if (layer.spotRadius) {
    ctx.globalAlpha = 0.5 * strength
    ctx.fillStyle = withStops(
      ctx.createRadialGradient(w / 2, h / 2, 0, w / 2, h / 2, 0.6 * w * layer.spotRadius),
      [0, accent],
      [1, 'transparent'],
    )
    ctx.fillRect(overscan.x, overscan.y, overscan.w, overscan.h)
  }
  drawRows(lettering, relief, ({ text, x, y, colour }) => {
    ctx.fillStyle = dark
    ctx.fillText(text, x + 4, y + 5)
    drawText(lettering, text, x, y, colour, mid)
  })
}

const flat: Wall = { rows: 14, size: 0.78, leastSize: 10, gap: '   ', speed: 36, lead: 42 }

export const flatWall: WordStyle = (lettering) => {
  drawRows(lettering, flat, ({ text, size, x, y, colour }) => {
    drawBoxBehind(lettering, x, y, text, size)
    drawText(lettering, text, x, y, colour, lettering.mid)
  })
}
