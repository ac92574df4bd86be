export interface Bounds {
  /** Letters of a text. */
  text: number
  number?: (value: number, name: string) => number
}

/** Nothing that the desk makes is nested deeper. Windows can't send each other what is a thousand times. */
const deepest = 20

/** Pictures are kept as the text of their address. */
const isAddress = (text: string) => /^(data|blob|file|https?):/.test(text)

/**
 * Plain data from anywhere, with its texts and numbers brought to a size that can be worked with, and without what is
 * nested too deep. What is within its bounds stays the same record.
 */
export function withinBounds<T>(value: T, bounds: Bounds): T {
  return bound(value, '', 0) as T

  function bound(each: unknown, name: string, depth: number): unknown {
    if (typeof each === 'number') return bounds.number?.(each, name) ?? each
    if (typeof each === 'string')
      return each.length > bounds.text && !isAddress(each) ? each.slice(0, bounds.text) : each
    if (typeof each !== 'object' || each === null) return each
    return depth < deepest ? boundFields(each as Record<string, unknown>, name, depth + 1) : undefined
  }

  function boundFields(of: Record<string, unknown>, name: string, depth: number): object {
    let result = of
    for (const field in of) {
      const sound = bound(of[field], Array.isArray(of) ? name : field, depth)
      if (sound === of[field]) continue
      if (result === of) result = (Array.isArray(of) ? [...of] : { ...of }) as typeof of
      result[field] = sound
    }
    return result
  }
}
