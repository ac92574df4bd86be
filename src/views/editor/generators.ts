/*
 * Draws the head of the editor's left side, whose buttons replace the scene by a random or a blank
 * one. Between them sit the hidden taste controls, which pass a like or dislike on and show the
 * counts read from the taste model at each draw.
 */
import { html } from 'lit-html'
import { createAndLoadBlankCanvas } from '#live/editor/blank-canvas'
import { createAndLoadRandomScene, getAdminTasteModel, recordAdminSceneFeedback } from '#live/editor/random-scene'
import { label } from '#ui/controls/label'
import { sectionHead } from '#ui/frame/section-head'

/** From here on a weight tells something. */
const LEARNED = 0.5

/** What teaches the random scenes. No setting shows it yet. */
function tasteControls() {
  const { likes, dislikes, weights } = getAdminTasteModel()
  // Counts strong weights in either direction, so a firm dislike counts as much as a like: 0.7,
  // -0.6 and 0.2 give 2, and exactly 0.5 is included.
  const learned = Object.values(weights).filter((weight) => Math.abs(weight) >= LEARNED).length
  return html`
    <button
      class="btn small"
      id="adminLikeSceneBtn"
      title="Me gusta este fondo/escena (sube peso en el modelo)"
      hidden
      @click=${() => recordAdminSceneFeedback(true)}
    >
      👍 ${likes}
    </button>
    <button
      class="btn small"
      id="adminDislikeSceneBtn"
      title="No me gusta este fondo/escena (baja peso y genera otro)"
      hidden
      @click=${() => recordAdminSceneFeedback(false)}
    >
      👎 ${dislikes}
    </button>
    <span id="adminTasteScoreBadge" hidden>🧠 ${learned}</span>
  `
}

/** What gives the editor a new scene. */
export const sideHead = () =>
  sectionHead(
    'EDITOR{ DE CAPAS}',
    html`
      <button class="btn small" id="randomFullSceneBtn" @click=${createAndLoadRandomScene}>${label('🎲 Random')}</button>
      ${tasteControls()}
      <button class="btn small" id="newEmptyCanvasBtn" @click=${createAndLoadBlankCanvas}>${label('✨ Vacío')}</button>
    `,
  )
