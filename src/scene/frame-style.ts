/*
 * Draws a border, scan lines, a loaded picture, a caption or a coloured vignette over the scene.
 * `renderFrameVignette` has `drawStyle` paint into a surface from `keptDrawing`, by way of a
 * borrowed one when the style is blurred, and copies the result onto the scene. The matrix from
 * `placeOf` moves and scales the opening, picture, caption and vignette alike.
 */
import { blurredFrame, drawEnlarged } from '#draw/blur'
import { colorWithAlpha } from '#draw/colours'
import type { Ctx } from '#draw/drawing'
import { keptDrawing } from '#draw/kept-drawings'
import { keptPicture } from '#draw/pictures'
import { borrowSurface, giveBack } from '#draw/surface'
import { or } from '#model/basics/arithmetic'
import type { SceneVignette, VignetteType } from '#model/scenes/scene'

/**
 * `opening` adds its outline in plain frame coordinates. `drawStyle` applies the style's place
 * afterwards, so an entry must not do so itself.
 */
interface Frame {
  colour: string
  /** The opening through which the scene is seen. */
  opening: (path: Path2D, w: number, h: number) => void
}

/**
 * Types without an entry get no solid border. The opening of `cinema` runs from -2 to 3 frame
 * widths, so that its ends stay out of sight when the style is moved or scaled down moderately.
 */
const frames: Partial<Record<VignetteType, Frame>> = {
  rounded: { colour: '#000000', opening: (path, w, h) => path.roundRect(0.04 * w, 0.05 * h, 0.92 * w, 0.9 * h, 48) },
  super8: { colour: '#050505', opening: (path, w, h) => path.rect(0.06 * w, 0.06 * h, 0.88 * w, 0.88 * h) },
  polaroid: { colour: '#f5f5f4', opening: (path, w, h) => path.rect(0.14 * w, 0.08 * h, 0.72 * w, 0.7 * h) },
  cinema: { colour: '#000000', opening: (path, w, h) => path.rect(-2 * w, 0.13 * h, 5 * w, 0.74 * h) },
  arch: {
    colour: '#050507',
    opening: (path, w, h) => {
      const half = 0.23 * w
      path.moveTo(0.5 * w - half, 0.95 * h)
      path.lineTo(0.5 * w - half, 0.42 * h)
      // With y pointing down, going from pi to 2 pi passes over the top. At 1280 by 720 the radius
      // is 294 and the arch peaks 8 pixels below the upper edge.
      path.arc(0.5 * w, 0.42 * h, half, Math.PI, 2 * Math.PI)
      path.lineTo(0.5 * w + half, 0.95 * h)
      path.closePath()
    },
  },
  oval_lens: {
    colour: '#050507',
    opening: (path, w, h) => path.ellipse(0.5 * w, 0.5 * h, 0.42 * w, 0.38 * h, 0, 0, 2 * Math.PI),
  },
}

const withCaption: VignetteType[] = ['polaroid', 'super8', 'vhs', 'cinema']

/** The picture of a frame of one's own, once it has loaded. */
const pictureOf = ({ type, pictureUrl }: Readonly<SceneVignette>) =>
  type === 'png_frame' && pictureUrl ? keptPicture('frame', pictureUrl) : undefined

/** Where the style stands: moved and scaled about the middle of the frame. */
const placeOf = (w: number, h: number, { x = 0, y = 0, scale = 1 }: Readonly<SceneVignette>, aspect = 1): DOMMatrix =>
  new DOMMatrix()
    .translate(w / 2 + (x * w) / 1280, h / 2 + (y * h) / 720)
    .scale(scale * aspect, scale)
    .translate(-w / 2, -h / 2)

function drawStyle(ctx: Ctx, w: number, h: number, style: Readonly<SceneVignette>): void {
  const { type = 'none', color = '#000000', feather = 0.55, aspect = 1, opacity = 0.85, text } = style
  const place = placeOf(w, h, style)
  const frame = frames[type]
  if (frame) {
    const opening = new Path2D()
    frame.opening(opening, w, h)
    // The even-odd rule leaves the opening unpainted, since it lies inside both outlines. Only the
    // opening is moved; the outer rectangle reaches two frames beyond each side, so the border
    // still covers the frame.
    const path = new Path2D()
    path.rect(-2 * w, -2 * h, 5 * w, 5 * h)
    path.addPath(opening, place)
    ctx.fillStyle = frame.colour
    ctx.fill(path, 'evenodd')
  }
  if (type === 'vhs') {
    ctx.fillStyle = 'rgba(255,255,255,0.04)'
    // Drawn before the transform, so the lines keep their spacing of 4 pixels whatever the style's
    // scale.
    for (let y = 0; y < h; y += 4) ctx.fillRect(0, y, w, 1.5)
  }

  ctx.save()
  ctx.transform(...componentsOf(place))
  const picture = pictureOf(style)
  if (picture) ctx.drawImage(picture, 0, 0, w, h)
  if (text && withCaption.includes(type)) {
    ctx.font = `700 ${Math.round(0.036 * h)}px "Space Mono", sans-serif`
    ctx.textAlign = 'center'
    ctx.textBaseline = 'middle'
    // The polaroid's opening ends at 0.78 of the height, so a caption at 0.91 stands on its pale
    // border and needs dark ink.
    ctx.fillStyle = type === 'polaroid' ? '#1c1917' : 'rgba(255,255,255,0.88)'
    ctx.fillText(text, 0.5 * w, 0.91 * h)
  }
  ctx.restore()

  if (type === 'color_vignette') {
    ctx.save()
    ctx.beginPath()
    // The order matters: a path keeps the transform under which it was built, while a gradient
    // follows the one in force at the fill. The rectangle thus covers the frame and only the ring
    // is moved and stretched.
    ctx.rect(-2 * w, -2 * h, 5 * w, 5 * h)
    ctx.transform(...componentsOf(placeOf(w, h, style, aspect)))
    const outer = 0.72 * Math.max(w, h)
    // With a width of 1280 and a feather of 0.55 the ring runs from 415 to 922. The floor of 0.05
    // keeps the inner radius above zero for a feather of 1 or more.
    const ring = ctx.createRadialGradient(w / 2, h / 2, outer * Math.max(0.05, 1 - feather), w / 2, h / 2, outer)
    // Starts from the same colour at alpha 0, so the fade changes in strength and not in hue.
    ring.addColorStop(0, colorWithAlpha(or(color, '#000000'), 0))
    ring.addColorStop(1, or(color, '#000000'))
    ctx.globalAlpha = opacity
    ctx.fillStyle = ring
    ctx.fill()
    ctx.restore()
  }
}

const componentsOf = ({ a, b, c, d, e, f }: DOMMatrix) => [a, b, c, d, e, f] as const

/** Draws the scene's frame or vignette over the picture. */
export function renderFrameVignette(ctx: Ctx, w: number, h: number, style: Readonly<SceneVignette> = {}): void {
  const { type = 'none', blur = 0 } = style
  if (type === 'none') return
  // Its address may be megabytes long.
  const picture = pictureOf(style) && style.pictureUrl?.slice(-64)
  // Until the picture has loaded, `picture` is undefined and `JSON.stringify` leaves the field
  // out. The key changes on its arrival, so a drawing made without it is not taken for the
  // finished one.
  const kept = keptDrawing(JSON.stringify([{ ...style, pictureUrl: picture }]), w, h, (on) => {
    if (blur <= 0) {
      drawStyle(on, w, h, style)
      return
    }
    const sharp = borrowSurface(w, h)
    drawStyle(sharp.ctx, w, h, style)
    drawEnlarged(on, blurredFrame(sharp.canvas, { blur }), w, h)
    giveBack(sharp)
  })
  ctx.drawImage(kept, 0, 0)
}
