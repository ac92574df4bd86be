/** A secret of this user, where the system keeps such things. */
export interface Vault {
  read: () => Promise<string | undefined>
  /** Tells whether it is there at the next start, too. */
  write: (secret: string) => Promise<boolean>
  /** Tells whether it is gone. */
  clear: () => Promise<boolean>
}

const SERVICE = 'Zolva VJ Studio'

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
        return (await (await entry()).getPassword()) ?? undefined
      } catch {
        return undefined
      }
    },
    write: async (secret) => {
      try {
        await (await entry()).setPassword(secret)
        return true
      } catch {
        return false
      }
    },
    clear: async () => {
      try {
        await (await entry()).deleteCredential()
        return true
      } catch {
        return false
      }
    },
  }
}
