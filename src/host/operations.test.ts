import { createSocket } from 'node:dgram'
import { once } from 'node:events'
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { createServer, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { fetchUrl } from './fetch-url'
import { openMediaFolders } from './media-folders'
import { createOperations } from './operations'
import { encodeOscMessage, openOscSocket } from './osc'
import type { Windows } from './windows'

const dataFolder = mkdtempSync(join(tmpdir(), 'zolva-host-'))
const osc = openOscSocket()
let chosenFolder: string | undefined

/** As after a start of the desk: nothing is remembered but what the files hold. */
const start = () =>
  createOperations({
    dataFolder,
    told: { latestFrames: new Map(), bridgeState: {}, serverPorts: { http: 8090, osc: 8000 } },
    windows: {} as Windows,
    mediaFolders: openMediaFolders(dataFolder),
    osc,
    chooseFolder: async () => chosenFolder,
    openOutside: async () => {},
  })

const replies: Record<string, RequestListener> = {
  '/song': (request, response) => response.end(`${request.method} ${request.headers['x-key']} ¡Aleluya!`),
  '/missing': (_, response) => response.writeHead(404).end('no'),
  '/moved': (request, response) => response.writeHead(302, { location: `http://${request.headers.host}/song` }).end(),
  '/moved-twice': (request, response) =>
    response.writeHead(302, { location: `http://${request.headers.host}/moved` }).end('again'),
  '/moved-to-https': (_, response) => response.writeHead(301, { location: 'https://localhost/' }).end(),
  '/moved-nearby': (_, response) => response.writeHead(301, { location: '/song' }).end(),
  '/silent': () => {},
}
const web = createServer((request, response) => replies[request.url ?? '']?.(request, response))

beforeAll(async () => {
  await once(web.listen(0, '127.0.0.1'), 'listening')
})

afterAll(() => {
  web.closeAllConnections()
  web.close()
  osc.close()
  rmSync(dataFolder, { recursive: true })
})

test.each([
  ['/song', { ok: true, status: 200, body: 'POST 7 ¡Aleluya!' }],
  ['/missing', { ok: false, status: 404, body: 'no' }],
  ['/moved', { ok: true, status: 200, body: 'GET undefined ¡Aleluya!' }],
  ['/moved-twice', { ok: true, status: 302, body: '' }],
  ['/moved-to-https', { ok: false, error: expect.stringContaining('https:') }],
  ['/moved-nearby', { ok: false, error: expect.stringContaining('Invalid URL') }],
  ['/silent', { ok: false, error: 'No answer for 0.2 s' }],
])('asking the web for %s', async (path, answer) => {
  const url = `http://127.0.0.1:${(web.address() as AddressInfo).port}${path}`
  expect(await fetchUrl({ url, opts: { method: 'POST', headers: { 'x-key': '7' }, body: '{}' } }, 200)).toEqual(answer)
})

test('a picked folder lists its media files, also after a restart and beside one that is gone', async () => {
  const folder = join(dataFolder, 'Fondos #1')
  mkdirSync(join(folder, 'older.mp4'), { recursive: true })
  for (const name of ['Cielo azul.MP4', 'letra.txt', 'logo.png']) writeFileSync(join(folder, name), '')

  expect(await start().pickMediaFolder('images')).toEqual({ ok: false, files: [] })
  chosenFolder = folder
  await start().pickMediaFolder('images')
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
    expect.objectContaining({ name: 'logo.png', mediaType: 'image' }),
  ])
})

test.each(['null', '[7]', '{"videos": 7}', '{"vid'])('folders kept as %s are none', async (content) => {
  for (const name of ['zolva_media_folders.json', 'zolva_picked_folders.json'])
    writeFileSync(join(dataFolder, name), content)
  expect(await start().loadSavedMediaFolders()).toEqual({ loops: [], videos: [], images: [], audio: [] })
})

test('only media files of folders that were ever picked are offered to pages', () => {
  const { remember } = openMediaFolders(dataFolder)
  remember('videos', '/church/old')
  remember('videos', '/church/new')
  const { offeredFile } = openMediaFolders(dataFolder)
  expect(offeredFile('file:///church/old/a%20b.mp4')).toBe('/church/old/a b.mp4')
  expect(offeredFile('file:///church/new/notes.txt')).toBeUndefined()
  expect(offeredFile('file:///church/new/inner/a.mp4')).toBeUndefined()
  expect(offeredFile('file:///church/new/%2e%2e/secret.png')).toBeUndefined()
})

test('what is on air waits for a console that starts again, unless it breaks down time and again', async () => {
  start().keepOnAir({ isBlackout: true, isLogoMode: true })
  start().keepOnAir({ isLogoMode: false })
  const onAir = { isBlackout: true, isLogoMode: false }
  for (const answer of [onAir, onAir, onAir, {}]) expect(await start().recallOnAir()).toEqual(answer)
})

test('the Bible on the disk survives a broken file', async () => {
  const bible = { versions: ['RVR'], verses: [{ book: 'Juan', ch: 3, v: 16, RVR: 'Porque de tal manera…' }] }
  expect(await start().loadBibleDisk()).toBeNull()
  expect(await start().saveBibleDisk(bible)).toEqual({ ok: true })
  expect(await start().loadBibleDisk()).toEqual(bible)
  writeFileSync(join(dataFolder, 'zolva_bible_cache.json'), '{"versions": [')
  expect(await start().loadBibleDisk()).toBeNull()
})

test.each([
  ['/cue/1', '1', '/cue/1\0\0,s\0\x001\0\0\0'],
  ['cue', '', '/cue\0\0\0\0,\0\0\0'],
  ['/luz', 'azul', '/luz\0\0\0\0,s\0\0azul\0\0\0\0'],
])('OSC %s with "%s"', (address, argument, bytes) => {
  expect(encodeOscMessage(address, argument).toString()).toBe(bytes)
})

test('an OSC message arrives, and a failure is told', async () => {
  const desk = createSocket('udp4').bind(0, '127.0.0.1')
  await once(desk, 'listening')
  const arrival = once(desk, 'message')
  expect(await start().sendOscPacket({ port: `${desk.address().port}`, arg: 'go' })).toEqual({ ok: true, error: null })
  expect(String((await arrival)[0])).toContain('/zolva/cue')
  desk.close()
  expect(await start().sendOscPacket({ port: 99999 })).toEqual({ ok: false, error: expect.stringContaining('99999') })
})
