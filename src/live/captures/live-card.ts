/*
 * Makes the small JPEG pictures, as data URLs, that stand for live captures: one drawn from a
 * label and a set of colours, the other taken from the running stream. Both borrow a surface of
 * thumbnail size.
 */
import { withStops } from '#draw/gradient'
import { borrowSurface, giveBack } from '#draw/surface'
import { THUMBNAIL } from '#library/media/thumbnail'

const looks = {
  cam: { ground: '#2a0b18', dot: '#f43f5e', title: '📹 CÁMARA / NDI VIVO' },
  screen: { ground: '#0c2438', dot: '#38bdf8', title: '🖥 CAPTURA EN VIVO' },
}

/** What stands for a camera or a captured screen until there is a picture of it. */
export function generateLiveSourceThumb(label = 'VIVO', subType: keyof typeof looks = 'cam'): string {
  const { ground, dot, title } = looks[subType]
  const surface = borrowSurface(...THUMBNAIL)
  const { canvas, ctx } = surface
  ctx.fillStyle = withStops(ctx.createLinearGradient(0, 0, ...THUMBNAIL), [0, ground], [1, '#07090f'])
  ctx.fillRect(0, 0, ...THUMBNAIL)
  ctx.fillStyle = dot
  ctx.beginPath()
  ctx.arc(120, 52, 18, 0, 2 * Math.PI)
  ctx.fill()
  ctx.textAlign = 'center'
  ctx.fillStyle = '#ffffff'
  ctx.font = '800 12px Inter, sans-serif'
  ctx.fillText(title, 120, 96)
  ctx.fillStyle = '#94a3b8'
  ctx.font = '600 10px Inter, sans-serif'
  ctx.fillText(label.slice(0, 28), 120, 114)
  const address = canvas.toDataURL('image/jpeg', 0.82)
  // The picture is read out first, because the surface may be drawn on by the next borrower.
  giveBack(surface)
  return address
}

/** Cameras begin in the dark. */
const UNTIL_LIGHT = 380

/** A picture of what the camera sees. */
export async function pictureOf(stream: MediaStream): Promise<string> {
  // Muted, because browsers may refuse to play sound that nobody has clicked for. The element is
  // never added to the page.
  const video = Object.assign(document.createElement('video'), { muted: true, playsInline: true })
  video.srcObject = stream
  await video.play()
  await new Promise((resolve) => setTimeout(resolve, UNTIL_LIGHT))
  const surface = borrowSurface(...THUMBNAIL)
  surface.ctx.drawImage(video, 0, 0, ...THUMBNAIL)
  // Lets go of the stream without stopping its tracks, which the bank item still needs.
  video.srcObject = null
  const address = surface.canvas.toDataURL('image/jpeg', 0.8)
  giveBack(surface)
  return address
}
