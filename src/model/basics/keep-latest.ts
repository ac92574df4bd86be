/** Adds to a memory that forgets what was not used for longest. */
export function keepLatest<V>(memory: Map<string, V>, key: string, value: V, most = 240): void {
  memory.delete(key)
  memory.set(key, value)
  const [oldest] = memory.keys()
  if (memory.size > most && oldest !== undefined) memory.delete(oldest)
}
