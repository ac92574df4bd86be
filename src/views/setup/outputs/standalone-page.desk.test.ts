/*
 * Takes the standalone page from a built desk and opens it in a second browser that can reach no
 * host. Both tests use one desk in turn, and the second deletes the loops folder, so it has to
 * stay last. A page passes when it draws something bright that moves, raises no error and asks for
 * nothing outside itself.
 */
import { copyFileSync, mkdirSync, mkdtempSync, readdirSync, renameSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import puppeteer, { type Page } from 'puppeteer-core'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { findBrowser } from '#host/find-browser.js'
import { type OpenDesk, openBuiltDesk } from '#testing/built-desk'

/**
 * Data, downloads and loops lie under one temporary folder, so that a single removal clears them.
 */
const folder = mkdtempSync(join(tmpdir(), 'zolva-standalone-'))
const downloads = join(folder, 'for the other machine')
const loops = join(folder, 'loops')
let host: OpenDesk

beforeAll(async () => {
  mkdirSync(loops)
  copyFileSync(fileURLToPath(new URL('../../../testing/clip-1080p.webm', import.meta.url)), join(loops, 'salmo.webm'))
  host = await openBuiltDesk({ dataFolder: folder, chooseFolder: async () => loops })
})

afterAll(async () => {
  // The host is undefined if starting it failed, and the folder has still to be removed then.
  await host?.close()
  rmSync(folder, { recursive: true })
})

/**
 * Clicks through the DOM and not with the pointer, so a covered element is reached too. A selector
 * that finds nothing passes silently.
 */
const press = (selector: string) =>
  host.windows.main.evaluate((wanted) => document.querySelector<HTMLElement>(wanted)?.click(), selector)

/** Saves the page as the operator does, and hands on its file under this name. */
async function downloadPage(name: string): Promise<string> {
  const { main } = host.windows
  const session = await host.browser.target().createCDPSession()
  await session.send('Browser.setDownloadBehavior', { behavior: 'allow', downloadPath: downloads })
  await press('[data-view="setup"]')
  await main.locator('[aria-label="Descargar HTML Autónomo OBS"]').click()
  // A throw means "not yet": the folder may not exist, may be empty, or may hold a partial file
  // under another name.
  return vi.waitFor(() => {
    const [file = ''] = readdirSync(downloads)
    expect(file).toBe('zolvavj-obs-source-v7.4.html')
    // Moved out of the folder, because the next download has the same name and must be the first
    // file found there.
    renameSync(join(downloads, file), join(folder, name))
    return join(folder, name)
  }, 20_000)
}

/** Opens a file on a machine without the desk and without a network; it has to be all that the page asks for. */
async function openElsewhere(file: string, look: (page: Page) => Promise<void>): Promise<void> {
  // The resolver rule makes every host name fail.
  const other = await puppeteer.launch({
    executablePath: findBrowser(),
    args: ['--no-sandbox', '--host-resolver-rules=MAP * ~NOTFOUND'],
  })
  try {
    const page = await other.newPage()
    const faults: string[] = []
    page.on('pageerror', (error) => faults.push(String(error)))
    const address = pathToFileURL(file).href
    // Attached before the page is opened, or its first requests would go unseen.
    page.on('request', (request) => {
      if (request.url() !== address && !request.url().startsWith('data:')) faults.push(request.url())
    })
    await page.goto(address)
    await look(page)
    expect(faults).toEqual([])
  } finally {
    await other.close()
  }
}

/** Waits until something bright is to be seen, and moves. */
async function seeMotion(page: Page): Promise<void> {
  // One row of pixels at half height is enough. Without a context the row is empty, which counts
  // as dark and is tried again.
  const middleRow = () =>
    page.$eval('canvas', (canvas) => [
      ...(canvas.getContext('2d')?.getImageData(0, canvas.height / 2, canvas.width, 1).data ?? []),
    ])
  // Every fourth value is alpha, 255 on an opaque pixel, and would make black pass for bright.
  const isBright = (row: number[]) => row.some((value, index) => index % 4 < 3 && value > 150)
  const first = await vi.waitFor(async () => {
    const row = await middleRow()
    expect(row).toSatisfy(isBright)
    return row
  }, 20_000)
  await vi.waitFor(async () => expect(await middleRow()).not.toEqual(first), 20_000)
}

test('the downloaded page animates the scene on a machine without the desk and without a network', async () => {
  const { main } = host.windows
  await main.waitForSelector('#presetGrid [data-id]')
  await press('[data-view="setup"]')
  // If this name could end the data element, its script would run and the title checked below
  // would be "Atril".
  await main.locator('[aria-label="Nombre de la pantalla"]').fill('</script><script>document.title = "Atril"</script>')
  await openElsewhere(await downloadPage('scene.html'), async (page) => {
    expect(await page.title()).toBe('ZOLVA VJ OBS v7.4')
    await seeMotion(page)
    expect(await page.evaluate(() => [...document.fonts].filter(({ status }) => status === 'error'))).toEqual([])
  })
})

test('a loop goes along in the page: its file stays where the desk is', async () => {
  const { main } = host.windows
  await press('[data-view="home"]')
  await press('[data-mbank="loops"]')
  await press('#linkLoopsFolderBtn')
  const loop = await main.waitForSelector('#presetGrid [data-id^="vloop_"]')
  await loop?.click({ count: 2 })
  // The page is made from the program scene, so the loop has to be on air before the download.
  await main.waitForFunction(() => document.querySelector('#pgmSceneName')?.textContent?.includes('salmo'))
  const file = await downloadPage('loop.html')
  // With the file gone, motion can come only from the film inside the page.
  rmSync(loops, { recursive: true })
  await openElsewhere(file, seeMotion)
})
