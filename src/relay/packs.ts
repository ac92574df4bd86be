/*
 * Lists the style packs in a folder for the gallery and hands out single ones whole. Both ways
 * start from the same sorted listing of names with the right ending. The list goes through a cache
 * in memory that the file's time renews, while a single pack is read from disk at each request.
 */
import { readdir, readFile, stat } from 'node:fs/promises'
import { join } from 'node:path'
import { parseJson } from '#host/read-body'
import { isRecord, type Plain } from '#model/basics/plain-data'
import { PACK_ENDING } from '#model/packs/pack-catalogue'

const countOf = (section: unknown): number => (Array.isArray(section) ? section.length : 0)

/** What the gallery tells of a pack before anybody loads it. */
function entryOf(filename: string, pack: Plain, changedAt: number) {
  return {
    id: pack.id || filename.slice(0, -PACK_ENDING.length),
    filename,
    url: `packs/${encodeURIComponent(filename)}`,
    title: pack.title,
    description: pack.description,
    category: pack.category,
    counts: {
      presets: countOf(pack.presets),
      overlays: countOf(pack.overlays),
      textThemes: countOf(pack.textThemes ?? pack.styles),
      streamThemes: countOf(pack.streamTextThemes ?? pack.streamPresets),
      hasStreamStyle: isRecord(pack.streamStyle),
    },
    palette: pack.palette,
    // A copied file has a new time, but brings nothing new.
    updatedAt: Date.parse(String(pack.exportedAt)) || changedAt,
  }
}

/**
 * By full path. A file that parsed to something other than a record is kept without an entry, so
 * it is not read again either.
 */
const known = new Map<string, { changedAt: number; entry?: ReturnType<typeof entryOf> }>()

/** Each file is read once, until it changes. */
async function readEntry(folder: string, filename: string) {
  const file = join(folder, filename)
  const changedAt = Math.trunc((await stat(file)).mtimeMs)
  const before = known.get(file)
  // Any other time counts as a change, an older one too, as when an earlier copy is put back.
  if (before?.changedAt === changedAt) return before.entry
  const pack = parseJson(await readFile(file, 'utf8'))
  const entry = isRecord(pack) ? entryOf(filename, pack, changedAt) : undefined
  known.set(file, { changedAt, entry })
  return entry
}

/**
 * A folder that is missing or cannot be read gives an empty list, not an error.
 */
const packsIn = async (folder: string): Promise<string[]> =>
  (await readdir(folder).catch(() => [])).filter((name) => name.endsWith(PACK_ENDING)).sort()

export async function listPacks(folder: string) {
  // A file that fails drops out alone; without the inner catch it would take the whole list with
  // it.
  const entries = await Promise.all(
    (await packsIn(folder)).map((name) => readEntry(folder, name).catch(() => undefined)),
  )
  return { ok: true, packs: entries.filter(Boolean) }
}

/** Only what the folder lists is a pack, whatever path the name spells. */
export async function getPack(folder: string, filename: string) {
  // The listing holds bare names, so one with a folder in it, such as "../x", matches none and is
  // never joined to the path.
  const isListed = (await packsIn(folder)).includes(filename)
  const pack = isListed && parseJson(await readFile(join(folder, filename), 'utf8'))
  return isRecord(pack) ? { ok: true, pack } : { ok: false, error: 'Ese paquete no está' }
}
