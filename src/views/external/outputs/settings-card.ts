/*
 * Holds the common settings for outgoing cues, namely the master switch, the MIDI port, the OSC
 * target and the WebSocket address, and shows the state of that socket with a log of what was
 * sent. Changes to the first three are stored at once through editOutputSettings. The WebSocket
 * address is only read from its input when the connect button is pressed. On the second console
 * connecting is disabled and the log is left out.
 */
import { html, nothing } from 'lit-html'
import { editOutputSettings } from '#control/automation/edit-rules'
import { connectOutboundWebSocket, outboundState } from '#control/automation/outbound-socket'
import { sentCues } from '#control/automation/sent-log'
import { findMidiOutputs, midiOutputs } from '#control/midi/outputs'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { select } from '#ui/controls/select'
import { textTo, typed } from '#ui/controls/typed'
import { askForPassword } from '#ui/dialogs/prompt'
import { element } from '#ui/frame/element'
import { sectionHead } from '#ui/frame/section-head'
import { isElsewhere, whereToConnect } from '../main-alone'

/**
 * An empty id stands for all ports and is the first option. outputs can be missing altogether, and
 * then that option shows no count.
 */
function midiOut() {
  const outputs = midiOutputs()
  const { midiOutId } = state.extOutputConfig
  // A stored port that is not in the list, or for which there is no list yet, gets an option of
  // its own. Without it the select would have no entry for the chosen id, and the stored choice
  // would not be visible.
  const isMissing = midiOutId !== '' && !outputs?.some(({ id }) => id === midiOutId)
  const all = outputs ? `🎹 Todos los puertos MIDI Out (${outputs.length})` : '-- Todos los puertos MIDI Out --'
  return select({
    id: 'midiOutDeviceSelect',
    title: 'Puerto MIDI Out',
    options: [
      ['', all] as const,
      ...(outputs ?? []).map(({ id, name }) => [id, `🎹 ${name}`] as const),
      ...(isMissing ? [[midiOutId, '⚠ No está conectado'] as const] : []),
    ],
    chosen: midiOutId,
    // Stores the id and not the name, so ports with the same name stay apart.
    choose: (id) => editOutputSettings({ midiOutId: id }),
  })
}

/**
 * An open socket still reads as connecting: only ready gets the green sign, so the user does not
 * take an opened line for one that can already carry cues.
 */
const looks = {
  closed: ['Desconectado', ''],
  connecting: ['Conectando...', 'warning'],
  open: ['Conectando...', 'warning'],
  ready: ['🟢 Conectado', 'good'],
  failed: ['Error WS', 'bad'],
  invalid: ['URL Inválida', 'bad'],
} as const

/**
 * The password is passed as a function, so the dialog appears only if the connection asks for one.
 * The address comes from the input at the moment of the press, also when it was never stored.
 */
const connect = () =>
  connectOutboundWebSocket(element<HTMLInputElement>('extWsOutUrlInput').value, () =>
    askForPassword('OBS pide su contraseña. No se guarda:'),
  )

/** Where cues go when a rule names nothing else. */
export const outputSettings = () => {
  // Only an explicit false turns the switch off, so settings without that entry count as on. For
  // the OSC target the host is trimmed before it is stored, and a port that is empty, unreadable
  // or 0 is stored as 8000: "9000" gives 9000, "abc" gives 8000.
  const { enabled, oscHost, oscPort, wsUrl } = state.extOutputConfig
  return html`
    ${sectionHead('📤 Salida de cues')}
    ${check({
      id: 'extOutMasterEnabledChk',
      text: 'Motor Salida ON',
      isOn: enabled !== false,
      set: (isOn) => editOutputSettings({ enabled: isOn }),
    })}
    <div class="toolbar">
      ${midiOut()}
      <button class="btn quiet small" id="refreshMidiOutputsBtn" @click=${findMidiOutputs}>${label('🔄 Escanear')}</button>
    </div>
    <div class="toolbar">
      <label for="oscOutDefaultHostInput">OSC:</label>
      <input
        class="field small wide"
        id="oscOutDefaultHostInput"
        title="IP destino OSC"
        placeholder="127.0.0.1"
        .value=${typed(oscHost || '127.0.0.1')}
        @input=${textTo((text) => editOutputSettings({ oscHost: text.trim() }))}
      />
      <input
        class="field small port"
        id="oscOutDefaultPortInput"
        type="number"
        title="Puerto UDP OSC"
        .value=${typed(String(oscPort || 8000))}
        @input=${textTo((text) => editOutputSettings({ oscPort: Number.parseInt(text, 10) || 8000 }))}
      />
    </div>
    <div class="toolbar">
      <label for="extWsOutUrlInput">WS:</label>
      <input
        class="field small wide"
        id="extWsOutUrlInput"
        title="Dirección de OBS o de otro servidor WebSocket"
        .value=${typed(wsUrl || 'ws://127.0.0.1:4455')}
      />
      <button class="btn small" id="connectExtWsOutBtn" ?disabled=${isElsewhere()} @click=${pressOnce(connect)}>Conectar</button>
    </div>
    ${whereToConnect()}
  `
}

/**
 * Tells a log that was cleared from one that has had no cue yet. The class follows ok, so a failed
 * cue stands out by its protocol tag.
 */
function log() {
  const entries = sentCues.entries()
  if (entries.length === 0) return sentCues.isCleared() ? 'Log limpiado.' : 'Listo para disparar cues de salida...'
  return entries.map(
    ({ ts, protocolTag, summary, ok }) => html`
      <div title=${summary}>[${ts}] <b class=${ok ? 'good' : 'bad'}>${protocolTag}</b> ${summary}</div>
    `,
  )
}

/** The connection to OBS, and what went out. */
export function sentCard() {
  // Left out on the second console before the socket state is even read, since the connection
  // belongs to the main one.
  if (isElsewhere()) return nothing
  // Every state that outboundState can return needs an entry in looks, or taking the pair apart
  // would throw.
  const [text, look] = looks[outboundState()]
  return html`
    <div class="toolbar log-head">
      <span class=${look} id="extWsOutStatusBadge">${text}</span>
      <button class="btn quiet small" id="clearExtOutLogBtn" @click=${sentCues.clear}>Limpiar</button>
    </div>
    <div class="event-log" id="extOutLiveLogConsole">${log()}</div>
  `
}
