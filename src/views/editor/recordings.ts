/*
 * Films the edited scene as one clip of ten seconds, or its variants as clips of five. Both
 * buttons go through film, which catches failures and resets the button at the end. The progress
 * texts do double duty: they are the label of a button while it works, and a text that is not
 * empty disables it.
 */
import { html } from 'lit-html'
import { APP_VERSION } from '#model/basics/product'
import { buildVariantsForScene } from '#model/scenes/variants'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { label } from '#ui/controls/label'
import { recordSceneVideo } from '#ui/frame/record-scene'

/** What each button says while it films. */
const progress = { loop: '', family: '' }

/**
 * The text has to be in place before 'editor' is raised, since the buttons read it when they are
 * drawn again.
 */
function tell(what: keyof typeof progress, text: string): void {
  progress[what] = text
  raise('editor')
}

/**
 * Each run of white space becomes one underscore: 'Noche  de Paz' gives 'Noche_de_Paz'. An empty
 * name falls back to the given one.
 */
const stemOr = (unnamed: string) => (state.editorScene.name || unnamed).replace(/\s+/g, '_')

async function film(what: keyof typeof progress, work: () => Promise<void>): Promise<void> {
  try {
    await work()
  } catch (error) {
    console.error('The scene could not be filmed:', error)
    showStatusHint('⚠️ Esta PC no pudo grabar el video.')
  }
  // Stands after the try block, so it runs after success and failure alike. Without it a failed
  // recording would leave the button disabled.
  tell(what, '')
}

const recordLoop = () =>
  film('loop', () => {
    tell('loop', '⏳ Grabando 10s...')
    return recordSceneVideo(state.editorScene, 10_000, `${stemOr('zolvavj-loop')}_${APP_VERSION}_10s.webm`)
  })

/**
 * The stem and the variants are taken once at the start, so renaming the scene meanwhile does not
 * split the file names.
 */
const recordFamily = () =>
  film('family', async () => {
    const stem = stemOr('familia')
    // One clip is awaited before the next begins. If one fails, the loop ends and the remaining
    // variants are not filmed.
    for (const [index, variant] of buildVariantsForScene(state.editorScene).entries()) {
      tell('family', `⏳ V${index + 1}/6...`)
      await recordSceneVideo(variant, 5000, `${stem}_${APP_VERSION}_V${index + 1}.webm`)
    }
  })

/** Films the scene, or its six variants, as clips to download. */
export const recordingButtons = () => html`
  <button
    class="btn quiet small"
    id="recordLoopBtn"
    title="Solo Admin: Grabar Loop 10s en Video"
    hidden
    ?disabled=${progress.loop !== ''}
    @click=${recordLoop}
  >
    ${label(progress.loop || '⏺ Loop Video (10s)')}
  </button>
  <button
    class="btn quiet small"
    id="exportFamilyBtn"
    title="Grabar las 6 variantes, de 5 segundos cada una"
    ?disabled=${progress.family !== ''}
    @click=${recordFamily}
  >
    ${label(progress.family || '📦 Familia (6)')}
  </button>
`
