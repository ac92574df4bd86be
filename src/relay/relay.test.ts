/*
 * Runs a real relay on a free local port and speaks to it over HTTP, as phones and consoles do.
 * The tests share one server, one temporary folder and mostly one room, so calls, reports and
 * files carry over from one to the next, and their order matters. Where a rule depends on time,
 * the clock is mostly mocked instead of waited for.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { chance } from '#model/basics/chance'
import { NO_CONSOLE } from '#model/phones/remote-snapshot'
import { createRelay } from './relay'
import { readSettings, shortKeys } from './settings'

const folder = mkdtempSync(join(tmpdir(), 'zolva-relay-'))
const settings = readSettings({
  port: 0,
  rooms: ['iglesia-norte', 'iglesia-sur'],
  dataFolder: join(folder, 'kept'),
  packsFolder: join(folder, 'packs'),
})
let server: ReturnType<typeof createRelay>
let base: string

/**
 * Also called in the middle of the tests to play a restart: the new relay has only what the data
 * folder kept. The system picks the port, so the base address has to be set anew.
 */
async function open(): Promise<void> {
  server = createRelay(settings, folder)
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  base = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
}

beforeAll(async () => {
  writeFileSync(join(folder, 'remoto.html'), 'Remoto')
  await open()
})

afterAll(() => {
  server.close()
  rmSync(folder, { recursive: true })
})

/**
 * Without a body this is a GET. Refusals come as JSON too, so callers look at the reply and not at
 * the status.
 */
const ask = async (action: string, body?: object, token = 'iglesia-norte') => {
  const request = body && { method: 'POST', body: JSON.stringify(body) }
  return (await fetch(`${base}/api.php?action=${action}&token=${token}`, request)).json()
}
/**
 * One round of the console's polling. Each one adds to the count of reports since a call, which
 * decides what phones see.
 */
const report = (notices = {}, consumedCmdIds: string[] = []) =>
  ask('sync_from_pc', { consumedCmdIds, remoteSnapshot: { notices }, templates: {} })

test('a tap reaches the console of its own room, until that has run it', async () => {
  await ask('remote_cmd', { cmd: 'slide_next' })
  expect((await ask('sync_from_pc', {}, 'iglesia-sur')).pendingCmds).toEqual([])
  const { pendingCmds } = await report()
  expect(pendingCmds).toEqual([{ id: expect.any(String), cmd: 'slide_next', args: {} }])
  // Fetching alone does not remove a tap. It is handed out again until its id comes back among the
  // consumed ones.
  expect((await report()).pendingCmds, 'the first answer was lost').toEqual(pendingCmds)
  expect((await report({}, [pendingCmds[0].id])).pendingCmds).toEqual([])
})

test('a console that starts later runs no old taps', async () => {
  const now = vi.spyOn(chance, 'monotonic')
  const start = chance.monotonic()
  now.mockReturnValue(start)
  await ask('remote_cmd', { cmd: 'blackout' })
  // A tap that nobody has fetched lasts 10,000 ms, so at 11,000 it has lapsed.
  now.mockReturnValue(start + 11_000)
  expect((await report()).pendingCmds).toEqual([])
  // Otherwise the tests that follow would run on a clock that stands still.
  now.mockRestore()
})

test('who has no key commands nobody and reads nothing', async () => {
  expect(await ask('remote_cmd', { cmd: 'take' }, 'kav7391')).toEqual({ ok: false, error: 'Clave de sala incorrecta' })
  // A name that every plain object inherits must not pass for a room.
  expect(await ask('get', undefined, 'constructor')).not.toHaveProperty('remoteSnapshot')
})

test('every wrong key waits, however many there are and however much they send, and the right one does not', async () => {
  const startedAt = performance.now()
  const waited = () => performance.now() - startedAt
  // Long enough to show that the size of a refused body does not matter: the relay waits before it
  // reads any of it.
  const cmd = 'x'.repeat(20_000)
  const guesses = Array.from({ length: 150 }, async (_, key) => {
    await ask('remote_cmd', { cmd }, String(key))
    return waited()
  })
  // True only if the right key has its answer before the first of the 150 guesses has one.
  const isRightFirst = await Promise.race([
    ask('get').then(() => true),
    ...guesses.map((guess) => guess.then(() => false)),
  ])
  expect(isRightFirst).toBe(true)
  // The relay holds a wrong key for 1000 ms; the bound leaves some room for timers that are not
  // exact.
  expect(Math.min(...(await Promise.all(guesses)))).toBeGreaterThan(900)
})

test('a short key is named by its place, and never by itself', () => {
  // The keys have 7, 25 and 13 letters, and 16 are wanted, so the first and the third are named.
  expect(shortKeys({ ...settings, rooms: ['kav7391', 'a key that nobody guesses', 'iglesia-norte'] })).toEqual([1, 3])
})

test('who calls while the console is off hears so, and phones no longer see what was on air', async () => {
  await report()
  expect((await ask('get')).remoteSnapshot).toEqual({ notices: {} })
  // A console counts as gone after 15,000 ms without a report. The spy still passes through to the
  // real clock while the sum is made.
  const now = vi.spyOn(chance, 'monotonic').mockReturnValue(chance.monotonic() + 16_000)
  const call = { target: 'kids', value: '142', visible: true }
  expect(await ask('trigger', call)).toEqual({ ok: false, error: NO_CONSOLE })
  expect((await ask('get')).remoteSnapshot).toBe(null)
  now.mockRestore()
})

test('an usher sees what the hall sees, once the console has had time to show it', async () => {
  const shown = async () => (await ask('get')).vehicles.visible
  const { vehicles } = await ask('trigger', { target: 'vehicles', value: 'AB 123 CD', visible: true })
  expect(vehicles).toMatchObject({ plate: 'AB 123 CD', visible: true })
  // The call was placed with 0 reports and this makes 1. The console hears what was asked for,
  // even while its own snapshot says otherwise.
  expect((await report({ vehicles: { visible: false } })).vehicles).toMatchObject({ visible: true })
  expect(await shown(), 'the console has only now heard of it').toBe(true)
  // With the second report the snapshot decides what phones see, so the call now shows as hidden.
  await report({ vehicles: { visible: false } })
  expect(await shown(), 'it waits for approval').toBe(false)
  await report({ vehicles: { visible: true } })
  expect(await shown()).toBe(true)
})

test('a phone reads the number that the hall reads, whoever called it', async () => {
  await ask('trigger', { target: 'kids', value: '142', visible: true })
  // Two rounds, because until the second one phones would still get the 142 that was asked for.
  for (let time = 0; time < 2; time++) await report({ kids: { visible: true, number: '77' } })
  expect((await ask('get')).kids).toMatchObject({ number: '77', visible: true })
  expect((await report()).kids, 'the console hears what was asked for').toMatchObject({ number: '142' })
})

test('the rundown of the crew outlives a restart, and its stamp only grows', async () => {
  const rundown = [{ id: 'cue-1', title: 'ALABANZA' }]
  const { productionUpdatedAt } = await ask('update_production', { payload: { rundown } })
  server.close()
  await open()
  // For one request the clock reads 5, as if it had started over with the machine.
  vi.spyOn(chance, 'monotonic').mockReturnValueOnce(5)
  expect((await ask('get')).production).toEqual({ payload: { rundown }, updatedAt: productionUpdatedAt })
  vi.spyOn(chance, 'monotonic').mockReturnValueOnce(5)
  // The stamp is the larger of the clock and the last stamp plus one, so a clock at 5 cannot take
  // it back.
  expect((await ask('update_production', { payload: { rundown } })).productionUpdatedAt).toBe(productionUpdatedAt + 1)
})

test('when the clock is set, the timers of the crew run on', async () => {
  const before = await ask('get')
  // Ten minutes back on the time of day only; the timers' clock comes from the monotonic one.
  const now = vi.spyOn(chance, 'wallClock').mockReturnValue(before.serverTimeMs - 600_000)
  const { serverTimeMs, timerClockMs } = await ask('get')
  now.mockRestore()
  expect(serverTimeMs).toBe(before.serverTimeMs - 600_000)
  expect(timerClockMs).toBeGreaterThanOrEqual(before.timerClockMs)
})

test('a version is announced from the moment at which its file is there', async () => {
  expect((await ask('app_update_check', undefined, '')).ok).toBe(false)
  writeFileSync(join(settings.dataFolder, 'update.json'), '{"latestVersion":"7.6.0","draft":"secret"}')
  // Only a fixed list of fields is passed on, so "draft" stays behind, and fields without a value
  // vanish in the JSON.
  expect(await ask('app_update_check', undefined, '')).toEqual({ ok: true, latestVersion: '7.6.0' })
})

test('pages are served, and no file beside them', async () => {
  expect(await (await fetch(`${base}/remoto.html`)).text()).toBe('Remoto')
  // The slashes are encoded because fetch would resolve a plain "../" itself and never send it.
  expect((await fetch(`${base}/..%2f..%2fetc/passwd`)).status).toBeGreaterThanOrEqual(400)
  // Over the limit for a body, yet answered with 200: without a key the refusal comes before the
  // size is looked at.
  expect((await fetch(`${base}/api.php?action=get`, { method: 'POST', body: 'x'.repeat(2_100_000) })).status).toBe(200)
})

test('packs are offered without a key, and no file beside their folder', async () => {
  mkdirSync(settings.packsFolder)
  const alba = { id: 'alba', title: 'Alba', presets: [{ name: 'Sol' }], exportedAt: '2026-03-01T12:00:00Z' }
  writeFileSync(join(settings.packsFolder, 'alba.zolvapack.json'), JSON.stringify(alba))
  writeFileSync(join(settings.packsFolder, 'broken.zolvapack.json'), '{')
  // It has the right ending but lies one folder up, so only the check of the place can keep it
  // out.
  writeFileSync(join(folder, 'secret.zolvapack.json'), '{"secret":1}')

  const { packs } = await ask('packs_list', undefined, '')
  expect(packs).toEqual([
    expect.objectContaining({ id: 'alba', title: 'Alba', updatedAt: Date.parse(alba.exportedAt) }),
  ])
  expect(packs[0].counts).toMatchObject({ presets: 1, overlays: 0, hasStreamStyle: false })
  // The address from the list serves the file itself, while the action below wraps the same pack
  // in a reply.
  expect(await (await fetch(`${base}/${packs[0].url}`)).json()).toEqual(alba)
  expect(await ask(`pack_get&file=${packs[0].filename}`, undefined, '')).toEqual({ ok: true, pack: alba })

  for (const path of ['../secret.zolvapack.json', '/etc/passwd', '..\\secret.zolvapack.json', '']) {
    const file = encodeURIComponent(path)
    expect(await ask(`pack_get&file=${file}`, undefined, ''), path).toMatchObject({ ok: false })
    expect((await fetch(`${base}/packs/${file}`)).status, path).toBeGreaterThanOrEqual(400)
  }
})
