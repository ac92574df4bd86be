/*
 * Paints the background of the stream inside a shape, or fading out upwards. The whole background
 * is first painted on a borrowed surface, and from there either the faded picture or the part
 * within an outline goes to the stream. The modes for all and for nothing need no surface and
 * return early.
 */
import type { Ctx } from '#draw/drawing'
import { fillDown } from '#draw/fill-gradient'
import { colourOr } from '#draw/sound-colour'
import { borrowSurface, giveBack } from '#draw/surface'
import { clamp } from '#model/basics/arithmetic'
import type { ShownState } from '#model/desk/shown-state'
import type { BackgroundMask } from '#model/songs/text-theme'
import type { PaintAt } from '../moves'
import { getStreamLowerZoneBounds } from './lower-zone'

/** The shape inside which the background stays to be seen. Percent are of the frame, lengths pixels of one 720 high. */
export interface MaskShape {
  mode: BackgroundMask
  heightPct: number
  bottomPct: number
  marginXPct: number
  radius: number
  opacity: number
  borderW: number
  borderColor: string
  /** Whether its sides make room for a channel logo that stands low, as texts do. */
  stepsAside?: boolean
}

/** Paints the background as far as the mask leaves it. */
export function renderBackgroundWithLowerThirdMask(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  paint: PaintAt,
  shape: MaskShape,
): void {
  if (shape.mode === 'none_transparent') return
  // Painted straight onto the stream: opacity, border and the other measures of the shape play no
  // part here.
  if (shape.mode === 'full') {
    paint(ctx, w, h)
    return
  }
  // The fade erases pixels. On a surface of its own it can't take away what the stream already
  // shows.
  const background = borrowSurface(w, h)
  paint(background.ctx, w, h)
  if (shape.mode === 'gradient_fade') {
    fadeUpwards(background.ctx, w, h, shape)
    ctx.drawImage(background.canvas, 0, 0)
  } else {
    drawInside(ctx, background.canvas, traceLowerThirdShapePath(w, h, live, shape), shape)
  }
  giveBack(background)
}

function drawInside(ctx: Ctx, background: HTMLCanvasElement, outline: Path2D, shape: MaskShape): void {
  ctx.save()
  ctx.globalAlpha *= clamp(shape.opacity, 0, 1)
  // The clip has a `save` of its own, so that it ends before the border is drawn: otherwise the
  // outer half of the line would be cut off. The opacity around it holds for both.
  ctx.save()
  ctx.clip(outline)
  ctx.drawImage(background, 0, 0)
  ctx.restore()

  const border = (shape.borderW * background.height) / 720
  if (border > 0.2) {
    ctx.strokeStyle = colourOr(shape.borderColor, '#38bdf8')
    ctx.lineWidth = border
    ctx.stroke(outline)
  }
  ctx.restore()
}

/** Cuts away what the fade hides: five times as fast as keeping what it shows. */
function fadeUpwards(ctx: Ctx, w: number, h: number, { heightPct, opacity }: MaskShape): void {
  // The fade reaches 1.45 times as high as the height set: 40 % of 720 gives 302 as its upper
  // edge. From about 69 % on it begins at the top of the frame.
  const top = Math.round(Math.max(0, h * (1 - (1.45 * heightPct) / 100)))
  // How much to erase where `part` of the opacity should be left: for 0.65 at an opacity of 0.8
  // that is 1 - 0.52 = 0.48.
  const hidden = (part: number) => `rgba(0, 0, 0, ${1 - part * clamp(opacity, 0, 1)})`
  // The gradient below covers just the part from `top` down, so what lies above has to be cleared
  // separately.
  ctx.clearRect(0, 0, w, top)
  ctx.globalCompositeOperation = 'destination-out'
  fillDown(ctx, { x: 0, y: top, w, h: h - top }, [0, '#000000'], [0.38, hidden(0.65)], [1, hidden(1)])
}

function traceLowerThirdShapePath(w: number, h: number, live: Readonly<ShownState>, shape: MaskShape): Path2D {
  const { mode, marginXPct } = shape
  const outline = new Path2D()
  const radius = Math.max(0, (shape.radius * h) / 720)
  const partOfHeight = (shape.heightPct / 100) * h

  if (mode === 'center_frame') {
    // The frame keeps at least 8 % free at each side and is centred in the height. `bottomPct` and
    // `stepsAside` don't move it.
    const x = w * Math.max(0.08, marginXPct / 100)
    const height = Math.max(60, partOfHeight)
    outline.roundRect(x, (h - height) / 2, Math.max(80, w - 2 * x), height, Math.min(height / 2, radius))
    return outline
  }

  const height = Math.max(28, partOfHeight)
  const y = h - (shape.bottomPct / 100) * h - height
  const margin = (marginXPct / 100) * w
  // With a low logo the two sides may differ, so the shapes below use `left` and `right` and not
  // one margin.
  const { leftPx: left, rightPx: right } = shape.stepsAside
    ? getStreamLowerZoneBounds(w, h, live, marginXPct)
    : { leftPx: margin, rightPx: w - margin }
  if (mode === 'bar_bottom') {
    outline.rect(0, h - height, w, height)
  } else if (mode === 'pill_lower') {
    outline.roundRect(left, y, Math.max(60, right - left), height, Math.min(height / 2, radius))
  } else if (mode === 'angled_broadcast') {
    const width = Math.max(80, right - left)
    // The slant follows the smaller side: a band of 1024 by 180 gets min(102.4, 108) = 102.4.
    const slant = Math.min(0.1 * width, 0.6 * height)
    outline.moveTo(left + slant, y)
    outline.lineTo(left + width, y)
    outline.lineTo(left + width - slant, y + height)
    outline.lineTo(left, y + height)
    outline.closePath()
  } else {
    outline.rect(0, 0, w, h)
  }
  return outline
}
