import { shadeHexColor } from '#draw/colours'
import type { LayerFrame } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { radians } from '#model/basics/arithmetic'

const inset = (w: number, h: number, part: number) => ({
  left: w * part,
  top: h * part,
  right: w - w * part,
  bottom: h - h * part,
})

/** What rooms with a front frame share: its inner edge, the back wall, and the direction that the light falls in. */
export function roomSpace({ w, h, layer, time }: LayerFrame) {
  const thickness = layer.wallThickness ?? 0.05
  const depth = Math.max(2 * thickness + 0.08, layer.roomDepth ?? 0.46)
  const lightAngle = radians((layer.lightAngle ?? 35) + (layer.autoRotateLight ? 35 * time : 0))
  return {
    thickness,
    depth,
    rim: inset(w, h, thickness),
    back: inset(w, h, depth / 2),
    light: { x: Math.cos(lightAngle), y: Math.sin(lightAngle) },
    cornerShade: layer.cornerAO ?? 0.55,
    hasBackWall: layer.showBackWall !== false,
  }
}

type RoomSpace = ReturnType<typeof roomSpace>

/** The front of the room around its opening, lit from one side of the frame to the other. */
export function fillFront(frame: LayerFrame, { light }: RoomSpace, opening: Path2D, middleShade: number): void {
  const { ctx, w, h, colour } = frame
  const front = new Path2D(opening)
  front.rect(0, 0, w, h)
  ctx.fillStyle = withStops(
    ctx.createLinearGradient(
      (w / 2) * (1 - light.x),
      (h / 2) * (1 - light.y),
      (w / 2) * (1 + light.x),
      (h / 2) * (1 + light.y),
    ),
    [0, shadeHexColor(colour(1), 0.68)],
    [0.55, shadeHexColor(colour(2), middleShade)],
    [1, shadeHexColor(colour(3), 0.98)],
  )
  ctx.fill(front, 'evenodd')
  ctx.strokeStyle = 'rgba(255,255,255,0.28)'
  ctx.lineWidth = 1.5
  ctx.stroke(opening)
}
