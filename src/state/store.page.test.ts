/*
 * Runs the store in a real browser, with inner pages as the windows of the program. Each page
 * loads its own copy of the code, so windows of the same name meet only in the database and on the
 * broadcast channel. Disk trouble and late messages are made by replacing browser methods in one
 * inner page, which leaves those of this page and of other frames as they are. Results are read
 * through the store, through a window opened afterwards, or from the texts in the database, which
 * have to be polled because they follow later.
 */
import { clear, createStore, entries, promisifyRequest, set } from 'idb-keyval'
import { afterEach, expect, test, vi } from 'vitest'
import type { openStore as open, Store } from './open-store'

type ProgramWindow = Window & { openStore: typeof open }

/**
 * Made absolute here, because the inner page would not resolve a relative path from the folder of
 * this test.
 */
const moduleAddress = new URL('./open-store.ts', import.meta.url).href
const frames: HTMLIFrameElement[] = []
afterEach(() => {
  // The splice empties the list as it goes, so the next test starts without frames.
  for (const frame of frames.splice(0)) frame.remove()
})

/** A window of its own on the store: an inner page with its own copy of the code. */
async function openWindow(name: string): Promise<{ store: Store; window: ProgramWindow; close: () => void }> {
  const frame = document.createElement('iframe')
  frame.srcdoc = `<script type="module">
    import { openStore } from '${moduleAddress}'
    window.openStore = openStore
  </script>`
  document.body.append(frame)
  frames.push(frame)
  const inner = () => frame.contentWindow as ProgramWindow
  await vi.waitUntil(() => inner().openStore)
  // Going to another address fires pagehide in the inner page, on which the store sends off what
  // still waits. The frame itself stays until the test is over.
  return { store: await inner().openStore(name), window: inner(), close: () => inner().location.replace('about:blank') }
}

/** The texts in the database, which follow soon after a write. */
const stored = (name: string) =>
  expect.poll(async () => Object.fromEntries(await entries<string, string>(createStore(name, 'kv'))))

/**
 * Databases outlive a test. The time tells one run from another, the number one test from the
 * next.
 */
let number = 0
const newName = () => `store_test_${Date.now()}_${number++}`

test('a value written just before its window closes is kept', async () => {
  const name = newName()
  const { store, close } = await openWindow(name)
  store.write({ first: 'a' })
  await store.write({ second: 'b' })
  // This comes within the pause of 250 ms after the last write, so the closing page has to send it
  // off itself. The function shows that values made on writing are made then, too.
  store.write({ songs: 'x'.repeat(5_000_000), second: () => 'c' })
  close()
  const next = await openWindow(name)
  expect(next.store.text('songs')).toHaveLength(5_000_000)
  expect([next.store.text('first'), next.store.text('second')]).toEqual(['a', 'c'])
})

test('songs of an earlier version are found, and from then on stored where both look', async () => {
  const name = newName()
  const earlier = [{ id: 's1' }, { id: 's2' }]
  // Puts the songs where an earlier version left them: as plain text under the old key, with
  // nothing written by the store yet.
  await set('zolvavj_songs_v42', JSON.stringify(earlier), createStore(name, 'kv'))
  const { store } = await openWindow(name)
  expect(store.list('zolvavj_songs_v55')).toEqual(earlier)
  const text = JSON.stringify([{ id: 's1', title: 'Santo' }, { id: 's2' }])
  store.write({ zolvavj_songs_v55: JSON.parse(text) })
  // Both keys hold the same text, so a program that knows only the old key finds the new title as
  // well.
  await stored(name).toEqual({ zolvavj_songs_v55: text, zolvavj_songs_v42: text })
})

test('two windows take over what the other wrote and undo nothing of it', async () => {
  const name = newName()
  const [one, two] = [await openWindow(name), await openWindow(name)]
  const heard = vi.fn()
  two.store.onChange(heard)

  await one.store.write({ songs: 'new song', folders: 'A' })
  await vi.waitUntil(() => two.store.text('songs') === 'new song')
  // One write is told once, with both of its keys. The true says that another window wrote them.
  expect(heard.mock.calls).toEqual([[['songs', 'folders'], true]])

  await two.store.write({ songs: 'new song', folders: 'A, B' })
  await vi.waitUntil(() => one.store.text('folders') === 'A, B')
  // Removing is writing undefined, so it travels to the other window like any value.
  await one.store.remove('songs')
  await vi.waitUntil(() => two.store.text('songs') === undefined)
  await stored(name).toEqual({ folders: 'A, B' })
})

test('a window that opens again is heard by the one that stayed', async () => {
  const name = newName()
  const [one, two] = [await openWindow(name), await openWindow(name)]
  await one.store.write({ songs: 'Santo' })
  two.close()
  // On opening it greets, and the window that stayed answers with empty news, so both know that
  // somebody listens.
  const again = await openWindow(name)
  await again.store.write({ songs: 'Digno' })
  await vi.waitUntil(() => one.store.text('songs') === 'Digno')
})

test('what a window writes before anybody could answer it is heard, too', async () => {
  const name = newName()
  const { store } = await openWindow(name)
  // Opened on another name only to get a page whose channel can be changed before the store in
  // question opens in it.
  const { window } = await openWindow(newName())
  const channel = (window as unknown as typeof globalThis).BroadcastChannel.prototype
  const { postMessage } = channel
  channel.postMessage = function (this: BroadcastChannel, message) {
    // The greeting leaves half a second late as well, so an answer takes at least that long. The
    // change must be sent without one: a window assumes that others listen until 30 seconds have
    // passed in silence.
    setTimeout(() => postMessage.call(this, message), 500)
  }
  await (await window.openStore(name)).write({ songs: 'Digno' })
  await vi.waitUntil(() => store.text('songs') === 'Digno')
})

test('a window that is told late of what it has read already loses nothing of its own', async () => {
  const name = newName()
  const song = (...slides: string[]) => [{ id: 's', slides: slides.map((text) => ({ text })) }]
  const { store, window } = await openWindow(name)
  await store.write({ songs: song('a', 'b', 'c') })
  const channel = (window as unknown as typeof globalThis).BroadcastChannel.prototype
  const { postMessage } = channel
  let tellNow = () => {}
  channel.postMessage = function (this: BroadcastChannel, message) {
    // Holds the message back instead of sending it, until the test calls tellNow.
    tellNow = () => postMessage.call(this, message)
  }
  await store.write({ songs: song('a gran', 'b', 'c') })
  // The store answers a write and posts its news in one go, so the news is already held when the
  // await is over.
  channel.postMessage = postMessage

  // It reads "a gran" from the disk, and with it which changes that already includes.
  const other = await openWindow(name)
  await other.store.write({ songs: song('a gran', 'b', 'X') })
  tellNow()
  // Messages of one channel arrive in order. Once the folders are there, the late news has been
  // dealt with, and the "X" must still stand.
  await store.write({ folders: 'A' })
  await vi.waitUntil(() => other.store.text('folders') === 'A')
  expect(other.store.list('songs')).toEqual(song('a gran', 'b', 'X'))
})

test('two windows that change one list at the same time lose nothing of it', async () => {
  const name = newName()
  const operators = await Promise.all(
    ['Ana', 'Leo'].map(async (operator) => {
      const { store } = await openWindow(name)
      let songs: readonly unknown[] = []
      // Like the real state, each operator works on a list of its own and takes over the joined
      // one when another window has written.
      store.onChange((_keys, elsewhere) => {
        if (elsewhere) songs = store.list('songs') ?? []
      })
      return async (number: number) => {
        songs = [...songs, { id: `${operator} ${number}` }]
        // The list is asked for when it is written, so it includes songs that were added or joined
        // in the meantime.
        store.write({ songs: () => songs })
        // Waits of 0, 7, 14, 1, 8 ms and so on let songs fall before, into and between the writes.
        await new Promise((resolve) => setTimeout(resolve, (number * 7) % 20))
      }
    }),
  )
  await Promise.all(
    operators.map(async (addSong) => {
      for (let number = 0; number < 30; number++) await addSong(number)
    }),
  )
  // Two operators with 30 songs each make 60. Each try opens a new window, so it counts what is on
  // the disk and not what a window remembers.
  await vi.waitFor(async () => expect((await openWindow(name)).store.list('songs')).toHaveLength(60))
})

test('of what two windows make of the same value at the same time, the later one stands in both', async () => {
  const name = newName()
  const [one, two] = [await openWindow(name), await openWindow(name)]
  const write = (store: Store, title: string) => store.write({ songs: [{ id: 's1', title }] })
  await write(one.store, 'Santo')
  await vi.waitUntil(() => two.store.text('songs'))
  for (const round of [1, 2, 3]) {
    await Promise.all([write(one.store, `one ${round}`), write(two.store, `two ${round}`)])
    // Longer than the pause between two writes, so that both have written and heard of each other.
    await new Promise((resolve) => setTimeout(resolve, 600))
    // Which title wins is left open. The windows only have to agree, and one opened later has to
    // agree with them.
    expect(one.store.text('songs')).toBe(two.store.text('songs'))
  }
  expect((await openWindow(name)).store.text('songs')).toBe(one.store.text('songs'))
})

test('two windows that change the same record before anything was stored keep both changes', async () => {
  const name = newName()
  const [one, two] = [await openWindow(name), await openWindow(name)]
  const style = { id: 'impact', size: 60, colour: 'white' }
  const box = '{"radius":4,"shadow":1}'
  // Gives both windows the same base. Without it nothing would tell a changed field from an
  // untouched one, and where the two differ one side would simply win.
  for (const { store } of [one, two]) store.beginWith({ styles: [style, { id: 'calm' }], box })
  await Promise.all([
    one.store.write({ styles: [{ ...style, size: 80 }, { id: 'calm' }], box: '{"radius":9,"shadow":1}' }),
    two.store.write({ styles: [{ ...style, colour: 'gold' }], box: '{"radius":4,"shadow":0}' }),
  ])
  // Size 80 comes from one, gold from two. "calm" is gone, because two left it out and one had not
  // changed it.
  const both = [{ ...style, size: 80, colour: 'gold' }]
  for (const { store } of [one, two, await openWindow(name)]) {
    await expect.poll(() => store.list('styles')).toEqual(both)
    await expect.poll(() => JSON.parse(store.text('box') ?? '')).toEqual({ radius: 9, shadow: 0 })
  }
})

test('a window that closes adds its own changes to what the other one made meanwhile', async () => {
  const name = newName()
  const [one, two] = [await openWindow(name), await openWindow(name)]
  const songs = [{ id: 'a' }, { id: 'b' }]
  await one.store.write({ songs })
  await vi.waitUntil(() => two.store.list('songs'))
  const [a, b] = two.store.list('songs') ?? []

  one.store.write({ songs: [songs[0], { id: 'b', title: 'Santo' }, { id: 'c' }] })
  // Neither window has heard of the other's change: both start from the stored a and b. This one
  // closes before its turn to write, so its title for a must be joined with the new b and c of the
  // other.
  two.store.write({ songs: [{ id: 'a', title: 'Gracia' }, b] })
  two.close()
  await stored(name).toEqual({
    songs: JSON.stringify([{ id: 'a', title: 'Gracia' }, { id: 'b', title: 'Santo' }, { id: 'c' }]),
  })
  // The record handed out before the changes is as it was: joining puts new records in place of
  // old ones and doesn't write into those that others may hold.
  expect(a).toEqual({ id: 'a' })
})

test('a refused value takes no other with it; the operator is told, and it is kept once there is room', async () => {
  const name = newName()
  const { store, window } = await openWindow(name)
  const database = (window as unknown as typeof globalThis).IDBObjectStore.prototype
  const put = database.put
  database.put = function (this: IDBObjectStore, value: unknown, key?: IDBValidKey) {
    // Looks at the whole value as text, so it catches the picture in whatever form it is stored.
    if (JSON.stringify(value).includes('large')) throw new DOMException('full', 'QuotaExceededError')
    return put.call(this, value, key)
  }

  // False, because one of the two keys was refused, though the folders are kept.
  expect(await store.write({ logo: 'a large picture', folders: 'A' })).toBe(false)
  await stored(name).toEqual({ folders: 'A' })
  // In memory the refused value stays the newest, so the window goes on working with it.
  expect(store.text('logo')).toBe('a large picture')
  expect(store.trouble).toContain('No se pudieron guardar')

  database.put = put
  // Only the folders are set here. The picture that still waits goes along with this write.
  expect(await store.write({ folders: 'B' })).toBe(true)
  await stored(name).toEqual({ logo: 'a large picture', folders: 'B' })
  expect(store.trouble).toBe('')
})

test('a full disk closes the database: it is opened again, and all that waits is written', async () => {
  const name = newName()
  const { store, window } = await openWindow(name)
  await store.write({ folders: 'A' })
  const database = (window as unknown as typeof globalThis).IDBDatabase.prototype
  const transaction = database.transaction
  database.transaction = function (this: IDBDatabase, names: string | string[], mode?: IDBTransactionMode, options?) {
    const real = transaction.call(this, names, 'readonly', options)
    if (mode !== 'readwrite') return real
    // It takes what it is given and never answers.
    const closeDatabase = () => setTimeout(() => this.dispatchEvent(new Event('close')))
    return { objectStore: () => ({ put() {}, delete() {} }), commit: closeDatabase } as unknown as IDBTransaction
  }
  expect(await store.write({ folders: 'B' })).toBe(false)
  expect(store.trouble).toContain('No se pudieron guardar')

  database.transaction = transaction
  // Nothing is set again here: the store has to repeat by itself what it still holds.
  await expect.poll(() => store.trouble).toBe('')
  await stored(name).toEqual({ folders: 'B' })
})

test('where a full disk made the browser throw all away, all is written again, not only the last change', async () => {
  const name = newName()
  const { store, window } = await openWindow(name)
  const songs = [{ id: 'a' }, { id: 'b' }]
  await store.write({ songs, folders: 'A' })
  await stored(name).toEqual({ songs: JSON.stringify(songs), folders: 'A' })

  const database = (window as unknown as typeof globalThis).IDBDatabase.prototype
  const { transaction } = database
  database.transaction = function (this: IDBDatabase) {
    // Only the first transaction fails. Those that follow, also on the database that is opened
    // anew, are real.
    database.transaction = transaction
    // Deleting waits until open connections are closed, so this one goes first. Closing by hand
    // fires no event, which is why it is sent once everything is gone.
    this.close()
    promisifyRequest(indexedDB.deleteDatabase(`${name}_changes`))
      .then(() => clear(createStore(name, 'kv')))
      .then(() => this.dispatchEvent(new Event('close')))
    throw new DOMException('full', 'UnknownError')
  }
  store.write({ songs: [{ id: 'a', title: 'Gracia' }, songs[1]] })
  // The folders were not set again, yet they are back: writeDue notices that the database was
  // replaced and puts all held values up for writing.
  await stored(name).toEqual({ songs: JSON.stringify([{ id: 'a', title: 'Gracia' }, { id: 'b' }]), folders: 'A' })
  expect(store.trouble).toBe('')
})

test('after that, too, a window that closes leaves what was set behind a write under way', async () => {
  const name = newName()
  const { window, close } = await openWindow(newName())
  const { IDBFactory, IDBTransaction } = window as unknown as typeof globalThis
  const databases: IDBDatabase[] = []
  const { open } = IDBFactory.prototype
  IDBFactory.prototype.open = function (this: IDBFactory, ...database) {
    const request = open.apply(this, database)
    // Collects the connections that the store opens, so that the test can take them away later.
    request.addEventListener('success', () => databases.push(request.result))
    return request
  }
  const store = await window.openStore(name)
  // The splice empties the list, so what it holds afterwards are the connections opened anew.
  for (const database of databases.splice(0)) {
    database.close()
    await promisifyRequest(indexedDB.deleteDatabase(database.name))
    database.dispatchEvent(new Event('close'))
  }
  await store.write({ folders: 'A' })
  // What a closing page leaves goes through this database, so it has to be open again before the
  // page closes.
  await vi.waitUntil(() => databases.some((database) => database.name === `${name}_last`))

  const { commit } = IDBTransaction.prototype
  const closing = new Promise<void>((resolve) => {
    IDBTransaction.prototype.commit = function (this: IDBTransaction) {
      // Put back first, or the next commit would set "C" and close the page once more.
      IDBTransaction.prototype.commit = commit
      commit.call(this)
      // "B" is already under way, so "C" has to wait behind it, and the page closes before its
      // turn comes. It must still be what the next window finds.
      store.write({ folders: 'C' })
      close()
      resolve()
    }
  })
  store.write({ folders: 'B' })
  await closing
  expect((await openWindow(name)).store.text('folders')).toBe('C')
})

test('a value that is set again while it is written gets its answer, too', async () => {
  const { store, window } = await openWindow(newName())
  const database = (window as unknown as typeof globalThis).IDBObjectStore.prototype
  const put = database.put
  const again = new Promise((answer) => {
    database.put = function (this: IDBObjectStore, value: string, key?: IDBValidKey) {
      database.put = put
      // Sets the same value from within the write that is storing it. This second call waits for
      // an answer of its own, which must come although nothing about the value has changed.
      answer(store.write({ folders: 'A' }))
      return put.call(this, value, key)
    }
  })
  expect(await Promise.all([store.write({ folders: 'A' }), again])).toEqual([true, true])
})

test('one damaged value keeps no other from being read, and can be replaced', async () => {
  const name = newName()
  const { store, window } = await openWindow(name)
  await store.write({ songs: 'all of them', logo: 'a picture' })
  await stored(name).toEqual({ songs: 'all of them', logo: 'a picture' })
  const database = (window as unknown as typeof globalThis).IDBObjectStore.prototype
  const { get } = database
  database.get = function (this: IDBObjectStore, key: string) {
    // Only reading the logo fails, so the songs must still arrive. The logo counts as not there,
    // and the operator is told of the damage.
    if (key === 'logo') throw new DOMException('damaged', 'UnknownError')
    return get.call(this, key)
  }
  const next = await window.openStore(name)
  expect([next.text('songs'), next.text('logo')]).toEqual(['all of them', undefined])
  expect(next.trouble).toContain('dañada')

  database.get = get
  // The damaged value doesn't block its key: a new one is written over it.
  expect(await next.write({ logo: 'another picture' })).toBe(true)
  await stored(name).toEqual({ songs: 'all of them', logo: 'another picture' })
})

test('a store that could not be read is not written over', async () => {
  const name = newName()
  const { store, window } = await openWindow(name)
  await store.write({ songs: 'all of them' })
  await stored(name).toEqual({ songs: 'all of them' })
  ;(window as unknown as typeof globalThis).IDBFactory.prototype.open = () => {
    // From here on this inner page can't open any database, while the page of the test still can
    // and looks at what is stored.
    throw new DOMException('unreadable', 'UnknownError')
  }
  const blind = await window.openStore(name)
  // Refused without an attempt to write: a window that doesn't know what is stored would replace
  // all songs by its own.
  expect(await blind.write({ songs: 'none' })).toBe(false)
  expect(blind.trouble).toContain('No se pudieron leer')
  await stored(name).toEqual({ songs: 'all of them' })
})
