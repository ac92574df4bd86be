import { join } from 'node:path'
import { chance, clockAhead, setClockAhead } from '#model/basics/chance'
import { readJsonSafe, writeJsonSafe } from './host-files'

/** Milliseconds. On some systems the browser's clock stands still while the computer sleeps, and the host's goes on. */
const SLEPT = 1000

const fileIn = (dataFolder: string) => join(dataFolder, 'clock.json')

/** Goes on with the clock of the start before, and answers what each window is told of it. */
export function openClock(dataFolder: string) {
  setClockAhead(Number(readJsonSafe<unknown>(fileIn(dataFolder), 0)) || 0)
  const openedAt = chance.monotonic()
  return () => ({ ahead: clockAhead(), openedAt })
}

/** The console's clock decides: all that is on air counts by it. */
export function keepClock(dataFolder: string, ahead: number): void {
  if (Math.abs(ahead - clockAhead()) > SLEPT) setClockAhead(ahead)
  writeJsonSafe(fileIn(dataFolder), ahead)
}
