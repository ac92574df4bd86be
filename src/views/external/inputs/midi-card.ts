/*
 * Shows whether Web MIDI is available, which devices are heard and which messages came in, with
 * buttons to connect, to send a test note and to clear the log. All of it is read afresh from
 * midiDevices and midiLog at each drawing; the card holds no state. On the second console
 * connecting and testing are disabled and the device list is hidden, but the log stays.
 */
import { html } from 'lit-html'
import { connectAndBindWebMidiDevices, midiDevices } from '#control/midi/devices'
import { handleIncomingMidiMessage } from '#control/midi/incoming'
import { midiLog } from '#control/midi/log'
import { shortened } from '#model/basics/shortened'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { sectionHead } from '#ui/frame/section-head'
import { isElsewhere, whereToConnect } from '../main-alone'

/**
 * Gives a text and a class name. The states without a connection are sorted out first, so the
 * count of inputs is reached only after them: two inputs give "Conectado (2)", none gives a
 * warning.
 */
function badge() {
  const { state, inputs } = midiDevices()
  if (state === 'unsupported') return ['No soportado', '']
  if (state === 'refused') return ['Permiso requerido', 'warning']
  if (state === 'unknown') return ['Desconectado', '']
  return inputs.length > 0 ? [`Conectado (${inputs.length})`, 'good'] : ['0 Dispositivos', 'warning']
}

/**
 * Any inputs are listed whatever the state is. With none, the text depends on whether the
 * connection stands: it either waits for a device or asks for the button.
 */
function deviceList() {
  const { state, inputs } = midiDevices()
  if (inputs.length > 0) return inputs.map(({ name, maker }) => html`<div>🟢 🎹 ${name} (${maker})</div>`)
  return state === 'connected'
    ? 'Escuchando Web MIDI (conectá un controlador USB y se detectará en caliente).'
    : 'Presioná Conectar o se auto-conectará al detectar puertos USB MIDI.'
}

/**
 * The device name is cut with a limit of 14 to keep the line short. An action label of "Sin
 * asignar" gets no highlight, so that exact text must match the one the log stores.
 */
const row = ({
  ts,
  devName,
  channel,
  kind,
  code,
  vel,
  actionLabel,
}: ReturnType<typeof midiLog.entries>[number]) => html`
  <div>
    <span>[${ts}] ${shortened(devName, 14)} Ch${channel}</span>
    <span>${kind} #${code} (v${vel})</span>
    <span class=${actionLabel === 'Sin asignar' ? '' : 'told'}>${actionLabel}</span>
  </div>
`

/**
 * An empty log has two texts, so that one which was just cleared does not look as if nothing had
 * ever been started.
 */
function log() {
  const entries = midiLog.entries()
  if (entries.length > 0) return entries.map(row)
  return midiLog.isCleared()
    ? 'Historial limpiado. Esperando señal MIDI...'
    : 'Consola MIDI lista. Esperando mensajes entrantes...'
}

/**
 * Takes the first entry as the latest one, so it relies on the log putting new entries in front.
 */
function lastActivity(): string {
  const [newest] = midiLog.entries()
  return newest ? `Ch${newest.channel} · ${newest.kind} ${newest.code} (Vel ${newest.vel})` : 'Esperando señal...'
}

/** The devices that are heard, and what came from them. */
export function midiCard() {
  // The test button below goes through the same handler as real input: 0x90 is a Note On on
  // channel 1, here with note 50 and velocity 118, so it fires whatever note 50 is bound to and
  // does not merely write to the log.
  const [text, look] = badge()
  return html`
    ${sectionHead('🎹 MIDI', html`<small class=${look ?? ''} id="midiStatusBadge">${text}</small>`)}
    <div class="toolbar">
      <button class="btn small" id="enableWebMidiBtn" ?disabled=${isElsewhere()} @click=${pressOnce(() => void connectAndBindWebMidiDevices())}>
        ${label('🎹 Conectar{ / Escanear MIDI}')}
      </button>
      <button
        class="btn small"
        id="simulateMidiTestBtn"
        ?disabled=${isElsewhere()}
        title="Como la nota 50 de un controlador"
        @click=${pressOnce(() => handleIncomingMidiMessage('Test Virtual', 0x90, 50, 118))}
      >
        ${label('⚡ Test')}
      </button>
    </div>
    ${whereToConnect()}
    <div class="remark" id="midiDevicesList" ?hidden=${isElsewhere()}>${deviceList()}</div>
    <div class="toolbar log-head">
      <span id="midiLastActivity">${lastActivity()}</span>
      <button class="btn quiet small" id="clearMidiLogBtn" @click=${midiLog.clear}>Limpiar</button>
    </div>
    <div class="event-log" id="midiLiveLogConsole">${log()}</div>
  `
}
