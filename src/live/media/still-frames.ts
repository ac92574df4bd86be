import { hasFrame } from '#draw/looping-video'
import { createSurface } from '#draw/surface'
import { state } from '#state/state'
import { post } from '../live-sync'
import { emitLiveProgramVideoSync } from './tell-windows'

/** Milliseconds from one still to the next. */
const PAUSE = 90

/** A window can't open the console's camera or captured screen: it gets stills of it. */
export function sendStillFrames(): void {
  const { canvas, ctx } = createSurface(640, 360)
  let isEncoding = false
  setInterval(() => {
    const { programVideoEl: player, activePgmVideoItem: item } = state
    if (isEncoding || !state.isEventVideoOnAir || item?.mediaType !== 'live' || !player || !hasFrame(player)) return
    ctx.drawImage(player, 0, 0, 640, 360)
    isEncoding = true
    canvas.toBlob(
      async (still) => {
        const frameUrl = still && (await addressOf(still))
        isEncoding = false
        if (!frameUrl || !state.isEventVideoOnAir || state.programVideoEl !== player) return
        post({ type: 'LIVE_FRAME_SYNC', active: true, name: item.name || 'Cámara / NDI', frameUrl })
        emitLiveProgramVideoSync()
      },
      'image/jpeg',
      0.68,
    )
  }, PAUSE)
}

const addressOf = (still: Blob) =>
  new Promise<string>((resolve) => {
    const reader = new FileReader()
    reader.onloadend = () => resolve(typeof reader.result === 'string' ? reader.result : '')
    reader.readAsDataURL(still)
  })
