/*
 * Checks phones against a real desk and a real relay, both on this machine. The setup starts the
 * relay and the desk, writes a song and the link to the relay into the console's database and
 * loads the console anew so that it reads them. The tests then open phone pages by two ways,
 * straight from the desk and through the relay, and compare what the phones say with the console
 * or with the picture in the hall. They share one desk and run in order, so a later test can start
 * from what an earlier one left on air.
 */
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import type { Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import puppeteer, { type Browser, type Page } from 'puppeteer-core'
import { afterAll, beforeAll, expect, inject, test, vi } from 'vitest'
import { findBrowser } from '#host/find-browser.js'
import { stateFields } from '#model/desk/state-fields'
import { createRelay } from '#relay/relay'
import { readSettings } from '#relay/settings'
import { type OpenDesk, openBuiltDesk } from '#testing/built-desk'
import { freePort } from '#testing/free-port'
import { QUICK } from '#ui/controls/double-click'

const folder = mkdtempSync(join(tmpdir(), 'zolva-phones-'))
const pagesFolder = inject('pagesFolder')
/**
 * Has spaces and an ampersand, so an address that doesn't encode it would ask for another room.
 */
const room = 'una aldea & su luz'
/** As the operator typed it. */
const customManualIp = 'pc-iglesia.lan'
let host: OpenDesk
let relay: Server
let phones: Browser
let http: number
let atDesk: string
let atRelay: string

const portOf = (server: Server) => (server.address() as AddressInfo).port

async function listen(server: Server): Promise<number> {
  // Port 0 lets the system choose a free one, which portOf reads once the server listens.
  await once(server.listen(0, '127.0.0.1'), 'listening')
  return portOf(server)
}

/**
 * Reloads the console and returns once the desk answers phones on the port of this test. Whoever
 * changes the stored state calls it, as the console has to read that again.
 */
async function startConsoleAnew(): Promise<void> {
  const { main } = host.windows
  await host.windows.reloadMain()
  await main.waitForSelector('#programPgmCanvas')
  // At its start the console asks for the usual ports, which another desk may have.
  const openDoor = async () => {
    // The port is handed over as an argument, because the function runs in the page and can't see
    // the variables of this file.
    await main.evaluate((http) => window.morvaneDesktop?.setServerPorts({ http }), http)
    // Throws until the desk serves the page, and waitFor tries again on a throw: the port is
    // requested anew each half second, for up to 20 seconds.
    expect((await fetch(`${atDesk}/remoto`)).ok).toBe(true)
  }
  await vi.waitFor(openDoor, { interval: 500, timeout: 20_000 })
}

/**
 * The markup has to appear on the phones letter by letter, not as bold type.
 */
const title = '<b>Luz</b> & aldea'
const slide = (text: string) => ({ tag: 'VERSO', text, isBlank: false, metaTags: {} })
const song = { id: 'luz', title, slides: ['Sale el sol', 'Despierta la aldea', 'Vuelve la luz'].map(slide) }

beforeAll(async () => {
  relay = createRelay(readSettings({ rooms: [room], dataFolder: join(folder, 'relay') }), pagesFolder)
  atRelay = `http://127.0.0.1:${await listen(relay)}`
  http = await freePort()
  atDesk = `http://127.0.0.1:${http}`

  host = await openBuiltDesk({ dataFolder: join(folder, 'desk') })
  const { main } = host.windows
  await main.waitForSelector('#programPgmCanvas')
  const link = { cloudEnabled: true, cloudApiUrl: `${atRelay}/api.php`, cloudBaseUrl: atRelay, roomToken: room }
  await main.evaluate(
    async (stored) => {
      const opening = indexedDB.open('zolvavj_store')
      await new Promise((resolve) => {
        opening.onsuccess = resolve
      })
      const kv = opening.result.transaction('kv', 'readwrite').objectStore('kv')
      // Values are stored as JSON text, with the key given beside them.
      for (const [key, value] of stored) kv.put(JSON.stringify(value), key)
      await new Promise((resolve) => {
        // The reload that follows must find the values, so the transaction has to be complete
        // before the function returns.
        kv.transaction.oncomplete = resolve
      })
    },
    [
      [stateFields.songsDb.key, [song]],
      [stateFields.remoteBridgeConfig.key, { ...link, customManualIp }],
    ] as const,
  )
  await startConsoleAnew()
  phones = await puppeteer.launch({
    executablePath: findBrowser(),
    args: ['--no-sandbox', '--disable-gpu', `--host-resolver-rules=MAP ${customManualIp} 127.0.0.1`],
  })
})

afterAll(async () => {
  // The question marks matter when beforeAll fails halfway, as the browser and the desk may then
  // not exist.
  await phones?.close()
  await host?.close()
  relay?.close()
  rmSync(folder, { recursive: true, maxRetries: 5 })
})

async function openPhone(address: string): Promise<Page> {
  const page = await phones.newPage()
  await page.setViewport({ width: 390, height: 760, isMobile: true, hasTouch: true })
  await page.goto(address)
  return page
}

const textOf = (page: Page, selector: string) => page.$eval(selector, (element) => element.textContent?.trim())
/**
 * Returns a poll that checks nothing until a matcher is added and awaited. Its long timeout leaves
 * room for the way from the phone to the desk and back.
 */
const liveSong = (page: Page) => expect.poll(() => textOf(page, '#pane-songs h2'), { timeout: 20_000 })

/** Runs in the hall's window: the brightest colour of its picture. */
function brightness(): number {
  const ctx = new OffscreenCanvas(64, 36).getContext('2d') as OffscreenCanvasRenderingContext2D
  ctx.drawImage(document.querySelector('canvas') as HTMLCanvasElement, 0, 0, 64, 36)
  // Each fourth value is the opacity, which is 255 in an opaque picture and would hide that it is
  // black. Without it, a black hall gives 0.
  return Math.max(...ctx.getImageData(0, 0, 64, 36).data.filter((_, index) => index % 4 < 3))
}

test("an usher's call reaches the wall and leaves it, in the building and through the relay", async () => {
  const { main } = host.windows
  await main.waitForSelector('.pinned-empty')
  await host.windows.openOutput({ name: 'hall', address: '/output.html', width: 640, height: 360 })
  // The browser has just two pages at this point, so the one that isn't the console is the hall.
  const hall = (await host.browser.pages()).find((page) => page !== main) as Page
  // Sooner than a call hides by itself.
  const wall = (message: string) => expect.poll(() => hall.evaluate(brightness), { timeout: 12_000, message })
  // An empty hall is the baseline: any brightness after it comes from the call.
  await main.click('.pinned-empty', { count: 2 })
  await wall('empty').toBe(0)

  // What the relay had before the console asked it for the first time counts as old.
  const reading = `${atRelay}/api.php?action=get&token=${encodeURIComponent(room)}`
  const atRoom = async () => (await fetch(reading)).json()
  // A snapshot in the room shows that the console has been in touch with the relay, so calls from
  // now on count as new.
  await expect.poll(async () => (await atRoom()).remoteSnapshot, { timeout: 20_000 }).toBeTruthy()
  for (const address of [`${atDesk}/ujieres`, `${atRelay}/ujieres.html?token=${encodeURIComponent(room)}`]) {
    // The relay hears a moment later that the call before has left: until then the button takes it off.
    await expect.poll(async () => (await atRoom()).vehicles.visible, { timeout: 5000 }).toBe(false)
    const usher = await openPhone(address)
    await usher.type('#mainValueInput', 'ab 123 cd')
    // Typed in small letters, the plate must come out in capitals.
    expect(await textOf(usher, '#previewMsgText')).toBe('Patente AB 123 CD acercarse a informes')
    await usher.tap('#btnToggleAir')
    await wall(address).toBeGreaterThan(100)
    await expect.poll(() => textOf(usher, '#liveStatusBadge')).toBe('🟢 EN PANTALLA')
    // A press right after the button has changed was meant for what it said before.
    await new Promise((resolve) => setTimeout(resolve, QUICK))
    await usher.tap('#btnToggleAir')
    await wall(address).toBe(0)
  }
})

test('a phone in the building finds a song by the name of the desk there, puts it on air and goes through its slides', async () => {
  // The phone uses the name the operator typed instead of the number, which the resolver rule
  // above makes possible.
  const phone = await openPhone(`${atDesk.replace('127.0.0.1', customManualIp)}/remoto`)
  await expect.poll(() => textOf(phone, '.connection')).toBe('Wi-Fi Local Conectado')
  await phone.tap('[data-pane=pane-songs]')
  // Capitals on purpose: the title has "aldea" in small letters and must be found all the same.
  await phone.type('#pane-songs [type=search]', 'ALDEA')
  await phone.tap('#pane-songs li button')
  await liveSong(phone).toBe(`🔴 ${title} (1/3)`)
  await phone.tap('#pane-songs .slide:nth-child(2)')
  await liveSong(phone).toBe(`🔴 ${title} (2/3)`)
  // Putting a song on air and changing slides must not empty the search field.
  expect(await phone.$eval('#pane-songs [type=search]', (field) => (field as HTMLInputElement).value)).toBe('ALDEA')
})

test('by the relay the same from anywhere, for who has the key', async () => {
  const phone = await openPhone(`${atRelay}/remoto.html?token=${encodeURIComponent(room)}`)
  await expect.poll(() => textOf(phone, '.connection')).toBe(`Hosting 4G · Sala ${room}`)
  await phone.tap('[data-pane=pane-songs]')
  // Goes on from the second slide, where the test before has left the song, so it can't run alone.
  await phone.tap('#pane-songs .next')
  await liveSong(phone).toBe(`🔴 ${title} (3/3)`)

  // A key that the relay has no room for gets no desk, and the phone says so.
  const stranger = await openPhone(`${atRelay}/remoto.html?token=kav7391`)
  await expect.poll(() => textOf(stranger, '.connection')).toBe('Sala kav7391 sin PC activa')
})

test('a phone turns the hall black and back as often as it is tapped, in the building and through the relay', async () => {
  const isBlack = (page: Page, button: string) => page.$eval(button, ({ classList }) => classList.contains('on-air'))
  const black = '.masters button:nth-child(3)'
  for (const address of [`${atDesk}/remoto`, `${atRelay}/remoto.html?token=${encodeURIComponent(room)}`]) {
    const phone = await openPhone(address)
    await phone.waitForSelector('.dot.connected')
    // The button is read twice per tap: at once, to see that the phone answers the finger, and a
    // second later, to see that news from the desk hasn't turned it back. Four taps end where they
    // began, so the second address starts with a lit hall too.
    for (const expected of [true, false, true, false]) {
      await phone.tap(black)
      expect(await isBlack(phone, black), address).toBe(expected)
      await new Promise((resolve) => setTimeout(resolve, 1000))
      expect(await isBlack(phone, black), address).toBe(expected)
    }
    await new Promise((resolve) => setTimeout(resolve, 2000))
    // The last word is the console's own button, not what the phone believes.
    expect(await isBlack(host.windows.main, '#blackoutBtn'), address).toBe(false)
  }
})

test('the crew has one rundown, in the building and elsewhere, also after the relay was out of reach and the console began anew', async () => {
  const addBlock = async (page: Page, title: string) => {
    // The fields are disabled until the page has its rundown, and typing before that would be
    // lost.
    await page.waitForSelector('fieldset:not(:disabled)')
    await page.type('.add [name="title"]', title)
    await page.keyboard.press('Enter')
  }
  const blocks = (page: Page) =>
    expect.poll(() => page.$$eval('td strong', (titles) => titles.map((each) => each.textContent?.trim())), {
      timeout: 10_000,
    })
  const near = await openPhone(`${atDesk}/produccion`)
  await addBlock(near, 'Alabanza')
  const far = await openPhone(`${atRelay}/produccion.html?token=${encodeURIComponent(room)}`)
  await blocks(far).toEqual(['ALABANZA'])

  const { main } = host.windows
  await main.evaluate(() => {
    // Cuts just the console off from the relay. Both phones still reach their own server, so the
    // two rundowns can drift apart.
    window.fetch = () => Promise.reject(new TypeError('Failed to fetch'))
  })
  await addBlock(near, 'Anuncios')
  await addBlock(far, 'Cierre')
  await new Promise((resolve) => setTimeout(resolve, 3000))
  // Each side has its own new block and lacks the other's, which proves that the cut works before
  // the merge is tested.
  await blocks(near).toEqual(['ALABANZA', 'ANUNCIOS'])
  await blocks(far).toEqual(['ALABANZA', 'CIERRE'])
  // The reload also throws away the replaced fetch, so the relay is within reach again.
  await startConsoleAnew()
  // The order after the merge is left open here; the next line demands that both phones show the
  // same one.
  await blocks(near).toEqual(expect.arrayContaining(['ALABANZA', 'ANUNCIOS', 'CIERRE']))
  await blocks(far).toEqual(await near.$$eval('td strong', (titles) => titles.map((each) => each.textContent?.trim())))
})
