/** What the host tells each window of the clock that all of them share. */
export interface DeskClock {
  /** When this window began, on that clock. */
  startedAt: number
  /** When the desk was opened, on the same clock. */
  openedAt: number
}

declare global {
  interface Window {
    deskClock?: DeskClock
  }
}

/** Without a host, windows agree as long as nobody sets the time of day between their starts. */
let startedAt = globalThis.window?.deskClock?.startedAt ?? performance.timeOrigin

/** A moment that counts from the start of this window, such as that of a frame, on the clock that all windows share. */
export const sharedTime = (moment: number): number => startedAt + moment

/** Time and chance for all that the desk shows and stores, from one place, so that tests can set them. */
export const chance = {
  /** The time of day, which may be set at any moment: for dates, and clocks that people read. */
  wallClock: (): number => Date.now(),
  /** For all that lasts: nobody can set it, and all windows share it. Stored times stay true at the next start. */
  monotonic: (): number => sharedTime(performance.now()),
  random: (): number => Math.random(),
}

/** Milliseconds by which the shared clock is ahead of the time of day. */
export const clockAhead = (): number => chance.monotonic() - chance.wallClock()

/** For the host, which goes on with the clock of the start before. */
export function setClockAhead(ahead: number): void {
  startedAt = Date.now() + ahead - performance.now()
}

let lastStamp = 0

/** Milliseconds for an id: always later than the one before, also within one millisecond. */
export function uniqueStamp(): number {
  lastStamp = Math.max(lastStamp + 1, chance.wallClock())
  return lastStamp
}

/** An id for something that is stored. Both consoles may make one in the same millisecond. */
export const newId = (kind: string): string => `${kind}_${uniqueStamp()}_${Math.floor(chance.random() * 99_999)}`
