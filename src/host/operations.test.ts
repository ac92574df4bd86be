/*
 * Runs the desk's operations against real things: a web server on this machine, a UDP socket and a
 * temporary data folder. Windows, network, room, drive and updates are empty objects, so an
 * operation that needs one of them cannot be tried here. The tests run in order and share the
 * folder, so what one leaves on the disk is there for the next. Calling `start` again between
 * steps shows that the files, not memory, carry the state.
 */
import { createSocket } from 'node:dgram'
import { once } from 'node:events'
import { mkdirSync, mkdtempSync, realpathSync, rmSync, symlinkSync, writeFileSync } from 'node:fs'
import { createServer, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { DeskRoom } from './desk-room'
import type { DriveOperations } from './drive/drive'
import { fetchUrl } from './fetch-url'
import { openMediaFolders } from './media-folders'
import type { NetworkServer } from './network-server'
import { createOperations } from './operations'
import { createOsc, encodeOscMessage } from './osc'
import { keepReceivedPacks } from './received-packs'
import type { UpdateOperations } from './updates/updates'
import type { Windows } from './windows'

/**
 * The real path matters where the system's temporary folder is itself a link: offered files come
 * back with links resolved and are compared with paths joined from this one.
 */
const dataFolder = realpathSync(mkdtempSync(join(tmpdir(), 'zolva-host-')))
/**
 * Shared by every `start`, so that one close at the end is enough.
 */
const osc = createOsc(() => {})
/**
 * What the folder dialog answers next; undefined is a dialog that was cancelled.
 */
let chosenFolder: string | undefined

/** As after a start of the desk: nothing is remembered but what the files hold. */
const start = () =>
  createOperations({
    dataFolder,
    told: { latestFrames: new Map(), outputKeys: [], bridgeState: {}, serverPorts: { http: 8090, osc: 8091 } },
    windows: {} as Windows,
    network: {} as NetworkServer,
    room: {} as DeskRoom,
    packs: keepReceivedPacks(),
    mediaFolders: openMediaFolders(dataFolder),
    osc,
    // Read at each call, so a test can change the choice after `start`.
    chooseFolder: async () => chosenFolder,
    openOutside: async () => {},
    drive: {} as DriveOperations,
    updates: {} as UpdateOperations,
  })

/**
 * Each path plays one way that a server can answer; '/song' echoes the method and the key, to show
 * what survived a redirect.
 */
const replies: Record<string, RequestListener> = {
  '/song': (request, response) => response.end(`${request.method} ${request.headers['x-key']} ¡Aleluya!`),
  '/missing': (_, response) => response.writeHead(404).end('no'),
  '/moved': (request, response) => response.writeHead(302, { location: `http://${request.headers.host}/song` }).end(),
  '/moved-twice': (request, response) =>
    response.writeHead(302, { location: `http://${request.headers.host}/moved` }).end('again'),
  '/moved-to-https': (_, response) => response.writeHead(301, { location: 'https://localhost/' }).end(),
  '/moved-nearby': (_, response) => response.writeHead(301, { location: '/song' }).end(),
  '/silent': () => {},
  '/endless': (_, response) => {
    // Parts of 1 MiB, each sent when the one before is written, pass the limit of 64 MB soon. The
    // check for `destroyed` ends the chain once the asker hangs up.
    const part = Buffer.alloc(2 ** 20)
    const send = () => void response.write(part, () => response.destroyed || send())
    send()
  },
}
const web = createServer((request, response) => replies[request.url ?? '']?.(request, response))

// Port 0 lets the system pick a free one, which is known only after 'listening'.
beforeAll(async () => {
  await once(web.listen(0, '127.0.0.1'), 'listening')
})

// `close` alone would leave open connections as they are, such as one that '/silent' never
// answered.
afterAll(() => {
  web.closeAllConnections()
  web.close()
  osc.close()
  rmSync(dataFolder, { recursive: true })
})

// One redirect is followed, as a GET without the caller's headers: hence 'GET undefined' for
// '/moved'. '/moved-twice' leads to '/moved', whose own 302 is then the answer, with its empty
// body. A redirect to https or to a bare path ends as an error.
test.each([
  ['/song', { ok: true, status: 200, body: 'POST 7 ¡Aleluya!' }],
  ['/missing', { ok: false, status: 404, body: 'no' }],
  ['/moved', { ok: true, status: 200, body: 'GET undefined ¡Aleluya!' }],
  ['/moved-twice', { ok: true, status: 302, body: '' }],
  ['/moved-to-https', { ok: false, error: expect.stringContaining('https:') }],
  ['/moved-nearby', { ok: false, error: expect.stringContaining('Invalid URL') }],
  ['/silent', { ok: false, error: 'Sin respuesta completa en 0.2 s' }],
  ['/endless', { ok: false, error: 'La respuesta pasa de 64 MB, el máximo' }],
])('asking the web for %s', async (path, answer) => {
  // The limit of 200 ms is what the message for '/silent' tells as 0.2 s.
  const url = `http://127.0.0.1:${(web.address() as AddressInfo).port}${path}`
  expect(await fetchUrl({ url, opts: { method: 'POST', headers: { 'x-key': '7' }, body: '{}' } }, 200)).toEqual(answer)
})

// The folder holds what must be left out: a directory named like a film, a '._' file and a text.
// 'logo 2' comes before 'logo 10', so numbers are compared as numbers, and the '#' has to be
// escaped, or the rest of the URL would be a fragment.
test('a picked folder lists its media files, also after a restart and beside one that is gone', async () => {
  const folder = join(dataFolder, 'Fondos #1')
  mkdirSync(join(folder, 'older.mp4'), { recursive: true })
  const names = ['logo 10.png', 'Cielo azul.MP4', '._Cielo azul.MP4', 'letra.txt', 'logo 2.png']
  for (const name of names) writeFileSync(join(folder, name), '')

  // Nothing is chosen yet, so this is the cancelled dialog.
  expect(await start().pickMediaFolder('images')).toEqual({ ok: false, files: [] })
  chosenFolder = folder
  await start().pickMediaFolder('images')
  // This folder was never made; its kind must come back empty without spoiling the images.
  chosenFolder = join(dataFolder, 'gone')
  await start().pickMediaFolder('loops')

  const { images, loops } = await start().loadSavedMediaFolders()
  expect(loops).toEqual([])
  expect(images).toEqual([
    {
      name: 'Cielo azul.MP4',
      url: expect.stringMatching(/^file:.*\/Fondos%20%231\/Cielo%20azul.MP4$/),
      mediaType: 'video',
      folder: 'Fondos #1',
    },
    expect.objectContaining({ name: 'logo 2.png', mediaType: 'image' }),
    expect.objectContaining({ name: 'logo 10.png', mediaType: 'image' }),
  ])
})

// Valid JSON of the wrong shape, and JSON cut off in the middle, must both read as no folders.
// Overwriting the two files also drops the folders of the test before, so the next one starts with
// none.
test.each(['null', '[7]', '{"videos": 7}', '{"vid'])('folders kept as %s are none', async (content) => {
  for (const name of ['zolva_media_folders.json', 'zolva_picked_folders.json'])
    writeFileSync(join(dataFolder, name), content)
  expect(await start().loadSavedMediaFolders()).toEqual({ loops: [], videos: [], images: [], audio: [] })
})

// Picking a second folder adds to the first. A forgotten file stays away although it is still on
// the disk, and picking its folder again brings it back.
test('all folders of a kind are there again, without what was deleted until its folder is picked anew', async () => {
  for (const name of ['Ayer', 'Hoy']) {
    chosenFolder = join(dataFolder, name)
    mkdirSync(chosenFolder)
    writeFileSync(join(chosenFolder, `${name}.mp4`), '')
    await start().pickMediaFolder('videos')
  }
  // Goes through a new `start` each time, so it sees only what was saved.
  const names = async () => (await start().loadSavedMediaFolders()).videos.map(({ name }) => name)
  expect(await names()).toEqual(['Ayer.mp4', 'Hoy.mp4'])
  start().forgetMediaFiles([pathToFileURL(join(dataFolder, 'Hoy/Hoy.mp4')).href])
  expect(await names()).toEqual(['Ayer.mp4'])
  await start().pickMediaFolder('videos')
  expect(await names()).toEqual(['Ayer.mp4', 'Hoy.mp4'])
})

// Two kinds of no are told apart: undefined for a file that is refused, and a rejection, here
// turned into 'none', for one that does not exist.
test('only media files in folders that were ever picked are offered to pages', async () => {
  const folders = ['old', 'new', 'secret'].map((name) => join(dataFolder, name))
  const [old = '', latest = '', secret = ''] = folders
  for (const folder of folders) {
    mkdirSync(folder)
    for (const name of ['a b.mp4', 'notes.txt']) writeFileSync(join(folder, name), '')
  }
  // A link inside a picked folder that leads to a file outside it: it counts by where it leads, so
  // it is refused.
  symlinkSync(join(secret, 'a b.mp4'), join(latest, 'way out.mp4'))
  symlinkSync(latest, join(dataFolder, 'shortcut'))
  // 'secret' is never picked. The shortcut is a link to 'new', and its files are offered under
  // their real path there.
  for (const folder of [old, latest, join(dataFolder, 'shortcut')])
    openMediaFolders(dataFolder).remember('videos', folder)

  const { offeredFile } = openMediaFolders(dataFolder)
  // The path is added as text, so that its escapes, '%2e%2e' among them, stand in the URL as
  // written.
  const offered = (path: string) => offeredFile(`${pathToFileURL(dataFolder)}/${path}`).catch(() => 'none')
  expect(await offered('old/a%20b.mp4')).toBe(join(old, 'a b.mp4'))
  expect(await offered('shortcut/a%20b.mp4')).toBe(join(latest, 'a b.mp4'))
  expect(await offered('new/gone.mp4')).toBe('none')
  for (const path of ['new/notes.txt', 'secret/a%20b.mp4', 'new/%2e%2e/secret/a%20b.mp4', 'new/way%20out.mp4'])
    expect(await offered(path), path).toBeUndefined()
})

// Null means that nothing was saved yet.
test('the Bible is on the disk as the page gave it, and a write that fails leaves the one before', async () => {
  expect(await start().loadBibleDisk()).toBeNull()
  expect(await start().saveBibleDisk(new Blob(['{"versions": ["RVR"]}']))).toEqual({ ok: true })
  // A directory in the place of the partial file makes the next write fail.
  mkdirSync(join(dataFolder, 'zolva_bible_cache.json.part'))
  expect(await start().saveBibleDisk(new Blob(['{}']))).toEqual({ ok: false })
  expect(await (await start().loadBibleDisk())?.text()).toBe('{"versions": ["RVR"]}')
})

// Texts end in one to four NULs, up to a multiple of four bytes: '/cue/1' has 6 bytes and gets 2,
// while 'azul' has 4 and gets 4 more. An empty argument leaves the bare ','. The NUL before a
// digit is written \x00, since \0 may not stand before one.
test.each([
  ['/cue/1', '1', '/cue/1\0\0,s\0\x001\0\0\0'],
  ['cue', '', '/cue\0\0\0\0,\0\0\0'],
  ['/luz', 'azul', '/luz\0\0\0\0,s\0\0azul\0\0\0\0'],
])('OSC %s with "%s"', (address, argument, bytes) => {
  expect(encodeOscMessage(address, argument).toString()).toBe(bytes)
})

// The port is given as text and the address left out, so '/zolva/cue' is expected.
test('an OSC message arrives, and a failure is told', async () => {
  const desk = createSocket('udp4').bind(0, '127.0.0.1')
  await once(desk, 'listening')
  // Waits from before the sending, or the message could come unheard.
  const arrival = once(desk, 'message')
  expect(await start().sendOscPacket({ port: `${desk.address().port}`, arg: 'go' })).toEqual({ ok: true, error: null })
  expect(String((await arrival)[0])).toContain('/zolva/cue')
  desk.close()
  // The socket refuses a port above 65535 by throwing, which must become an answer and not a
  // rejection.
  expect(await start().sendOscPacket({ port: 99999 })).toEqual({ ok: false, error: expect.stringContaining('99999') })
})
