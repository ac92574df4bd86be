import { type AutomationRule, DEFAULT_AUTOMATION_RULES, externalOutputAtStart } from '#model/control/automation-records'
import {
  type CueTriggerBinding,
  type MidiMapping,
  midiMappingsAtStart,
  portsAtStart,
  type RemoteBridgeConfig,
  relay,
  remoteBridgeAtStart,
} from '#model/control/control-records'
import { stateFields } from '#model/desk/state-fields'
import { readRecord, readRecordLike, readRecords, type Stored } from './stored-values'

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

/** Keys, MIDI, phones and what the desk tells other programs. */
export const loadControl = (stored: Stored) => ({
  midiMappings: readRecords<MidiMapping>(stored, stateFields.midiMappings.key) ?? midiMappingsAtStart(),
  customPresetTriggers:
    readRecord<Record<string, CueTriggerBinding>>(stored, stateFields.customPresetTriggers.key) ?? {},
  learningMidiId: null as string | null,
  learningKeyId: null as string | null,
  /** A fired cue goes on air, not only into preview. */
  extPresetAutoTake: false,
  wsBridgeSocket: null as WebSocket | null,
  extOutputConfig: readRecordLike(stored, stateFields.extOutputConfig.key, externalOutputAtStart()),
  extAutomationRules:
    readRecords<AutomationRule>(stored, stateFields.extAutomationRules.key) ??
    structuredClone([...DEFAULT_AUTOMATION_RULES]),
  remoteBridgeConfig: loadRemoteBridge(stored),
  serverPorts: readRecordLike(stored, stateFields.serverPorts.key, portsAtStart()),
})
