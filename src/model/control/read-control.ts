/*
 * Brings stored or imported control settings into their form by combining the readers of sound.ts.
 * Fields of stored records get a fallback, while the output settings leave out what is missing, so
 * that a file's gaps can be told from its values.
 */
import { asText } from '#model/basics/plain-data'
import { amount, flag, listOf, mapOf, needed, type Reader, recordOf, recordsOf, text, word } from '#model/basics/sound'
import type { AutomationRule, ExternalOutputConfig } from './automation-records'
import type { CueTriggerBinding, MidiMapping } from './control-records'

/**
 * 200 becomes 127, "60" becomes 60 and "x" becomes null. It answers null, not undefined, because
 * inForm deletes a field that reads as undefined.
 */
const note = (foreign: unknown): number | null => (foreign === null ? null : (amount(0, 127)(foreign) ?? null))
const typed: Reader<number | string> = (foreign) => (typeof foreign === 'number' ? foreign : asText(foreign))

export const readMidiMappings = listOf(
  recordOf<MidiMapping>({ id: asText, action: asText, label: asText, note, key: asText }),
)

export const readCueTriggers = mapOf(recordOf<CueTriggerBinding>({ note, key: asText }))

/**
 * Unlike the MIDI mappings, rules get ids of their own: the second of two called "r" becomes
 * "r_2".
 */
export const readAutomationRules = recordsOf(
  recordOf<AutomationRule>({
    id: asText,
    enabled: needed(flag, false),
    name: asText,
    trigger: needed<AutomationRule['trigger']>(word, 'on_video_end'),
    filterText: asText,
    delayMs: typed,
    protocol: needed<AutomationRule['protocol']>(word, 'osc'),
    oscHost: asText,
    oscPort: typed,
    oscAddress: asText,
    oscArg: asText,
    midiType: needed<AutomationRule['midiType']>(word, 'note'),
    midiCh: typed,
    midiNum: typed,
    midiVal: typed,
    httpMethod: needed<AutomationRule['httpMethod']>(word, 'GET'),
    httpUrl: asText,
    httpBody: asText,
    wsPayload: asText,
  }),
)

/**
 * Undefined passes through here, so a port that the file doesn't name stays absent.
 */
const typedIfAny: Reader<number | string | undefined> = (foreign) =>
  typeof foreign === 'number' ? foreign : text(foreign)

/** The settings that a file names. */
export const readOutputSettings = recordOf<Partial<ExternalOutputConfig>>({
  enabled: flag,
  midiOutId: text,
  oscHost: text,
  oscPort: typedIfAny,
  wsUrl: text,
})
