/*
 * Fills the frame with a grid of symbols whose colours and sizes change in travelling waves. For
 * each cell the exported drawing turns its place in the grid into a position on the colour ramp
 * and a radius, then calls the painter picked by name from a table. Painters rely on the canvas
 * state set before the loop, such as line width and text alignment, and on the colours set just
 * before each call.
 */
import type { Ctx, Drawing, LayerFrame } from '#draw/drawing'
import { elementCount } from '#layers/elements'
import { or } from '#model/basics/arithmetic'

/** Where on the colours a cell stands. The place is a fraction of the grid, the distance 1 in its corners. */
function rampPosition({ layer, time }: LayerFrame, x: number, y: number, distance: number): number {
  const frequency = layer.rampFreq ?? 1.4
  // Speed multiplies the whole time, so changing it in a running scene makes the colours jump: at
  // 10 seconds, going from 1 to 2 moves this from 10 to 20.
  const travelled = (layer.rampSpeed ?? 1) * time
  switch (layer.rampMode) {
    case 'linear_x':
      // Leaves the range 0 to 1 as time passes: at x = 0, speed 1 and 10 seconds it is -3, so the
      // ramp has to take such positions.
      return frequency * x - 0.3 * travelled
    case 'linear_y':
      return frequency * y - 0.3 * travelled
    case 'radial':
      return frequency * distance - 0.35 * travelled
    case 'diag_wave':
      return (frequency * (x + y)) / 2 + 0.25 * Math.sin(5 * x + 1.5 * travelled)
    default:
      return 0.5 + 0.5 * Math.sin(2 * Math.PI * frequency * distance - 2 * travelled)
  }
}

function strokeLines(ctx: Ctx, ...lines: [x1: number, y1: number, x2: number, y2: number][]): void {
  // All lines share one path and one stroke, so a half transparent plus or cross is no denser
  // where its arms meet.
  ctx.beginPath()
  for (const [x1, y1, x2, y2] of lines) {
    ctx.moveTo(x1, y1)
    ctx.lineTo(x2, y2)
  }
  ctx.stroke()
}

/** The symbols by name: x and y are the centre, r is the radius. */
const symbols: Record<string, (ctx: Ctx, x: number, y: number, r: number, glyph: string) => void> = {
  dot: (ctx, x, y, r) => {
    ctx.beginPath()
    ctx.arc(x, y, r, 0, 2 * Math.PI)
    ctx.fill()
  },
  square: (ctx, x, y, r) => ctx.fillRect(x - r, y - r, 2 * r, 2 * r),
  plus: (ctx, x, y, r) => strokeLines(ctx, [x - r, y, x + r, y], [x, y - r, x, y + r]),
  minus: (ctx, x, y, r) => strokeLines(ctx, [x - r, y, x + r, y]),
  cross_x: (ctx, x, y, r) => {
    const arm = 0.8 * r
    strokeLines(ctx, [x - arm, y - arm, x + arm, y + arm], [x + arm, y - arm, x - arm, y + arm])
  },
  diamond: (ctx, x, y, r) => {
    const arm = 1.1 * r
    ctx.beginPath()
    ctx.moveTo(x, y - arm)
    ctx.lineTo(x + arm, y)
    ctx.lineTo(x, y + arm)
    ctx.lineTo(x - arm, y)
    ctx.fill()
  },
  text: (ctx, x, y, r, glyph) => {
    ctx.font = `800 ${Math.max(8, Math.round(1.8 * r))}px "Space Mono", sans-serif`
    ctx.fillText(glyph, x, y)
  },
}

/** A grid of dots, signs or a short text, through which colours and sizes travel. */
export const symbolGrid: Drawing = (frame) => {
  const { ctx, w, h, layer, time, intensity, ramp } = frame
  // At least 3 columns and 2 rows, because the fractions below divide by the count less one, and a
  // single column would give 0 / 0.
  const columns = Math.max(3, elementCount(layer.cols, 24, 100))
  const rows = Math.max(2, elementCount(layer.rows, 14, 100))
  const cellWidth = (0.94 * w) / columns
  const cellHeight = (0.92 * h) / rows
  const radius = 0.5 * Math.min(cellWidth, cellHeight) * (layer.symbolSize ?? 0.45)
  // Spreading splits by code points, so the cut after eight never halves an emoji that is a
  // surrogate pair.
  const glyph = [...or(layer.customGlyph, '+')].slice(0, 8).join('')
  // An unknown name finds no painter, and the grid then stays empty without an error.
  const drawSymbol = symbols[or(layer.gridSymbol, 'dot')]

  ctx.globalAlpha = Math.min(1, (layer.opacity ?? 1) * intensity)
  ctx.lineWidth = layer.strokeW ?? 2.5
  ctx.lineCap = 'round'
  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'

  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const x = column / (columns - 1)
      const y = row / (rows - 1)
      const swell = 1 + (layer.waveAmt ?? 0.35) * Math.sin(6 * x + 4 * y - 2.2 * (layer.rampSpeed ?? 1) * time)
      // The factor 1.42 brings a corner, about 0.707 from the middle, to a distance of 1.
      const colour = ramp(rampPosition(frame, x, y, 1.42 * Math.hypot(x - 0.5, y - 0.5)))
      // Some symbols fill and others stroke, so both styles get the colour.
      ctx.fillStyle = colour
      ctx.strokeStyle = colour
      // The lower limit of 1.2 on the radius also matters when the wave amount exceeds 1: the
      // swell can then be negative, and arc throws on a negative radius.
      drawSymbol?.(
        ctx,
        0.03 * w + (column + 0.5) * cellWidth,
        0.04 * h + (row + 0.5) * cellHeight,
        Math.max(1.2, radius * swell),
        glyph,
      )
    }
  }
}
