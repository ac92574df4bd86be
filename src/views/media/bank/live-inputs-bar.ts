/*
 * Draws the bar that connects cameras, microphones, screens and windows as live sources. The two
 * lists write their choice into the shared inputs object, and connectCamera reads it from there at
 * the press, so choosing a device connects nothing yet. Searching for devices fills the same
 * object, from which the lists are drawn.
 */
import { html, nothing } from 'lit-html'
import { connectScreenOrWindowLiveCapture } from '#live/captures/connect'
import { findInputs, inputs } from '#live/captures/inputs'
import type { Device } from '#live/captures/list-devices'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'

// Each press adds a source.
const connectCamera = pressOnce(async () => {
  // Devices are searched for first only when none is chosen and none is listed, so a first press
  // works without a scan. The choice is read after the wait, because the search may have changed
  // it.
  if (!inputs.camera && inputs.cameras.length === 0) await findInputs()
  actions.connectCamera?.(pressedHere(), { camera: inputs.camera, microphone: inputs.microphone })
})
/**
 * Passed on as it is: a capture of the screen needs no device from the lists.
 */
const connectScreen = pressOnce(connectScreenOrWindowLiveCapture)

/**
 * Browsers leave device names empty until the page may use camera or microphone, so a nameless
 * device is numbered by its place in the whole list: the second one reads "Cámara / Capturadora
 * #2", even if the first has a name.
 */
const options = (devices: readonly Device[], chosen: string, sign: string, nameless: string) =>
  devices.map(
    ({ deviceId, label: name }, index) => html`
      <option value=${deviceId} .selected=${deviceId === chosen}>${sign} ${name || `${nameless} #${index + 1}`}</option>
    `,
  )

/**
 * Returns the handler for one of the two fields. It only stores the id and raises no event.
 */
const choose = (field: 'camera' | 'microphone') => (event: Event) => {
  inputs[field] = (event.target as HTMLSelectElement).value
}

/**
 * With no camera found, a single entry with an empty value tells the operator to scan, in place of
 * an empty list.
 */
const cameraOptions = () =>
  inputs.cameras.length > 0
    ? options(inputs.cameras, inputs.camera, '🎥', 'Cámara / Capturadora')
    : html`<option value="">Sin cámaras / NDI detectadas (tocá 🔄 Escanear)</option>`

/** The system asks in the window that shares: it has to be the main one. */
const screenButton = html`
  <button class="btn" id="addScreenCaptureSourceBtn" @click=${connectScreen}>
    ${label('🖥 + {Capturar }Ventana / Pantalla')}
  </button>
`

/** Connects cameras, and screens and windows of this machine. */
export const liveInputsBar = () => html`
  <div class="toolbar live-inputs" id="liveInputsQuickBar">
    <select class="field" id="liveCamDeviceSelect" title="Cámara, capturadora o NDI" @change=${choose('camera')}>
      ${cameraOptions()}
    </select>
    <select class="field" id="liveMicDeviceSelect" title="Entrada de audio" @change=${choose('microphone')}>
      <option value="" .selected=${inputs.microphone === ''}>🔇 Sin entrada de audio</option>
      ${options(inputs.microphones, inputs.microphone, '🎤', 'Entrada Audio')}
    </select>
    <button class="btn quiet" id="refreshLiveDevicesBtn" title="Buscar cámaras y entradas de audio" @click=${findInputs}>
      ${label('🔄 {Escanear}')}
    </button>
    <button class="btn" id="addLiveCamSourceBtn" @click=${connectCamera}>
      ${label('➕ Conectar Cámara{ / NDI}')}
    </button>
    ${state.IS_COMPANION_CONTROL_WIN ? nothing : screenButton}
  </div>
`
