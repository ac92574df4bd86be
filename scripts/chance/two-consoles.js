import { setTimeout as wait } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'
import puppeteer from 'puppeteer-core'
import send from 'send'
import { createServer } from 'vite'
import { findBrowser } from '../../src/host/find-browser.js'

const testing = fileURLToPath(new URL('../../src/testing', import.meta.url))
const servedFrom = (/** @type {string} */ name) => `/@fs${fileURLToPath(new URL(name, import.meta.url))}`
const inConsole = servedFrom('in-console.js')
const inOnePage = servedFrom('in-one-page.js')

/** @typedef {import('vite').ViteDevServer} ViteDevServer */

/** When each late file is there. @type {Map<string, number>} */
const due = new Map()

/** A file below /late/1500/… comes 1500 ms after it was first asked for. @type {import('vite').Plugin} */
const lateFiles = {
  name: 'late-files',
  configureServer: ({ middlewares }) => {
    middlewares.use('/late', (request, response) => {
      const path = request.url ?? ''
      const [, delay, , file = ''] = path.split('/')
      if (!due.has(path)) due.set(path, Date.now() + Number(delay))
      const left = Number(due.get(path)) - Date.now()
      setTimeout(() => send(request, file, { root: testing }).pipe(response), Math.max(0, left))
    })
  },
}

export async function serveConsoles() {
  const server = await createServer({
    plugins: [lateFiles],
    logLevel: 'error',
    server: { port: 0, hmr: false, watch: null },
  })
  await server.listen()
  return server
}

const openBrowser = () =>
  puppeteer.launch({
    executablePath: findBrowser(),
    pipe: true,
    protocolTimeout: 0,
    args: [
      ...(process.getuid?.() === 0 ? ['--no-sandbox'] : []),
      '--disable-gpu',
      '--autoplay-policy=no-user-gesture-required',
      '--disable-renderer-backgrounding',
      '--disable-backgrounding-occluded-windows',
    ],
    defaultViewport: { width: 800, height: 450 },
  })

const addressOf = (/** @type {ViteDevServer} */ server, path = '') => `${server.resolvedUrls?.local[0]}${path}`

/** Plays many courses in a page without screens, where no time is lost. */
export async function playInOnePage(/** @type {ViteDevServer} */ server, /** @type {number[]} */ ...[first, count]) {
  const browser = await openBrowser()
  const page = await browser.newPage()
  await page.goto(addressOf(server, 'src/testing/tester.html'))
  const faults = await page.evaluate(`import('${inOnePage}').then(({ playAll }) => playAll(${first}, ${count}))`)
  await browser.close()
  return /** @type {import('./course.js').Fault[]} */ (faults)
}

/** Both consoles of one desk, in a browser of their own. */
export async function openConsoles(/** @type {ViteDevServer} */ server) {
  const browser = await openBrowser()
  /** In a window of its own: the browser loads no film in a hidden tab. */
  async function open(query = '') {
    const page = await browser.newPage({ type: 'window' })
    await page.evaluateOnNewDocument(leaveBridge)
    await page.goto(addressOf(server, `app.html${query}`), { timeout: 0 })
    await page.waitForSelector('#blackoutBtn', { timeout: 0 })
    await page.evaluate(`import('${inConsole}').then((module) => { window.chanceConsole = module })`)
    return page
  }
  const main = await open()
  const second = await open('?companion=1&view=home')
  /** @type {(page: import('puppeteer-core').Page, name: string, ...args: unknown[]) => Promise<any>} */
  const ask = (page, name, ...args) =>
    page.evaluate((name, args) => /** @type {any} */ (window).chanceConsole[name](...args), name, args)
  return {
    wait,
    clear: () => ask(main, 'clear'),
    prepare: async (/** @type {Record<string, string>} */ addresses) => {
      for (const page of [main, second]) await ask(page, 'prepare', addresses)
    },
    press: (/** @type {unknown[]} */ ...[what, who, before]) =>
      ask(who === 'second' ? second : main, 'press', what, who, before),
    read: async () => {
      const [here, there] = await Promise.all([main, second].map((page) => ask(page, 'read')))
      return { ...here, there: there.air }
    },
    close: () => browser.close(),
  }
}

/** Runs in the consoles. Without a host they would obey the bridge of another desk on this machine. */
function leaveBridge() {
  const { WebSocket: Socket } = window
  window.WebSocket = class extends Socket {
    constructor(/** @type {string | URL} */ address, /** @type {string | string[] | undefined} */ protocol) {
      super(String(address).endsWith(':8090') ? 'ws://localhost:9' : address, protocol)
    }
  }
}
