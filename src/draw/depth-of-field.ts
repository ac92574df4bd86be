import { clamp, or, radians } from '#model/basics/arithmetic'
import { blurredFrame, drawEnlarged } from './blur'
import type { Ctx, LayerFrame } from './drawing'
import { page } from './page'
import type { Surface } from './surface'

const pink = (alpha: number) => `rgba(236,72,153,${alpha})`
const cyan = (alpha: number) => `rgba(6,182,212,${alpha})`

/** The line along which the picture grows blurred, in pixels, with the focus on it as fractions of its length. */
interface FocusAxis {
  from: [x: number, y: number]
  to: [x: number, y: number]
  focus: number
  halfBand: number
}

/** The surface may be smaller than the frame that is drawn on it. */
const sizeOn = (canvas: HTMLCanvasElement, frameWidth: number) => Math.min(1, canvas.width / frameWidth)

function focusAxis({ ctx: { canvas }, w, h, layer }: LayerFrame): FocusAxis {
  const angle = radians(layer.dofAngle ?? 0)
  const half = 0.65 * Math.hypot(w, h) * sizeOn(canvas, w)
  const [dx, dy] = [-Math.sin(angle) * half, Math.cos(angle) * half]
  // The surface may be larger than the frame by an even margin.
  const [x, y] = [canvas.width / 2, canvas.height / 2]
  return {
    from: [x - dx, y - dy],
    to: [x + dx, y + dy],
    focus: clamp(0.5 + 0.7 * ((layer.dofFocus ?? 0.5) - 0.5), 0.05, 0.95),
    halfBand: clamp(layer.dofWidth ?? 0.22, 0.04, 0.45),
  }
}

function alongAxis(ctx: Ctx, { from, to }: FocusAxis, stops: [at: number, colour: string][]): CanvasGradient {
  const ramp = ctx.createLinearGradient(...from, ...to)
  for (const [at, colour] of stops) ramp.addColorStop(clamp(at, 0, 1), colour)
  return ramp
}

/** The surface's picture, blurred, and absent where the focus lies. It may be smaller than its frame. */
function outOfFocus({ canvas }: Ctx, axis: FocusAxis, amount: number, frameWidth: number): Surface {
  const strength = Math.max(2, Math.round(amount * 64))
  const secondBlur = strength > 24 ? Math.round((strength - 20) * 0.75) : 0
  const size = sizeOn(canvas, frameWidth)
  const copy = blurredFrame(canvas, { blur: size * Math.hypot(Math.min(36, strength), secondBlur) })

  const { ctx } = copy
  const { focus, halfBand } = axis
  ctx.scale(copy.canvas.width / canvas.width, copy.canvas.height / canvas.height)
  ctx.globalCompositeOperation = 'destination-in'
  ctx.fillStyle = alongAxis(ctx, axis, [
    [0, 'rgba(0,0,0,1)'],
    [focus - halfBand, 'rgba(0,0,0,0.65)'],
    [focus - 0.35 * halfBand, 'rgba(0,0,0,0)'],
    [focus + 0.35 * halfBand, 'rgba(0,0,0,0)'],
    [focus + halfBand, 'rgba(0,0,0,0.65)'],
    [1, 'rgba(0,0,0,1)'],
  ])
  ctx.fillRect(0, 0, canvas.width, canvas.height)
  return copy
}

function showFocus(ctx: Ctx, axis: FocusAxis): void {
  const { from, to, focus, halfBand } = axis
  ctx.fillStyle = alongAxis(ctx, axis, [
    [0, pink(0.48)],
    [focus - 0.35 * halfBand, pink(0)],
    [focus, cyan(0.14)],
    [focus + 0.35 * halfBand, pink(0)],
    [1, pink(0.48)],
  ])
  ctx.fillRect(0, 0, ctx.canvas.width, ctx.canvas.height)

  const [dx, dy] = [(to[0] - from[0]) / 2, (to[1] - from[1]) / 2]
  const x = from[0] + 2 * dx * focus
  const y = from[1] + 2 * dy * focus
  ctx.strokeStyle = cyan(0.9)
  ctx.lineWidth = 2
  ctx.setLineDash([8, 6])
  ctx.beginPath()
  ctx.moveTo(x - dy, y + dx)
  ctx.lineTo(x + dy, y - dx)
  ctx.stroke()
}

/** Blurs what the layer has drawn so far, except along its focus line. Called last by the drawings that have a depth. */
export function applyDepthOfField(frame: LayerFrame): void {
  const { ctx, layer } = frame
  const amount = or(layer.dofAmt, 0)
  const isShown = page.focusShownOn === layer.id
  if (amount <= 0.02 && !isShown) return

  const axis = focusAxis(frame)
  ctx.save()
  ctx.resetTransform()
  ctx.globalAlpha = 1
  ctx.globalCompositeOperation = 'source-over'
  ctx.filter = 'none'
  if (amount > 0.02) drawEnlarged(ctx, outOfFocus(ctx, axis, amount, frame.w), ctx.canvas.width, ctx.canvas.height)
  if (isShown) showFocus(ctx, axis)
  ctx.restore()
}
