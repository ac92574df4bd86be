/*
 * Paints a test card into one area of a canvas: a still pattern of cells, lines, circles and
 * colour strips, then a moving bar, then a box with two lines of text. The pattern depends on
 * width and height alone and goes through the kept drawings, while bar and text are painted anew
 * with each call. The area becomes the origin and the clip, so the helpers count from 0 and
 * nothing spills into a neighbour.
 */
import type { Ctx, Rect } from '#draw/drawing'
import { keptDrawing } from '#draw/kept-drawings'
import { clamp, wrap } from '#model/basics/arithmetic'
import { wholePixels } from './areas'

const FACE = '"Space Mono", monospace'
const BARS = ['#ffffff', '#facc15', '#22d3ee', '#22c55e', '#e879f9', '#ef4444', '#3b82f6', '#000000']
/**
 * Ten even steps from black to white: 0, 28, 57 and so on up to 255.
 */
const GREYS = Array.from({ length: 10 }, (_, step) => Math.round((step / 9) * 255)).map((g) => `rgb(${g} ${g} ${g})`)

/** By it a projector is set up: edges, circles and colours, and a bar that moves for as long as the picture is alive. */
export function drawOutputTestCard(
  ctx: Ctx,
  area: Readonly<Rect>,
  title: string,
  subtitle: string,
  time: number,
): void {
  const { x, y, w, h } = wholePixels(area)
  ctx.save()
  ctx.beginPath()
  ctx.rect(x, y, w, h)
  ctx.clip()
  ctx.translate(x, y)
  ctx.drawImage(
    keptDrawing('test card', w, h, (on) => drawPattern(on, w, h)),
    0,
    0,
  )
  ctx.fillStyle = 'rgb(16 185 129 / 0.85)'
  // At time 1 on a width of 1920 the bar is centred on 864 and begins at 861. It has crossed the
  // whole width each time that time grows by about 2.2.
  ctx.fillRect(wrap(0.45 * time, 1) * w - 3, 0, 6, h)
  drawLabel(ctx, w, h, title, subtitle)
  ctx.restore()
}

function drawPattern(ctx: Ctx, w: number, h: number): void {
  ctx.fillStyle = '#11131a'
  ctx.fillRect(0, 0, w, h)
  drawCells(ctx, w, h)
  strokeLines(ctx, 'rgb(239 68 68 / 0.75)', 2, [0, 0, w, h], [w, 0, 0, h])
  strokeLines(ctx, 'rgb(34 211 238 / 0.7)', 1.5, [w / 2, 0, w / 2, h], [0, h / 2, w, h / 2])
  drawCircles(ctx, w, h)
  drawColours(ctx, w, h)
  ctx.strokeStyle = '#f59e0b'
  ctx.lineWidth = 4
  ctx.strokeRect(2, 2, w - 4, h - 4)
}

function drawCells(ctx: Ctx, w: number, h: number): void {
  // On 1920 by 1080 a cell is 108: ten rows fit exactly, and the last of 18 columns is cut off at
  // the edge.
  const cell = Math.max(24, Math.round(Math.min(w, h) / 10))
  ctx.fillStyle = 'rgb(255 255 255 / 0.035)'
  ctx.strokeStyle = 'rgb(255 255 255 / 0.14)'
  ctx.lineWidth = 1
  for (let row = 0; row * cell < h; row++) {
    for (let column = 0; column * cell < w; column++) {
      if ((row + column) % 2 === 0) ctx.fillRect(column * cell, row * cell, cell, cell)
      ctx.strokeRect(column * cell + 0.5, row * cell + 0.5, cell, cell)
    }
  }
}

function strokeLines(ctx: Ctx, colour: string, width: number, ...lines: [number, number, number, number][]): void {
  ctx.strokeStyle = colour
  ctx.lineWidth = width
  ctx.beginPath()
  for (const [fromX, fromY, toX, toY] of lines) {
    ctx.moveTo(fromX, fromY)
    ctx.lineTo(toX, toY)
  }
  ctx.stroke()
}

/** One in the middle and one in each corner: where a lens or a wrong shape bends the picture, they are no longer round. */
function drawCircles(ctx: Ctx, w: number, h: number): void {
  const shorter = Math.min(w, h)
  const circle = (x: number, y: number, radius: number) => {
    ctx.beginPath()
    ctx.arc(x, y, radius, 0, 2 * Math.PI)
    ctx.stroke()
  }
  ctx.strokeStyle = '#ffffff'
  ctx.lineWidth = 3
  circle(w / 2, h / 2, 0.38 * shorter)
  ctx.strokeStyle = 'rgb(255 255 255 / 0.55)'
  ctx.lineWidth = 2
  const radius = 0.11 * shorter
  // The corner circles keep 0.3 of their radius clear of the edges: at 1080 the radius is 119 and
  // the gap 36.
  const inset = 1.3 * radius
  for (const x of [inset, w - inset]) for (const y of [inset, h - inset]) circle(x, y, radius)
}

function drawColours(ctx: Ctx, w: number, h: number): void {
  const length = Math.min(0.56 * w, 460)
  const height = Math.max(14, 0.055 * Math.min(w, h))
  const strip = (colours: readonly string[], top: number, thickness: number) => {
    const step = length / colours.length
    colours.forEach((colour, index) => {
      ctx.fillStyle = colour
      // The extra half pixel laps under the next field, so that no seam shows where a step is not
      // whole: eight bars across 460 are 57.5 each.
      ctx.fillRect((w - length) / 2 + index * step, top, step + 0.5, thickness)
    })
  }
  strip(BARS, 0.64 * h, height)
  strip(GREYS, 0.64 * h + height + 3, 0.6 * height)
}

function drawLabel(ctx: Ctx, w: number, h: number, title: string, subtitle: string): void {
  const shorter = Math.min(w, h)
  const width = Math.min(0.84 * w, 460)
  const height = Math.max(54, 0.19 * shorter)
  const middle = h / 2 - 0.04 * shorter
  ctx.beginPath()
  ctx.roundRect((w - width) / 2, middle - height / 2, width, height, 8)
  ctx.fillStyle = 'rgb(9 10 15 / 0.88)'
  ctx.fill()
  ctx.strokeStyle = '#22d3ee'
  ctx.lineWidth = 2
  ctx.stroke()

  // At 1080 the box is 205 high, and 0.34 of that is held down to 22; the subtitle then gets 15.
  const size = clamp(Math.round(0.34 * height), 11, 22)
  const write = (text: string, y: number, font: string, colour: string) => {
    ctx.font = `${font} ${FACE}`
    ctx.fillStyle = colour
    // A long name is narrowed to stay in its box.
    ctx.fillText(text, w / 2, y, width - 16)
  }
  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
  write(title, middle - 0.16 * height, `800 ${size}px`, '#ffffff')
  write(subtitle, middle + 0.22 * height, `700 ${Math.max(9, Math.round(0.68 * size))}px`, '#fbbf24')
}
