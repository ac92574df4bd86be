import { clamp, or } from '#model/basics/arithmetic'
import { drawBoxBehind, type Lettering, repeated, rowCount, setFont, titleSize, type WordStyle } from './lettering'
import { drawShaded, drawShadedText, fillText } from './shaded'

/** Rows of names that drift against each other. Each row is as bright as its height in the frame (0 to 1) tells. */
function drawNames(lettering: Lettering, brightnessAt: (height: number) => number): void {
  const { ctx, w, h, layer, time, main, accent, strength } = lettering
  const names = or(layer.wallPhrase, 'PRÍNCIPE DE PAZ · CORDERO DE DIOS · REY DE REYES · REDENTOR · TODOPODEROSO ·')
  const rows = rowCount(lettering, 4, 18)
  setFont(lettering, 800, Math.max(9, Math.round(h / (1.1 * rows))))
  const line = repeated(lettering, `${names.trim().toUpperCase()} ·   `)

  for (let row = 0; row < rows; row++) {
    const direction = row % 2 ? -1 : 1
    const height = (row + 0.5) / rows
    const brightness = brightnessAt(height)
    ctx.globalAlpha = strength * brightness
    ctx.fillStyle = brightness > 0.6 ? main : accent
    const shift = (34 * time * direction + 48 * row) % (w / 2)
    drawShadedText(lettering, fillText, line, w / 2 + shift, height * h)
  }
}

/** The word large over a band of names that are lit. */
export const stencilWall: WordStyle = (lettering) => {
  const { ctx, w, h, layer, word, main, accent, strength } = lettering
  // At 0.88 those around the band keep a quarter of their light.
  const dimmed = clamp(2 * (1 - (layer.stencilContrast ?? 0.88)), 0, 1)
  drawNames(lettering, (height) => (Math.abs(height - 0.52) < 0.19 ? 1 : dimmed))

  const size = titleSize(lettering)
  const [x, y] = [w / 2, 0.52 * h]
  setFont(lettering, 900, size)
  drawBoxBehind(lettering, x, y, word, size)
  ctx.globalAlpha = 0.96 * strength
  ctx.strokeStyle = accent
  ctx.lineWidth = Math.max(1, or(layer.txtStrokeW, Math.round(0.03 * size)))
  ctx.fillStyle = main
  const fillOverOutline: typeof fillText = (on, text, left, top) => {
    on.strokeText(text, left, top)
    on.fillText(text, left, top)
  }
  drawShadedText(lettering, fillOverOutline, word, x, y)
}

/** Traces an outline over a wall of names. `width` is a fraction of the frame's height. */
function trace(lettering: Lettering, width: number, outline: Path2D): void {
  const { ctx, w, h, layer, main, strength } = lettering
  ctx.globalAlpha = 0.88 * strength
  ctx.strokeStyle = main
  ctx.lineWidth = Math.max(2, or(layer.txtStrokeW, Math.round(width * h)))
  drawShaded(lettering, 'outline', { x: 0, y: 0, w, h }, (on) => on.stroke(outline))
}

export const twinArches: WordStyle = (lettering) => {
  const { w, h } = lettering
  drawNames(lettering, (height) => (height > 0.18 && height < 0.86 ? 0.95 : 0.24))
  const arches = new Path2D()
  for (const middle of [0.3 * w, 0.7 * w]) {
    arches.moveTo(middle - 0.13 * w, 0.82 * h)
    arches.arc(middle, 0.36 * h, 0.13 * w, Math.PI, 2 * Math.PI)
    arches.lineTo(middle + 0.13 * w, 0.82 * h)
  }
  trace(lettering, 0.012, arches)
}

export const threePillars: WordStyle = (lettering) => {
  const { w, h } = lettering
  drawNames(lettering, (height) => (height > 0.14 && height < 0.86 ? 0.95 : 0.24))
  const pillars = new Path2D()
  for (const middle of [0.25, 0.5, 0.75]) pillars.rect((middle - 0.06) * w, 0.18 * h, 0.12 * w, 0.64 * h)
  trace(lettering, 0.01, pillars)
}

/** A window frame; the names outside it are lit. */
export const frameWall: WordStyle = (lettering) => {
  const { w, h } = lettering
  drawNames(lettering, (height) => (height < 0.24 || height > 0.76 ? 0.95 : 0.25))
  const frame = new Path2D()
  frame.rect(0.14 * w, 0.16 * h, 0.72 * w, 0.68 * h)
  trace(lettering, 0.012, frame)
}
