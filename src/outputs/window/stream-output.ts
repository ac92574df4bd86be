/*
 * Composes the picture of the stream from the bottom up: black, the program, media, text,
 * overlays, notices and the channel logo. The bus routing decides whether program, media and
 * overlays get here at all. Stage windows with the stream's profile use the same drawing.
 */
import { drawPart } from '#draw/faults'
import { masterSize, windowSize } from '#outputs/master-size'
import { drawMainScreenLiveNotices } from '#program/notices/notices'
import { drawOverlays } from '#program/overlays'
import { drawProgramBackground } from '#program/program-background'
import { reaches } from '#program/routing'
import { renderLiveWorshipSlide } from '#program/slide-text/live-slide'
import { renderStreamChannelBug } from '#program/stream/channel-logo'
import { drawVisualInStreamMode, fillsStream } from '#program/stream/stream-layout'
import { coversProgram, drawMedia } from './media-on-air'
import type { DrawOutput, Output } from './run-window'

const tag = 'STREAM'

/** The picture for people at home. Logo, blackout and colours of the hall never reach it. */
const draw: DrawOutput = (ctx, w, h, { live, media }, time) => {
  const { busRouting, liveWorshipState } = live
  const showsMedia = reaches(busRouting, 'media', tag)
  // A medium that fills the stream hides the program, which is then left undrawn. Media that
  // aren't routed here can't cover it.
  const isCovered = showsMedia && coversProgram(media, (channel) => fillsStream(live, channel))
  // Black stays wherever the program is left out and nothing else is drawn.
  ctx.fillStyle = '#000000'
  ctx.fillRect(0, 0, w, h)
  if (!isCovered && reaches(busRouting, 'program', tag)) drawProgramBackground(ctx, w, h, live, time, { tag })
  if (showsMedia) {
    drawPart(ctx, 'Media', () =>
      drawMedia(ctx, w, h, media, (on, channel, paint) => drawVisualInStreamMode(on, w, h, live, channel, paint)),
    )
  }
  if (liveWorshipState.active) drawPart(ctx, 'Text', () => renderLiveWorshipSlide(ctx, w, h, live, true))
  if (reaches(busRouting, 'overlays', tag)) drawOverlays(ctx, w, h, live, time, { isStream: true })
  drawPart(ctx, 'Notices', () => drawMainScreenLiveNotices(ctx, w, h, live, time, { isStream: true }))
  drawPart(ctx, 'Channel logo', () => renderStreamChannelBug(ctx, w, h, live))
}

/** People at home have a screen of the usual shape: a wide wall would reach them squeezed. */
export const streamOutput: Output = { draw, size: (live) => windowSize(Math.min(1920, masterSize(live)[0])) }
