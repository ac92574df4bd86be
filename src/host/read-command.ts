import type { IncomingMessage } from 'node:http'
import { isRecord } from '#model/basics/plain-data'
import { type ExternalCommandMessage, hostVerbs } from '#model/desk/bridge'
import { readBody } from './read-body'

/** Bytes of a body. */
const LARGEST = 64 * 1024
/** Letters of a text in it. */
const LONGEST = 500

const shortened = (_key: string, value: unknown) => (typeof value === 'string' ? value.slice(0, LONGEST) : value)

function parseRecord(text: string): Record<string, unknown> {
  try {
    const body: unknown = JSON.parse(text, shortened)
    return isRecord(body) ? (body as Record<string, unknown>) : {}
  } catch {
    return {}
  }
}

const textOf = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '')

/** The command of a request, from its query or else its body. Nothing when it is too large. */
export async function readCommand(
  request: IncomingMessage,
  query: URLSearchParams,
): Promise<Required<ExternalCommandMessage> | undefined> {
  const text = await readBody(request, LARGEST)
  if (text === undefined) return undefined
  const payload = parseRecord(text)
  const read = (name: string) => (query.get(name) || textOf(payload[name])).slice(0, LONGEST)
  return { cmd: read('cmd'), arg: read('arg'), payload }
}

/** What the host alone says: a phone could darken every wall. */
export const isForHostAlone = (cmd: string): boolean => (hostVerbs as readonly string[]).includes(cmd)
