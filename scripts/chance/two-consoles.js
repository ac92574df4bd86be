import { fileURLToPath } from 'node:url'
import puppeteer from 'puppeteer-core'
import send from 'send'
import { createServer } from 'vite'
import { findBrowser } from '../../src/host/find-browser.js'

const testing = fileURLToPath(new URL('../../src/testing', import.meta.url))
const inConsole = `/@fs${fileURLToPath(new URL('in-console.js', import.meta.url))}`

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

/** Both consoles of one desk, in a browser of their own. */
export async function openConsoles(/** @type {import('vite').ViteDevServer} */ server) {
  const browser = await puppeteer.launch({
    executablePath: findBrowser(),
    pipe: true,
    args: [
      '--no-sandbox',
      '--disable-gpu',
      '--autoplay-policy=no-user-gesture-required',
      '--disable-renderer-backgrounding',
      '--disable-backgrounding-occluded-windows',
    ],
    defaultViewport: { width: 800, height: 450 },
  })
  /** In a window of its own: the browser loads no film in a hidden tab. */
  async function open(query = '') {
    const page = await browser.newPage({ type: 'window' })
    await page.evaluateOnNewDocument(leaveBridge)
    await page.goto(`${server.resolvedUrls?.local[0]}app.html${query}`, { timeout: 0 })
    await page.waitForSelector('#blackoutBtn', { timeout: 0 })
    await page.evaluate(`import('${inConsole}').then((module) => { window.chanceConsole = module })`)
    return page
  }
  const main = await open()
  const second = await open('?companion=1&view=home')
  return { main, second, close: () => browser.close() }
}

/** Runs in the consoles. Without a host they would obey the bridge of another desk on this machine. */
function leaveBridge() {
  const { WebSocket: Socket } = window
  window.WebSocket = class extends Socket {
    constructor(/** @type {string} */ address, /** @type {string} */ protocol) {
      super(address.endsWith(':8090') ? 'ws://localhost:9' : address, protocol)
    }
  }
}

/** @typedef {Awaited<ReturnType<typeof openConsoles>>} Consoles */
