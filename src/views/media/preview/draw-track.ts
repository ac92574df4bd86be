import type { Ctx } from '#draw/drawing'
import { withStops } from '#draw/gradient'

interface Track {
  name: string
  time: number
  isPlaying: boolean
}

const BARS = 36
const families = 'Inter, DeskSymbols, DeskEmoji, sans-serif'

/** What the monitor shows of a track: bars that move while it plays. */
export function drawTrack(ctx: Ctx, w: number, h: number, { name, time, isPlaying }: Track): void {
  ctx.fillStyle = withStops(ctx.createLinearGradient(0, 0, w, h), [0, '#1e1035'], [1, '#090714'])
  ctx.fillRect(0, 0, w, h)

  // The 36 bars share 80% of the width, with 10% free on each side. At a width of 768 a step is
  // about 17 px, of which the bar fills 60%, about 10 px.
  const step = (0.8 * w) / BARS
  ctx.fillStyle = '#a855f7'
  for (let bar = 0; bar < BARS; bar++) {
    // The absolute value keeps the wave between 0 and 1, and the bar number shifts it so that
    // neighbours differ. With a height of 240 a bar is 9.6 px at rest and at most 96 px, centred
    // on 34% of the height.
    const wave = isPlaying ? Math.abs(Math.sin(time * 4 + bar * 0.6) * Math.cos(time * 2.3 + bar)) : 0
    const height = h * (0.04 + 0.36 * wave)
    ctx.fillRect(0.1 * w + bar * step, 0.34 * h - height / 2, 0.6 * step, height)
  }

  ctx.textAlign = 'center'
  ctx.fillStyle = '#e9d5ff'
  ctx.font = `700 ${Math.round(h * 0.07)}px ${families}`
  // The last argument is the widest the text may be: a long name is squeezed into 90% of the width
  // and does not run off the canvas.
  ctx.fillText(`🎵 ${name}`, w / 2, 0.64 * h, 0.9 * w)
  ctx.fillStyle = '#a78bfa'
  ctx.font = `500 ${Math.round(h * 0.042)}px ${families}`
  ctx.fillText('Al lanzar a VIVO suena sobre el Loop activo sin pisar la pantalla', w / 2, 0.74 * h, 0.9 * w)
}
