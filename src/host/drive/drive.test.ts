import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import type { SnapshotHead } from '#model/desk/google-drive'
import { openGoogle } from '#testing/google-stand-in'
import { type GoogleService, openDrive } from './drive'
import type { Vault } from './vault'

/** The system's protected storage, which outlives the host. */
const secrets = vi.hoisted(() => new Map<string, string>())
// Vitest lifts this mock above the imports, which is why the map comes from vi.hoisted. Secrets
// are kept by vault name, and that name contains the data folder, so desks in different folders do
// not share a session.
vi.mock('./vault', () => ({
  openVault: (name: string): Vault => ({
    read: async () => secrets.get(name),
    write: async (secret) => Boolean(secrets.set(name, secret)),
    clear: async () => secrets.delete(name),
  }),
}))

const folder = mkdtempSync(join(tmpdir(), 'zolva-drive-'))
let google: Awaited<ReturnType<typeof openGoogle>>
beforeAll(async () => {
  google = await openGoogle(join(folder, 'relay'))
})
afterAll(async () => {
  await google.close()
  rmSync(folder, { recursive: true })
})

/** The operator's browser: Google's page leads it back to the desk at once. */
const signsIn = async (address: string) => (await fetch(address)).text()

let number = 0
/**
 * The defaults are evaluated at each call, so google.service is read only after beforeAll has set
 * it.
 */
const openDesk = (open: (address: string) => Promise<unknown> = signsIn, service: GoogleService = google.service) =>
  openDrive({ dataFolder: join(folder, `desk${number++}`), openOutside: open, service })

/**
 * JSON.stringify writes no raw line break, so the first one in the parcel is the border between
 * head and snapshot.
 */
const parcel = (head: SnapshotHead, snapshot: string) => new Blob([JSON.stringify(head), '\n', snapshot])

test('a sign-in links the account for later starts, and its tokens stay in the host', async () => {
  let page = ''
  const dataFolder = join(folder, 'church')
  const services = {
    dataFolder,
    service: google.service,
    openOutside: async (address: string) => {
      page = await signsIn(address)
    },
  }
  // The text is no valid client id, so the desk falls back to the one in the service's config.
  const answer = await openDrive(services).driveStartOAuthLoopback('no id')
  expect(answer).toEqual({ ok: true, accountEmail: 'sonido@iglesia.example', folderId: expect.any(String) })
  // The sign-in does not wait for the browser's fetch, so the page's text may arrive after the
  // answer.
  await vi.waitFor(() => expect(page).toContain('✅ Google Drive vinculado'))

  const later = openDrive(services)
  expect(await later.driveLink()).toEqual({ isLinked: true, isKept: true })
  // The later desk starts without an access token, so success here shows that the stored refresh
  // token was exchanged for one.
  expect(await later.driveFindBackup('Iglesia')).toMatchObject({ ok: true })
  await later.driveUnlink()
  expect(await openDrive(services).driveLink()).toEqual({ isLinked: false, isKept: false })
})

test('strange requests end no sign-in, and a verifier that is not its own links nothing', async () => {
  const statuses: number[] = []
  let page = ''
  const answer = await openDesk(async (address) => {
    const wanted = new URL(address)
    const callback = wanted.searchParams.get('redirect_uri') ?? ''
    // In turn: another path, the right path with no answer in it, and a code with a foreign state.
    // Each gets 204 and leaves the sign-in waiting.
    for (const path of ['/favicon.ico', '/oauth2callback', '/oauth2callback?code=1&state=wrong']) {
      statuses.push((await fetch(new URL(path, callback))).status)
    }
    // A SHA-256 hash in base64url has 43 characters, so this challenge has the right form but does
    // not match the verifier that the desk sends later.
    wanted.searchParams.set('code_challenge', 'x'.repeat(43))
    page = await signsIn(wanted.href)
  }).driveStartOAuthLoopback()
  expect(statuses).toEqual([204, 204, 204])
  expect(answer).toMatchObject({ ok: false })
  await vi.waitFor(() => expect(page).toContain('No se pudo vincular'))
})

test('who refuses at Google hears so, and a second sign-in takes the place of the first', async () => {
  let first = ''
  // This browser only notes the callback address and never answers, which keeps the first sign-in
  // open.
  const waiting = openDesk(async (address) => {
    first = new URL(address).searchParams.get('redirect_uri') ?? ''
  }).driveStartOAuthLoopback()
  await vi.waitFor(() => expect(first).not.toBe(''))
  const answer = await openDesk(async (address) => {
    const { searchParams } = new URL(address)
    await fetch(`${searchParams.get('redirect_uri')}?error=access_denied&state=${searchParams.get('state')}`)
  }).driveStartOAuthLoopback()
  expect(answer).toEqual({ ok: false, error: 'access_denied' })
  // The second sign-in has closed the first one's server, so nothing listens on that port now.
  await expect(fetch(first)).rejects.toThrow()
  // The race takes the first settled entry in order, so the text wins only while the first sign-in
  // is pending. It stays so until its own timer runs out.
  expect(await Promise.race([waiting, 'still waiting'])).toBe('still waiting')
})

test('a copy is replaced by whoever knows it, and by others only when they ask for it', async () => {
  const [home, church] = [openDesk(), openDesk()]
  for (const desk of [home, church]) await desk.driveStartOAuthLoopback()
  const churchSpace = 'Iglesia San José (Centro)'
  const send = (desk: typeof home, text: string, replaces?: SnapshotHead['replaces']) =>
    desk.driveSendBackup(parcel({ churchSpace, replaces, work: text }, text))

  const first = await send(home, '{"n":1}')
  if (!first.ok) throw new Error(first.error)
  // The name keeps plain letters: "é (" between "Jos" and "Centro" shrinks to one underscore,
  // while the description keeps the full name.
  expect(google.files.find(({ id }) => id === first.copy.id)).toMatchObject({
    name: 'ZOLVA_VJ_Backup_Iglesia_San_Jos_Centro_.json',
    content: '{"n":1}',
    description: churchSpace,
  })
  // This desk names no copy that it replaces and has sent none itself, so the file there is
  // foreign to it.
  expect(await send(church, '{"n":2}')).toMatchObject({ ok: false, isForeign: true })
  // Replacing keeps the id, so the clock must move on for the two copies to differ in
  // modifiedTime.
  await new Promise((pause) => setTimeout(pause, 5))
  expect(await send(church, '{"n":2}', 'any')).toMatchObject({ ok: true })
  expect(await send(home, '{"n":3}', first.copy)).toMatchObject({ ok: false, isForeign: true })
  expect(await ((await home.driveReadBackup(new Blob([first.copy.id]))) as Blob).text()).toBe('{"n":2}')
})

test('what a console leaves is sent after it, also behind an answer that it never heard, and the next one learns of it', async () => {
  const dataFolder = join(folder, 'leaving')
  const start = () => openDrive({ dataFolder, openOutside: signsIn, service: google.service })
  const desk = start()
  await desk.driveStartOAuthLoopback()
  const send = (work: string, replaces?: SnapshotHead['replaces']) =>
    parcel({ churchSpace: 'Sale', replaces, work }, work)
  const first = await desk.driveSendBackup(send('1'))
  if (!first.ok) throw new Error(first.error)
  // The answer is dropped on purpose, as by a console that closes. Parcel 3 therefore still names
  // the first copy, and is accepted because the host noted that 2 took that copy's place.
  void desk.driveSendBackup(send('2', first.copy))
  await desk.driveLeaveBackup(send('3', first.copy))
  // A second host on the same folder waits until the first is no longer busy, and then reads from
  // the shared file what followed the first copy.
  expect(await start().driveFollowerOf(first.copy)).toMatchObject({ id: first.copy.id, work: '3' })
  await desk.farewell()
  expect(google.files.find(({ id }) => id === first.copy.id)?.content).toBe('3')
})

test('without a session or the network a transfer says which of them is missing', async () => {
  const desk = openDesk()
  expect(await desk.driveFindBackup('Iglesia')).toMatchObject({ ok: false, needsSignIn: true })
  await desk.driveStartOAuthLoopback()
  // The desk is still linked, so the failure must count as a network fault and not ask for a new
  // sign-in.
  google.goOnline(false)
  expect(await desk.driveFindBackup('Iglesia')).toMatchObject({ ok: false, needsSignIn: false })
  google.goOnline(true)
})

test('a secret pasted as client id is refused, and one that was stored is forgotten', async () => {
  // It ends like a client id, so the check cannot rest on the ending alone.
  const secret = 'GOCSPX-abcdefghijklmnop.apps.googleusercontent.com'
  const own = '987654321000-casa.apps.googleusercontent.com'
  const desk = openDrive({ dataFolder: folder, openOutside: signsIn, service: google.service })
  const file = join(folder, 'zolva_oauth_client.json')
  expect(await desk.driveSaveBuiltInClientId(secret)).toMatchObject({ ok: false })
  // Written straight to the file, because save would refuse it. The next read finds it invalid,
  // overwrites it and falls back to the config's id.
  writeFileSync(file, JSON.stringify({ googleDesktopClientId: secret }))
  expect(await desk.driveGetBuiltInClientId()).toBe(google.service.config.googleDesktopClientId)
  expect(readFileSync(file, 'utf8')).not.toContain('GOCSPX')
  await desk.driveSaveBuiltInClientId(` ${own} `)
  expect(await desk.driveGetBuiltInClientId()).toBe(own)

  // With an empty config and an invalid wish no client id is left, so the sign-in stops before a
  // browser opens.
  const nobody = openDesk(signsIn, { ...google.service, config: {} })
  expect(await nobody.driveStartOAuthLoopback('x')).toMatchObject({ ok: false, missingClientId: true })
})
