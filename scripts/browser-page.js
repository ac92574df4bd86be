import { fileURLToPath } from 'node:url'
import puppeteer from 'puppeteer-core'
import { createServer } from 'vite'
import { findBrowser } from '../src/host/find-browser.js'

const source = fileURLToPath(new URL('../src', import.meta.url))

/** The address under which a page of this server loads a source file. */
export const sourceUrl = (/** @type {string} */ file) => `/@fs${source}/${file}`

/** @type {import('vite').Plugin} */
const blankPage = {
  name: 'blank-page',
  configureServer: (server) => {
    server.middlewares.use('/blank', (_request, response) => {
      response.setHeader('content-type', 'text/html')
      response.end('<!doctype html><link rel="icon" href="data:,">')
    })
  },
}

/** The browser complains that it draws without a graphics card, which is what these pages are for. */
const isAboutMissingCard = (/** @type {string} */ text) => /GL Driver Message|software WebGL/.test(text)

/**
 * A headless page that can import every source file, drawing without a graphics card.
 * @param {{ width?: number, height?: number }} [viewport]
 */
export async function openBrowserPage({ width = 1280, height = 720 } = {}) {
  const server = await createServer({
    plugins: [blankPage],
    logLevel: 'error',
    server: { port: 0, hmr: false, watch: null },
  })
  await server.listen()
  const browser = await puppeteer.launch({
    executablePath: findBrowser(),
    args: [
      '--no-sandbox',
      '--disable-gpu',
      '--disable-background-networking',
      '--autoplay-policy=no-user-gesture-required',
      // What lies outside the window is never displayed, and whoever waits for its picture waits for something else.
      `--window-size=${width},${height}`,
    ],
    defaultViewport: { width, height },
  })
  const page = await browser.newPage()
  page.on('console', (message) => {
    const isFault = message.type() === 'error' || message.type() === 'warn'
    if (isFault && !isAboutMissingCard(message.text())) console.error(`[page] ${message.text()}`)
  })
  page.on('pageerror', (error) => console.error(`[page] ${error}`))
  await page.goto(new URL('/blank', server.resolvedUrls?.local[0]).href)
  const close = async () => {
    await browser.close()
    await server.close()
  }
  return { page, browser, close }
}
