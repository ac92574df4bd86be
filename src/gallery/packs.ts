/*
 * Loads the pack catalogue and single packs over HTTP. Packs are kept as promises by entry id, so
 * callers that overlap share one request.
 */
import { readPack, type StylePack } from '#model/packs/pack'
import { type PackCatalogEntry, packAddress, readPackCatalogue, relayQuestions } from '#model/packs/pack-catalogue'

async function fetchJson(address: string): Promise<unknown> {
  const reply = await fetch(address)
  if (!reply.ok) throw new Error(`HTTP ${reply.status}`)
  return reply.json()
}

export const fetchCatalogue = async (): Promise<PackCatalogEntry[]> =>
  readPackCatalogue(await fetchJson(relayQuestions.catalogue(Date.now())))

async function fetchPack(entry: PackCatalogEntry): Promise<StylePack> {
  // A relay that fails, or answers without a pack, leads to the pack's own address; a failure
  // there goes on to the caller.
  const answer = (await fetchJson(relayQuestions.pack(entry.filename, Date.now())).catch(() => undefined)) as
    | { pack?: unknown }
    | undefined
  return readPack(answer?.pack ?? (await fetchJson(packAddress(entry, '.'))))
}

const fetched = new Map<string, Promise<StylePack>>()

/** The pack of an entry, for as long as the page is open. One that failed is asked for again. */
export function getPackFullJson(entry: PackCatalogEntry): Promise<StylePack> {
  const pack = fetched.get(entry.id) ?? fetchPack(entry)
  fetched.set(entry.id, pack)
  // The caller gets the promise itself, so it still sees the failure.
  pack.catch(() => fetched.delete(entry.id))
  return pack
}
