import { AsyncDirective, directive } from 'lit-html/async-directive.js'
import { page } from '#draw/page'
import { addFrameJob } from '#live/frames/frame-loop'
import type { Thumbnail } from './thumbnail-key'
import { drawLive, showStill, showThumbnail } from './thumbnails'

/** Surfaces of cards that are gone: a new one takes half a millisecond, and a search shows fifty new cards. */
const resting: HTMLCanvasElement[] = []

class SceneThumbnail extends AsyncDirective {
  readonly canvas = resting.pop() ?? document.createElement('canvas')

  override render(thumbnail: Thumbnail, [width, height]: readonly [width: number, height: number]) {
    if (this.canvas.width !== width || this.canvas.height !== height) Object.assign(this.canvas, { width, height })
    showThumbnail(this.canvas, thumbnail)
    return this.canvas
  }

  override disconnected() {
    resting.push(this.canvas)
  }
}

/** The canvas with a scene's picture, as a part of a template. */
export const sceneThumbnail = directive(SceneThumbnail)

function moveOnly(canvas?: HTMLCanvasElement): void {
  const left = page.hoveredCard
  page.hoveredCard = canvas
  if (left && left !== canvas) showStill(left)
}

/** In these grids the scene under the pointer moves. */
export function moveUnderPointer(grid: HTMLElement): void {
  grid.addEventListener('pointerover', ({ target }) =>
    moveOnly((target as Element).closest('[data-id]')?.querySelector('canvas') ?? undefined),
  )
  grid.addEventListener('pointerleave', () => moveOnly())
}

addFrameJob(({ time }) => {
  if (page.hoveredCard?.offsetParent) drawLive(page.hoveredCard, time)
  else moveOnly()
})
