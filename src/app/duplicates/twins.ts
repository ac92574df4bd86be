import { plainLetters } from '#model/basics/finder'
import type { Plain } from '#model/basics/plain-data'

export interface Twin {
  id: string
  name: string
  record: object
}

const nameKey = (name: string) => plainLetters(name.trim()).replace(/\s+/g, ' ')

/** Records of one name, but for capitals, accents and blanks, in the order of the library. */
export function findTwins(entries: readonly Twin[]): Twin[][] {
  const groups = new Map<string, Twin[]>()
  for (const entry of entries) {
    const key = nameKey(entry.name)
    const group = groups.get(key)
    if (group) group.push(entry)
    else if (key) groups.set(key, [entry])
  }
  return [...groups.values()].filter((group) => group.length > 1)
}

/** How a record is called and filed, and when, says nothing of what is in it. Copies get ids of their own, their parts, too. */
const outside = new Set(['id', 'name', 'title', 'folder', 'favorite', 'createdAt', 'updatedAt', 'thumbDataUrl'])

function contentOf({ record }: Twin): string {
  return JSON.stringify(record, (name, value) => {
    if (outside.has(name) || value === '') return undefined
    const isPlain = typeof value === 'object' && value !== null && !Array.isArray(value)
    // The same fields, in whatever order they were written.
    return isPlain ? Object.fromEntries(Object.entries(value as Plain).sort(([a], [b]) => (a < b ? -1 : 1))) : value
  })
}

/** Those of which nothing that stays has the content. */
export function lostWith(removed: readonly Twin[], staying: readonly Twin[]): Twin[] {
  const kept = new Set(staying.map(contentOf))
  return removed.filter((twin) => !kept.has(contentOf(twin)))
}
