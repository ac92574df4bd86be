/*
 * Offers two ways to bring in videos, as chosen files or as a whole folder, and puts the scene
 * whose id the import returns into preview. In the desktop program the folder is read through
 * importLoopsFolder. Elsewhere a hidden directory input is clicked, and its change event leads to
 * the same function that takes single files. Both ways end in prepare.
 */
import { html } from 'lit-html'
import { importDirectLoopsIntoMainCatalog, importLoopsFolder } from '#library/media/import-loops'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { showStatusHint } from '#state/status-hint'
import { fileButton, takeFiles } from '#ui/controls/chosen-file'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { element } from '#ui/frame/element'

/** The last one stands ready at once. What is prepared the day before has to know what a start brings back. */
function prepare(sceneId: string | undefined, hint: string): void {
  // An import that gives back no id leaves the preview as it is and shows no hint.
  if (!sceneId) return
  preparePresetInPreview(sceneId, true)
  if (window.morvaneDesktop) showStatusHint(hint)
}

const take = async (files: File[]) =>
  prepare(
    await importDirectLoopsIntoMainCatalog(files),
    '💡 Vuelven en cada inicio, desde donde están ahora: no los muevas de carpeta.',
  )

async function takeFolder(): Promise<void> {
  if (!window.morvaneDesktop) {
    // This path ends here, since the import goes on in take once the input reports its files.
    element('homeDirectLoopsDirInput').click()
    return
  }
  prepare(await importLoopsFolder(), '💡 En cada inicio vuelve esta carpeta, desde donde está ahora.')
}

/** Videos become backgrounds that go on air like any scene. */
export const loopImports = html`
  ${fileButton({
    id: 'homeDirectLoopsFileInput',
    text: '📂 {+ Importar Loops}',
    title: 'Importar videos como Loops & Fondos',
    accept: 'video/*,.mp4,.webm,.mov,.mkv',
    isForMany: true,
    take,
  })}
  <button class="btn" id="homeDirectLoopsFolderBtn" title="Importar una carpeta entera de Loops" @click=${pressOnce(takeFolder)}>
    ${label('📁 {Carpeta Loops}')}
  </button>
  <input id="homeDirectLoopsDirInput" type="file" webkitdirectory hidden @change=${takeFiles(take)} />
`
