/*
 * Draws the ticker as a bar that slides in over the upper or lower edge, with copies of its text
 * side by side. The place of the text follows from the time alone, so nothing is kept between
 * frames.
 */
import { colorWithAlpha } from '#draw/colours'
import type { Ctx } from '#draw/drawing'
import { or } from '#model/basics/arithmetic'
import { measureWithTracking, setFace } from '../slide-text/face'
import type { MovingNotice } from './motion'

const face = { family: 'Inter', weight: '800' }

/** A bar across the picture with its text running through it, over and over. */
export function drawTicker(
  ctx: Ctx,
  w: number,
  h: number,
  { notice, arrived }: MovingNotice<'ticker'>,
  time: number,
): void {
  if (!notice.text) return
  const pictureScale = w / 1920
  const size = Math.max(15, Math.round((34 * or(notice.sizePct, 100) * pictureScale) / 100))
  const height = Math.round(1.85 * size)
  const isTop = notice.position === 'top'
  const edge = Math.max(1.5, 2 * pictureScale)

  ctx.save()
  ctx.globalAlpha *= Math.min(1, 0.35 + 0.65 * arrived)
  ctx.translate(0, isTop ? -height * (1 - arrived) : h - height * arrived)
  ctx.fillStyle = colorWithAlpha(or(notice.bgColor, '#b91c1c'), 0.96)
  ctx.fillRect(0, 0, w, height)
  ctx.fillStyle = 'rgba(255,255,255,0.28)'
  ctx.fillRect(0, isTop ? height - edge : 0, w, edge)

  ctx.beginPath()
  ctx.rect(0, 0, w, height)
  ctx.clip()
  const unit = `   📢 ${notice.text.toUpperCase()}     •  `
  // The lower limit also keeps the step of the loop below well above zero.
  const length = Math.max(120, measureWithTracking(unit, face, size))
  const speed = Math.max(40, (145 * or(notice.speedPct, 100) * pictureScale) / 100)
  setFace(ctx, face, size)
  ctx.textBaseline = 'middle'
  ctx.fillStyle = or(notice.textColor, '#ffffff')
  // With a length of 500, a speed of 72.5 and a time of 10, the text has run 725, so the first
  // copy begins at -225 and the next at 275.
  for (let x = -((time * speed) % length); x < w + length; x += length) ctx.fillText(unit, x, 0.52 * height)
  ctx.restore()
}
