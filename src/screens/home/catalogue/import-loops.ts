/*
 * Offers two ways to import videos as backgrounds, by files or by whole folder, and prepares the
 * scene whose id the import returns. Without an id the preview stays as it is.
 */
import { html } from 'lit-html'
import { importDirectLoopsIntoMainCatalog, importLoopsFolder } from '#library/media/import-loops'
import { preparePresetInPreview } from '#live/prepare-preset'
import { element } from '#ui/element'
import { label } from '#ui/label'
import { pressOnce } from '#ui/press-once'

/** The last one stands ready at once. */
function prepare(sceneId?: string): void {
  if (sceneId) preparePresetInPreview(sceneId, true)
}

/** The same files can be chosen again. */
function take({ target }: Event): void {
  const input = target as HTMLInputElement
  // Copied into an array first, because emptying the input also empties its file list.
  const files = [...(input.files ?? [])]
  input.value = ''
  prepare(importDirectLoopsIntoMainCatalog(files))
}

async function takeFolder(): Promise<void> {
  // The desktop program imports the folder itself. In a browser the hidden folder input is opened
  // instead, and its change event leads to take.
  if (window.morvaneDesktop) prepare(await importLoopsFolder())
  else element('homeDirectLoopsDirInput').click()
}

/** Videos become backgrounds that go on air like any scene. */
export const loopImports = html`
  <label class="btn" title="Importar videos como Loops & Fondos">
    ${label('📂 {+ Importar Loops}')}
    <input
      class="file-input"
      id="homeDirectLoopsFileInput"
      type="file"
      multiple
      accept="video/*,.mp4,.webm,.mov,.mkv"
      @change=${take}
    />
  </label>
  <button class="btn" id="homeDirectLoopsFolderBtn" title="Importar una carpeta entera de Loops" @click=${pressOnce(takeFolder)}>
    ${label('📁 {Carpeta Loops}')}
  </button>
  <input id="homeDirectLoopsDirInput" type="file" webkitdirectory hidden @change=${take} />
`
