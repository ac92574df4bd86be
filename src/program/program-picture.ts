/*
 * Paints one complete output from the bottom up: black, scene background, media and deck, worship
 * text, overlays, notices, then the channel logo for the stream or logo and blackout for the hall,
 * and the flash last. The order of the calls is the stacking order, so moving one changes what
 * covers what. The view and the bus routing decide which groups take part.
 */
import type { Ctx } from '#draw/drawing'
import { drawPart } from '#draw/faults'
import type { ProgramState } from '#model/media/program-media'
import { drawBlackout } from './blackout'
import { isCovered } from './covered'
import { deckCoversAll, renderLivePresentationLayer } from './decks/draw-deck'
import { drawFlash } from './flash'
import { drawLogo } from './logo'
import { SEEN } from './moves'
import { drawMainScreenLiveNotices } from './notices/notices'
import { drawOverlays } from './overlays'
import { drawProgramBackground } from './program-background'
import { drawPinnedImage, drawProgramMedia, mediaCoverAll } from './program-media'
import { isForStream, layerFilterOf, type ProgramView } from './program-view'
import { reaches } from './routing'
import { renderLiveWorshipSlide } from './slide-text/live-slide'
import { renderStreamChannelBug } from './stream/channel-logo'

/** The whole program picture for one kind of output. */
export function renderProgramComposite(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ProgramState>,
  time: number,
  view: ProgramView = {},
): void {
  const isStream = isForStream(view)
  const layerFilter = layerFilterOf(view)
  const showsMedia = reaches(live.busRouting, 'media', view.tag)
  const showsOverlays = reaches(live.busRouting, 'overlays', view.tag)

  ctx.save()
  ctx.fillStyle = '#000000'
  ctx.fillRect(0, 0, w, h)

  // What nobody sees would take half of the machine.
  const isUnderDeck = showsMedia && deckCoversAll(live, isStream)
  // Deck and media count as cover only when their group reaches this screen; otherwise skipping
  // the background would leave plain black. isCovered is asked for the hall alone, as the stream
  // gets neither the logo nor the blackout.
  const isHidden = isUnderDeck || (showsMedia && mediaCoverAll(live, isStream)) || (!isStream && isCovered(live))
  if (!isHidden && reaches(live.busRouting, 'program', view.tag)) drawProgramBackground(ctx, w, h, live, time, view)

  if (showsMedia) {
    if (!isUnderDeck) drawPart(ctx, 'Media', () => drawProgramMedia(ctx, w, h, live, isStream))
    // Black hides the media drawn so far, while the deck and the pinned picture come later and
    // stay in sight.
    if (live.isProgramAudioOnAir && live.activePgmAudioItem?.visualEnabled) {
      ctx.fillStyle = '#000000'
      ctx.fillRect(0, 0, w, h)
    }
    const { active, alpha } = live.livePresentationState
    // A deck that is no longer active is still drawn until its alpha has sunk to SEEN, so it can
    // fade out.
    if (active || alpha > SEEN) drawPart(ctx, 'Deck', () => renderLivePresentationLayer(ctx, w, h, live, isStream))
    drawPinnedImage(ctx, w, h, live)
  }
  if (live.liveWorshipState.active) drawPart(ctx, 'Text', () => renderLiveWorshipSlide(ctx, w, h, live, isStream))
  if (showsOverlays) drawOverlays(ctx, w, h, live, time, { isStream, layerFilter })
  if (!view.withoutNotices)
    drawPart(ctx, 'Notices', () => drawMainScreenLiveNotices(ctx, w, h, live, time, { isStream }))

  if (isStream) {
    drawPart(ctx, 'Channel logo', () => renderStreamChannelBug(ctx, w, h, live))
  } else {
    drawPart(ctx, 'Logo', () => drawLogo(ctx, w, h, live, time, layerFilter))
    drawBlackout(ctx, w, h, live)
  }
  drawFlash(ctx, w, h, live, time)
  ctx.restore()
}
