/**
 * The one source of wall-clock time, monotonic time and chance.
 * Tests replace the members; nothing else reads the clock or draws a random number.
 */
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
