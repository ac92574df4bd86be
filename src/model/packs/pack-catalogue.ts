import { asText, isRecord, type Plain, records } from '#model/basics/plain-data'
import { amount, coloursIn } from '#model/basics/sound'

export const PACK_ENDING = '.zolvapack.json'

/** How many records of each kind a pack holds. */
export interface PackCounts {
  presets: number
  overlays: number
  textThemes: number
  streamThemes: number
  hasStreamStyle: boolean
}

/** What a relay tells of a pack that it offers. */
export interface PackCatalogEntry {
  /** By which it is remembered here what was seen and installed. */
  id: string
  filename: string
  /** Empty, or an address that a link may lead to. */
  url: string
  title: string
  description: string
  category: string
  counts: PackCounts
  palette?: string[]
  /** Milliseconds since 1970; 0 when the relay doesn't know. */
  updatedAt: number
}

export type PackFilter = 'all' | 'presets' | 'styles' | 'stream'

export const packFilters: readonly (readonly [filter: PackFilter, label: string])[] = [
  ['all', '✦ Todos'],
  ['presets', '🌌 Packs de Fondos'],
  ['styles', '🔤 Estilos de Texto'],
  ['stream', '📡 Zócalos Stream'],
]

const accepts: Record<PackFilter, (counts: PackCounts) => boolean> = {
  all: () => true,
  presets: ({ presets, overlays }) => presets > 0 || overlays > 0,
  styles: ({ textThemes }) => textThemes > 0,
  stream: ({ streamThemes, hasStreamStyle }) => streamThemes > 0 || hasStreamStyle,
}

export const packsOfKind = (entries: readonly PackCatalogEntry[], filter: PackFilter): PackCatalogEntry[] =>
  entries.filter(({ counts }) => accepts[filter](counts))

/** A catalogue comes from outside: a link leads to the web, or beside the page. */
const webAddress = (url: string): string => (/^(https?:|[^:/?#]*([/?#]|$))/i.test(url) ? url : '')

const number = amount(0)

function readEntry(entry: Plain): PackCatalogEntry {
  const counts = isRecord(entry.counts) ? entry.counts : {}
  const url = webAddress(asText(entry.url))
  const palette = coloursIn(entry.palette)
  const text = (field: string) => asText(entry[field]).slice(0, 1000)
  const filename = text('filename') || (url.split('/').at(-1) ?? '')
  return {
    id: text('id') || filename,
    filename,
    url,
    title: text('title'),
    description: text('description'),
    category: text('category') || 'Pack',
    counts: {
      presets: number(counts.presets) ?? 0,
      overlays: number(counts.overlays) ?? 0,
      textThemes: number(counts.textThemes) ?? 0,
      streamThemes: number(counts.streamThemes) ?? 0,
      hasStreamStyle: Boolean(counts.hasStreamStyle),
    },
    palette: palette && palette.length > 1 ? palette : undefined,
    updatedAt: number(entry.updatedAt) ?? 0,
  }
}

/** The packs in a relay's answer. What names neither itself nor a file can't be asked for. */
export function readPackCatalogue(answer: unknown): PackCatalogEntry[] {
  const entries = records<Plain>(isRecord(answer) ? answer.packs : undefined).map(readEntry)
  const byId = new Map(entries.map((entry) => [entry.id, entry]))
  byId.delete('')
  return [...byId.values()]
}

/** Where a pack's own file lies, for a page or desk that has the relay at this address. */
export const packAddress = ({ url }: PackCatalogEntry, base: string): string =>
  /^https?:/i.test(url) ? url : `${base}/${url}`

/** The two questions that every relay answers. */
export const relayQuestions = {
  catalogue: (now: number) => `api.php?action=packs_list&_t=${now}`,
  pack: (filename: string, now: number) => `api.php?action=pack_get&file=${encodeURIComponent(filename)}&_t=${now}`,
}
