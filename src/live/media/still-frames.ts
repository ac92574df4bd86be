import { hasFrame } from '#draw/looping-video'
import { createSurface } from '#draw/surface'
import { videoPicture } from '#draw/video-picture'
import { post } from '#live/windows/live-sync'
import { state } from '#state/state'
import { emitLiveProgramVideoSync } from './tell-windows'

/** Milliseconds from one still to the next. */
const PAUSE = 90

/** A window can't open the console's camera or captured screen: it gets stills of it. */
export function sendStillFrames(): void {
  const { canvas, ctx } = createSurface(640, 360, { willReadFrequently: true })
  setInterval(() => {
    const { programVideoEl: player, activePgmVideoItem: item } = state
    if (!state.isEventVideoOnAir || item?.mediaType !== 'live' || !player || !hasFrame(player)) return
    // The monitors have converted the frame already.
    const picture = videoPicture(player)
    if (!picture) return
    ctx.drawImage(picture, 0, 0, 640, 360)
    // The browser would wait for an idle moment to encode it beside the page, and a desk on air has none.
    const frameUrl = canvas.toDataURL('image/jpeg', 0.68)
    post({ type: 'LIVE_FRAME_SYNC', active: true, name: item.name || 'Cámara / NDI', frameUrl })
    emitLiveProgramVideoSync()
  }, PAUSE)
}
