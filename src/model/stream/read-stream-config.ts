import { isRecord } from '#model/basics/plain-data'
import { DEFAULT_STREAM_OUTPUT_CONFIG, type StreamOutputConfig } from './stream-records'

const usual: Readonly<Record<string, unknown>> = { ...DEFAULT_STREAM_OUTPUT_CONFIG }

/** Fields of a later version are kept as they are. */
function isOfUse(name: string, value: unknown): boolean {
  return !(name in usual) || (typeof value === typeof usual[name] && !Number.isNaN(value))
}

/** What the store or a file tells of the stream, over what holds until then. One wrong value would take texts or the logo off it. */
export function readStreamConfig(given: unknown, before: Readonly<StreamOutputConfig>): StreamOutputConfig {
  const fields = Object.entries(isRecord(given) ? given : {}).map(([name, value]) => {
    // Numbers also come as texts.
    const isNumber = typeof usual[name] === 'number' && typeof value === 'string' && value.trim() !== ''
    return [name, isNumber ? Number(value) : value] as const
  })
  return { ...before, ...Object.fromEntries(fields.filter(([name, value]) => isOfUse(name, value))) }
}
