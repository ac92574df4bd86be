import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { request } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type PageServer, servePages } from './page-server'

const pagesFolder = mkdtempSync(join(tmpdir(), 'zolva-pages-'))
let pages: PageServer

beforeAll(async () => {
  writeFileSync(join(pagesFolder, 'app.html'), '<head></head>')
  pages = await servePages({ pagesFolder, pageScript: '', offeredFile: async () => undefined })
})

afterAll(() => {
  pages.server.close()
  rmSync(pagesFolder, { recursive: true })
})

const host = 'desk.localhost'
const key = 'the right one'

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
  const cookie = headers.cookie === key ? `desk=${pages.cookie.value}` : headers.cookie
  const answer = new Promise((resolve, reject) => {
    const options = { port: pages.port, path, headers: { ...headers, cookie: cookie ?? '' } }
    request(options, (response) => resolve(response.resume().statusCode))
      .on('error', reject)
      .end()
  })
  expect(await answer).toBe(status)
})
