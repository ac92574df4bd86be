/*
 * Animates the one card under the pointer: hovering notes its canvas and scene id, and a job in
 * the frame loop draws it while the home view is active.
 */
import { page } from '#draw/page'
import { sceneById } from '#library/scenes/library'
import { addFrameJob } from '#live/frame-loop'
import { state } from '#state/state'
import { drawLive, showThumbnail } from '#ui/thumbnails'
import { thumbnailOf } from './card'

let sceneId = ''

const hoveredThumbnail = () => {
  const scene = sceneById(sceneId)
  return scene && thumbnailOf(scene)
}

/** The card under the pointer moves; the one that it leaves shows its still picture again. */
export function hoverCard(canvas: HTMLCanvasElement | null, id = ''): void {
  if (page.hoveredCard === (canvas ?? undefined)) return
  const left = page.hoveredCard
  // Looked up before sceneId changes below, so this is still the scene of the card being left.
  const thumbnail = hoveredThumbnail()
  if (left && thumbnail) showThumbnail(left, thumbnail)
  page.hoveredCard = canvas ?? undefined
  sceneId = id
}

export const moveHoveredCard = (): void =>
  addFrameJob(({ time }) => {
    if (!page.hoveredCard || state.activeView !== 'home') return
    const thumbnail = hoveredThumbnail()
    // A card taken off the page or a scene that was deleted ends the hovering.
    if (thumbnail && page.hoveredCard.isConnected) drawLive(page.hoveredCard, { ...thumbnail, time })
    else hoverCard(null)
  })
