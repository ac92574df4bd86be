/*
 * Turns what phones send into checked requests for the room's actions. Each reader answers
 * undefined when the part it cannot do without is missing or unknown, and cuts long texts instead
 * of refusing them.
 */
import { isRecord } from '#model/basics/plain-data'
import { type CallTarget, callTargets, type PhoneChange } from './room'

type Json = Readonly<Record<string, unknown>>

const MOST_LETTERS = 500
const MOST_ARGUMENTS = 12

const shortened = (value: unknown) => (typeof value === 'string' ? value.slice(0, MOST_LETTERS) : value)
const text = (value: unknown): string => (typeof value === 'string' ? value.slice(0, MOST_LETTERS) : '')

interface TapRequest {
  cmd: string
  /** Texts, numbers and choices; no tap has more to say. */
  args: Record<string, unknown>
}

export function readTap({ cmd, args }: Json): TapRequest | undefined {
  if (!text(cmd)) return undefined
  // This drops lists and nested records, and null as well, whose typeof is "object".
  const plain = Object.entries(isRecord(args) ? args : {}).filter(([, value]) => typeof value !== 'object')
  // Counted after the filter, so dropped values use up none of the 12 places.
  const kept = plain.slice(0, MOST_ARGUMENTS).map(([name, value]) => [name, shortened(value)])
  return { cmd: text(cmd), args: Object.fromEntries(kept) }
}

interface CallRequest {
  target: CallTarget
  value: string
  visible: boolean
}

export function readCall({ target, value, visible }: Json): CallRequest | undefined {
  const known = callTargets.find((name) => name === target)
  // Only true itself shows a call; the text "true" or a 1 hides it.
  return known && { target: known, value: text(value).trim(), visible: visible === true }
}

/** Nothing from pages that don't count what they send. */
export const readPhoneChange = ({ phone, count }: Json): PhoneChange | undefined =>
  text(phone) && typeof count === 'number' ? { phone: text(phone), count } : undefined
