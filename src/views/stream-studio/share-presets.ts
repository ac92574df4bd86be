/*
 * Turns the stream presets, small-window templates and output settings held in state into one
 * download, and takes presets and templates back in from the text of such a file. An import parses
 * the whole text before it hands the two lists on, and each import ends in a single message.
 */
import { newTemplatesInPack, presetsInPack, streamPresetsPack } from '#library/packs/stream-presets'
import { setPipTemplates } from '#live/stream/pip-templates'
import { addStreamPresets } from '#live/stream/stream-presets'
import { reasonOf } from '#model/basics/reason-of'
import { state } from '#state/state'
import { NOT_KEPT, showAlert } from '#ui/dialogs/messages'
import { download } from '#ui/frame/download'

export const exportPresets = (): void =>
  download(
    streamPresetsPack({
      streamPresets: state.streamTextThemes,
      pipTemplates: state.streamPipTemplates,
      streamOutputConfig: state.streamOutputConfig,
    }),
  )

/** Reads all of the file before anything is added. */
function readPack(text: string) {
  const pack: unknown = JSON.parse(text)
  return { presets: presetsInPack(pack), templates: newTemplatesInPack(pack, state.streamPipTemplates) }
}

export async function importPresets(text: string): Promise<void> {
  let pack: ReturnType<typeof readPack>
  try {
    pack = readPack(text)
  } catch (error) {
    showAlert(`Error al importar Presets Stream: ${reasonOf(error)}`)
    return
  }
  const { presets, templates } = pack
  // An empty template list counts as kept without a call, so presets alone can still end in the
  // success message, which needs both results to be truthy.
  const kept = await Promise.all([
    addStreamPresets(presets),
    templates.length === 0 || setPipTemplates([...state.streamPipTemplates, ...templates]),
  ])
  showAlert(
    kept.every(Boolean) ? `✅ Se importaron ${presets.length} Preset(s) de Salida Stream correctamente.` : NOT_KEPT,
  )
}
