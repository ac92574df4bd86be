/*
 * Paints the scene being edited, chooses how according to its state, and lays the transform
 * handles over it. The painter picks one of three ways: a cropped view, an overlay on a
 * checkerboard, or the plain scene. Safe-area guides come last so that they lie on top of
 * whichever was drawn.
 */
import { html, render } from 'lit-html'
import type { Ctx } from '#draw/drawing'
import { borrowSurface, giveBack } from '#draw/surface'
import { isSceneMoving } from '#live/editor/edit-scene'
import { addPainter } from '#live/frames/frame-loop'
import { renderCroppedScenePreview } from '#outputs/sliced-scene'
import { renderSceneToContext, type SceneOptions } from '#scene/render-scene'
import { on } from '#state/hub'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { monitorSize } from '#ui/frame/monitor-size'
import { transformGizmo } from './handles'

const CELL = 24

/** Stands for what lies under an overlay. */
function drawCheckerboard(ctx: Ctx, w: number, h: number): void {
  // Runs while a cell still begins inside the picture, so the edges are covered even by part of a
  // cell. A width of 1280 takes 54 columns, the last one reaching beyond the edge.
  for (let row = 0; row * CELL < h; row++) {
    for (let column = 0; column * CELL < w; column++) {
      ctx.fillStyle = (column + row) % 2 ? '#141722' : '#0b0d14'
      ctx.fillRect(column * CELL, row * CELL, CELL, CELL)
    }
  }
}

function drawOverlay(ctx: Ctx, w: number, h: number, time: number, options: SceneOptions): void {
  drawCheckerboard(ctx, w, h)
  // The scene is rendered on a surface of its own and then laid over the board, so drawing it
  // transparently cannot disturb the squares. The surface is given back only after it has been
  // copied.
  const overlay = borrowSurface(w, h)
  renderSceneToContext(overlay.ctx, w, h, state.editorScene, time, {
    ...options,
    transparent: true,
    // Drops a base layer that is switched off; other layers pass whatever their visibility.
    layerFilter: ({ isBase, visible }) => !isBase || visible,
  })
  ctx.drawImage(overlay.canvas, 0, 0)
  giveBack(overlay)
}

function drawSafeArea(ctx: Ctx, w: number, h: number): void {
  // Margins are percentages of each side: 5 across a width of 1280 gives 64 pixels, leaving a
  // frame 1152 wide.
  const x = (state.safeMargins.x / 100) * w
  const y = (state.safeMargins.y / 100) * h
  // Restoring afterwards keeps the dashes and the line width out of the next drawing on this
  // context.
  ctx.save()
  ctx.strokeStyle = 'rgba(6, 182, 212, 0.45)'
  ctx.lineWidth = 1.5
  ctx.setLineDash([6, 6])
  ctx.strokeRect(x, y, w - 2 * x, h - 2 * y)
  ctx.restore()
}

function paint(ctx: Ctx, w: number, h: number, time: number): void {
  const { editorScene: scene, editorViewCrop, editorStreamPreviewMode: isStream } = state
  const options = { withBrush: true, isStream, isGlimpse: isSceneMoving() }
  // The crop comes first, so a cropped overlay is shown without the checkerboard. This way also
  // takes just the brush option, not the stream or glimpse ones.
  if (editorViewCrop) renderCroppedScenePreview(ctx, w, h, state, scene, time, { withBrush: true })
  else if (scene.isOverlay) drawOverlay(ctx, w, h, time, options)
  else renderSceneToContext(ctx, w, h, scene, time, options)
  if (state.safeMargins.showGuides) drawSafeArea(ctx, w, h)
}

/** The picture being made, with the handles of the open layer. */
export function mountEditorCanvas(root: HTMLElement): void {
  render(
    html`
      <canvas id="editorCanvas" width="1280" height="720"></canvas>
      <div id="editorTransformGizmoLayer"></div>
    `,
    root,
  )
  addPainter({ view: 'editor', canvas: 'editorCanvas', size: () => monitorSize(1280, 360), paint })
  keepDrawn(element('editorTransformGizmoLayer'), 'editor', transformGizmo)
  // Marks the frame while changes go straight to the hall.
  on('editor', () => root.classList.toggle('on-air', state.editorLiveBroadcast))
}
