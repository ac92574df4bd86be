import type { Ctx } from '#draw/drawing'
import { drawPart } from '#draw/faults'
import { isCovered } from '#program/covered'
import { drawMainScreenLiveNotices } from '#program/notices/notices'
import { drawOverlays } from '#program/overlays'
import { drawProgramBackground, drawProgramScenes } from '#program/program-background'
import { layerFilterOf, type ProgramView } from '#program/program-view'
import { reaches } from '#program/routing'
import { renderLiveWorshipSlide } from '#program/slide-text/live-slide'
import type { OnAir } from './follow-console'
import { coversProgram, drawMedia } from './media-on-air'

/** The whole master picture as screens of this bus tag see it, without logo and blackout: these cover all screens at once. */
export function renderFullCompositeForTag(
  ctx: Ctx,
  w: number,
  h: number,
  { live, media }: Readonly<OnAir>,
  time: number,
  view: ProgramView,
): void {
  const { tag } = view
  const isStream = tag === 'STREAM'
  ctx.fillStyle = '#000000'
  ctx.fillRect(0, 0, w, h)
  const showsMedia = reaches(live.busRouting, 'media', tag)
  // A scene that nobody sees would take half of the machine.
  const isHidden = isCovered(live) || (showsMedia && coversProgram(media))
  if (!isHidden && reaches(live.busRouting, 'program', tag)) {
    const options = { layerFilter: layerFilterOf(view), isStream }
    // Behind a text, the hall sees as much of the scene as its style leaves.
    if (isStream) drawPart(ctx, 'Program', () => drawProgramScenes(ctx, w, h, live, time, options))
    else drawProgramBackground(ctx, w, h, live, time, view)
  }
  if (showsMedia) drawPart(ctx, 'Media', () => drawMedia(ctx, w, h, media))
  if (live.liveWorshipState.active) drawPart(ctx, 'Text', () => renderLiveWorshipSlide(ctx, w, h, live, isStream))
  if (reaches(live.busRouting, 'overlays', tag)) drawOverlays(ctx, w, h, live, time, { isStream })
  drawPart(ctx, 'Notices', () => drawMainScreenLiveNotices(ctx, w, h, live, time, { isStream }))
}
