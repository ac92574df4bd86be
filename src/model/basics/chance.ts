/** Time and chance for all that the desk shows and stores, from one place, so that tests can set them. */
export const chance = {
  wallClock: (): number => Date.now(),
  monotonic: (): number => performance.now(),
  random: (): number => Math.random(),
}

let lastStamp = 0

/** Milliseconds for an id: always later than the one before, also within one millisecond. */
export function uniqueStamp(): number {
  lastStamp = Math.max(lastStamp + 1, chance.wallClock())
  return lastStamp
}

/** An id for something that is stored. Both consoles may make one in the same millisecond. */
export const newId = (kind: string): string => `${kind}_${uniqueStamp()}_${Math.floor(chance.random() * 99_999)}`
