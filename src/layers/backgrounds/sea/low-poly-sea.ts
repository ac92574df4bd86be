/*
 * Builds a grid of moving points and paints it as two triangles per cell over a gradient sky.
 * waveNet works out the positions along with a plain wave height, and lowPolySea takes the light
 * of a facet from the differences between those heights. Rows are painted from the horizon
 * forwards, so nearer water covers what lies behind. Cells outside the visible area are skipped,
 * and shaded colours are reused to save work.
 */
import { colorWithAlpha, shadeHexColor } from '#draw/colours'
import type { Drawing, LayerFrame } from '#draw/drawing'
import { fillDown } from '#draw/fill-gradient'
import { visibleArea } from '#layers/visible-area'
import { clamp, radians } from '#model/basics/arithmetic'
import { meshSize } from './mesh-size'

/** Where threads of the net cross. */
interface Knot {
  x: number
  y: number
  height: number
}

/** A net that moves with the waves, row by row from the horizon to the viewer. */
export function waveNet(frame: LayerFrame): Knot[][] {
  const { w, h, layer, time } = frame
  const { columns, rows } = meshSize(frame)
  // The tilt moves the horizon: 0 degrees puts it at 0.15 of the height, 22 at about 0.32 and 90
  // at 0.6.
  const horizon = h * (0.15 + 0.45 * Math.sin(radians(layer.rotX ?? 22)))
  const yaw = Math.sin(radians(layer.rotY ?? 0))
  const swell = (layer.waveHeight ?? 1.1) * 0.048 * h

  return Array.from({ length: rows + 1 }, (_, r) => {
    const depth = r / rows
    const width = w * (1.05 + 1.25 * depth)
    // Odd rows shift by half a cell, which breaks up the columns into alternating triangles.
    const stagger = r % 2 === 1 ? (0.5 * width) / columns : 0
    // The turn pushes the far and near rows in opposite directions and leaves the row at depth 0.5
    // in place.
    const left = w / 2 - width / 2 + yaw * 0.35 * w * (depth - 0.5) + stagger
    // The exponent crowds the rows near the horizon; the last one lies 1.05 frame heights below
    // it.
    const level = horizon + depth ** 1.45 * 1.05 * h
    const rolling = 12 * depth - 2.3 * time
    return Array.from({ length: columns + 1 }, (_, c) => {
      const across = 14 * (c / columns) + 0.95 * time
      // The weights add up to 1, so the height stays between -1 and 1.
      const height = 0.55 * Math.sin(across + 1.4 * Math.sin(rolling)) + 0.45 * Math.cos(1.8 * rolling - 0.7 * across)
      return {
        x: left + (c / columns) * width,
        y: level + height * swell * (0.2 + 0.95 * depth),
        height,
      }
    })
  })
}

/** The colour at any brightness. Some hundred texts serve thousands of facets. */
function shadesOf(colour: string): (light: number) => string {
  const shades: string[] = []
  return (light) => {
    // Light is rounded to 64ths: 0.72 becomes step 46 and is drawn as 0.71875.
    const step = Math.round(64 * light)
    shades[step] ??= shadeHexColor(colour, step / 64)
    return shades[step]
  }
}

/** A sea of triangles under a sky; each facet is lit by its slope. */
export const lowPolySea: Drawing = (frame) => {
  const { ctx, layer, overscan, colour } = frame
  fillDown(ctx, overscan, [0.2, colour(2)], [0.48, colour(1)], [0.95, colour(0)])
  ctx.strokeStyle = colorWithAlpha(colour(3), 0.33)
  ctx.lineWidth = 0.8

  const seen = visibleArea(ctx)
  const shining = shadesOf(colour(3))
  const facet = (a: Knot, b: Knot, c: Knot, light: number, shade: (light: number) => string) => {
    // Strongly lit facets change to the fourth colour, and their brightness stops at 1.3 although
    // the light may reach 1.65.
    ctx.fillStyle = light > 1.15 ? shining(Math.min(1.3, light)) : shade(light)
    ctx.beginPath()
    ctx.moveTo(a.x, a.y)
    ctx.lineTo(b.x, b.y)
    ctx.lineTo(c.x, c.y)
    ctx.closePath()
    ctx.fill()
    if (layer.wireframe) ctx.stroke()
  }

  const gloss = 0.9 * (layer.specIntensity ?? 0.95)
  const [near, far] = [shadesOf(colour(1)), shadesOf(colour(2))]
  const net = waveNet(frame)
  const rows = net.length - 1
  for (let r = 0; r < rows; r++) {
    const [upper, lower] = [net[r], net[r + 1]]
    const shade = r / rows < 0.35 ? far : near
    for (let c = 0; c + 1 < upper.length; c++) {
      const [p00, p10, p01, p11] = [upper[c], upper[c + 1], lower[c], lower[c + 1]]
      // The left corners are p00 and p01, the right ones p10 and p11, so two of the four decide on
      // each side.
      if (Math.max(p10.x, p11.x) < seen.x || Math.min(p00.x, p01.x) > seen.x + seen.w) continue
      if (Math.max(p00.y, p10.y, p01.y, p11.y) < seen.y) continue
      if (Math.min(p00.y, p10.y, p01.y, p11.y) > seen.y + seen.h) continue
      const slope1 = 0.65 * (p00.height - p01.height) + 0.35 * (p10.height - p00.height)
      const slope2 = 0.55 * (p10.height - p11.height) + 0.45 * (p11.height - p01.height)
      // Both triangles share the edge from p10 to p01. On flat water the slopes are 0, and the
      // differing base values 0.72 and 0.68 still keep the facets apart.
      facet(p00, p10, p01, clamp(0.72 + gloss * slope1, 0.18, 1.65), shade)
      facet(p10, p11, p01, clamp(0.68 + gloss * slope2, 0.18, 1.65), shade)
    }
  }
}
