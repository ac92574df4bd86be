import { shadeHexColor } from '#draw/colours'
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { or, radians } from '#model/arithmetic'
import { reliefRings, ringPath } from './relief-rings'

/** How much of a blurred shadow is left on the way from its edge to its end. */
const shadowFalloff = [0.5, 0.345, 0.212, 0.115, 0.055, 0.023, 0]

/** Steps cut into the wall, each lit at its outer rim and dropping a shadow on the one around it. */
export const steppedArches: Drawing = (frame) => {
  const { ctx, layer, time, colour } = frame
  const rings = reliefRings(frame, or(layer.reliefStyle, 'stepped_arches') === 'stepped_arches' ? 0.92 : 0.5)
  const { x, y, ringWidth } = rings
  const depth = layer.reliefDepth ?? 1
  const lightAngle = radians(layer.lightAngle ?? -65)
  const shadowBlur = Math.max(12, 0.35 * ringWidth * depth)

  for (const position of rings.positions) {
    const outer = position * ringWidth
    if (outer < 4) continue
    const inner = Math.max(0, outer - 1.02 * ringWidth)

    const shadowEnd = outer + 1.2 * shadowBlur
    const shadow = ctx.createRadialGradient(x, y, outer, x, y, shadowEnd)
    for (const [i, part] of shadowFalloff.entries()) {
      const at = i / (shadowFalloff.length - 1)
      // A round edge leaves less shadow than a straight one.
      const bend = Math.sqrt(outer / (outer + at * (shadowEnd - outer)))
      shadow.addColorStop(at, `rgba(0,0,0,${0.88 * part * bend})`)
    }
    ctx.fillStyle = shadow
    ringPath(frame, rings, outer - 1, shadowEnd)
    ctx.fill()

    ctx.fillStyle = withStops(
      ctx.createRadialGradient(x, y, inner, x, y, outer),
      [0, colour(0)],
      [0.22, shadeHexColor(colour(1), 0.55)],
      [0.68, colour(2)],
      [0.94, colour(3)],
      [1, '#ffffff'],
    )
    ringPath(frame, rings, inner - 2, outer)
    ctx.fill()

    const sweep = lightAngle + 0.35 * Math.sin(0.7 * time + 0.3 * position)
    const halves = [
      { towards: sweep, shade: `rgba(0,0,0,${0.52 * depth})` },
      { towards: sweep + Math.PI, shade: 'rgba(255,255,255,0.16)' },
    ]
    for (const { towards, shade } of halves) {
      ctx.fillStyle = withStops(
        ctx.createLinearGradient(x, y, x + outer * Math.cos(towards), y + outer * Math.sin(towards)),
        [0, 'transparent'],
        [1, shade],
      )
      ringPath(frame, rings, inner, outer, towards - Math.PI / 2, towards + Math.PI / 2)
      ctx.fill()
    }
  }

  const pit = 0.65 * ringWidth
  ctx.fillStyle = withStops(
    ctx.createRadialGradient(x, y, 0.1 * pit, x, y, pit),
    [0, '#000000'],
    [0.8, colour(0)],
    [1, 'transparent'],
  )
  ringPath(frame, rings, 0, pit)
  ctx.fill()
}
