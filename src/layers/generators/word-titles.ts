/*
 * Styles that show the word once, in the middle of the frame. They share beginTitle, which has to
 * run before any letters are drawn because it sets the font and the strength; what differs is the
 * paint that follows.
 */
import { strokeOutline } from '#draw/text-outline'
import { or } from '#model/basics/arithmetic'
import { drawBoxBehind, type Lettering, setFont, titleSize, type WordStyle } from './lettering'
import { drawShadedText, drawText } from './shaded'

/** Prepares the word's size and box; answers its centre. */
function beginTitle(lettering: Lettering): [x: number, y: number] {
  const { ctx, w, h, word, strength } = lettering
  const size = titleSize(lettering)
  setFont(lettering, 900, size)
  drawBoxBehind(lettering, w / 2, h / 2, word, size)
  ctx.globalAlpha = strength
  return [w / 2, h / 2]
}

export const hero: WordStyle = (lettering) => {
  const { word, main, accent } = lettering
  // Arguments are evaluated before the call, so the font is set by the time drawText starts.
  drawText(lettering, word, ...beginTitle(lettering), main, accent)
}

/** The contours of the word alone, like a bent tube. */
export const outline: WordStyle = (lettering) => {
  const { ctx, layer, word, main } = lettering
  const [x, y] = beginTitle(lettering)
  ctx.strokeStyle = main
  ctx.lineWidth = Math.max(1, or(layer.txtStrokeW, Math.round(0.035 * titleSize(lettering))))
  drawShadedText(lettering, strokeOutline, word, x, y)
}

/** The word on a solid edge that runs down to the right. */
export const chromeExtrude: WordStyle = (lettering) => {
  const { ctx, word, main, accent, mid } = lettering
  const [x, y] = beginTitle(lettering)
  ctx.fillStyle = mid
  // The copies lie from 9 down to 1.5 pixels off the word, close enough to look like one solid
  // edge, and the face goes on top.
  for (let step = 6; step > 0; step--) ctx.fillText(word, x + 1.5 * step, y + 1.5 * step)
  drawText(lettering, word, x, y, main, accent)
}

const flickering =
  (colourOf: (lettering: Lettering) => string): WordStyle =>
  (lettering) => {
    const { time, word, accent } = lettering
    // The light swings between 0.78 and 0.98, a little more than once a second. It goes to
    // drawText in a copy, so the caller's lettering stays as it was.
    const light = 0.88 + 0.1 * Math.sin(8 * time)
    drawText({ ...lettering, light }, word, ...beginTitle(lettering), colourOf(lettering), accent)
  }

export const candlelight = flickering(() => '#fde68a')

export const crtGlow = flickering(({ main }) => main)
