/*
 * Checks the rundown page with several phones that share a room on a real relay, with no desk
 * involved. The phones are separate browser contexts, which can have wrong clocks or be offline,
 * and what one changes is awaited on another. The tests have rooms of their own, except that the
 * last one returns to the room of the first and therefore compares with what it finds there.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import puppeteer, { type Browser, type Page } from 'puppeteer-core'
import { afterAll, beforeAll, expect, inject, test } from 'vitest'
import { findBrowser } from '#host/find-browser.js'
import { createRelay } from '#relay/relay'
import { readSettings } from '#relay/settings'

const folder = mkdtempSync(join(tmpdir(), 'zolva-crew-'))
const pagesFolder = inject('pagesFolder')
const relay = createRelay(
  readSettings({ rooms: ['norte', 'sur', 'este', 'oeste', 'centro'], dataFolder: join(folder, 'relay') }),
  pagesFolder,
)
let relayAddress: string
let phones: Browser

beforeAll(async () => {
  await new Promise<void>((resolve) => relay.listen(0, '127.0.0.1', resolve))
  relayAddress = `http://127.0.0.1:${(relay.address() as AddressInfo).port}`
  phones = await puppeteer.launch({ executablePath: findBrowser(), args: ['--no-sandbox', '--disable-gpu'] })
})

afterAll(async () => {
  await phones?.close()
  relay.close()
  // close() alone only refuses new connections; those that the phones still hold would keep the
  // server open.
  relay.closeAllConnections()
  rmSync(folder, { recursive: true, maxRetries: 5 })
})

/** A phone of its own, whose clock is wrong by so many seconds. */
async function openPhone(address: string, wrongBy = 0): Promise<Page> {
  // A context of its own keeps the storage of one phone away from the others, even though they
  // share a browser.
  const page = await (await phones.createBrowserContext()).newPage()
  // Runs before the page's own scripts, in each document this page loads. With wrongBy 3600 the
  // phone's clock is an hour ahead.
  await page.evaluateOnNewDocument((milliseconds) => {
    const { now } = Date
    Date.now = () => now() + milliseconds
  }, wrongBy * 1000)
  await page.goto(address)
  return page
}

const read = (page: Page, selector: string) => page.$eval(selector, ({ textContent }) => textContent?.trim() ?? '')
/**
 * Clicks from within the page, so it doesn't matter whether the button is in view or covered.
 */
const press = (page: Page, selector: string) => page.$eval(selector, (button) => (button as HTMLElement).click())

async function addBlock(page: Page, title: string): Promise<void> {
  await page.type('.add [name="title"]', title)
  await page.keyboard.press('Enter')
}
const blocks = (page: Page) => page.$$eval('td strong', (titles) => titles.map((each) => each.textContent?.trim()))

test('three devices with different clocks count the same seconds, and who was offline loses nothing', async () => {
  const address = `${relayAddress}/produccion.html?token=norte`
  // One phone has the right time, one is an hour ahead and one is 200 seconds behind.
  const crew = await Promise.all([0, 3600, -200].map((wrongBy) => openPhone(address, wrongBy)))
  const [sound, lights, stage] = crew as [Page, Page, Page]
  await sound.waitForSelector('fieldset:not(:disabled)')
  await addBlock(sound, 'Alabanza')
  await press(sound, '#btnPlay')
  // Equal texts fall together in a set, so a single entry means that the three phones agree.
  const times = async () => new Set(await Promise.all(crew.map((page) => read(page, '#activeTimerDisplay'))))
  // Accepts 00:04:59 down to 00:04:10. A phone that counted by its own wrong clock would be off by
  // minutes or more and add a second entry.
  await expect.poll(async () => [...(await times())]).toEqual([expect.stringMatching(/^00:04:[1-5]\d$/)])

  await stage.setOfflineMode(true)
  // The block is added without a connection and has to reach the others after the phone is back.
  await addBlock(stage, 'Anuncios')
  await expect.poll(() => read(stage, '#connErrorMsg')).toBe('Sin conexión con el servidor web')
  expect(await read(stage, '#syncStatusBadge')).toBe('⚠ SIN CONEXIÓN')
  await stage.setOfflineMode(false)
  await expect.poll(() => blocks(lights)).toEqual(['ALABANZA', 'ANUNCIOS'])
  await expect.poll(() => read(stage, '#syncStatusBadge')).toBe('🟢 SINCRONIZADO')
})

test('two who change the rundown within a second both have their way', async () => {
  const address = `${relayAddress}/produccion.html?token=oeste`
  const [sound, lights] = (await Promise.all([openPhone(address), openPhone(address)])) as [Page, Page]
  await sound.waitForSelector('fieldset:not(:disabled)')
  await addBlock(sound, 'Alabanza')
  await expect.poll(() => blocks(lights)).toEqual(['ALABANZA'])
  // Typed before the other phone starts the countdown and sent after it, so two changes from
  // different hands meet within a short time.
  await lights.type('.add [name="title"]', 'Anuncios')
  await press(sound, '#btnPlay')
  await expect.poll(() => read(sound, '#syncStatusBadge')).toBe('🟢 SINCRONIZADO')
  await press(lights, '.add .next')
  await expect.poll(() => blocks(sound)).toEqual(['ALABANZA', 'ANUNCIOS'])
  // The new block must not have put the countdown back to its state before the start.
  for (const page of [sound, lights]) expect(await read(page, '#timerStateBadge')).toBe('EN CURSO')
})

test('what others change takes nothing from the hands of whoever types', async () => {
  const address = `${relayAddress}/produccion.html?token=sur`
  const sound = await openPhone(address)
  await sound.waitForSelector('fieldset:not(:disabled)')
  await addBlock(sound, 'Alabanza')
  await addBlock(sound, 'Anuncios')
  await expect.poll(() => read(sound, '#syncStatusBadge')).toBe('🟢 SINCRONIZADO')

  const late = await openPhone(address)
  await late.waitForSelector('fieldset:not(:disabled)')
  // Leaves a half-written note in the last row and a half-written title below, then returns to the
  // note. Both must survive the change that comes from the other phone.
  await late.type('tbody tr:last-child td .field', 'Dos mi')
  await late.type('.add [name="title"]', 'Ofren')
  await late.focus('tbody tr:last-child td .field')
  await expect
    .poll(() => sound.$eval('tbody tr:last-child td .field', (cell) => (cell as HTMLInputElement).value))
    .toBe('Dos mi')
  // Moves the very row in which the other phone is typing.
  await press(sound, 'tbody tr:last-child [title="Subir"]')
  await expect.poll(() => blocks(late)).toEqual(['ANUNCIOS', 'ALABANZA'])
  // Goes to whatever has the focus, so the rest of the word arrives only if the field kept its
  // focus and its text through the move.
  await late.keyboard.type('crófonos')
  await expect
    .poll(() => sound.$eval('tbody td .field', (cell) => (cell as HTMLInputElement).value))
    .toBe('Dos micrófonos')
  expect(await late.$eval('.add [name="title"]', (field) => (field as HTMLInputElement).value)).toBe('Ofren')
})

test('what no longer fits into the rundown stays in its field, with the reason above', async () => {
  const address = `${relayAddress}/produccion.html?token=centro`
  const sound = await openPhone(address)
  // With 500 blocks the rundown is full, and one more is refused.
  const rundown = Array.from({ length: 500 }, (_, index) => ({ id: `${index}`, title: 'Uno' }))
  // Sent straight to the relay, as typing 500 blocks in the page would take far too long.
  await fetch(`${relayAddress}/api.php?action=update_production&token=centro`, {
    method: 'POST',
    body: JSON.stringify({ payload: { rundown } }),
  })
  await sound.waitForFunction(() => document.querySelectorAll('tbody tr').length === 500)
  await addBlock(sound, 'Cierre')
  // Longer than from one look at the room to the next.
  await new Promise((resolve) => setTimeout(resolve, 2500))
  expect(await read(sound, '#connErrorMsg')).toBe('El programa es demasiado largo')
  expect(await sound.$eval('.add [name="title"]', (field) => (field as HTMLInputElement).value)).toBe('Cierre')

  // Makes room: 499 blocks remain, and the title that is still in the field can be sent without
  // typing it again.
  await press(sound, 'tbody [title="Eliminar"]')
  await press(sound, '.add .next')
  await expect.poll(async () => (await blocks(sound)).at(-1)).toBe('CIERRE')
  expect(await read(sound, '#connErrorMsg')).toBe('')
})

test('a double click deletes one block, and starts a countdown that goes on', async () => {
  const sound = await openPhone(`${relayAddress}/produccion.html?token=este`)
  await sound.waitForSelector('fieldset:not(:disabled)')
  for (const title of ['Alabanza', 'Anuncios', 'Cierre']) await addBlock(sound, title)
  // After the first click the next row moves up under the pointer, so the second click would hit
  // "Anuncios" if it counted.
  await sound.click('tbody [title="Eliminar"]', { count: 2, delay: 20 })
  expect(await blocks(sound)).toEqual(['ANUNCIOS', 'CIERRE'])
  await sound.click('#btnPlay', { count: 2, delay: 20 })
  // The second click must not stop what the first has started.
  expect(await read(sound, '#timerStateBadge')).toBe('EN CURSO')
})

test('a phone changes nothing before it has read what stands in its room', async () => {
  const address = `${relayAddress}/produccion.html?token=norte`
  const sound = await openPhone(address)
  await sound.waitForSelector('fieldset:not(:disabled)')
  await addBlock(sound, 'Bienvenida')
  await expect.poll(() => read(sound, '#syncStatusBadge')).toBe('🟢 SINCRONIZADO')
  // Read from the page and not written out, since the first test has left its blocks in this room.
  const known = await blocks(sound)

  const late = await openPhone(`${relayAddress}/produccion.html?token=sur`)
  await late.waitForSelector('fieldset:not(:disabled)')
  await late.setOfflineMode(true)
  // Answers the page's question with another room. The listener has to stand before the press that
  // opens the dialog.
  late.once('dialog', (dialog) => dialog.accept('norte'))
  await press(late, 'header button')
  // Both changes are made while the new room hasn't been read, so neither may appear there once
  // the phone is online.
  await addBlock(late, 'Cierre')
  await press(late, '#btnPlay')
  await late.setOfflineMode(false)
  await expect.poll(() => blocks(late)).toEqual(known)
  expect(await blocks(sound)).toEqual(known)
})
