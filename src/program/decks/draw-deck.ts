import type { Ctx } from '#draw/drawing'
import type { LivePresentationState } from '#model/media/media-records'
import type { ProgramState } from '#model/media/program-media'
import { drawMediaVideoWithFit, type MediaSource } from '#scene/media-fit'
import { drawChange, drawFaded, type PaintAt, SEEN } from '../moves'
import { drawVisualInStreamMode, fillsStream } from '../stream/stream-layout'
import { getCachedPresImage } from './slide-pictures'

/** The slide of a deck, and the one before it while they change. */
interface DeckPicture {
  slide: MediaSource
  before?: MediaSource
  /** How far the change has come, 0 to 1. */
  progress?: number
}

/** A deck in its place: over the whole picture, or where the stream has it. The window tells what it has loaded. */
function drawPresentationCompositeFrame(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ProgramState>,
  isStream: boolean,
  { slide, before, progress = 1 }: DeckPicture,
): void {
  const { fitMode, transType } = live.livePresentationState
  const show =
    (source: MediaSource): PaintAt =>
    (on, width, height) =>
      drawMediaVideoWithFit(on, width, height, source, { fitMode })
  const paint: PaintAt =
    before && progress < 0.999
      ? (on, width, height) =>
          drawChange({ ctx: on, w: width, h: height }, transType, progress, show(before), show(slide))
      : show(slide)
  if (isStream) drawVisualInStreamMode(ctx, w, h, live, 'pres', paint)
  else paint(ctx, w, h)
}

const slideIn = ({ curSlideUrl, prevSlideUrl }: LivePresentationState) =>
  getCachedPresImage(curSlideUrl) ?? getCachedPresImage(prevSlideUrl)

/** Whether the deck lies over the whole picture. */
export function deckCoversAll(live: Readonly<ProgramState>, isStream: boolean): boolean {
  const { livePresentationState: deck } = live
  return deck.active && deck.alpha === 1 && (!isStream || fillsStream(live, 'pres')) && slideIn(deck) !== undefined
}

/** The deck on air as this window has it. Until a slide has loaded, the one before it stays. */
export function renderLivePresentationLayer(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ProgramState>,
  isStream = false,
): void {
  const { livePresentationState: deck } = live
  const { alpha, prevSlideUrl, slideFadeAlpha: progress } = deck
  const before = getCachedPresImage(prevSlideUrl)
  const slide = slideIn(deck)
  if (!slide || alpha <= SEEN) return
  drawFaded({ ctx, w, h }, alpha, (on) =>
    drawPresentationCompositeFrame(on, w, h, live, isStream, { slide, before, progress }),
  )
}
