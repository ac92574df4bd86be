/*
 * Checks how the built pages start. The first test loads the console from a plain preview server,
 * once with an empty store and once with a scene written into its database. The others run the
 * whole desk and look at the hall's picture around a breakdown: an output has to find what was on
 * air without a console, and an open output has to stay as it is while the console comes back.
 * Pictures are judged by their brightest colour, since the emptied hall is black.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import puppeteer, { type Browser, type Page } from 'puppeteer-core'
import { type PreviewServer, preview } from 'vite'
import { afterAll, beforeAll, expect, inject, onTestFinished, test } from 'vitest'
import { findBrowser } from '#host/find-browser.js'
import { consoleIsGone, recallShown } from '#host/kept-on-air'
import { loadAnew } from '#host/leaving'
import { openBuiltDesk } from '#testing/built-desk'

const outDir = inject('pagesFolder')
let server: PreviewServer
let browser: Browser

beforeAll(async () => {
  // Port 0 takes any free port, and openDesk reads the resulting address from resolvedUrls.
  server = await preview({ logLevel: 'error', build: { outDir }, preview: { port: 0 } })
  browser = await puppeteer.launch({ executablePath: findBrowser(), args: ['--no-sandbox', '--disable-gpu'] })
})

afterAll(async () => {
  await browser?.close()
  await server?.close()
})

async function openDesk(): Promise<{ page: Page; errors: string[] }> {
  const page = await browser.newPage()
  // The listeners are attached before the page is loaded, so errors of its very first scripts are
  // caught too.
  const errors: string[] = []
  page.on('pageerror', (error) => errors.push(String(error)))
  page.on('console', (message) => {
    // Whom the desk reaches at its start depends on the network of this machine.
    const isOfNetwork = /^(Failed to load resource: net::|WebSocket connection)/.test(message.text())
    if (message.type() === 'error' && !isOfNetwork) errors.push(message.text())
  })
  await page.goto(new URL('app.html', server.resolvedUrls?.local[0]).href)
  await page.waitForSelector('#programPgmCanvas')
  return { page, errors }
}

const captionOf = (page: Page) => page.$eval('#pgmSceneName', (caption) => caption.textContent)

/** Waits for a picture in the program monitor: it takes the frame loop and all that drawings ask for. */
const drawProgram = (page: Page) =>
  page.waitForFunction(() => {
    const canvas = document.querySelector<HTMLCanvasElement>('#programPgmCanvas')
    const pixels = canvas?.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height).data
    // Opacity is left out, as it would be 255 even in black. Without a canvas the result is
    // undefined, and the wait goes on.
    return pixels?.some((value, index) => index % 4 < 3 && value > 200)
  })

test('the built page starts from nothing and from what was stored', async () => {
  const first = await openDesk()
  await drawProgram(first.page)
  await first.page.waitForSelector('#resMonFps')
  // With nothing stored, the console has a scene of its own on air.
  expect(await captionOf(first.page)).toBe('En Vivo: MURO STENCIL · JESUS sobre Nombres')
  expect(first.errors).toEqual([])

  await first.page.evaluate(async () => {
    const database = await new Promise<IDBDatabase>((resolve) => {
      const opening = indexedDB.open('zolvavj_store')
      opening.onsuccess = () => resolve(opening.result)
    })
    const kv = database.transaction('kv', 'readwrite').objectStore('kv')
    kv.put(JSON.stringify([{ id: 'mine', name: 'Nuestra <b>escena</b>', layers: [] }]), 'zolvavj_presets_v40')
    // The page is closed right afterwards, so the write has to be complete by then.
    await new Promise((resolve) => {
      kv.transaction.oncomplete = resolve
    })
  })
  await first.page.close()

  // Pages of one browser share their storage, so this start finds the scene written by the first.
  const second = await openDesk()
  // The markup in the name has to be shown as text.
  expect(await captionOf(second.page)).toBe('En Vivo: Nuestra <b>escena</b>')
  expect(second.errors).toEqual([])
})

/** Runs in an output window: the brightest colour of its picture, now or once the console has told next what is on air. */
async function brightness(isAfterUpdate: boolean): Promise<number> {
  const channel = new BroadcastChannel('zolvavj_live_sync')
  if (isAfterUpdate) {
    // Waits for a message of the right type; others on the channel are passed over.
    await new Promise<void>((resolve) => {
      channel.onmessage = ({ data }) => data.type === 'STATE_UPDATE' && resolve()
    })
  }
  // Gives the window a few frames to draw what it was told.
  for (let frame = 0; frame < 5; frame++) await new Promise(requestAnimationFrame)
  const ctx = new OffscreenCanvas(16, 9).getContext('2d') as OffscreenCanvasRenderingContext2D
  ctx.drawImage(document.querySelector('canvas') as HTMLCanvasElement, 0, 0, 16, 9)
  return Math.max(...ctx.getImageData(0, 0, 16, 9).data.filter((_, index) => index % 4 < 3))
}

async function openHost() {
  const dataFolder = mkdtempSync(join(tmpdir(), 'zolva-desk-'))
  const host = await openBuiltDesk({ dataFolder })
  // The host closes before its folder is removed, as it may still write there; the retries help
  // where files are released late.
  onTestFinished(async () => {
    await host.close()
    rmSync(dataFolder, { recursive: true, maxRetries: 5 })
  })
  return host
}

test('an output that opens after a breakdown of the browser shows what was on air, before the console is there', async () => {
  const { windows, browser } = await openHost()
  const { main } = windows
  await expect
    .poll(
      () => {
        // Repeated in each round, until the host has something to recall for the time without a
        // console.
        consoleIsGone()
        return recallShown().size
      },
      { timeout: 20_000 },
    )
    .toBeGreaterThan(0)
  // The main window is loaded anew before the hall opens, which stands for the start after the
  // breakdown.
  await loadAnew(main, '/')
  consoleIsGone()
  await windows.openOutput({ name: 'hall', address: '/output.html', width: 640, height: 360 })
  const hall = (await browser.pages()).find((page) => page !== main) as Page
  // Doesn't wait for an update, because the picture has to come from what the host kept.
  await expect.poll(() => hall.evaluate(brightness, false), { timeout: 20_000 }).toBeGreaterThan(200)
})

test('when the console breaks down, the hall sees nothing of it', async () => {
  const host = await openHost()
  const { main } = host.windows
  await main.waitForSelector('.pinned-empty')
  await host.windows.openOutput({ name: 'hall', address: '/output.html', width: 640, height: 360 })
  const hall = (await host.browser.pages()).find((page) => page !== main) as Page

  // Empties the hall, so that a wrong picture after the breakdown would show as brightness.
  await main.click('.pinned-empty', { count: 2 })
  await expect.poll(() => hall.evaluate(brightness, false), { timeout: 20_000 }).toBe(0)
  // The host has an answer for this once it has heard what is on air.
  await main.evaluate(async () => {
    await new Promise((resolve) => requestIdleCallback(resolve))
    // The answer itself isn't used; asking makes sure that the host has dealt with the console up
    // to here.
    return window.morvaneDesktop?.listOutputWindows()
  })

  // Started before the crash and awaited after it, so that the hall is already listening when the
  // console comes back and reports.
  const afterCrash = hall.evaluate(brightness, true)
  const session = await main.createCDPSession()
  // Not awaited, as a page that has crashed may give no answer.
  session.send('Page.crash').catch(() => {})
  expect(await afterCrash).toBe(0)
  // The console returns with the empty scene, not with the one it starts with when nothing is
  // stored.
  expect(await captionOf(main)).toBe('En Vivo: ⬛ VACÍO · Limpiar Output')
})
