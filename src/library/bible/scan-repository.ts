/*
 * Adds entries for the XML files at the top level of a repository to a given catalogue. Language,
 * label and code are worked out from the file name; no file is opened for it. Each entry is made
 * against those before it, including ones just added, so that its code is free.
 */
import { isRecord, records } from '#model/basics/plain-data'
import { state } from '#state/state'
import { zolvaSafeFetchJson } from '../safe-fetch'
import { type BibleCatalogEntry, bibleRepository } from './catalogue'
import { cleanVersionCode } from './version-code'
import { detectBibleVersionFromFilenameOrXml } from './version-of-file'

const languages = { spanish: 'Español', portuguese: 'Português', english: 'English' }

const languageOf = (file: string): string =>
  Object.entries(languages).find(([start]) => file.toLowerCase().startsWith(start))?.[1] ?? 'Otro'

/** No two files have one code: the second download would replace the first. */
function freeCode(code: string, entries: readonly BibleCatalogEntry[]): string {
  const isFree = (wanted: string) => entries.every((entry) => entry.code !== wanted)
  let number = 2
  if (isFree(code)) return code
  // With "TLA" and "TLA-2" taken, the answer is "TLA-3".
  while (!isFree(`${code}-${number}`)) number++
  return `${code}-${number}`
}

function entryOf(file: string, others: readonly BibleCatalogEntry[]): BibleCatalogEntry {
  const base = file.replace(/(?:Bible)?\.xml$/i, '')
  const told = detectBibleVersionFromFilenameOrXml(file)
  // With NTV in use, "SpanishNTVBible.xml" gets "SPANISHN", from the first eight letters of its
  // base.
  const code = told && told !== state.activeBibleVersion ? told : cleanVersionCode(base.slice(0, 8))
  return {
    code: freeCode(code, others),
    lang: languageOf(file),
    label: base.replace(/([a-z])([A-Z])/g, '$1 $2'),
    file,
  }
}

const isSpanish = ({ lang }: BibleCatalogEntry) => lang === 'Español'

/** The catalogue with every further file of the repository, Spanish ones first. Fails when that can't be listed. */
export async function scanBibleRepository(known: readonly BibleCatalogEntry[]): Promise<BibleCatalogEntry[]> {
  const answer = await zolvaSafeFetchJson(bibleRepository.list)
  // The sort below works in place, so it needs a copy to leave the caller's list as it was.
  const entries = [...known]
  for (const { type, path } of records<{ type?: unknown; path?: unknown }>(isRecord(answer) && answer.tree)) {
    // A path with a slash doesn't match, which leaves out files in folders.
    const isBible = type === 'blob' && typeof path === 'string' && /^[^/]+\.xml$/i.test(path)
    if (isBible && entries.every(({ file }) => file !== path)) entries.push(entryOf(path, entries))
  }
  return entries.sort((a, b) => Number(isSpanish(b)) - Number(isSpanish(a)) || a.label.localeCompare(b.label))
}
