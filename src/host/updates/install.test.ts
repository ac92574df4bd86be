/*
 * Installs bundles from a local https server into real folders below a temporary directory. The
 * server answers from a shared map: a text that starts with an arrow becomes a redirect, an
 * unknown path a 404. Each test publishes a text through install, which runs installBundle with
 * the maker's public key, and then reads the live_app folder or asks the page folders which
 * version is active. The data folder is emptied before each test, but the published answers stay.
 */
import { generateKeyPairSync, type KeyObject } from 'node:crypto'
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { openHttps } from '#testing/https-server'
import { type Bundle, signatureOf } from './bundle'
import { installBundle } from './install'
import { openPageFolders } from './page-folders'

const folder = mkdtempSync(join(tmpdir(), 'zolva-update-'))
const shipped = join(folder, 'shipped')
const dataFolder = join(folder, 'data')
const maker = generateKeyPairSync('ed25519')
const folders = openPageFolders(dataFolder, shipped)
const answers = new Map<string, string>()
let server: Awaited<ReturnType<typeof openHttps>>

beforeAll(async () => {
  mkdirSync(join(shipped, 'assets'), { recursive: true })
  writeFileSync(join(shipped, 'app.html'), 'shipped')
  writeFileSync(join(shipped, 'assets/favicon.png'), 'shipped')
  writeFileSync(join(shipped, 'assets/font.woff2'), 'font')
  server = await openHttps(({ url = '' }, response) => {
    const answer = answers.get(url)
    if (answer === undefined) response.writeHead(404).end()
    else if (answer.startsWith('->')) response.writeHead(302, { location: answer.slice(2) }).end()
    else response.end(answer)
  })
})
afterAll(() => {
  server.close()
  rmSync(folder, { recursive: true })
})
// An update left by one test would otherwise be the active one in the next. The shipped pages lie
// outside this folder and stay.
beforeEach(() => rmSync(dataFolder, { recursive: true, force: true }))

/**
 * Without a version, JSON leaves the field out. The signature still fits, because both signer and
 * reader put null in its place.
 */
function bundleOf(files: Bundle['files'], version?: string, key: KeyObject = maker.privateKey): string {
  const signature = signatureOf({ version, files }, key)
  return JSON.stringify({ type: 'ZOLVAVJ_OTA_BUNDLE_V1', version, files, signature } satisfies Bundle)
}

/**
 * Announced as v7.6 by default, which compares as equal to 7.6.0.
 */
const sound = bundleOf({ 'app.html': 'new' }, '7.6.0')

/**
 * The answer is published at /bundle even when another address is asked, so a test can reach it by
 * a redirect or miss it on purpose.
 */
function install(answer: string, bundleUrl = `${server.address}/bundle`, expectedVersion = 'v7.6') {
  answers.set('/bundle', answer)
  return installBundle({ bundleUrl, expectedVersion }, folders, maker.publicKey)
}

const installed = (path: string) => readFileSync(join(dataFolder, 'live_app', path), 'utf8')

test('a signed bundle runs in place of the shipped pages, whatever its paths want', async () => {
  answers.set('/moved', '->bundle')
  const files = {
    'app.html': 'new',
    'js\\main.js': { content: 'abc' },
    '../../notes.txt': { encoding: 'base64', content: 'YWJj' },
    'assets/favicon.png': 'its own',
  }
  expect(await install(bundleOf(files, '7.6.0'), `${server.address}/moved`)).toBe('7.6.0')
  expect(['app.html', 'js/main.js', 'notes.txt', 'assets/favicon.png', 'assets/font.woff2'].map(installed)).toEqual([
    'new',
    'abc',
    'abc',
    'its own',
    'font',
  ])
  expect(folders.getActiveAppEntryAndVersion()).toMatchObject({ activeVersion: '7.6.0', isHotPatched: true })
  // The staging folder was renamed into place, and no former version existed that could have been
  // set aside.
  expect(readdirSync(dataFolder)).toEqual(['live_app'])

  // Without its meta file the folder no longer counts as an update, though its pages are still
  // there.
  rmSync(join(dataFolder, 'live_app/ota_meta.json'))
  expect(folders.getActiveAppEntryAndVersion()).toMatchObject({ activeVersion: '7.5.7', rootDir: shipped })
})

test('a version that was rolled back does not return in place of one that fails', async () => {
  await install(sound)
  // This moves the first installation to the former folder. The second one deletes it before it
  // takes its place, so takeBack finds nothing to restore and the shipped pages run.
  folders.setAside()
  await install(sound)
  folders.takeBack()
  expect(folders.getActiveAppEntryAndVersion()).toMatchObject({ isHotPatched: false })
})

test('an update that is not newer than the shipped pages never runs', async () => {
  // With neither a version in the bundle nor an announced one, the base version is taken. It is
  // not above itself, so the shipped pages stay active although the files were installed.
  expect(await install(bundleOf({ 'app.html': 'old' }), undefined, '')).toBe('7.5.7')
  expect(folders.getActiveAppEntryAndVersion()).toMatchObject({ rootDir: shipped, isHotPatched: false })
})

const stranger = generateKeyPairSync('ed25519').privateKey
const noSignature = 'La actualización no lleva la firma del fabricante: no se instaló.'
const unsound = 'Formato de paquete de actualización inválido.'

test.each<[what: string, answer: string, error: string, path?: string]>([
  ['one letter is another', sound.replace('"new"', '"now"'), noSignature],
  ['another version was signed', sound.replace('7.6.0', '7.6'), noSignature],
  ['a stranger signed it', bundleOf({ 'app.html': 'new' }, '7.6.0', stranger), noSignature],
  ['nobody signed it', sound.replace('signature', 'sign'), noSignature],
  ['it is another version than announced', bundleOf({ 'app.html': 'new' }, '7.7.0'), unsound],
  ['it is something else', '{"files":{}}', unsound],
  ['it has no main page', bundleOf({ 'app.html': '' }, '7.6.0'), 'El paquete no contiene app.html.'],
  ['it is not there', sound, 'HTTP 404', '/gone'],
  ['it leads to an open line', '->http://localhost/bundle', 'La dirección de la actualización no es segura (https).'],
])('nothing is installed when %s', async (_, answer, error, path = '/bundle') => {
  // A good version goes in first, so that the lines below can show it untouched after the failure.
  await install(sound)
  await expect(install(answer, server.address + path)).rejects.toThrow(error)
  expect(installed('app.html')).toBe('new')
  expect(readdirSync(dataFolder)).toEqual(['live_app'])
})

test('only https is asked', async () => {
  await expect(install(sound, 'http://localhost/bundle')).rejects.toThrow('no es segura')
  await expect(install(sound, '')).rejects.toThrow('URL de actualización vacía.')
})
