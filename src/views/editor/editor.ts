import { html, render } from 'lit-html'
import type { WorkspacePlaces } from '#ui/frame/workspace'

/** Builds a scene from layers. */
export function mountSceneEditor({ side, centre }: WorkspacePlaces): void {
  render(html`<h2>EDITOR DE CAPAS</h2>`, side)
  render(html`<canvas id="editorCanvas" width="1280" height="720"></canvas>`, centre)
}
