import { drawEnlarged } from '#draw/blur'
import type { LayerFrame } from '#draw/drawing'
import { borrowSurface, giveBack } from '#draw/surface'

const passes = 22

/**
 * Rays from behind a figure: the light around it, added up at growing sizes.
 * Added up on a small surface, 135 lines high, they look as smooth and take 7 ms in place of 210 at 1920 x 1080.
 */
export function drawGodRays({ ctx, w, h, layer, time, colour }: LayerFrame, figure: Path2D, size: number, lines = 135) {
  const { godRayLen: length = 1.15, godRayInt: strength = 1.1 } = layer
  const lightX = w / 2 + 0.08 * size * Math.sin(0.9 * time)
  const lightY = h / 2 - 0.08 * size + 0.08 * size * Math.cos(0.7 * time)
  const { canvas } = ctx
  const resolution = Math.min(1, lines / canvas.height)

  // The whole light, also where it leaves the frame: a moved or shrunk layer brings that part in.
  const core = 0.04 * size
  const reach = Math.max(core, 0.95 * size * length)
  const side = Math.min(1000, Math.ceil(2 * reach * resolution))
  const light = borrowSurface(side, side)
  light.ctx.scale(side / (2 * reach), side / (2 * reach))
  light.ctx.translate(reach - lightX, reach - lightY)
  const glow = light.ctx.createRadialGradient(lightX, lightY, core, lightX, lightY, reach)
  glow.addColorStop(0, '#ffffff')
  glow.addColorStop(0.24, colour(3))
  glow.addColorStop(0.58, colour(2))
  glow.addColorStop(1, 'transparent')
  light.ctx.fillStyle = glow
  light.ctx.fillRect(lightX - reach, lightY - reach, 2 * reach, 2 * reach)
  light.ctx.globalCompositeOperation = 'destination-out'
  light.ctx.fill(figure)

  // The sum lies pixel over pixel on what is seen of the layer, however it is moved and turned.
  const sum = borrowSurface(Math.ceil(canvas.width * resolution), Math.ceil(canvas.height * resolution))
  sum.ctx.setTransform(new DOMMatrix().scale(resolution).multiply(ctx.getTransform()))
  sum.ctx.globalCompositeOperation = 'lighter'
  for (let pass = 0; pass < passes; pass++) {
    const part = pass / passes
    const radius = reach * (1 + 0.58 * part * length)
    sum.ctx.globalAlpha = Math.min(1, 0.14 * (1 - part) * strength)
    sum.ctx.drawImage(light.canvas, lightX - radius, lightY - radius, 2 * radius, 2 * radius)
  }

  ctx.save()
  ctx.resetTransform()
  ctx.globalCompositeOperation = 'lighter'
  // Its coarser pixels can be seen in a small frame.
  if (canvas.height > 720) drawEnlarged(ctx, sum, canvas.width, canvas.height)
  else ctx.drawImage(sum.canvas, 0, 0, canvas.width, canvas.height)
  ctx.restore()
  giveBack(light)
  giveBack(sum)
}
