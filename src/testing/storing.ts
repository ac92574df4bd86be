import type { Stored } from '#state/stored-values'

/** A store that holds these values, texts as they are and everything else as JSON. */
export const storing =
  (values: Record<string, unknown>): Stored =>
  (key) => {
    const value = values[key]
    return value === undefined || typeof value === 'string' ? value : JSON.stringify(value)
  }
