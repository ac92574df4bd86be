import { html, nothing } from 'lit-html'
import { hasLargeWords } from '#model/scenes/large-words'
import type { ScenePreset } from '#model/scenes/scene'
import { label } from '#ui/controls/label'
import { showBackgrounds } from '../look/right-panel'

/** Tells that a scene has words of its own below the lyrics, and leads to others. */
export const wordsBelow = (scene?: Readonly<ScenePreset>) =>
  scene && hasLargeWords(scene)
    ? html`
        <button
          class="btn small muted words-below"
          title="La letra se mezcla con las palabras de «${scene.name}». Elegí otro fondo en 🌌 Fondos."
          @click=${showBackgrounds}
        >
          ${label('⚠ Fondo{ con palabras}')}
        </button>
      `
    : nothing
