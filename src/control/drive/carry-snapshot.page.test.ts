/*
 * Checks how a desk's stored data is made into a snapshot for Drive and how a snapshot replaces
 * it, against real IndexedDB databases. Making and taking run in the worker, as questions told
 * apart by their fields; the tests then read the texts back through the database. Each desk is
 * opened with one stored song and a second one still waiting among the changes, so reading has to
 * join the two.
 */
import { createStore, entries, setMany } from 'idb-keyval'
import { expect, test, vi } from 'vitest'
import { askWorker } from '#draw/ask-worker'
import { inForm } from '#model/basics/sound'
import { DRIVE_CONFIG_KEY, driveConfigForm } from '#model/desk/drive-sync'
import { openDatabase } from '#state/database'
import type { Snapshot, ToMake, ToTake } from './carry-snapshot'

const stats = { nSongs: 1, nTexts: 0, nSetlists: 0, nFondos: 0, nOverlays: 0, nStyles: 0 }
const songs = 'zolvavj_songs_v55'
const config = inForm({}, driveConfigForm)
const copy = { id: 'f1', modifiedTime: '2026-01-01T00:00:00Z' }

/**
 * Starts a new worker for each question, so nothing is carried over from one to the next but what
 * is stored.
 */
const ask = <Answer>(question: ToMake | ToTake) =>
  askWorker<Answer>(new Worker(new URL('./carry-snapshot.ts', import.meta.url), { type: 'module' }), question)
const make = (store: string) => ask<Snapshot>({ store, churchSpace: 'Iglesia', stats })
/**
 * Text goes into the file as it is, so that a test can hand over JSON that breaks off.
 */
const take = (store: string, content: unknown, onlyOver?: string) => {
  const file = new Blob([typeof content === 'string' ? content : JSON.stringify(content)])
  return ask<boolean>({ store, file, copy, config, reason: 'prueba', stats, onlyOver })
}

/**
 * Counts up to give every desk a database of its own, so no test sees what another left.
 */
let number = 0
/** A store with one song, to which the latest change has yet to be joined. */
async function openDesk() {
  const store = `drive_test_${number++}`
  const database = openDatabase(store)
  await setMany(
    [
      [songs, '[{"id":"s1","title":"Santo"}]'],
      [DRIVE_CONFIG_KEY, '{"churchSpace":"Iglesia"}'],
      ['other', 'of somebody else'],
    ],
    // The database makes its own parts when it is first opened.
    await database.read().then(() => createStore(store, 'kv')),
  )
  // Kept as a change beside the stored text, which still has 's1' alone until the two are joined.
  await database.keep('1', [{ key: songs, was: [], is: [{ id: 's2', title: 'Digno' }] }])
  const texts = async () => Object.fromEntries(await database.readTexts())
  return { store, database, texts }
}

test('a snapshot has the latest changes, songs also where earlier versions look, and nothing of the link', async () => {
  const { store } = await openDesk()
  const { storage, ...about } = JSON.parse(await (await make(store)).file.text())
  const both = '[{"id":"s1","title":"Santo"},{"id":"s2","title":"Digno"}]'
  expect(storage).toEqual({ [songs]: both, zolvavj_songs_v42: both })
  expect(about).toMatchObject({ app: 'ZOLVA_VJ_STUDIO_FULL_SYNC', version: '7.5.3', churchSpace: 'Iglesia', stats })
})

test('a snapshot takes the place of all that was there, and is known again from then on', async () => {
  const { store, texts } = await openDesk()
  // One value is a number and one is the link of another desk: neither may be stored as it comes.
  const storage = { [songs]: '[]', zolvavj_perf_scale: 2, morvane_midi_v30: '{}', [DRIVE_CONFIG_KEY]: 'foreign' }
  expect(await take(store, { updatedAt: '2026-02-02T10:00:00.000Z', storage })).toBe(true)
  const { [DRIVE_CONFIG_KEY]: linked, ...rest } = await texts()
  // The number is dropped, the songs are written under the older key too, and 'other' stays, as it
  // is no part of the desk's own data.
  expect(rest).toEqual({ [songs]: '[]', zolvavj_songs_v42: '[]', morvane_midi_v30: '{}', other: 'of somebody else' })
  expect(JSON.parse(linked ?? '')).toMatchObject({
    lastSyncIso: '2026-02-02T10:00:00.000Z',
    initialDecisionDone: true,
    known: { ...copy, work: (await make(store)).work },
  })
  // The waiting song must go as well, or it would be joined to the new, empty list at the next
  // reading.
  expect(await entries(createStore(`${store}_changes`, 'kv'))).toEqual([])
})

test.each([
  ['cut off', '{"storage":{"zolvavj_songs_v55":"[]"'],
  ['a list', { storage: [] }],
  ['of another program', { app: 'OTHER', storage: { [songs]: '[]' } }],
  ['empty', { storage: {} }],
])('a snapshot that is %s changes nothing', async (_, content) => {
  const { store, texts } = await openDesk()
  const before = await texts()
  await expect(take(store, content)).rejects.toThrow('Backup de Drive inválido.')
  expect(await texts()).toEqual(before)
})

test('work that was done since is not replaced, and neither is any when the disk refuses the new one', async () => {
  const { store, database, texts } = await openDesk()
  // Stands for the state of the desk at this moment. The song kept next changes that state, so the
  // snapshot is turned down with false and not with an error.
  const { work } = await make(store)
  await database.keep('2', [{ key: songs, was: [], is: [{ id: 's3' }] }])
  const before = await texts()
  expect(await take(store, { storage: { [songs]: '[]' } }, work)).toBe(false)
  expect(await texts()).toEqual(before)

  // Aborts where the transaction would be committed, once, as a disk does that refuses the data.
  // The old texts must then all be there still.
  vi.spyOn(IDBTransaction.prototype, 'commit').mockImplementationOnce(function (this: IDBTransaction) {
    this.abort()
  })
  await expect(database.replaceTexts(async () => new Map([[songs, '[]']]))).rejects.toBeDefined()
  expect(await texts()).toEqual(before)
})
