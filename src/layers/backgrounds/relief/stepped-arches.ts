/*
 * Builds each step in layers inside the paintRings callback: a radial colour ramp, a dark and a
 * light half ring, and the shadow cast by the next smaller step. The later layers are translucent
 * and lie over the ramp, so their order counts. A dark pit goes over the centre last, once the
 * rings are down.
 */
import { shadeHexColor } from '#draw/colours'
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { or, radians } from '#model/basics/arithmetic'
import { paintRings, reliefRings, ringPath } from './relief-rings'

/** How much of a blurred shadow is left on the way from its edge to its end. */
const shadowFalloff = [0.5, 0.345, 0.212, 0.115, 0.055, 0.023, 0]

/** Steps cut into the wall, each lit at its outer rim and dropping a shadow on the one around it. */
export const steppedArches: Drawing = (frame) => {
  const { ctx, layer, time, colour } = frame
  // A centre near the lower edge makes the rings look like arches; a centerY set on the layer
  // takes precedence.
  const rings = reliefRings(frame, or(layer.reliefStyle, 'stepped_arches') === 'stepped_arches' ? 0.92 : 0.5)
  const { x, y, ringWidth } = rings
  const depth = layer.reliefDepth ?? 1
  const lightAngle = radians(layer.lightAngle ?? -65)
  const shadowLength = 1.2 * Math.max(12, 0.35 * ringWidth * depth)

  paintRings(ctx, rings, (on, position, from, to) => {
    const outer = position * ringWidth
    if (outer < 4) return
    on.fillStyle = withStops(
      on.createRadialGradient(x, y, Math.max(0, outer - 1.02 * ringWidth), x, y, outer),
      [0, colour(0)],
      [0.22, shadeHexColor(colour(1), 0.55)],
      [0.68, colour(2)],
      [0.94, colour(3)],
      [1, '#ffffff'],
    )
    ringPath(on, rings, from, to)
    on.fill()

    const sweep = lightAngle + 0.35 * Math.sin(0.7 * time + 0.3 * position)
    const halves = [
      { towards: sweep, shade: `rgba(0,0,0,${0.52 * depth})` },
      { towards: sweep + Math.PI, shade: 'rgba(255,255,255,0.16)' },
    ]
    // Both gradients are transparent along the line where the halves meet, so no seam shows there.
    for (const { towards, shade } of halves) {
      on.fillStyle = withStops(
        on.createLinearGradient(x, y, x + outer * Math.cos(towards), y + outer * Math.sin(towards)),
        [0, 'transparent'],
        [1, shade],
      )
      ringPath(on, rings, from, to, towards - Math.PI / 2, towards + Math.PI / 2)
      on.fill()
    }

    const edge = outer - ringWidth
    // The innermost ring has none inside it to cast a shadow, and its negative radius would make
    // createRadialGradient throw.
    if (edge < 4) return
    const end = edge + shadowLength
    const shadow = on.createRadialGradient(x, y, edge, x, y, end)
    for (const [i, part] of shadowFalloff.entries()) {
      const at = i / (shadowFalloff.length - 1)
      // A round edge leaves less shadow than a straight one.
      const bend = Math.sqrt(edge / (edge + at * shadowLength))
      // With an edge and a ring width of 100 and a depth of 1 the shadow is 42 long; halfway along
      // it, 0.88 * 0.115 * 0.91 gives an alpha of 0.09.
      shadow.addColorStop(at, `rgba(0,0,0,${0.88 * part * bend})`)
    }
    on.fillStyle = shadow
    ringPath(on, rings, from, Math.min(to, end))
    on.fill()
  })

  const pit = 0.65 * ringWidth
  ctx.fillStyle = withStops(
    ctx.createRadialGradient(x, y, 0.1 * pit, x, y, pit),
    [0, '#000000'],
    [0.8, colour(0)],
    [1, 'transparent'],
  )
  ringPath(ctx, rings, 0, pit)
  ctx.fill()
}
