/*
 * Draws one badge at a time into the corner its notice asks for, sliding in from the side. A badge
 * is measured first, then compared with those already in the list of the shared frame, and moved
 * away from its edge by the heights of the ones in its way. It then joins that list itself, so the
 * order of the calls decides which badge stands at the edge. The list must be empty when a picture
 * begins. The painted box is kept and only moved and faded from frame to frame.
 */
import { colorWithAlpha } from '#draw/colours'
import type { Ctx } from '#draw/drawing'
import { keptDrawing } from '#draw/kept-drawings'
import { or } from '#model/basics/arithmetic'
import type { KidsNotice, NoticeCorner, VehicleNotice } from '#model/notices/notice-records'
import { measureWithTracking, setFace } from '../slide-text/face'

interface MovingBadge {
  notice: VehicleNotice | KidsNotice
  arrived: number
  icon: string
}

const face = { family: 'Inter', weight: '800' }

/** How large a badge is in a picture this wide. */
function measureBadge(w: number, { notice, icon }: MovingBadge) {
  // A notice at 60 percent in a picture 960 wide gives 0.6 * 0.5 = 0.3. Its letters would be 10
  // high and are held at 14, so the box is 14 + 2 * 5 = 24 high.
  const scale = (or(notice.scale, 100) / 100) * (w / 1920)
  const text = notice.showIcon === false ? notice.text : `${icon}  ${notice.text}`
  const size = Math.max(14, Math.round(34 * scale))
  const padding = Math.round(28 * scale)
  const width = Math.min(0.9 * w, measureWithTracking(text, face, size) + 2 * padding)
  return { scale, text, size, padding, width, height: size + 2 * Math.round(16 * scale) }
}

interface Taken {
  corner: NoticeCorner
  width: number
  height: number
}

/** Whether two badges would cover one another: in one corner, or side by side with too little room. */
function isInTheWay(w: number, one: Omit<Taken, 'height'>, other: Taken): boolean {
  const isTop = ({ corner }: { corner: NoticeCorner }) => corner.includes('top')
  // The tenth of the width covers both margins of 3.5 percent and a gap between the badges. At 960
  // wide, two badges of 440 need 976 and so stand one behind the other.
  return one.corner === other.corner || (isTop(one) === isTop(other) && one.width + other.width + 0.1 * w > w)
}

/** What the notices of one picture share. */
export interface NoticeFrame {
  ctx: Ctx
  w: number
  h: number
  time: number
  isStream: boolean
  /** Those that have their place already. */
  badges: Taken[]
}

/** It pushes in from the side of its corner, behind those that leave it no room beside them. */
export function drawBadge({ ctx, w, h, time, isStream, badges }: NoticeFrame, badge: MovingBadge): void {
  const { notice } = badge
  // Leaving before the push means that a blank badge, or one the stream leaves out, takes no room
  // from those after it.
  if (!notice.text.trim() || (isStream && !notice.showInStream)) return
  const corner = or(notice.corner, 'top-right')
  const { width } = measureBadge(w, badge)
  const behind = badges
    .filter((other) => isInTheWay(w, { corner, width }, other))
    .reduce((sum, { height }) => sum + height, 0)
  // The full height counts from the first frame of the movement, so a neighbour does not creep
  // along while this badge slides.
  badges.push({ corner, width, height: drawAnimatedBadge(ctx, w, h, badge, corner, behind, time) })
}

/** Answers what it takes of its corner. */
function drawAnimatedBadge(
  ctx: Ctx,
  w: number,
  h: number,
  badge: MovingBadge,
  corner: NoticeCorner,
  behind: number,
  time: number,
): number {
  const { notice, arrived } = badge
  const { scale, text, size, padding, width, height } = measureBadge(w, badge)
  const pictureScale = w / 1920
  const [marginX, marginY] = [Math.round(0.035 * w), Math.round(0.045 * h)]
  const isLeft = corner.includes('left')
  // At 0 the box lies wholly outside, with a gap to the edge for its glow: 21 pixels at 960 wide.
  // At 1 nothing is left of the shift.
  const outside = (1 - arrived) * (width + marginX + Math.round(42 * pictureScale))
  const x = isLeft ? marginX - outside : w - marginX - width + outside
  const y = corner.includes('top') ? marginY + behind : h - marginY - height - behind

  const glow =
    notice.neon === false
      ? { colour: 'rgba(0,0,0,0.75)', blur: Math.round(14 * pictureScale) }
      : {
          colour: or(notice.borderColor, '#f59e0b'),
          // Whole pixels: the few widths that it pulses through are painted once.
          blur: Math.round(22 * scale * (0.75 + 0.25 * Math.sin(4.2 * time))),
        }
  // The neon glow grows with the badge and the plain shadow with the picture, so the larger of the
  // two scales sets the border around the box. With less, the blur would be cut off.
  const room = Math.ceil(50 * Math.max(scale, pictureScale))
  // Place and arrival are not in the key, so a badge that slides needs no new painting.
  const key = JSON.stringify(['badge', text, size, notice.bgColor, notice.borderColor, notice.textColor, glow])
  const picture = keptDrawing(key, Math.ceil(width) + 2 * room, height + 2 * room, (on) => {
    on.translate(room, room)
    on.beginPath()
    on.roundRect(0, 0, width, height, Math.round(14 * scale))
    on.shadowColor = glow.colour
    on.shadowBlur = glow.blur
    on.fillStyle = colorWithAlpha(or(notice.bgColor, '#0f172a'), 0.94)
    on.fill()
    on.strokeStyle = or(notice.borderColor, '#f59e0b')
    on.lineWidth = Math.max(2, Math.round(3.5 * scale))
    on.stroke()
    // Without this the letters would cast the glow as well.
    on.shadowColor = 'transparent'
    setFace(on, face, size)
    on.textAlign = 'center'
    on.textBaseline = 'middle'
    on.fillStyle = or(notice.textColor, '#ffffff')
    on.fillText(text, width / 2, 0.52 * height, width - padding)
  })
  ctx.save()
  ctx.globalAlpha *= Math.min(1, 0.25 + 0.75 * arrived)
  // The box begins at (room, room) within its picture, so the border is taken off again here.
  ctx.drawImage(picture, Math.round(x) - room, y - room)
  ctx.restore()
  return height + Math.round(14 * pictureScale)
}
