import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { type DriveCopy, isSameCopy, type KnownCopy } from '#model/desk/google-drive'
import { readJsonSafe, writeJsonSafe } from '../host-files'

/** Milliseconds for which the host outlives its windows to send what they left. */
export const LONGEST_FAREWELL = 10_000

interface LastSent {
  /** What a closed console has left is still on its way, perhaps from a host that ends. */
  busyUntil?: number
  copy?: KnownCopy
  /** The copy whose place it took. */
  over?: DriveCopy
}

/** The last copy that this computer sent, for consoles that closed before they heard of it. */
export function keepLastSent(dataFolder: string) {
  const file = join(dataFolder, 'zolva_drive_sent.json')
  const read = () => readJsonSafe<LastSent>(file, {})

  /** What this computer itself has put in the place of a copy. */
  function follower(known?: DriveCopy): KnownCopy | undefined {
    const { copy, over } = read()
    return known && over && isSameCopy(known, over) ? copy : undefined
  }

  return {
    follower,
    note: (copy: KnownCopy, over?: DriveCopy) => writeJsonSafe(file, { ...read(), copy, over }),
    setBusy: (isBusy: boolean) =>
      writeJsonSafe(file, { ...read(), busyUntil: isBusy ? Date.now() + LONGEST_FAREWELL : 0 }),
    async settled(): Promise<void> {
      const longest = Date.now() + LONGEST_FAREWELL
      while (Math.min(read().busyUntil ?? 0, longest) > Date.now()) await wait(200)
    },
  }
}
