/*
 * Drives the Bible's storage from start to removal in a real page, against a fake host on window
 * and the page's own IndexedDB. Starts, imports, downloads and messages from the other console
 * change the table, and the tests compare its homes: the state, the host's copy and the database.
 * The hook before each test resets these, but files that a host refused stay in a variable of
 * keep-bible.ts. A test that leaves some must therefore get them kept before it ends, or they join
 * the next test's import.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { goLiveWithBibleVerse, previewBibleVerse } from '#live/worship/verses'
import { offerWorshipActions } from '#live/worship/worship-actions'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { DEFAULT_BIBLE_VERSES, DEFAULT_BIBLE_VERSIONS } from '#model/bible/sample-bible'
import type { MorvaneDesktop } from '#model/desk/bridge'
import { pressedHere } from '#state/press'
import { save } from '#state/save'
import { state } from '#state/state'
import { store } from '#state/store'
import { bibleDatabase } from './bible-database'
import { bibleRepository, PUBLIC_DOMAIN_BIBLES } from './catalogue'
import { downloadBibleLink, downloadBibles, importBibleFiles } from './install'
import { lacksBible, loadMassiveBibleFromIndexedDB } from './keep-bible'
import { removeBibleVersion } from './remove-version'

const mayReplace = vi.fn(async () => true)

const verse = (book: string, texts: object): BibleVerseRow => ({ book, ch: 1, v: 1, ...texts })
const file = (name: string, ...entries: object[]) => new File([JSON.stringify(entries)], name)

/** A host that keeps this file, until it refuses. */
function startHost(kept: string | null) {
  // The methods read this object anew at each call, so a test can change kept, refuses or web
  // between two imports.
  const host = {
    kept,
    refuses: false,
    loadBibleDisk: async () => (host.kept === null ? null : new Blob([host.kept])),
    saveBibleDisk: vi.fn(async (given: Blob) => {
      if (!host.refuses) host.kept = await given.text()
      return { ok: !host.refuses }
    }),
    keepOnAir: async () => {},
    web: {} as Record<string, string>,
    // An address that is not in web is not ok, yet has status 200: a 404 in a result can't come
    // from here.
    fetchUrl: async ({ url }: { url: string }) => ({ ok: url in host.web, status: 200, body: host.web[url] ?? '' }),
  }
  window.morvaneDesktop = host as unknown as MorvaneDesktop
  return host
}

const bible = (...verses: BibleVerseRow[]) => JSON.stringify({ versions: ['RVR09'], verses })
const inDatabase = () => bibleDatabase.read()
const onDisk = (host: { kept: string | null }) => JSON.parse(host.kept ?? 'null')

beforeEach(async () => {
  vi.restoreAllMocks()
  // Calls counted in an earlier test would break the check that nobody was asked.
  mayReplace.mockClear()
  // Without a bridge the start finds no host's copy and relies on the database, so a test that
  // needs a host starts one itself.
  delete window.morvaneDesktop
  const deletion = indexedDB.deleteDatabase('ZOLVA_VJ_BIBLE_DB_V45')
  // The deletion succeeds only once open connections to the database are closed. Going on before
  // that could let a test find the verses of the one before.
  await new Promise((resolve) => {
    deletion.onsuccess = resolve
  })
  Object.assign(state, {
    bibleDb: DEFAULT_BIBLE_VERSES,
    BIBLE_VERSIONS_LIST: DEFAULT_BIBLE_VERSIONS,
    activeBibleVersion: 'NTV',
  })
  offerWorshipActions()
})

const rut = verse('Rut', { TLA: 'a' })
const job = verse('Job', { DHH: 'b' })

// A host's copy with verses wins over the database. One that is empty, cut short or null gives way
// to it, as does a missing host, which undefined stands for. With nothing stored anywhere, the
// sample stays.
test.each<[host: string | null | undefined, database: BibleVerseRow[], found: readonly BibleVerseRow[]]>([
  [bible(rut), [job], [rut]],
  [bible(rut), [], [rut]],
  [bible(), [job], [job]],
  ['{"verses": [', [job], [job]],
  [null, [job], [job]],
  [undefined, [job], [job]],
  [null, [], DEFAULT_BIBLE_VERSES],
])(
  'of the host’s copy %s and the database’s %j the start takes %j, and each home has it then',
  async (kept, own, found) => {
    const host = kept === undefined ? undefined : startHost(kept)
    if (own.length > 0) await bibleDatabase.write(own)
    await loadMassiveBibleFromIndexedDB()
    expect(state.bibleDb).toEqual(found)
    // Compares by identity: only the last row holds the sample's own array.
    const isStored = found !== DEFAULT_BIBLE_VERSES
    if (isStored) expect(state.BIBLE_VERSIONS_LIST).toContain(found[0] === rut ? 'TLA' : 'DHH')
    // The sample is never stored as if it were an installed Bible; verses from the host's copy do
    // reach an empty database.
    expect((await inDatabase()).length > 0).toBe(isStored)
    // This also covers the way back: where the host had no usable copy, it gets the verses of the
    // database.
    if (host && isStored) expect(onDisk(host).verses).toEqual(found)
    if (host && !isStored) expect(host.saveBibleDisk).not.toHaveBeenCalled()
  },
)

test('an import waits for a slow start and joins what that finds; an edit meanwhile writes no Bible', async () => {
  const host = startHost(bible(rut))
  // Only a placeholder: the promise below runs its function at once, so the real answer is in
  // place before it is handed on.
  let answer = () => {}
  const disk = new Promise<Blob>((resolve) => (answer = () => resolve(new Blob([bible(rut)]))))
  // Whoever still waited for it would hold up all tests that follow.
  onTestFinished(answer)
  host.loadBibleDisk = vi.fn(() => disk)
  expect(lacksBible()).toBe(true)
  // Not awaited, since the disk has yet to answer. The flag behind lacksBible is set before the
  // first wait, so the next line sees it already.
  loadMassiveBibleFromIndexedDB()
  expect(lacksBible()).toBe(false)
  // The lock is granted later, not within the call. Once the disk is being read, the start holds
  // it, and the import below has to queue.
  await vi.waitUntil(() => vi.mocked(host.loadBibleDisk).mock.calls.length === 1)
  const installed = importBibleFiles([file('NBV.json', { book: 'Rut', text: 'n' })], mayReplace)
  await save('worshipPlaylist')
  expect(host.saveBibleDisk).not.toHaveBeenCalled()
  answer()
  expect(await installed).toEqual({ verses: 1, versions: ['NBV'], failed: [], left: [], isKept: true })
  // Both texts end up in one row, as they share the place Rut 1:1: TLA "a" from the disk and NBV
  // "n" from the file.
  const joined = [{ ...rut, NBV: 'n' }]
  expect([state.bibleDb, onDisk(host).verses, await inDatabase()]).toEqual([joined, joined, joined])
  expect(state.activeBibleVersion).toBe('NBV')
  expect(onDisk(host).versions).toEqual(state.BIBLE_VERSIONS_LIST)
})

test('an import leaves what is on air and in preview', async () => {
  const passage = verse('Rut', { NTV: 'n' })
  goLiveWithBibleVerse(pressedHere(), passage)
  previewBibleVerse(passage)
  // Taken before the import, which makes NBV the active version but must leave both decks in the
  // one they were opened in.
  const { liveWorshipState: live, previewWorshipItem: prepared } = state
  await importBibleFiles([file('NBV.json', { book: 'Rut', text: 'new' })], mayReplace)
  expect([state.liveWorshipState, state.previewWorshipItem, state.activeBibleVersion]).toEqual([live, prepared, 'NBV'])
})

test('another text of a version that is there comes in once the operator says so', async () => {
  const install = (text: string) => importBibleFiles([file('Popular.json', { book: 'Rut', text })], mayReplace)
  expect(await install('a')).toMatchObject({ versions: ['POPULAR'], left: [] })
  // The same text again replaces nothing, so the operator is not asked.
  await install('a')
  expect(mayReplace).not.toHaveBeenCalled()
  // Holds for one question only; the import after the next one is allowed again.
  mayReplace.mockResolvedValueOnce(false)
  expect(await install('b')).toMatchObject({ verses: 0, left: ['POPULAR'], failed: [] })
  // The new verse stands last, because joining keeps the order of the table and appends places it
  // did not have.
  expect(state.bibleDb.at(-1)).toMatchObject({ POPULAR: 'a' })
  expect(await install('b')).toMatchObject({ verses: 1, left: [], isKept: true })
  expect(mayReplace).toHaveBeenLastCalledWith(['POPULAR'])
  expect(await inDatabase()).toEqual(state.bibleDb)
  expect(state.bibleDb.at(-1)).toMatchObject({ POPULAR: 'b' })
})

test('what the host refuses is not reported as kept, and goes along with the next import', async () => {
  const host = startHost(bible(rut))
  host.refuses = true
  // The verse is on show although the host refused it: the state takes the joined table before
  // anything is written.
  expect(await importBibleFiles([file('NBV.json', { book: 'Rut', text: 'n' })], mayReplace)).toMatchObject({
    isKept: false,
  })
  expect(state.bibleDb).toEqual([{ ...rut, NBV: 'n' }])
  host.refuses = false
  // The refused NBV file travels with this import, but the result counts only the files given now:
  // one verse, in DHH.
  expect(await importBibleFiles([file('DHH.json', { book: 'Job', text: 'b' })], mayReplace)).toEqual({
    verses: 1,
    versions: ['DHH'],
    failed: [],
    left: [],
    isKept: true,
  })
  expect(onDisk(host).verses).toEqual([{ ...rut, NBV: 'n' }, job])
})

test('a copy that the host fails to read is not written over', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const host = startHost(bible(rut))
  // A failed read counts as undefined, not as null for "no copy". Only null lets the database
  // alone count as kept, and undefined also bars writing to the host.
  host.loadBibleDisk = () => Promise.reject(new Error('Closed'))
  await bibleDatabase.write([job])
  await loadMassiveBibleFromIndexedDB()
  expect(await importBibleFiles([file('NBV.json', { book: 'Job', text: 'n' })], mayReplace)).toMatchObject({
    isKept: false,
  })
  expect(state.bibleDb).toEqual([{ ...job, NBV: 'n' }])
  expect(host.saveBibleDisk).not.toHaveBeenCalled()
  startHost(bible(rut))
  await loadMassiveBibleFromIndexedDB()
  // The start with a working host takes its copy, so DHH from the database is gone. NBV for Job is
  // there because the refused file went along.
  expect(state.bibleDb).toEqual([rut, verse('Job', { NBV: 'n' })])
})

test('broken and empty files are named, and the rest comes in; accents of older files survive', async () => {
  // Each sign becomes one byte, so ñ is the single byte F1. Followed by "o" that is not valid
  // UTF-8, and the reader has to try an older encoding.
  const latin = new File(
    [Uint8Array.from('[{"book":"Rut","text":"ni\xf1o"}]', (sign) => sign.charCodeAt(0))],
    'TLA.json',
  )
  const result = await importBibleFiles(
    [new File(['[{'], 'a.json'), file('b.json', { book: 'Rut' }), latin],
    mayReplace,
  )
  expect(result).toMatchObject({
    verses: 1,
    versions: ['TLA'],
    failed: [{ name: 'a.json', reason: expect.stringContaining('JSON') }, { name: 'b.json' }],
  })
  expect(state.bibleDb).toEqual([...DEFAULT_BIBLE_VERSES, { ...rut, TLA: 'niño' }])
  // A table of at most 450 verses is also written to the store: here the sample and the one new
  // verse.
  expect(store.list('zolvavj_bible_v40')).toHaveLength(21)
})

test('a batch installs what the repository has, under the codes of the catalogue', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  // Answers for whatever the host could not fetch; the 404 reported below comes from here.
  vi.stubGlobal('fetch', async () => new Response('', { status: 404 }))
  const host = startHost(null)
  const [rvr09, rvr60] = PUBLIC_DOMAIN_BIBLES
  if (!rvr09 || !rvr60) throw new Error('The catalogue is empty')
  host.web[`${bibleRepository.files}SpanishRVR1960Bible.xml`] =
    '<bible><book number="8"><chapter><verse>a</verse></chapter></book></bible>'
  const tell = vi.fn()
  expect(await downloadBibles([rvr09, rvr60], mayReplace, tell)).toEqual({
    verses: 1,
    versions: ['RVR60'],
    failed: [{ name: 'SpanishBible.xml', reason: 'HTTP 404' }],
    left: [],
    isKept: true,
  })
  // Told before each file and once at the end with an empty name. The failed file counts as done,
  // so the number goes 0, 1, 2.
  expect(tell.mock.calls.map(([{ done, name }]) => `${done} ${name}`)).toEqual([
    '0 SpanishBible.xml',
    '1 SpanishRVR1960Bible.xml',
    '2 ',
  ])

  host.web['https://raw.githubusercontent.com/o/r/main/b/x.json?raw=1'] = '[{"book":"Job","text":"b"}]'
  // Spaces around the link, "Blob" with a capital and the query must all survive the change to the
  // raw address, and "dhh" is stored as DHH.
  const linked = await downloadBibleLink(' http://github.com/o/r/Blob/main/b/x.json?raw=1 ', 'dhh', mayReplace)
  expect(linked).toMatchObject({ verses: 1, versions: ['DHH'], failed: [] })
  // Restoring mocks before each test does not bring back a stubbed global, so fetch is given back
  // here.
  vi.unstubAllGlobals()
})

test('what the other console has stored is here, too', async () => {
  await bibleDatabase.write([job])
  // A channel does not hear its own messages, so a second one of the same name plays the other
  // console. The message only says that something changed; the verses are read from the database.
  new BroadcastChannel('zolvavj_bible').postMessage('')
  await vi.waitFor(() => expect(state.bibleDb).toEqual([job]))
})

test('a version that loses its button is gone from the host’s list; the last button stays', async () => {
  const host = startHost(bible(rut))
  await loadMassiveBibleFromIndexedDB()
  removeBibleVersion('NTV')
  expect(state.activeBibleVersion).toBe('RVR60')
  // The host's list is written after the removal has returned, hence the wait.
  await vi.waitFor(() => expect(onDisk(host).versions).toEqual(['RVR60', 'NVI', 'LBLA', 'NBLA', 'RVR09', 'TLA']))
  state.BIBLE_VERSIONS_LIST = ['TLA']
  removeBibleVersion('TLA')
  expect(state.BIBLE_VERSIONS_LIST).toEqual(['TLA'])
})
