import { chance } from '#model/basics/chance'
import { relay } from '#model/control/control-records'
import type { StylePack } from '#model/packs/pack'
import { type PackCatalogEntry, packAddress, readPackCatalogue, relayQuestions } from '#model/packs/pack-catalogue'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { zolvaSafeFetchJson, zolvaSafeFetchText } from '../safe-fetch'
import { newPacksIn } from './pack-stamps'
import { readStylePack } from './read-pack'

/** Where the church's relay offers packs. */
export const packServer = (): string => (state.remoteBridgeConfig.cloudBaseUrl || relay.baseUrl).replace(/\/$/, '')

/** The page on the web where anybody makes backgrounds and styles. */
export const onlineCreator = (): string => `${packServer()}/creador.html?tab=fondos`

let catalogue: readonly PackCatalogEntry[] = []

/** As the relay told it last. */
export const packCatalogue = (): readonly PackCatalogEntry[] => catalogue

export async function fetchPackCatalogue(): Promise<readonly PackCatalogEntry[]> {
  const answer = await zolvaSafeFetchJson(`${packServer()}/${relayQuestions.catalogue(chance.wallClock())}`)
  catalogue = readPackCatalogue(answer)
  asked.clear()
  raise('packs')
  return catalogue
}

/** How many of them the operator has neither seen nor installed. */
export const newOnlinePacks = (): number => newPacksIn(catalogue).length

/** The same for buttons that lead there; empty when there is none. */
export function newPacksText(): string {
  const count = newOnlinePacks()
  return count === 0 ? '' : `${count} ${count === 1 ? 'NUEVO' : 'NUEVOS'}`
}

const fetched = new Map<string, StylePack>()

async function fetchPack(entry: PackCatalogEntry): Promise<StylePack> {
  const now = chance.wallClock()
  try {
    return await readStylePack(await zolvaSafeFetchText(`${packServer()}/${relayQuestions.pack(entry.filename, now)}`))
  } catch (error) {
    // Where the relay only lists its packs, their files may lie open.
    if (!entry.url) throw error
    return readStylePack(await zolvaSafeFetchText(`${packAddress(entry, packServer())}?_t=${now}`))
  }
}

/** A pack that was published anew is another one. */
const nameOf = ({ filename, id, updatedAt }: PackCatalogEntry) => `${packServer()}::${filename || id}::${updatedAt}`

/** The pack of an entry. One that has come stays until the page is loaded again. */
export async function fetchSingleOnlinePackJson(entry: PackCatalogEntry): Promise<StylePack> {
  const name = nameOf(entry)
  const pack = fetched.get(name) ?? (await fetchPack(entry))
  fetched.set(name, pack)
  return pack
}

const asked = new Set<string>()

/** The same for a picture: nothing until the pack has come, which is told, and for good when it can't be had. */
export function packForPicture(entry: PackCatalogEntry): StylePack | undefined {
  const name = nameOf(entry)
  if (!fetched.has(name) && !asked.has(name)) {
    asked.add(name)
    fetchSingleOnlinePackJson(entry).then(
      () => raise('packs'),
      (error) => console.warn(`The pack "${entry.title}" did not come:`, error),
    )
  }
  return fetched.get(name)
}
