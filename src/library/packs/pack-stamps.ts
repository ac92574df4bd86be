import { chance } from '#model/basics/chance'
import type { PackCatalogEntry } from '#model/packs/pack-catalogue'
import { raise } from '#state/hub'
import { store } from '#state/store'
import { readRecord } from '#state/stored-values'

/** When each pack was seen or installed, in milliseconds since 1970. */
const SEEN = 'zolvavj_seen_packs_map_v75'
const INSTALLED = 'zolvavj_installed_packs_v62'

/** A pack that is newer by no more than this is the one that is here. */
const MARGIN = 5000

type Stamps = ReadonlyMap<string, number>

const readStamps = (key: string): Stamps =>
  new Map(Object.entries(readRecord(store, key) ?? {}).filter(([, stamp]) => Number.isFinite(stamp)))

function stamp(key: string, stamps: readonly (readonly [pack: string, time: number])[]): void {
  const named = stamps.filter(([pack]) => pack)
  if (named.length === 0) return
  store.write({ [key]: JSON.stringify(Object.fromEntries([...readStamps(key), ...named])) })
  raise('packs')
}

export const getInstalledPacksMap = (): Stamps => readStamps(INSTALLED)

export const markPackAsInstalled = (pack: string, updatedAt = 0): void =>
  stamp(INSTALLED, [[pack, updatedAt || chance.wallClock()]])

export const markAllOnlinePacksSeenNow = (entries: readonly PackCatalogEntry[]): void =>
  stamp(
    SEEN,
    entries.map(({ id, updatedAt }) => [id, Math.max(chance.wallClock(), updatedAt)]),
  )

/** Those that were neither seen nor installed as they are now. */
export function newPacksIn(entries: readonly PackCatalogEntry[]): PackCatalogEntry[] {
  const [seen, installed] = [readStamps(SEEN), getInstalledPacksMap()]
  return entries.filter(({ id, updatedAt }) => {
    const known = Math.max(seen.get(id) ?? 0, installed.get(id) ?? 0)
    return known === 0 || updatedAt > known + MARGIN
  })
}

export function statusOfPack({ id, updatedAt }: PackCatalogEntry): 'new' | 'installed' | 'updated' {
  const installed = getInstalledPacksMap().get(id)
  if (!installed) return 'new'
  return updatedAt > installed + MARGIN ? 'updated' : 'installed'
}
