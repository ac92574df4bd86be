/*
 * Draws the menu that saves set-ups as JSON files and reads them back. Exports build a file and
 * download it. Imports parse the chosen text, look at what it holds, pass it to the matching
 * import function and report the outcome in an alert, errors included. A backup of the outputs may
 * be chosen under either import, because importStudio recognises it and passes it on.
 */
import { html } from 'lit-html'
import { jsonFile } from '#library/json-file'
import { importCompleteOutputsBackup, OUTPUTS_BACKUP, outputsBackup } from '#live/screens/outputs-backup'
import { importStudioFile, leavesSomeOut, NothingToImport, studioFile } from '#live/screens/studio-file'
import { isRecord } from '#model/basics/plain-data'
import { reasonOf } from '#model/basics/reason-of'
import { getEffectiveProgramScene } from '#model/desk/shown-state'
import { state } from '#state/state'
import { textFileButton } from '#ui/controls/chosen-file'
import { menu, menuItem } from '#ui/controls/menu'
import { showAlert } from '#ui/dialogs/messages'
import { download } from '#ui/frame/download'

/**
 * Takes the place of the success message in both imports when the import function answers with
 * false.
 */
const NOT_KEPT = '⚠️ No se pudo guardar en el disco: lo importado está hasta que cierres el programa.'

/**
 * Added to the success message of a full import when leavesSomeOut finds that songs, texts or
 * setlists of the file are not taken over. It starts with an empty line to stand apart from that
 * message.
 */
const LEFT_OUT =
  '\n\n⚠️ Las canciones, textos y Setlists que ya había acá quedaron como estaban, sin los del archivo. Sus canciones y textos los suma 📂 Importar, en 📖 Textos.'

/**
 * One of the two lists is enough, and an empty one counts: a file with nothing but an empty
 * screens list gets through, while one whose screens is null does not.
 */
const hasOutputs = (file: unknown) =>
  isRecord(file) && (Array.isArray(file.outputLayoutPresets) || Array.isArray(file.screens))

/**
 * Parsing and importing share one try, so broken JSON and a failed import both end in the same
 * alert with its reason, and the promise does not reject.
 */
async function importOutputs(text: string): Promise<void> {
  try {
    const file: unknown = JSON.parse(text)
    if (!hasOutputs(file)) {
      showAlert('El archivo JSON no contiene una configuración de salidas válida.')
      return
    }
    const isKept = await importCompleteOutputsBackup(file)
    // Counted after the import, so the numbers are those of the state now in use and not those of
    // the file.
    const counts = `${state.outputLayoutPresets.length} presets de recorte y ${state.screens.length} pantalla/s activa/s`
    showAlert(isKept ? `✅ Configuración de Salidas restaurada con éxito (${counts}).` : NOT_KEPT)
  } catch (error) {
    showAlert(`Error al leer el archivo de backup: ${reasonOf(error)}`)
  }
}

async function importStudio(text: string): Promise<void> {
  try {
    const file: unknown = JSON.parse(text)
    // This has to be settled before importStudioFile sees the file. The text is passed on rather
    // than the parsed file, because importOutputs parses it again itself and shows its own
    // messages.
    if (isRecord(file) && file.type === OUTPUTS_BACKUP) {
      await importOutputs(text)
      return
    }
    // Asked before the import runs, since the note speaks of what was already here, and the import
    // may change that.
    const note = leavesSomeOut(file) ? LEFT_OUT : ''
    showAlert((await importStudioFile(file)) ? `✅ Base importada correctamente.${note}` : NOT_KEPT)
  } catch (error) {
    // Told apart from other errors because such a file was readable and merely holds nothing that
    // this import takes. Other errors are shown as an invalid file, with their reason.
    const isEmpty = error instanceof NothingToImport
    showAlert(
      isEmpty
        ? 'El archivo no contiene presets, presets de salida ni reglas de automatización: no se importó nada.'
        : `Archivo JSON inválido: ${reasonOf(error)}`,
    )
  }
}

/** The scene on air, as one who edits it live sees it. */
const sceneFile = () => jsonFile(state.programScene.name || 'preset', getEffectiveProgramScene(state))

/**
 * Takes a function and not a finished file: it is called at the click, so the export holds the
 * state of that moment and not the one from when the menu was drawn.
 */
const exportButton = (id: string, text: string, title: string, file: () => File) =>
  menuItem({ id, text, title, act: () => download(file()) })

/** What is taken to another machine, and brought back from one. */
export const filesMenu = () =>
  menu(
    { id: 'outputFilesMenu', title: 'Backups', look: 'btn quiet square small' },
    html`
      ${exportButton(
        'exportOutLayoutsJsonBtn',
        '⬇ Backup Salidas',
        'Exportar Backup completo de todos tus Presets de Salida, Buses, Calibración y Salidas Secundarias (.json)',
        outputsBackup,
      )}
      ${textFileButton({
        id: 'importOutLayoutsJsonInput',
        text: '📂 Importar Salidas',
        title: 'Importar Backup de Presets de Salida y Configuración de Pantallas (.json)',
        look: 'row-button',
        accept: '.json',
        read: importOutputs,
      })}
      ${exportButton('exportFullDbBtn', '⬇ Base Completa', 'Exportar presets, canciones, textos y salidas (.json)', studioFile)}
      ${exportButton('exportPresetJsonBtn', '⬇ Preset', 'Exportar la escena que está al aire (.json)', sceneFile)}
      ${textFileButton({
        id: 'importDbInput',
        text: '📂 Importar Base',
        title:
          'Importar presets, presets de salida y reglas de una Base Completa; canciones, textos y Setlists, si acá no hay (.json)',
        look: 'row-button',
        accept: '.json',
        read: importStudio,
      })}
    `,
  )
