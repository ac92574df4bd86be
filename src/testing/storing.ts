import { listOf } from '#state/changes'
import type { Stored } from '#state/stored-values'

/** A store that holds these values, texts and lists as they are and everything else as JSON. */
export function storing(values: Record<string, unknown>): Stored {
  const text = (key: string) => {
    const value = values[key]
    return value === undefined || typeof value === 'string' ? value : JSON.stringify(value)
  }
  const list = (key: string) => (Array.isArray(values[key]) ? values[key] : listOf(text(key)))
  return { text, list }
}
