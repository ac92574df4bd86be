/*
 * Plays the scene of one catalogue card while the pointer is on it. `hoverCard` notes the canvas
 * and the scene id, and a frame job reads both to draw the scene at the current time.
 */
import { drawLive, showThumbnail } from '#console/thumbnails'
import { page } from '#core/draw/page'
import { addFrameJob } from '#core/live/frame-loop'
import { state } from '#core/state/state'
import { thumbnailOf } from './card'
import { sceneById } from './library'

let sceneId = ''

const hoveredThumbnail = () => {
  const scene = sceneById(sceneId)
  return scene && thumbnailOf(scene)
}

/** The card under the pointer moves; the one that it leaves shows its still picture again. */
export function hoverCard(canvas: HTMLCanvasElement | null, id = ''): void {
  if (page.hoveredCard === (canvas ?? undefined)) return
  const left = page.hoveredCard
  // Has to be read before `sceneId` changes, as it belongs to the card being left.
  const thumbnail = hoveredThumbnail()
  if (left && thumbnail) showThumbnail(left, thumbnail)
  page.hoveredCard = canvas ?? undefined
  sceneId = id
}

export const moveHoveredCard = (): void =>
  addFrameJob(({ time }) => {
    if (!page.hoveredCard || state.activeView !== 'home') return
    const thumbnail = hoveredThumbnail()
    // A card that has left the document, or whose scene is gone, ends the hover.
    if (thumbnail && page.hoveredCard.isConnected) drawLive(page.hoveredCard, { ...thumbnail, time })
    else hoverCard(null)
  })
