import { withStops } from '#draw/gradient'
import { borrowSurface, giveBack } from '#draw/surface'
import { THUMBNAIL } from './thumbnail'

/** What stands for a track, which has no picture: bars that only its name decides. */
export function generateAudioThumbDataUrl(title = ''): string {
  const surface = borrowSurface(...THUMBNAIL)
  const { canvas, ctx } = surface
  ctx.fillStyle = withStops(ctx.createLinearGradient(0, 0, ...THUMBNAIL), [0, '#1e1035'], [1, '#090714'])
  ctx.fillRect(0, 0, ...THUMBNAIL)

  for (let bar = 0; bar < 28; bar++) {
    const height = Math.round(14 + 64 * Math.abs(Math.sin((bar + 1) * 1.9 + title.length * 0.7)))
    ctx.fillStyle = bar % 2 ? '#ec4899' : '#a855f7'
    ctx.beginPath()
    ctx.roundRect(18 + bar * 7.4, Math.round(64 - height / 2), 4.5, height, 2)
    ctx.fill()
  }

  ctx.fillStyle = '#e9d5ff'
  ctx.font = '800 11px Inter, DeskSymbols, DeskEmoji, sans-serif'
  ctx.textAlign = 'center'
  // What the card says of the track stands at its foot.
  ctx.fillText('🎵 PISTA DE AUDIO', 120, 17)
  const address = canvas.toDataURL('image/jpeg', 0.8)
  giveBack(surface)
  return address
}
