/*
 * Draws walls from back to front, each reaching from its upper edge to the bottom, so that a later
 * wall covers the lower part of those before it. The style picks the shape of that edge, which is
 * sampled once and used for both the rim and the wall.
 */
import { shadeHexColor } from '#draw/colours'
import type { Drawing } from '#draw/drawing'
import { elementAlpha, elementCount, vary } from '#layers/elements'
import { or } from '#model/basics/arithmetic'

/** Walls cut out of the ground, each with a lit rim and a dark ledge. */
export const topographicCut: Drawing = (frame) => {
  const { ctx, h, layer, time, overscan, colour } = frame
  const count = elementCount(layer.bands, 7)
  // wallDepth counts in lines of a 720-line frame: 34 becomes 17 pixels at a height of 360.
  const rim = ((layer.wallDepth ?? 34) * h) / 720
  const style = or(layer.wallStyle, 'wave')
  const [right, bottom] = [overscan.x + overscan.w, overscan.y + overscan.h]

  const relief = (x: number, band: number) => {
    if (style === 'wave') {
      return 55 * Math.sin(0.006 * x + 1.1 * time + 0.9 * band) + 22 * Math.cos(0.012 * x - 0.7 * time)
    }
    // Rounding down leaves whole steps of 28 pixels between -84 and 84.
    if (style === 'steps') return 28 * Math.floor(3 * Math.sin(0.008 * x + time + band))
    return 0.25 * (x - overscan.x) + 35 * Math.sin(time + band)
  }

  for (let band = 0; band < count; band++) {
    const base = h / 2 + (band - count / 2) * (h / count) * 1.25 * (layer.bandSpacing ?? 1)
    const edge: [x: number, y: number][] = []
    for (let x = overscan.x; x <= right; x += 32) edge.push([x, base + relief(x, band)])
    // However strong the random fading, a wall keeps at least 0.25 before the frame's own alpha is
    // applied.
    ctx.globalAlpha = elementAlpha(frame, Math.max(0.25, vary.alpha(13 * band, or(layer.randOpacity, 0))))

    ctx.fillStyle = shadeHexColor(colour(band), 1.35)
    ctx.beginPath()
    for (const [x, y] of edge) ctx.lineTo(x, y - rim)
    // Going back along the same points closes the rim as a band of even height. toReversed makes a
    // copy, so the wall below still gets the edge from left to right.
    for (const [x, y] of edge.toReversed()) ctx.lineTo(x, y)
    ctx.fill()

    ctx.fillStyle = colour(band)
    ctx.beginPath()
    ctx.moveTo(overscan.x, bottom)
    for (const [x, y] of edge) ctx.lineTo(x, y)
    ctx.lineTo(right, bottom)
    ctx.closePath()
    ctx.fill()
    ctx.strokeStyle = 'rgba(0,0,0,0.55)'
    ctx.lineWidth = 5
    ctx.stroke()
  }
}
