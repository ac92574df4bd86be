import { setTimeout as wait } from 'node:timers/promises'

/** A secret of this user, where the system keeps such things. */
export interface Vault {
  read: () => Promise<string | undefined>
  /** Tells whether it is there at the next start, too. */
  write: (secret: string) => Promise<boolean>
  /** Tells whether it is gone. */
  clear: () => Promise<boolean>
}

const SERVICE = 'Zolva VJ Studio'
/** Milliseconds. A locked storage asks for its password, maybe behind the desk's own windows, where nobody answers. */
const PATIENCE = 30_000

const inTime = <Answer>(answer: Promise<Answer>): Promise<Answer> =>
  Promise.race([
    answer,
    wait(PATIENCE, undefined, { ref: false }).then(() => {
      throw new Error('The protected storage does not answer')
    }),
  ])

/** Of the system's protected storage. Where there is none, nothing is kept. */
export function openVault(name: string): Vault {
  async function entry() {
    const { AsyncEntry } = await import('@napi-rs/keyring')
    // Without this choice Linux may take a store that forgets when the machine is turned off.
    return new AsyncEntry(SERVICE, name, { linux: { store: 'secret-service' } })
  }

  return {
    read: async () => {
      try {
        return (await inTime((await entry()).getPassword())) ?? undefined
      } catch {
        return undefined
      }
    },
    write: async (secret) => {
      try {
        await inTime((await entry()).setPassword(secret))
        return true
      } catch {
        return false
      }
    },
    clear: async () => {
      try {
        await inTime((await entry()).deleteCredential())
        return true
      } catch {
        return false
      }
    },
  }
}
