/*
 * Draws a notice that covers the whole picture: a coloured ground, a thin frame, and up to three
 * texts in the middle. Title and subtitle are one line each and shrink to the width they have. The
 * body is wrapped first and shrinks as a block until its height fits too, and that result is kept,
 * since the same text comes back in frame after frame. Sizes follow the width of the picture,
 * places its height.
 */
import { colorWithAlpha } from '#draw/colours'
import type { Ctx } from '#draw/drawing'
import { loadsForAll } from '#draw/loads'
import { clamp, or } from '#model/basics/arithmetic'
import { keepLatest } from '#model/basics/keep-latest'
import { fitText, measureWithTracking, setFace } from '../slide-text/face'
import { wrapTextToMaxWidth } from '../slide-text/split-lines'
import type { MovingNotice } from './motion'

/**
 * 150 gives 1.5, while 20 is held at 0.4 and 300 at 2.4.
 */
const partOf = (percent: number): number => clamp(or(percent, 100) / 100, 0.4, 2.4)

/** The parts of the picture that texts have room in, and the longest of them. */
const WIDTH = 0.78
/**
 * The body stands around 0.52 of the height, so at its tallest it reaches from 0.29 to 0.75,
 * between the title at 0.25 and the subtitle at 0.8.
 */
const HEIGHT = 0.46

/** It rises into its place, over the whole picture. */
export function drawFullScreenNotice(
  ctx: Ctx,
  w: number,
  h: number,
  { notice, arrived }: MovingNotice<'fullSlide'>,
): void {
  const scale = w / 1920
  // The 88 stands in only for a missing opacity; a 0 stays 0 and leaves the picture behind
  // visible.
  const { title, body, subtitle, bgOpacity = 88 } = notice
  ctx.save()
  ctx.globalAlpha *= arrived
  ctx.fillStyle = colorWithAlpha(or(notice.bgColor, '#090d18'), clamp(bgOpacity / 100, 0, 1))
  ctx.fillRect(0, 0, w, h)
  // Only after the ground is filled, so that the ground covers the picture while frame and texts
  // still rise.
  ctx.translate(0, (1 - arrived) * 0.08 * h)
  drawFrame(ctx, w, h, scale)
  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
  const write = (text: string, y: number, wanted: number, weight: string, colour: string) => {
    const face = { family: 'Inter', weight }
    setFace(ctx, face, fitText(text, face, wanted, WIDTH * w).size)
    ctx.fillStyle = colour
    ctx.fillText(text, w / 2, y)
  }
  if (title) {
    const size = Math.max(16, Math.round(54 * scale * partOf(notice.titleScale)))
    write(title.toUpperCase(), 0.25 * h, size, '900', or(notice.titleColor, '#fbbf24'))
  }
  if (body) {
    const wanted = Math.max(16, Math.round(60 * scale * partOf(notice.bodyScale)))
    const { lines, size } = bodyLines(body, wanted, WIDTH * w, HEIGHT * h)
    // Half of the line gaps lie above the middle. Three lines of size 60 are 76.8 apart, so the
    // first stands 76.8 above it.
    const first = 0.52 * h - ((lines.length - 1) * 1.28 * size) / 2
    lines.forEach((line, i) => {
      write(line, first + i * 1.28 * size, size, '800', or(notice.textColor, '#ffffff'))
    })
  }
  if (subtitle) {
    const size = Math.max(12, Math.round(34 * scale * partOf(notice.subScale)))
    write(subtitle, 0.8 * h, size, '700', or(notice.subColor, 'rgba(226,232,240,0.88)'))
  }
  ctx.restore()
}

function drawFrame(ctx: Ctx, w: number, h: number, scale: number): void {
  const [x, y] = [Math.round(0.08 * w), Math.round(0.12 * h)]
  ctx.strokeStyle = 'rgba(255,255,255,0.18)'
  ctx.lineWidth = Math.max(2, Math.round(3 * scale))
  ctx.beginPath()
  ctx.roundRect(x, y, w - 2 * x, h - 2 * y, Math.round(24 * scale))
  ctx.stroke()
}

interface Body {
  lines: string[]
  size: number
}

/** What was laid out lately: a long text takes longer than the rest of a frame. */
const laidOut = new Map<string, Body>()

function bodyLines(body: string, size: number, w: number, h: number): Body {
  // A new value of loadsForAll makes a new key, so a body measured before it is laid out again.
  const key = JSON.stringify([body, size, w, h, loadsForAll()])
  const laid = laidOut.get(key) ?? layOutBody(body, size, w, h)
  keepLatest(laidOut, key, laid)
  return laid
}

/** A long text shrinks until it has room between the title and the line below. */
function layOutBody(body: string, size: number, w: number, h: number): Body {
  const measure = (text: string) => measureWithTracking(text, { family: 'Inter', weight: '800' }, size)
  const lines = wrapTextToMaxWidth(body, measure, w)
  const isTooLong = lines.length * 1.28 * size > h
  // At a height of 1080 the body has 496.8. Seven lines of size 60 need 537.6, so it is wrapped
  // anew at 55, where seven lines need 492.8. The size drops by at least 1 each time and ends at
  // 12, even if the text is still too long.
  return isTooLong && size > 12 ? layOutBody(body, Math.floor(0.93 * size), w, h) : { lines, size }
}
