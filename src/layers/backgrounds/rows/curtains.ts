/*
 * Paints a row of vertical light bars, or hands the frame to ledTubes when the style asks for
 * tubes. One strip of colour is made per frame and stretched over the bars, so they share their
 * gradient and differ in place, width and alpha. Two waves that run in opposite directions along
 * the row multiply into that alpha.
 */
import type { Drawing, LayerFrame } from '#draw/drawing'
import { colourStrip } from '#layers/colour-strip'
import { elementAlpha, elementCount, vary } from '#layers/elements'
import { ledTubes } from './led-tubes'

/** Bars of light over the whole height that swell and fade as waves pass through the row. */
function lightCurtains(frame: LayerFrame): void {
  const { ctx, layer, time, overscan, colour } = frame
  const count = elementCount(layer.density, 48)
  const span = overscan.w * (layer.barSpacing ?? 1)
  const slot = span / count
  const left = overscan.x + (overscan.w - span) / 2
  const randomWidth = layer.randWidth ?? 0.3
  const randomOpacity = layer.randOpacity ?? 0.3

  const light = colourStrip(
    [1, 512],
    [0, 512],
    [0, 'transparent'],
    [0.25, colour(2)],
    [0.55, colour(3)],
    [1, 'transparent'],
  )
  for (let i = 0; i < count; i++) {
    const swell = 0.5 + 0.5 * Math.sin(0.35 * i + 1.8 * time)
    const fade = 0.5 + 0.5 * Math.cos(0.18 * i - 1.1 * time)
    // (13 * i) % 10 takes all ten digits before it repeats. With randomWidth 0.3 the factor runs
    // from 0.85 to 1.174, and with 0 it is 1.
    const widened = 1 - 0.5 * randomWidth + 0.12 * ((13 * i) % 10) * randomWidth
    const width = Math.max(2, slot * (layer.barWidth ?? 0.85) * widened)
    ctx.globalAlpha = elementAlpha(frame, (0.15 + 0.55 * swell) * fade * vary.alpha(17 * i, randomOpacity))
    ctx.drawImage(light, left + i * slot + (slot - width) / 2, overscan.y, width, overscan.h)
  }
}

export const curtains: Drawing = (frame) =>
  frame.layer.curtainStyle === 'led_tubes' ? ledTubes(frame) : lightCurtains(frame)
