/*
 * Drives a listening server through fetch and raw sockets, and watches both directions. Commands
 * that go in by HTTP come out at the `command` spy, while pictures that a test puts into
 * `latestFrames` come out at whoever reads an `/out/` address. The tests share one server, room,
 * pack store and folder. Only pictures and the calls of the spies are wiped in between, so files
 * and state from one test are there for the next, and their order counts.
 */
import { once } from 'node:events'
import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { connect, createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ExternalCommandMessage, NO_OUTPUT } from '#model/desk/bridge'
import { openDeskRoom } from './desk-room'
import { createNetworkServer } from './network-server'
import { keepReceivedPacks } from './received-packs'

const latestFrames = new Map<string, { buf: Uint8Array; mime: string }>()
const told = { latestFrames, outputKeys: ['main', 'screen/scr_1', 'sec/músicos'], bridgeState: { scene: 'Alba' } }
const folder = mkdtempSync(join(tmpdir(), 'desk-'))
const pagesFolder = join(folder, 'pages')
const tellWatched = vi.fn()
const command = vi.fn((_message: ExternalCommandMessage) => true)
const room = openDeskRoom(folder, command)
const packs = keepReceivedPacks()
const network = createNetworkServer({
  told,
  packs,
  tellWatched,
  room,
  command,
  folders: () => [pagesFolder],
  version: () => '7.5.7',
  ports: () => ({ http: 8090, osc: 8091 }),
})
/**
 * Asked anew each time, as the port is 0 until `listen` has resolved.
 */
const port = () => network.port()
const addressOf = (path: string) => `http://127.0.0.1:${port()}${path}`

beforeAll(async () => {
  mkdirSync(pagesFolder)
  writeFileSync(join(pagesFolder, 'page.html'), '<p>page')
  // Lies one level above the served folder, where the escaped paths below try to reach.
  writeFileSync(join(folder, 'secret.json'), '{}')
  await network.listen(0)
})
afterAll(() => network.close())
beforeEach(() => {
  latestFrames.clear()
  tellWatched.mockClear()
  // Forgets the calls but keeps the implementation, so `command` goes on answering true.
  command.mockClear()
})

test.each([
  ['/out/', 'main'],
  ['/out/screen/scr_1?now=1', 'screen/scr_1'],
  ['/out/sec/m%C3%BAsicos', 'sec/músicos'],
])('a viewer of %s waits for a new picture of "%s" and gets each one whole', async (path, outKey) => {
  // This picture is there before the viewer comes. It must not be the first one read, or the
  // comparison below fails.
  latestFrames.set(outKey, { buf: Buffer.from('an hour old'), mime: 'image/jpeg' })
  const viewer = new AbortController()
  const response = await fetch(addressOf(path), { signal: viewer.signal })
  expect(response.headers.get('content-type')).toBe('multipart/x-mixed-replace; boundary=zolvaframe')
  const reader = (response.body as ReadableStream<Uint8Array>).getReader()
  await vi.waitFor(() => expect(tellWatched.mock.calls.length).toBeGreaterThan(1))
  latestFrames.set(outKey, { buf: Buffer.from('picture'), mime: 'image/jpeg' })
  const { value = new Uint8Array() } = await reader.read()
  expect(Buffer.from(value).toString()).toBe(
    '--zolvaframe\r\nContent-Type: image/jpeg\r\nContent-Length: 7\r\n\r\npicture\r\n',
  )
  viewer.abort()
  const watched = tellWatched.mock.calls.length
  expect(tellWatched).toHaveBeenCalledWith(outKey)
  await new Promise((resolve) => setTimeout(resolve, 200))
  expect(tellWatched.mock.calls.length).toBeLessThan(watched + 3)
})

const greeting = { ok: true, app: 'Zolva VJ Studio Desktop v7.5.7', httpPort: 8090, oscPort: 8091 }

test('pages of the desk are served, and nothing else of the machine', async () => {
  const page = await fetch(addressOf('/page.html'))
  expect(await page.text()).toBe('<p>page')
  // Asks for the bare address, a missing file, `../` in escapes, an escape cut short, and a
  // backslash in escapes. Each falls back to the greeting; `/` does so only as long as no
  // remoto.html lies in the folder.
  for (const path of ['/', '/none.js', '/%2e%2e%2fsecret.json', '/%E0%A4%A', '/..%5csecret.json']) {
    expect(await (await fetch(addressOf(path))).json()).toEqual(greeting)
  }
})

test('other programs read the state of the desk', async () => {
  expect(await (await fetch(addressOf('/api/state'))).json()).toEqual({ ok: true, state: { scene: 'Alba' } })
  expect(await (await fetch(addressOf('/api/status'))).json()).toEqual({ ok: true, app: 'Zolva VJ Studio v7.5.7' })
})

test('a port that is taken leaves the one before in use', async () => {
  const other = createServer().listen(0, '0.0.0.0')
  await once(other, 'listening')
  // `listen` opens the new server before it lets go of the old ones, so a failure here leaves the
  // list of servers as it was.
  await expect(network.listen((other.address() as AddressInfo).port)).rejects.toThrow('EADDRINUSE')
  expect((await fetch(addressOf('/api/status'))).status).toBe(200)
  other.close()
})

test('a viewer who does not keep up misses pictures, which would pile up here', async () => {
  const slow = connect(port(), '127.0.0.1')
  await once(slow, 'connect')
  // Nothing is read from here on, so what the server sends fills the socket's buffers and then
  // stays with the server.
  slow.pause()
  const before = process.memoryUsage().arrayBuffers
  slow.write('GET /out/ HTTP/1.1\r\nHost: 127.0.0.1\r\n\r\n')
  await vi.waitFor(() => expect(tellWatched).toHaveBeenCalled(), 10_000)
  latestFrames.set('main', { buf: Buffer.alloc(4_000_000), mime: 'image/jpeg' })
  await vi.waitFor(() => expect(tellWatched.mock.calls.length).toBeGreaterThan(20), 20_000)
  // Twenty rounds of a 4 MB picture would come to 80 MB if each were copied and queued, well over
  // this limit.
  expect(process.memoryUsage().arrayBuffers - before).toBeLessThan(60_000_000)
  slow.destroy()
})

test("the building's phones find their pages and the state of the desk, and websites read none of it", async () => {
  // From here on `/` answers with this page instead of the greeting, so the test of the greeting
  // has to run earlier.
  writeFileSync(join(pagesFolder, 'remoto.html'), 'Remoto')
  for (const path of ['/', '/remoto', '/remoto.html']) {
    expect(await (await fetch(addressOf(path))).text()).toBe('Remoto')
  }
  const read = async (path: string, headers = {}) => (await fetch(addressOf(path), { headers })).json()
  expect(await read('/api/remote_state?_t=1')).toBe(null)
  for (const path of ['/api/state', '/api/remote_state', '/api.php?action=get']) {
    expect(await read(path, { origin: 'https://example.com' })).toEqual({ ok: false })
  }
})

const post = (body: string, headers = {}, path = '/cmd') => fetch(addressOf(path), { method: 'POST', body, headers })

test('a command reaches the console with its whole body; what the address says counts before it', async () => {
  const body = { cmd: 'zolva_mobile_trigger', target: 'kids', value: 'a'.repeat(600), visible: true }
  const answer = await post(JSON.stringify(body), {}, '/cmd?arg=1')
  expect(await answer.json()).toEqual({ ok: true, cmd: body.cmd, arg: '1' })
  // The name comes from the body and the argument from the address. The payload is the body
  // itself, with its 600 letters cut to 500.
  expect(command).toHaveBeenCalledWith({ cmd: body.cmd, arg: '1', payload: { ...body, value: 'a'.repeat(500) } })
})

const pushed = (cmd: string, arg = '') => ({ cmd, arg })

// Of `qfav%3A17/more` the first part is decoded and the rest dropped; a lone `%` can't be decoded
// and stays as it is. Without a body `import_pack` is a plain command. In the fifth row `logo`
// from the address wins over `take` in the body, which still travels as payload. A body that is no
// JSON becomes an empty payload.
test.each([
  ['/api/take', undefined, pushed('take')],
  ['/api/cue/qfav%3A17/more', undefined, pushed('cue', 'qfav:17')],
  ['/api/preset/%', undefined, pushed('preset', '%')],
  ['/api/import_pack', undefined, pushed('import_pack')],
  ['/api/triggerX?cmd=logo', '{"cmd":"take"}', { ...pushed('logo'), payload: { cmd: 'take' } }],
  ['/cmdline', 'no JSON', { ...pushed(''), payload: {} }],
])('%s with the body %s tells the console %j', async (path, body, message) => {
  const answer = await (body === undefined ? fetch(addressOf(path)) : post(body, {}, path))
  expect(answer.status).toBe(200)
  // Comparing the whole list of calls also proves that the console was told once; an undefined
  // payload would pass for a missing one.
  expect(command.mock.calls).toEqual([[message]])
})

// The second row nests its arguments in `args`: the number stays, the nested object is dropped and
// the text is cut to 500. A trigger has its value trimmed, from ' 142 ' to '142', and carries no
// argument.
test.each([
  ['/api/remote_cmd', { cmd: 'slide_next' }, { cmd: 'zolva_pwa_remote_cmd', arg: 'slide_next', payload: {} }],
  [
    '/api.php?action=remote_cmd&token=any',
    { cmd: 'slide_jump', args: { idx: 3, deep: { er: 1 }, note: 'a'.repeat(600) } },
    { cmd: 'zolva_pwa_remote_cmd', arg: 'slide_jump', payload: { idx: 3, note: 'a'.repeat(500) } },
  ],
  [
    '/api.php?action=trigger',
    { target: 'kids', value: ' 142 ', visible: true },
    { cmd: 'zolva_mobile_trigger', payload: { target: 'kids', value: '142', visible: true } },
  ],
])('a tap on a phone reaches the console at once by %s', async (path, body, message) => {
  room.takeState({})
  expect(await (await post(JSON.stringify(body), {}, path)).json()).toMatchObject({ ok: true })
  expect(command.mock.calls).toEqual([[message]])
})

test.each(['/api/take', '/cmd?cmd=take', '/api/remote_cmd'])('%s tells when the console is behind', async (path) => {
  // Holds for one call only, so later tests get true again.
  command.mockReturnValueOnce(false)
  const answer = await post('{"cmd":"take"}', {}, path)
  expect(await answer.json()).toEqual({ ok: false, error: 'Demasiados comandos en espera' })
})

test('no phone speaks for the console', async () => {
  const answer = await post('{"remoteSnapshot":{"master":{}}}', {}, '/api.php?action=sync_from_pc')
  expect(await answer.json()).toEqual({ ok: false, error: 'Acción desconocida' })
})

test('the console hears of a pack alone, and fetches it as a file', async () => {
  const body = '{"pack":{"title":"Alba"}}'
  expect((await post(body, {}, '/api/import_pack')).status).toBe(200)
  expect(command.mock.calls).toEqual([[{ cmd: 'install_pack', arg: expect.any(String) }]])
  expect(await packs.read(command.mock.calls[0]?.[0].arg ?? '')?.text()).toBe(body)
})

test('of packs sent halfway one at a time is read, and one that rests makes room for the next', async () => {
  const senders = Array.from({ length: 6 }, () => {
    const sender = connect(port(), '127.0.0.1').on('error', () => {})
    sender.write('POST /api/import_pack HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Length: 90000000\r\n\r\n')
    // Fewer bytes than the 90 million announced, so each request stays unfinished.
    sender.write(Buffer.alloc(40_000_000, ' '))
    return sender
  })
  // Nothing left to write means that the sender got rid of all 40 MB; those that the server leaves
  // waiting still hold bytes here.
  const read = () => senders.filter(({ writableLength }) => writableLength === 0)
  await vi.waitFor(() => expect(read()).toHaveLength(1), 10_000)
  await new Promise((resolve) => setTimeout(resolve, 1000))
  const [resting, ...others] = read()
  expect(others).toEqual([])
  // With the others gone, only the resting sender is in the way of the next pack, which has to
  // push it out.
  for (const sender of senders) if (sender !== resting) sender.destroy()
  expect((await post('{"pack":{}}', {}, '/api/import_pack')).status).toBe(200)
  expect(resting?.destroyed).toBe(true)
}, 30_000)

test('millions of small records are refused while the host goes on with its work', async () => {
  // About 60 MB of text with 20,000,001 empty records.
  const body = `{"pack":{"presets":[${'{},'.repeat(20_000_000)}{}]}}`
  let longestPause = 0
  let before = performance.now()
  // The server runs in this same process, so whatever blocks it also delays this timer, and the
  // longest gap between ticks shows the longest block.
  const clock = setInterval(() => {
    const now = performance.now()
    longestPause = Math.max(longestPause, now - before)
    before = now
  }, 5)
  const answer = await post(body, {}, '/api/import_pack')
  clearInterval(clock)
  expect([answer.status, await answer.json()]).toEqual([
    400,
    { ok: false, error: expect.stringContaining('medio millón') },
  ])
  // To read it here takes three times as long, and more.
  expect(longestPause).toBeLessThan(5000)
  expect(command).not.toHaveBeenCalled()
})

test('a pack that is no JSON is refused with its fault, and an empty one installs nothing', async () => {
  const answer = await post('{', {}, '/api/import_pack')
  expect([answer.status, await answer.json()]).toEqual([400, { ok: false, error: expect.stringContaining('JSON') }])
  expect((await post('', {}, '/api/import_pack')).status).toBe(200)
  expect(command).not.toHaveBeenCalled()
})

// The first three are refused for the page they name, in `origin` or `referer`. The fourth names
// no page and is refused for its command. The last is refused for its size, some 70,000 bytes.
test.each([
  ['a website', () => post('{"cmd":"take"}', { origin: 'https://example.com' }), 403],
  [
    'a picture on a website',
    () => fetch(addressOf('/api/take'), { headers: { referer: 'https://example.com/' } }),
    403,
  ],
  ['a pack of a website', () => post('{"pack":{}}', { origin: 'https://example.com' }, '/api/import_pack'), 403],
  ['what the host alone says', () => fetch(addressOf('/cmd?cmd=close_all_outputs')), 403],
  ['a body without end', () => post(`{"cmd":"${'a'.repeat(70_000)}"}`), 413],
])('%s moves nothing', async (_what, ask, status) => {
  expect((await ask()).status).toBe(status)
  expect(command).not.toHaveBeenCalled()
})

test('all addresses that name no output share one black picture', async () => {
  const viewer = new AbortController()
  const made = Array.from({ length: 20 }, (_, number) => fetch(addressOf(`/out/${number}`), { signal: viewer.signal }))
  const readers = (await Promise.all(made)).map(({ body }) => (body as ReadableStream<Uint8Array>).getReader())
  // Set only after all 20 answers have begun, so the picture is new to each viewer.
  latestFrames.set(NO_OUTPUT, { buf: Buffer.from('black'), mime: 'image/jpeg' })
  for (const reader of readers) expect(Buffer.from((await reader.read()).value ?? []).toString()).toContain('black')
  expect(tellWatched).not.toHaveBeenCalledWith('7')
  viewer.abort()
})
