/*
 * Draws the card for the channel logo: its switch, the four corners, place and look, and where the
 * picture comes from. Changes go into the stream settings, and the card reads them from there when
 * it is drawn. An uploaded picture is reduced first and then stored in the settings as a data URL,
 * together with the switch to the custom source.
 */
import { html } from 'lit-html'
import { reducedPicture } from '#library/reduced-picture'
import { setStreamSettings } from '#live/stream/stream-settings'
import { setStreamBugCornerPreset } from '#model/stream/stream-corners'
import { state } from '#state/state'
import { fileButton } from '#ui/controls/chosen-file'
import { control, controls } from '#ui/controls/rows'
import { showAlert } from '#ui/dialogs/messages'
import { sectionHead } from '#ui/frame/section-head'
import { corners } from './corners'
import { logo, logoSource, logoSwitch } from './rows'
import { ofStream } from './writers'

/** It never fills more than a third of the height, and it travels with the settings. */
const LARGEST = 1 / 3

async function takePicture([file]: File[]): Promise<void> {
  // The list is empty when no file was chosen; the settings then stay as they are.
  if (!file) return
  try {
    // Picture and source are set in one step, and after the reading has succeeded. When it fails,
    // the former logo stays in use and the message names the file.
    setStreamSettings({ customBugDataUrl: await reducedPicture(file, LARGEST), bugSource: 'custom' })
  } catch {
    showAlert(`No se pudo leer la imagen "${file.name}".`)
  }
}

/** The logo that the stream shows all the time. */
export function logoCard() {
  // Serves this drawing. The corner handler reads the state again when it is pressed, so it works
  // from the settings of that moment.
  const config = state.streamOutputConfig
  return html`
    ${sectionHead('🏷 Bug / Mosca de Canal', control(logoSwitch, config, ofStream))}
    <div title="4 Esquinas Rápidas (o arrastrá en el monitor)">
      ${corners({
        name: '4 Esquinas Rápidas',
        attribute: 'data-bug-corner',
        chosen: config.bugCorner,
        choose: (corner) => setStreamSettings(setStreamBugCornerPreset(state.streamOutputConfig, corner)),
      })}
    </div>
    <div class="pairs">${controls(logo, config, ofStream)}</div>
    <div class="toolbar">
      ${control(logoSource, config, ofStream)}
      ${fileButton({
        id: 'stBugCustomFileInput',
        text: '📂 Subir PNG{ Bug Stream}',
        title: 'Subir PNG Bug Stream',
        look: 'btn small',
        accept: 'image/png,image/webp,image/svg+xml',
        take: takePicture,
      })}
      <button
        class="btn quiet small"
        id="stBugResetMinistryBtn"
        title="Volver a usar el Logo cargado en Info Ministerio"
        @click=${() => setStreamSettings({ bugSource: 'ministry' })}
      >
        Usar Iglesia
      </button>
    </div>
  `
}
