/*
 * Fills the frame with the dark colour, then lays the light cells over it ring by ring from the
 * centre outwards, and at last a soft shade. Movement comes from a scroll of fewer than two rings:
 * its whole part decides which cells are light, its fraction shifts the rings. As the colours
 * change places with each ring passed, the pattern is the same again after two.
 */
import { farthestCorner } from '#draw/areas'
import { shadeHexColor } from '#draw/colours'
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { elementCount } from '#layers/elements'
import { paintSoftly } from '#layers/soft-light'
import { radians, wrap } from '#model/basics/arithmetic'

/** The nearest even number of cells, so that the pattern closes around the tunnel. */
const evenSegments = (wanted: number): number => Math.max(12, 2 * Math.round(wanted / 2))

/** A flight through an endless checkered tunnel that bends like a ring. */
export const checkerTunnel: Drawing = ({ ctx, w, h, layer, time, overscan, colour }) => {
  const segments = evenSegments(elementCount(layer.radialSegs, 36))
  const rings = Math.max(8, elementCount(layer.depthRings, 22))
  const curve = layer.tunnelCurve ?? 0.78
  const centreX = w * (layer.centerX ?? 0.5)
  const centreY = h * (layer.centerY ?? 0.5)
  // Grows with the distance to the farthest corner, so a centre moved off the frame gets a larger
  // tunnel.
  const outerRadius = 1.25 * farthestCorner({ x: 0, y: 0, w, h }, centreX, centreY)
  const innerRadius = 0.035 * Math.min(w, h)

  const scroll = wrap(1.4 * time * (layer.travelSpeed ?? 1), 2)
  const step = Math.floor(scroll)
  const turned = radians(time * (layer.rotSpeed ?? 0))

  const isTinted = (layer.colorTint ?? 0) > 0.05
  const dark = isTinted ? colour(0) : '#09090b'
  const light = isTinted ? colour(3) : '#f4f4f5'
  ctx.fillStyle = dark
  ctx.fillRect(overscan.x, overscan.y, overscan.w, overscan.h)

  const depthAt = (ring: number) => Math.max(0.001, ring / rings)

  // The power crowds the rings near the centre, as distance does. With a curve of 0.78 it is
  // 2.552, so ring 11 of 22 lies only about 17% of the way from the inner to the outer radius.
  const getRingPt = (ring: number, segment: number): [x: number, y: number] => {
    const radius = innerRadius + depthAt(ring) ** (1.85 + 0.9 * curve) * (outerRadius - innerRadius)
    const around = (2 * Math.PI * segment) / segments
    const squash = 0.72 + 0.42 * curve * Math.abs(Math.cos(around)) ** 1.6
    return [
      centreX + radius * (1.38 + 0.35 * curve) * Math.cos(around + turned),
      centreY + radius * squash * Math.sin(around + turned),
    ]
  }

  // The first ring grows out of the centre.
  for (let r = -1; r < rings; r++) {
    // At a scroll of 1.4 the step is 1, so ring -1 reaches from 0 to 0.4 and ring 21 from 21.4 to
    // 22.4.
    const far = r + 1 + scroll - step
    const near = Math.max(0, far - 1)
    ctx.fillStyle = shadeHexColor(light, Math.min(1, 0.35 + 0.85 * depthAt(near)))
    ctx.beginPath()
    // When the step goes up by one, each ring takes the place of the next one and its colours too,
    // so nothing jumps. The remainder of -1 is -1 in JavaScript, hence the absolute value.
    for (let s = Math.abs(r + step) % 2; s < segments; s += 2) {
      ctx.moveTo(...getRingPt(near, s))
      ctx.lineTo(...getRingPt(near, s + 1))
      ctx.lineTo(...getRingPt(far, s + 1))
      ctx.lineTo(...getRingPt(far, s))
      ctx.closePath()
    }
    ctx.fill()
  }

  const grunge = layer.grungeAmt ?? 0.35
  // Darkens the far end and the rim, and leaves the part between them clear.
  if (grunge > 0.02) {
    paintSoftly(ctx, (small) => {
      small.fillStyle = withStops(
        small.createRadialGradient(centreX, centreY, 2 * innerRadius, centreX, centreY, 0.95 * outerRadius),
        [0, `rgba(0,0,0,${0.55 * grunge})`],
        [0.35, 'transparent'],
        [1, `rgba(0,0,0,${0.65 * grunge})`],
      )
      small.fillRect(overscan.x, overscan.y, overscan.w, overscan.h)
    })
  }
}
