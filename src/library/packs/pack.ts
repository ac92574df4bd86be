import { chance, uniqueStamp } from '#model/basics/chance'

/** Records as a file that other desks read, named after what it holds and the day. */
export function packFile(name: string, ending: string, type: string, content: object): File {
  const exportedAt = new Date(chance.wallClock()).toISOString()
  const text = JSON.stringify({ type, exportedAt, ...content }, null, 2)
  return new File([text], `${name}_${exportedAt.slice(0, 10)}.${ending}.json`, { type: 'application/json' })
}

/** Records from elsewhere, each with an id that none of the others has. */
export function withFreeIds<R extends { id: string }>(added: readonly R[], present: readonly R[], kind: string): R[] {
  const taken = new Set(present.map(({ id }) => id))
  return added.map((record) => {
    const isFree = record.id !== '' && !taken.has(record.id)
    const id = isFree ? record.id : `${kind}_${uniqueStamp()}_${Math.floor(chance.random() * 9999)}`
    taken.add(id)
    return { ...record, id }
  })
}
