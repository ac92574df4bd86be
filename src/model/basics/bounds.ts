/** Brings a text or number, of which it is told the name, to a size that can be worked with. */
export interface Bounds {
  text: (value: string, name: string) => string
  number?: (value: number, name: string) => number
}

/** Nothing that the desk makes is nested deeper. Windows can't send each other what is a thousand times. */
const deepest = 20

/** Plain data from anywhere within these bounds, without what is nested too deep. What is sound stays the same record. */
export function withinBounds<T>(value: T, { text, number }: Bounds): T {
  return bound(value, '', 0) as T

  function bound(each: unknown, name: string, depth: number): unknown {
    if (typeof each === 'number') return number?.(each, name) ?? each
    if (typeof each === 'string') return text(each, name)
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
