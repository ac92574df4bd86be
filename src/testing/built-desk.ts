/*
 * Starts the host on the pages that buildPages provides, so it needs that setup to have run. The
 * given settings are spread last and replace the defaults, the pages folder included.
 */
import { inject } from 'vitest'
import { startHost } from '#host/start-host'

type Settings = Parameters<typeof startHost>[0]

export type OpenDesk = NonNullable<Awaited<ReturnType<typeof startHost>>>

/** The built desk, with nobody at its screen. */
export async function openBuiltDesk(settings: Partial<Settings> & Pick<Settings, 'dataFolder'>): Promise<OpenDesk> {
  const host = await startHost({
    pagesFolder: inject('pagesFolder'),
    isHeadless: true,
    chooseFolder: async () => undefined,
    openOutside: async () => {},
    ...settings,
  })
  if (!host) throw new Error('Another desk runs on this data')
  return host
}
