/*
 * Adds the outline that the layer's shape names to the current path, centred on the origin.
 * Beginning the path, moving the origin and stroking are left to the caller. A missing or unknown
 * shape becomes an arch.
 */
import type { Ctx, LayerFrame } from '#draw/drawing'

/** Adds the outline of a ring around the origin to the path. */
type RingShape = (frame: LayerFrame, w: number, h: number) => void

/**
 * Needs an empty path, where the first `lineTo` acts as a `moveTo`; otherwise a line would join
 * the polygon to what came before.
 */
function addPolygon(ctx: Ctx, ...corners: [x: number, y: number][]): void {
  for (const [x, y] of corners) ctx.lineTo(x, y)
  ctx.closePath()
}

/** Two legs that reach below the frame, joined by a half circle. */
const arch: RingShape = ({ ctx, h: frameHeight, layer, overscan }, w, h) => {
  const radius = 0.42 * w
  const foot = overscan.y + overscan.h - frameHeight * (layer.centerY ?? 0.5)
  ctx.moveTo(-radius, foot)
  // For a ring of 180 x 88 the radius is 75.6 and the crown lies 39.6 above the origin.
  ctx.arc(0, radius - 0.45 * h, radius, Math.PI, 2 * Math.PI)
  ctx.lineTo(radius, foot)
}

const shapes: Record<string, RingShape> = {
  arch,
  round_rect: ({ ctx, layer }, w, h) =>
    ctx.roundRect(-w / 2, -h / 2, w, h, 0.5 * Math.min(w, h) * (layer.cornerRadius ?? 0.45)),
  rect: ({ ctx }, w, h) => ctx.rect(-w / 2, -h / 2, w, h),
  circle: ({ ctx }, w, h) => ctx.arc(0, 0, 0.5 * Math.min(w, h), 0, 2 * Math.PI),
  triangle: ({ ctx }, w, h) => addPolygon(ctx, [0, -0.55 * h], [0.55 * w, 0.45 * h], [-0.55 * w, 0.45 * h]),
  diamond: ({ ctx }, w, h) => addPolygon(ctx, [0, -0.55 * h], [0.55 * w, 0], [0, 0.55 * h], [-0.55 * w, 0]),
  sunrays: ({ ctx, time }, w) => {
    // Sixteen spokes, 22.5 degrees apart.
    for (let ray = 0; ray < 16; ray++) {
      const angle = (Math.PI * ray) / 8 + 0.2 * time
      const [x, y] = [w * Math.cos(angle), w * Math.sin(angle)]
      ctx.moveTo(0.15 * x, 0.15 * y)
      ctx.lineTo(0.85 * x, 0.85 * y)
    }
  },
}

export const addRing: RingShape = (frame, w, h) => (shapes[frame.layer.shape ?? 'arch'] ?? arch)(frame, w, h)
