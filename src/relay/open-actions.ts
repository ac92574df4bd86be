import { googleToken } from './google-token'
import { getPack, listPacks } from './packs'
import type { RelaySettings } from './settings'
import { newestVersion } from './update-check'

export interface RelayQuestion {
  query: URLSearchParams
  /** What the body holds as JSON. */
  body: unknown
  settings: RelaySettings
}

/** What the relay answers without a room's key, by the words of the address. */
export const openActions: Readonly<Record<string, (question: RelayQuestion) => unknown>> = {
  google_oauth_token: googleToken,
  packs_list: ({ settings }) => listPacks(settings.packsFolder),
  pack_get: ({ settings, query }) => getPack(settings.packsFolder, query.get('file') ?? ''),
  app_update_check: ({ settings }) => newestVersion(settings.dataFolder),
}
