import { join } from 'node:path'
import { isRecord } from '#model/basics/plain-data'
import { CLIENT_ID_SUFFIX, CLIENT_SECRET_PREFIX, isValidGoogleClientId } from '#model/desk/google-drive'
import { readJsonSafe, writeJsonSafe } from '../host-files'

const fieldsOf = (file: string): Record<string, unknown> => {
  const content = readJsonSafe<unknown>(file, {})
  return isRecord(content) ? content : {}
}

/** Lies beside the program, so that whoever builds the installer can set it. */
export const getBundledOauthConfig = () => fieldsOf(join(import.meta.dirname, 'oauth-config.json'))

/** Under which registration the desk signs in at Google: what was saved here, else what the program came with. */
export function keepClientId(dataFolder: string, bundled: Record<string, unknown>) {
  const file = join(dataFolder, 'zolva_oauth_client.json')
  const write = (googleDesktopClientId: string) => writeJsonSafe(file, { googleDesktopClientId })

  function getOauthClientIdFromConfig(): string {
    const saved = fieldsOf(file).googleDesktopClientId
    if (isValidGoogleClientId(saved)) return saved.trim()
    // It may be a secret that was pasted by mistake.
    if (saved) write('')
    const own = bundled.googleDesktopClientId
    return isValidGoogleClientId(own) ? own.trim() : ''
  }

  return {
    getOauthClientIdFromConfig,
    clientIdFor: (wanted: unknown) => (isValidGoogleClientId(wanted) ? wanted.trim() : getOauthClientIdFromConfig()),
    save(value: unknown) {
      const id = String(value ?? '').trim()
      if (id && !isValidGoogleClientId(id)) {
        const error = `Ese valor no es un Client ID (no pegues el Client Secret, que empieza con ${CLIENT_SECRET_PREFIX}: un Client ID termina en ${CLIENT_ID_SUFFIX}).`
        return { ok: false, error } as const
      }
      return write(id) ? ({ ok: true } as const) : ({ ok: false, error: 'No se pudo guardar en el disco.' } as const)
    },
  }
}
