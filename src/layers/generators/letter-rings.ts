/*
 * Sets the letters of a text along nested rings, either circles or arches, that run in alternating
 * directions. `drawRings` prepares the letters, font, colour and opacity and calls back once for
 * each ring; the callback works out the places on its own shape and hands each letter back through
 * `draw`. Positions follow from the frame's time alone, so nothing is kept between frames.
 */
import type { LayerFrame } from '#draw/drawing'
import { elementAlpha, elementCount } from '#layers/elements'
import { clamp, wrap } from '#model/basics/arithmetic'
import { turnedLetters } from './turned-letters'

/** Letters on one ring. Longer rings lie outside the frame. */
const MOST_LETTERS = 3000

interface Ring {
  index: number
  letterSize: number
  /** 1 clockwise or -1 against it: the rings take turns. */
  direction: number
  /** Draws a letter of the text, which starts again when it ends. */
  draw: (letter: number, x: number, y: number, turn: number) => void
}

/**
 * Splits by what a reader sees as one character, so an accent written as a separate code point
 * stays with its letter.
 */
const splitter = new Intl.Segmenter()

function drawRings(frame: LayerFrame, text: string, drawRing: (ring: Ring) => void): void {
  const { ctx, h, layer, colour } = frame
  // The three spaces part the end of the text from its next start, and they keep the list from
  // being empty.
  const letters = Array.from(splitter.segment(`${text.toUpperCase()}   `), ({ segment }) => segment)
  const count = Math.max(4, elementCount(layer.ringCount, 14, 100))
  // With a height of 1080 and 14 rings this gives 1080 / 26.6, rounded to 41 pixels.
  const letterSize = Math.max(10, Math.round(h / (1.9 * count)))
  ctx.font = `800 ${letterSize}px "${layer.font ?? 'Cormorant Garamond'}", sans-serif`
  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
  const drawLetter = turnedLetters(ctx, letterSize)
  const draw: Ring['draw'] = (index, x, y, turn) => {
    const letter = letters[index % letters.length] ?? ' '
    if (letter !== ' ') drawLetter(letter, x, y, turn)
  }

  for (let index = 0; index < count; index++) {
    // Outer rings are fainter: by default the last of 14 has 1 - 13/14 * 0.35 * 0.85, about 0.72.
    const opacity = 1 - (index / count) * (layer.wordOpacityRand ?? 0.35) * 0.85
    ctx.globalAlpha = elementAlpha(frame, Math.max(0.18, opacity))
    ctx.fillStyle = colour(index === 0 ? 3 : (index % 3) + 1)
    drawRing({ index, letterSize, direction: index % 2 ? -1 : 1, draw })
  }
}

/** The letters of a text around circles. */
export function letterCircles(frame: LayerFrame, text: string): void {
  const { w, h, layer, time } = frame
  drawRings(frame, text, ({ index, letterSize, direction, draw }) => {
    const radius = Math.min(w, h) * (layer.innerHole ?? 0.26) + 1.35 * letterSize * index
    // In a frame of 1920 x 1080 with letters of 41 pixels the first radius is 281, so 1764 / 27.9
    // gives 63 letters.
    const count = clamp(Math.floor((2 * Math.PI * radius) / (0.68 * letterSize)), 16, MOST_LETTERS)
    for (let i = 0; i < count; i++) {
      const angle = (2 * Math.PI * i) / count + 0.18 * time * direction
      // The quarter turn makes the top of each letter point away from the middle.
      draw(i, w / 2 + radius * Math.cos(angle), h / 2 + radius * Math.sin(angle), angle + Math.PI / 2)
    }
  })
}

/** The letters of a text around cathedral arches, which stand open or on a bar and end with the frame. */
export function letterArches(frame: LayerFrame, text: string): void {
  const { w, h, layer, time } = frame
  const hole = layer.innerHole ?? 0.26
  const spring = 0.44 * h

  drawRings(frame, text, ({ index, letterSize, direction, draw }) => {
    const growth = 1.42 * letterSize * index
    const radius = 0.52 * w * hole + growth
    const floor = spring + 0.88 * h * hole + growth
    const leg = Math.max(20, floor - spring)
    const vault = Math.PI * radius
    const bar = layer.openArchBase ? 0 : 2 * radius
    // Letters would cover each other where a leg meets the bar.
    const gap = layer.openArchBase ? 0 : 0.65 * letterSize

    const length = 2 * leg + vault + bar
    const spacing = 0.78 * letterSize
    const count = clamp(Math.floor(length / spacing), 20, MOST_LETTERS)
    // Wrapped into one lap, because the remainder below would stay negative for rings that run
    // backwards.
    const shift = wrap(28 * time * direction, length)

    for (let i = 0; i < count; i++) {
      const place = (x: number, y: number, turn: number) => {
        const isInFrame = x >= -letterSize && x <= w + letterSize && y >= -letterSize && y <= h + letterSize
        // Five letters further on each ring, so that the same words don't stand in line.
        if (isInFrame) draw(i + 5 * index, x, y, turn)
      }
      // The way starts at the foot of the left leg, climbs it, crosses the vault, descends the
      // right leg and returns along the bar. Each branch below takes off the stretch before it.
      const way = (i * spacing + shift) % length
      const wayOnVault = way - leg
      const wayDown = wayOnVault - vault
      const wayBack = wayDown - leg
      if (wayOnVault < 0) {
        if (way >= gap) place(w / 2 - radius, floor - way, -Math.PI / 2)
      } else if (wayDown < 0) {
        const angle = Math.PI + wayOnVault / radius
        place(w / 2 + radius * Math.cos(angle), spring + radius * Math.sin(angle), angle + Math.PI / 2)
      } else if (wayBack < 0) {
        if (wayDown <= leg - gap) place(w / 2 + radius, spring + wayDown, Math.PI / 2)
      } else if (wayBack >= gap && wayBack <= bar - gap) {
        // Along the bar the letters run from right to left, so they stand upside down.
        place(w / 2 + radius - wayBack, floor, Math.PI)
      }
    }
  })
}
