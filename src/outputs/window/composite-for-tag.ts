import { drawOverlays } from '#core/bus/overlays'
import { drawProgramScenes } from '#core/bus/program-background'
import { programSteps } from '#core/bus/program-steps'
import { reaches } from '#core/bus/routing'
import type { Ctx } from '#core/draw/drawing'
import type { Layer } from '#core/model/layer'
import type { OnAir } from './follow-console'
import { drawMedia } from './media-on-air'

/** The whole master picture as screens of this bus tag see it, without logo and blackout: these cover all screens at once. */
export function renderFullCompositeForTag(
  ctx: Ctx,
  w: number,
  h: number,
  { live, media }: Readonly<OnAir>,
  time: number,
  tag = 'LED',
  layerFilter?: (layer: Layer) => boolean,
): void {
  const isStream = tag === 'STREAM'
  ctx.fillStyle = '#000000'
  ctx.fillRect(0, 0, w, h)
  if (reaches(live.busRouting, 'program', tag)) drawProgramScenes(ctx, w, h, live, time, { layerFilter, isStream })
  if (reaches(live.busRouting, 'media', tag)) drawMedia(ctx, w, h, media)
  if (live.liveWorshipState.active) programSteps.drawWorshipText?.(ctx, w, h, live, time, isStream)
  programSteps.drawNotices?.(ctx, w, h, live, time, isStream)
  if (reaches(live.busRouting, 'overlays', tag)) drawOverlays(ctx, w, h, live, time, isStream)
}
