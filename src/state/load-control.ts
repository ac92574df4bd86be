import { DEFAULT_AUTOMATION_RULES, externalOutputAtStart } from '#model/control/automation-records'
import {
  type MidiMapping,
  midiMappingsAtStart,
  portsAtStart,
  type RemoteBridgeConfig,
  relay,
  remoteBridgeAtStart,
} from '#model/control/control-records'
import { readAutomationRules, readCueTriggers, readMidiMappings } from '#model/control/read-control'
import { stateFields } from '#model/desk/state-fields'
import { readRecord, readRecordLike, type Stored } from './stored-values'

/** What a stored record lacks besides these three stays missing: without an address or a token the relay rests. */
function loadRemoteBridge(stored: Stored): RemoteBridgeConfig {
  const kept: Partial<RemoteBridgeConfig> = readRecordLike(
    stored,
    stateFields.remoteBridgeConfig.key,
    remoteBridgeAtStart(),
  )
  const config = { customManualIp: '', autoAirVehicles: true, autoAirKids: true, ...kept }
  if (config.cloudBaseUrl === relay.formerBaseUrl) config.cloudBaseUrl = relay.baseUrl
  if (config.cloudApiUrl === relay.formerApiUrl) config.cloudApiUrl = relay.apiUrl
  return config
}

/** A function that this version has brought waits for its note and key: the operator may use the usual ones already. */
function loadMidiMappings(stored: Stored): MidiMapping[] {
  const usual = midiMappingsAtStart()
  const kept = readMidiMappings(stored.list(stateFields.midiMappings.key))
  if (!kept) return usual
  const added = usual.filter(({ id }) => !kept.some((each) => each.id === id))
  return [...kept, ...added.map((mapping) => ({ ...mapping, note: null, key: '' }))]
}

/** Keys, MIDI, phones and what the desk tells other programs. */
export const loadControl = (stored: Stored) => ({
  midiMappings: loadMidiMappings(stored),
  customPresetTriggers: readCueTriggers(readRecord(stored, stateFields.customPresetTriggers.key)) ?? {},
  learningMidiId: null as string | null,
  learningKeyId: null as string | null,
  /** A fired cue goes on air, not only into preview. */
  extPresetAutoTake: false,
  extOutputConfig: readRecordLike(stored, stateFields.extOutputConfig.key, externalOutputAtStart()),
  extAutomationRules:
    readAutomationRules(stored.list(stateFields.extAutomationRules.key)) ??
    structuredClone([...DEFAULT_AUTOMATION_RULES]),
  remoteBridgeConfig: loadRemoteBridge(stored),
  serverPorts: readRecordLike(stored, stateFields.serverPorts.key, portsAtStart()),
})
