import type { Stored } from '#state/stored-values'

/** A store that holds these values, texts as they are and everything else as JSON. */
export const storing = (values: Record<string, unknown>): Stored => ({
  text: (key) => {
    const value = values[key]
    return value === undefined || typeof value === 'string' ? value : JSON.stringify(value)
  },
  list: (key) => (Array.isArray(values[key]) ? values[key] : undefined),
})
