/*
 * Swaps the page's program drawing for one that reads the hall record, while a frame job keeps
 * that record's media moving.
 */
import { type Page, page } from '#draw/page'
import { addFrameJob } from '#live/frames/frame-loop'
import { renderFullCompositeForTag } from '#outputs/window/composite-for-tag'
import { drawCovers } from '#outputs/window/covers'
import { streamOutput } from '#outputs/window/stream-output'
import { stepMedia } from '#outputs/window/take-media'
import { leaveUnderCover } from '#outputs/window/under-cover'
import { isForStream } from '#program/program-view'
import { hall } from './hall'

const drawHall: Page['drawProgram'] = (ctx, w, h, live, time, view) => {
  // Copied anew for each drawing and only one level deep: the caller's live state takes the place
  // of the hall's, but media stays the object that the frame job steps.
  const onAir = { ...hall, live }
  if (isForStream(view)) {
    streamOutput.draw(ctx, w, h, onAir, time)
    return
  }
  renderFullCompositeForTag(ctx, w, h, onAir, time, view)
  drawCovers(ctx, w, h, live, time)
}

/** From now on this console draws the program as the output windows do. */
export function showHall(): void {
  page.drawProgram = drawHall
  addFrameJob(() => {
    leaveUnderCover(hall)
    stepMedia(hall.media)
  })
}
