/*
 * Runs the page server over a temporary folder and sends it real HTTP requests, to see which are
 * served, refused or not found. The server is started once before the tests and shared by them, so
 * `pages` has a value only inside tests and hooks. Requests go through `ask`, which puts in the
 * session's cookie and hands back the response for its status and headers.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { type IncomingMessage, request } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type PageServer, servePages } from './page-server'

const pagesFolder = mkdtempSync(join(tmpdir(), 'zolva-pages-'))
const film = join(pagesFolder, 'film.mp4')
let pages: PageServer

beforeAll(async () => {
  writeFileSync(join(pagesFolder, 'app.html'), '<head></head>')
  const offeredFile = async (address: string) => (address === 'file:///film.mp4' ? film : undefined)
  pages = await servePages({ folders: () => [pagesFolder], pageScript: () => '', offeredFile })
})

afterAll(() => {
  pages.server.close()
  rmSync(pagesFolder, { recursive: true })
})

const host = 'desk.localhost'
/**
 * Stands for the cookie in the table below, whose rows are built before the server has made its
 * random value; `ask` swaps it.
 */
const key = 'the right one'

function ask(path: string, headers: Record<string, string>): Promise<IncomingMessage> {
  const cookie = headers.cookie === key ? `desk=${pages.cookie.value}` : headers.cookie
  return new Promise((resolve, reject) => {
    const options = { port: pages.port, path, headers: { ...headers, cookie: cookie ?? '' } }
    // The body is thrown away unread, so that the response can end.
    request(options, (response) => resolve(response.resume()))
      .on('error', reject)
      .end()
  })
}

// A missing origin counts as the desk's own, a missing cookie doesn't. URL parsing turns
// "/../page-server.ts" into "/page-server.ts", which the folder lacks.
test.each([
  [200, '/app.html', { host, cookie: key }],
  [200, '/app.html', { host, cookie: key, origin: 'http://desk.localhost' }],
  [403, '/app.html', { host, cookie: key, 'sec-fetch-site': 'same-site' }],
  [403, '/app.html', { host }],
  [403, '/app.html', { host, cookie: 'desk=guessed' }],
  [403, '/app.html', { host: 'rebound.example', cookie: key }],
  [403, '/app.html', { host, cookie: key, origin: 'http://127.0.0.1:8090' }],
  [404, '/gone.js', { host, cookie: key }],
  [404, '/../page-server.ts', { host, cookie: key }],
  [404, '/media//etc/passwd', { host, cookie: key }],
])('%d for %s with %o', async (status, path, headers: Record<string, string>) => {
  expect((await ask(path, headers)).statusCode).toBe(status)
})

// The version is the file's size: 'first' has 5 bytes and 'the second' 10, so the address with
// version=5 is refused after the second write. Texts of equal length would not differ here.
test('a player reads one version of a film, and is refused when another has taken its place', async () => {
  const read = (address: string) => ask(address, { host, cookie: key, range: 'bytes=0-' })
  const versionNow = async () => String((await read('/media//film.mp4')).headers.location)
  writeFileSync(film, 'first')
  const first = await versionNow()
  expect((await read(first)).statusCode).toBe(206)
  writeFileSync(film, 'the second')
  expect((await read(first)).statusCode).toBe(404)
  expect((await read(await versionNow())).headers['content-range']).toBe('bytes 0-9/10')
})
