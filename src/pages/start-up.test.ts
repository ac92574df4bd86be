/*
 * Builds the pages into a temporary folder, serves that build and opens it in a browser, to prove
 * that the bundled page starts both with empty storage and with a stored preset. The build has to
 * end before the preview serves the folder. Both visits share one browser, so what the first
 * stores is there for the second.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import puppeteer, { type Browser, type Page } from 'puppeteer-core'
import { build, type PreviewServer, preview } from 'vite'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { findBrowser } from '#host/find-browser.js'

const outDir = mkdtempSync(join(tmpdir(), 'zolva-pages-'))
let server: PreviewServer
let browser: Browser

beforeAll(async () => {
  await build({ mode: 'pages', logLevel: 'error', build: { outDir } })
  // Port 0 lets the system pick a free port, so openDesk reads the address from resolvedUrls.
  server = await preview({ logLevel: 'error', build: { outDir }, preview: { port: 0 } })
  browser = await puppeteer.launch({ executablePath: findBrowser(), args: ['--no-sandbox', '--disable-gpu'] })
})

afterAll(async () => {
  await browser?.close()
  await server?.close()
  rmSync(outDir, { recursive: true })
})

async function openDesk(): Promise<{ page: Page; errors: string[] }> {
  const page = await browser.newPage()
  const errors: string[] = []
  page.on('pageerror', (error) => errors.push(String(error)))
  page.on('console', (message) => message.type() === 'error' && errors.push(message.text()))
  await page.goto(new URL('app.html', server.resolvedUrls?.local[0]).href)
  await page.waitForSelector('#programPgmCanvas')
  return { page, errors }
}

const captionOf = (page: Page) => page.$eval('#pgmSceneName', (caption) => caption.textContent)

test('the built page starts from nothing and from what was stored', async () => {
  const first = await openDesk()
  expect(await captionOf(first.page)).toBe('En Vivo: MURO STENCIL · JESUS sobre Nombres')
  expect(first.errors).toEqual([])

  await first.page.evaluate(async () => {
    const database = await new Promise<IDBDatabase>((resolve) => {
      const opening = indexedDB.open('zolvavj_store')
      opening.onsuccess = () => resolve(opening.result)
    })
    const kv = database.transaction('kv', 'readwrite').objectStore('kv')
    kv.put(JSON.stringify([{ id: 'mine', name: 'Nuestra <b>escena</b>', layers: [] }]), 'zolvavj_presets_v40')
    // Waits for the commit and not just for the put, because the page is closed next and the
    // second visit must find the record.
    await new Promise((resolve) => {
      kv.transaction.oncomplete = resolve
    })
  })
  await first.page.close()

  const second = await openDesk()
  // The tags come back as text: had the name been inserted as HTML, textContent would lack them.
  expect(await captionOf(second.page)).toBe('En Vivo: Nuestra <b>escena</b>')
  expect(second.errors).toEqual([])
})
