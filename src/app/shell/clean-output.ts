/*
 * Puts one canvas and a line of help into the given root, shows or hides that root when the
 * `outputs` topic is raised, and draws the master picture from a frame job.
 */
import { html, render } from 'lit-html'
import { createSurface, resetSurface } from '#draw/surface'
import { addFrameJob } from '#live/frames/frame-loop'
import { surfaceSize } from '#outputs/master-size'
import { renderRealOutputCrop } from '#outputs/screen-slices'
import { on } from '#state/hub'
import { state } from '#state/state'

/** The master picture over everything else in the console. */
export function mountCleanOutput(root: HTMLElement): void {
  const surface = createSurface(1, 1, { alpha: false })
  surface.canvas.id = 'cleanCanvas'
  render(html`${surface.canvas}<p>Presioná ESC para volver al estudio</p>`, root)
  on('outputs', () => root.classList.toggle('active', state.isCleanOutputShown))
  addFrameJob(({ time }) => {
    // The job stays registered while hidden, so this return spares the drawing.
    if (!state.isCleanOutputShown) return
    const [w, h] = surfaceSize(state)
    resetSurface(surface, w, h)
    renderRealOutputCrop(surface.ctx, w, h, state, time)
  })
}
