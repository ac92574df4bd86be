import type { LayerFrame } from '#draw/drawing'
import { visibleArea } from '#layers/visible-area'
import { clamp, or } from '#model/basics/arithmetic'

/** What the styles of a word share. */
export interface Lettering extends LayerFrame {
  word: string
  /** The layer's colours from light to dark. */
  main: string
  accent: string
  mid: string
  dark: string
  /** The alpha of the whole; words never fade so far that they can't be read. */
  strength: number
  /** How much of it is there at this moment: less than 1 when the word flickers. */
  light: number
}

export type WordStyle = (lettering: Lettering) => void

export function setFont({ ctx, layer }: Lettering, weight: number, size: number): void {
  ctx.font = `${weight} ${size}px "${layer.font ?? 'Montserrat'}", Inter, sans-serif`
}

/** The size of a word that stands alone. */
export const titleSize = ({ w, h }: LayerFrame): number => Math.round(Math.min(0.22 * w, 0.28 * h))

export const rowCount = ({ layer }: LayerFrame, least: number, usual: number): number =>
  clamp(or(layer.wallRows, usual), least, 42)

/**
 * The text repeated in one line that fills the frame wherever the line drifts, when it is centred in the frame
 * and moves by up to half of its width.
 */
export function repeated({ ctx, w }: Lettering, text: string): string {
  const seen = visibleArea(ctx)
  const furthest = Math.max(w / 2 - seen.x, seen.x + seen.w - w / 2)
  // A shadow reaches 100 pixels. An even number keeps the middle of the line between two repetitions.
  const half = furthest + w / 2 + 100
  return text.repeat(2 * Math.ceil(half / Math.max(1, ctx.measureText(text).width)))
}

/** Draws the layer's dark box behind a text that stands centred at this point. */
export function drawBoxBehind(
  { ctx, w, layer, dark, strength }: Lettering,
  x: number,
  y: number,
  text: string,
  size: number,
) {
  const opacity = layer.txtBgOp ?? 0
  if (opacity <= 0.01) return

  const width = Math.min(0.92 * w, ctx.measureText(text).width || 2 * size) + 0.48 * size
  const height = 1.32 * size
  ctx.save()
  ctx.globalAlpha = Math.min(1, opacity * strength)
  ctx.fillStyle = dark
  ctx.beginPath()
  ctx.roundRect(x - width / 2, y - height / 2, width, height, 12)
  ctx.fill()
  ctx.restore()
}
