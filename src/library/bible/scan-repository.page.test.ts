/*
 * Checks how the repository's listing becomes catalogue entries. The desktop bridge is replaced by
 * one that answers with whatever `listing` holds at the time of the call, so a test sets it before
 * it scans. The version in use is set before each test because the codes depend on it.
 */
import { beforeEach, expect, test } from 'vitest'
import type { MorvaneDesktop } from '#model/desk/bridge'
import { state } from '#state/state'
import { type BibleCatalogEntry, PUBLIC_DOMAIN_BIBLES } from './catalogue'
import { scanBibleRepository } from './scan-repository'

let listing: unknown
window.morvaneDesktop = {
  fetchUrl: async () => ({ ok: true, status: 200, body: JSON.stringify(listing) }),
} as unknown as MorvaneDesktop

const files = (...paths: string[]) => ({ tree: paths.map((path) => ({ type: 'blob', path })) })
const scan = (known: readonly BibleCatalogEntry[] = []) => scanBibleRepository(known)

beforeEach(() => {
  state.activeBibleVersion = 'NTV'
})

test.each<[file: string, entry: Partial<BibleCatalogEntry>]>([
  ['SpanishDHHBible.xml', { code: 'DHH', lang: 'Español', label: 'Spanish DHH' }],
  ['spanishLuz1960.XML', { code: 'RVR60', lang: 'Español', label: 'spanish Luz1960' }],
  ['GermanBible.xml', { code: 'GERMAN', lang: 'Otro', label: 'German' }],
  ['PortugueseNAABible.xml', { code: 'NAA', lang: 'Português' }],
  // The version in use tells nothing: it is also what a file without a version gets.
  ['SpanishNTVBible.xml', { code: 'SPANISHN' }],
  ['<b>Bible.xml', { code: 'B', label: '<b>' }],
])('%s is listed as %j', async (file, entry) => {
  listing = files(file)
  expect(await scan()).toMatchObject([{ file, ...entry }])
})

test('a scan adds what is new, Spanish files first, and no code twice', async () => {
  const known = PUBLIC_DOMAIN_BIBLES
  listing = files('SpanishTLA2Bible.xml', 'ArabicBible.xml', 'SpanishBible.xml', 'old/SpanishBible.xml', 'README.md')
  const scanned = await scan(known)
  // The path with a folder and the README are left out, and one of the three other files is known
  // already.
  expect(scanned).toHaveLength(known.length + 2)
  expect(scanned[0]?.lang).toBe('Español')
  // The name contains "TLA", whose code is taken, so it gets the first free number.
  expect(scanned.find(({ file }) => file === 'SpanishTLA2Bible.xml')?.code).toBe('TLA-2')
  expect(scanned.findIndex(({ lang }) => lang !== 'Español')).toBe(9)
  // Files are known by their path, so the same listing adds nothing more.
  expect(await scan(scanned)).toEqual(scanned)
  // An answer without a tree counts as no files, and the known entries stay.
  listing = {}
  expect(await scan(known)).toHaveLength(known.length)
})
