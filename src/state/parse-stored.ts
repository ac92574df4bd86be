import { type Bounds, withinBounds } from '#model/basics/bounds'

/** A damaged record may hold a text or a depth that no window can work with or send to another. */
const bounds: Bounds = { text: (text) => (text.startsWith('data:') ? text : text.slice(0, 200_000)) }

/** The list or record of a stored text, or nothing when it can't be read. */
export function parseStored(text?: string): unknown {
  try {
    return withinBounds(JSON.parse(text ?? 'null'), bounds)
  } catch {
    return undefined
  }
}
