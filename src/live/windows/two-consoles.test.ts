/*
 * Runs the app in a real browser with a main and a second console, and checks that what one does
 * shows in the other. Vite serves the sources, and the helpers load modules inside a page to call
 * actions or read its state. The tests share both pages and depend on their order: one closes the
 * second console and opens it again, and the last closes the main one for good.
 */
import { fileURLToPath } from 'node:url'
import puppeteer, { type Browser, type Page } from 'puppeteer-core'
import { createServer, type ViteDevServer } from 'vite'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { findBrowser } from '#host/find-browser'
import type { State } from '#state/state'

const source = `/@fs${fileURLToPath(new URL('../../', import.meta.url))}`

/**
 * One merged type for whatever is loaded, so the compiler does not notice a name that is asked of
 * the wrong file.
 */
type Modules = typeof import('#state/state') &
  typeof import('#model/basics/chance') &
  typeof import('#state/actions') &
  typeof import('#state/press') &
  typeof import('#control/learning') &
  typeof import('#library/decks/decks') &
  typeof import('#library/media/import-files')

declare global {
  /** Brings in a module of the page. */
  var load: (path: string) => Promise<Modules>
}

let server: ViteDevServer
let browser: Browser
let main: Page
let second: Page

/** In a window of its own: the browser loads no film in a hidden tab. */
async function open(query = ''): Promise<Page> {
  const page = await browser.newPage({ type: 'window' })
  // As text: here the build would change it.
  await page.evaluateOnNewDocument('load = (path) => import(path)')
  // Without a limit of its own: the first load waits for Vite to transform the modules, and the
  // limit of beforeAll bounds it.
  await page.goto(`${server.resolvedUrls?.local[0]}app.html${query}`, { timeout: 0 })
  await page.waitForSelector('#blackoutBtn', { timeout: 0 })
  return page
}

beforeAll(async () => {
  server = await createServer({ logLevel: 'error', server: { hmr: false } })
  await server.listen()
  // The flags let films start without a real gesture and keep a covered window from being slowed
  // down.
  browser = await puppeteer.launch({
    executablePath: findBrowser(),
    pipe: true,
    args: ['--no-sandbox', '--autoplay-policy=no-user-gesture-required', '--disable-renderer-backgrounding'],
  })
  main = await open()
  second = await open('?companion=1&view=home')
}, 180_000)

afterAll(async () => {
  // If the preparation failed halfway, either of these may not exist.
  await browser?.close()
  await server?.close()
})

/** Stands for the press of the operator there. */
const PRESS = 'press'

/**
 * The function runs in the page, where PRESS does not exist, so its word is written out again
 * there and both must stay equal. The press itself is made in the page that acts.
 */
const ask = (page: Page, name: string, ...args: unknown[]) =>
  page.evaluate(
    async (folder, action, given) => {
      const { actions } = await load(`${folder}state/actions.ts`)
      const { pressedHere } = await load(`${folder}state/press.ts`)
      ;(actions as Record<string, (...args: unknown[]) => void>)[action]?.(
        ...given.map((arg) => (arg === 'press' ? pressedHere() : arg)),
      )
    },
    source,
    name,
    args,
  )

/**
 * Copied through JSON because only plain data can leave the page; members that are undefined drop
 * out.
 */
const read = <F extends keyof State>(page: Page, field: F): Promise<State[F]> =>
  page.evaluate(
    async (file, name) => JSON.parse(JSON.stringify((await load(file)).state[name])),
    `${source}state/state.ts`,
    field,
  )

/**
 * Reads both consoles afresh at each try, as a change takes a while to cross.
 */
const bothHave = (field: keyof State, value: unknown) =>
  expect.poll(async () => [await read(main, field), await read(second, field)]).toEqual([value, value])

/**
 * Clicks through the DOM, so the window needs no focus. It throws if the button is not there yet.
 */
const press = (page: Page, selector: string) => page.$eval(selector, (button) => (button as HTMLElement).click())

/** The time in which an operator sees what the other one did. */
const seen = () => new Promise((resolve) => setTimeout(resolve, 600))

/** With the clock of both consoles standing still: a busy machine takes its time between two presses. */
async function atOnce(press: () => Promise<unknown>): Promise<void> {
  const setClocks = (stoppedAt: number | undefined) =>
    Promise.all(
      [main, second].map((page) =>
        page.evaluate(
          async (file, stoppedAt) => {
            const { chance, sharedTime } = await load(file)
            chance.monotonic = () => stoppedAt ?? sharedTime(performance.now())
          },
          `${source}model/basics/chance.ts`,
          stoppedAt,
        ),
      ),
    )
  // Both pages get the same number, so neither can read a later time than the other.
  await setClocks(Date.now())
  await press()
  // The clocks stand still until the messages have crossed, so the receiving side reads that same
  // time too.
  await seen()
  await setClocks(undefined)
}

/** Has the window take in a file, as from its picker, and answers its address there. */
const pickFilm = (page: Page) =>
  page.evaluate(async (folder) => {
    const film = await (await fetch(`${folder}testing/clip.webm`)).blob()
    const { importBrowserVideoFilesList } = await load(`${folder}library/media/import-files.ts`)
    const [item] = await importBrowserVideoFilesList(
      [new File([film], 'Testimonio.webm', { type: 'video/webm' })],
      'media',
    )
    return item?.url
  }, source)

const importDeck = (page: Page) =>
  page.evaluate(async (folder) => {
    const dataUrl = 'data:image/gif;base64,R0lGODlhAQABAAAAACw='
    // Three slides leave room for the two steps of the test: slideIdx goes from 0 to 1 to 2.
    const slides = [1, 2, 3].map((index) => ({ index, label: `${index}`, dataUrl }))
    const { registerImportedPresentation } = await load(`${folder}library/decks/decks.ts`)
    await registerImportedPresentation('Clase', 'PDF', slides)
  }, source)

test('keys that one console gives back are gone in the other, also when that learns the next', async () => {
  const learn = (page: Page, id: string, key: string) =>
    page.evaluate(
      async (file, id, key) => (await load(file)).assign(id, { key }),
      `${source}control/learning.ts`,
      id,
      key,
    )
  await learn(main, 'dyn_alba', 'KeyQ')
  await bothHave('customPresetTriggers', { alba: { note: null, key: 'KeyQ' } })
  await learn(second, 'm_black', 'KeyN')
  // The second console's key must have reached the main one before the reset, or there would be
  // nothing of it to give back.
  await expect.poll(async () => JSON.stringify(await read(main, 'midiMappings'))).toContain('KeyN')

  await main.evaluate(async (file) => (await load(file)).resetBindings(), `${source}control/learning.ts`)
  await bothHave('customPresetTriggers', {})
  // If the second console still held its old keys, storing this one would bring KeyN back.
  await learn(second, 'dyn_noche', 'KeyW')
  await bothHave('customPresetTriggers', { noche: { note: null, key: 'KeyW' } })
  expect(JSON.stringify([await read(main, 'midiMappings'), await read(second, 'midiMappings')])).not.toContain('KeyN')
})

test('a deck of one console is launched there, stepped in either and ended in the other', async () => {
  await importDeck(second)
  // The main console can show the deck only once it has the record that was imported in the other
  // window.
  await expect.poll(async () => (await read(main, 'presentationsDb')).length).toBe(1)
  const [deck] = await read(second, 'presentationsDb')
  await ask(second, 'goLiveWithPresentation', PRESS, deck?.id)
  const slides = async () =>
    Promise.all([main, second].map(async (page) => (await read(page, 'livePresentationState')).slideIdx))
  await expect.poll(async () => (await read(second, 'livePresentationState')).active).toBe(true)
  // Who press at once mean the same slide.
  await atOnce(() => Promise.all([main, second].map((page) => ask(page, 'stepPresentationSlide', PRESS, 1))))
  // Two steps of 1 taken at the same moment lead to slide 1, not 2. No polling is needed, since
  // atOnce has already waited.
  expect(await slides()).toEqual([1, 1])
  await ask(second, 'stepPresentationSlide', PRESS, 1)
  await expect.poll(slides).toEqual([2, 2])
  await ask(main, 'closeLivePresentation', true)
  await expect.poll(async () => (await read(second, 'livePresentationState')).active).toBe(false)
})

test('a film picked in the second console plays on when that closes, and either console ends it', async () => {
  const picked = await pickFilm(second)
  const addresses = async () =>
    Promise.all([main, second].map(async (page) => (await read(page, 'videoLoopsBank')).map(({ url }) => url)))
  // The main console has the file itself by then.
  await expect.poll(async () => (await addresses()).flat().filter((url) => url !== picked)).toHaveLength(2)
  // Read after the wait, so the film carries its new address and no longer the one picked in this
  // window, which would end with it.
  const [film] = await read(second, 'videoLoopsBank')
  await ask(second, 'launchMediaObjectToLive', PRESS, { ...film, loopItem: true })
  await bothHave('isEventVideoOnAir', true)

  await second.close()
  const playedOn = () =>
    main.evaluate(async (file) => {
      const { programVideoEl: player } = (await load(file)).state
      if (!player) return false
      const { currentTime } = player
      await new Promise((resolve) => setTimeout(resolve, 300))
      // Compared for a difference, not for growth: a looping film may have jumped back to its
      // start within the 300 ms.
      return !player.paused && player.currentTime !== currentTime
    }, `${source}state/state.ts`)
  await expect.poll(playedOn).toBe(true)

  // Assigned to the shared variable, because the next test uses this window as well.
  second = await open('?companion=1&view=home')
  await bothHave('isEventVideoOnAir', true)
  await expect.poll(() => second.$('#pgmVidStopBtn')).not.toBeNull()
  await press(second, '#pgmVidStopBtn')
  await bothHave('isEventVideoOnAir', false)
})

test('a second console without a main one says so', async () => {
  await main.close()
  const held = () => second.evaluate(async () => (await navigator.locks.query()).held?.map(({ name }) => name))
  // While the lock is held the second console gives no warning, so the press has to wait for its
  // release.
  await expect.poll(held).not.toContain('main console')
  await press(second, '#blackoutBtn')
  await expect.poll(() => second.$eval('#zolvaMessageModal', (dialog) => dialog.textContent)).toContain('principal')
  // Nobody carried out the press, so the second console must not show a blackout either.
  expect(await read(second, 'isBlackout')).toBe(false)
})
