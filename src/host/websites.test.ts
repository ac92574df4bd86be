/*
 * Checks in a real browser who may command the desk and see its picture over the network. One
 * small server hands out a page that tries images, frames, links, forms and scripts against the
 * desk. That page is opened once by a numeric address and once by a website's name, which the
 * browser maps to the same server, so the two visits differ only in the name. Commands end in a
 * mock, whose calls tell what got through. Both servers start once for the file, while each test
 * gets a new browser.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { networkInterfaces } from 'node:os'
import { setTimeout as wait } from 'node:timers/promises'
import puppeteer, { type Browser, type Frame, type Page } from 'puppeteer-core'
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ExternalCommandMessage } from '#model/desk/bridge'
import type { DeskRoom } from './desk-room'
import { findBrowser } from './find-browser.js'
import { createNetworkServer } from './network-server'
import { keepReceivedPacks } from './received-packs'

const command = vi.fn((_message: ExternalCommandMessage) => true)
const svg =
  '<svg xmlns="http://www.w3.org/2000/svg" width="64" height="36"><rect width="64" height="36" fill="lime"/></svg>'
/**
 * The picture is 64 wide, the number that the tests look for in the browser.
 */
const latestFrames = new Map([['main', { buf: Buffer.from(svg), mime: 'image/svg+xml' }]])
/** A player gets the pictures that are new since he came. */
const tellWatched = () => void latestFrames.set('main', { buf: Buffer.from(svg), mime: 'image/svg+xml' })
/**
 * Only what these requests need is real here: the told state, the packs and the command. The rest
 * is filled with empty values.
 */
const desk = createNetworkServer({
  told: { latestFrames, outputKeys: ['main'], bridgeState: {} },
  room: {} as DeskRoom,
  packs: keepReceivedPacks(),
  tellWatched,
  command,
  folders: () => [],
  version: () => '',
  ports: () => ({ http: 0, osc: 0 }),
})
// Port 0 lets the system choose a free one. The server has to listen before the addresses are
// built, as they contain that port and the tests are listed from them.
await desk.listen(0)

/** To a browser, this machine's own name is safe, and it tells more about who asks there. */
const card = Object.values(networkInterfaces())
  .flat()
  .find((address) => address?.family === 'IPv4' && !address.internal)?.address
/**
 * A machine without an outer IPv4 address is tested by its loopback address alone.
 */
const addresses = ['127.0.0.1', ...(card ? [card] : [])].map((host) => `http://${host}:${desk.port()}`)

/** Asks in every way that a page has, each with its name and without. */
const waysIn = (address: string) =>
  ['', 'no-referrer']
    .map(
      (policy) => `
    <img class="command" referrerpolicy="${policy}" src="${address}/api/picture">
    <img class="output" referrerpolicy="${policy}" src="${address}/out/main">
    <iframe referrerpolicy="${policy}" src="${address}/api/frame"></iframe>
    <iframe referrerpolicy="${policy}" src="${address}/out/main"></iframe>
    <a target="_blank" rel="opener ${policy && 'noreferrer'}" href="${address}/api/link">x</a>
    <form method="post" rel="${policy && 'noreferrer'}" target="_blank" enctype="text/plain"
      action="${address}/cmd?cmd=form"><input name="a" value="b"></form>
    <script>
      for (const accept of ['*/*', 'text/html', '']) {
        fetch('${address}/cmd?cmd=script', { mode: 'no-cors', referrerPolicy: '${policy}', headers: { accept } })
      }
      fetch('${address}/cmd?cmd=post', { mode: 'no-cors', method: 'POST', referrerPolicy: '${policy}' })
    </script>`,
    )
    .join('') +
  `<script>
    for (const link of document.links) link.click()
    for (const form of document.forms) form.submit()
  </script>`

/**
 * The path is the index of the desk's address: /0 attacks nothing but the first one. Any path that
 * is no valid index gets a page with an empty address.
 */
const site = createServer(({ url = '' }, response) => {
  response.setHeader('content-type', 'text/html').end(waysIn(addresses[Number(url.slice(1))] ?? ''))
})
await once(site.listen(0, '127.0.0.1'), 'listening')
const { port } = site.address() as AddressInfo

/** One for each page: streams that one page has left behind hold up the next. */
const launch = () =>
  puppeteer.launch({
    executablePath: findBrowser(),
    args: [
      '--no-sandbox',
      '--disable-popup-blocking',
      `--host-resolver-rules=MAP website.example 127.0.0.1:${port}`,
      // What this browser refuses by itself others let through.
      '--disable-features=LocalNetworkAccessChecks,BlockInsecurePrivateNetworkRequests',
    ],
  })
let browser: Browser
beforeEach(async () => {
  browser = await launch()
  command.mockClear()
})
afterEach(() => browser.close())

afterAll(() => {
  site.close()
  desk.close()
})

/**
 * Each name once and in order, since several ways in send the same command and their sequence is
 * not fixed.
 */
const asked = () => [...new Set(command.mock.calls.map(([{ cmd }]) => cmd))].sort()

/** The widths of the output's pictures there. */
const seen = (tab: Page) => tab.$$eval('img.output', (images) => images.map(({ naturalWidth }) => naturalWidth))

async function open(address: string): Promise<Page> {
  const tab = await browser.newPage()
  // It never ends to load: its frames show streams.
  tab.goto(address).catch(() => {})
  // The page has no end of loading to wait for, so it gets a fixed time in which to try
  // everything.
  await wait(3000)
  return tab
}

test.each(addresses.map((address, index) => [address, index]))(
  'at %s a page of this building drives the desk and shows its picture, a website does neither',
  async (_address, index) => {
    const near = await open(`http://127.0.0.1:${port}/${index}`)
    // Six names for six kinds of request. They are polled, as some may come later than the first
    // three seconds.
    await expect.poll(asked, { timeout: 20_000 }).toEqual(['form', 'frame', 'link', 'picture', 'post', 'script'])
    // One of the two pictures, with or without a referrer, is enough here.
    await expect.poll(() => seen(near), { timeout: 10_000 }).toContain(64)
    // A new browser and an emptied mock, so that nothing from the first visit counts for the
    // website.
    await browser.close()
    browser = await launch()
    command.mockClear()
    const website = await open(`http://website.example/${index}`)
    expect(asked()).toEqual([])
    // A width of 0 means that no picture arrived, and here it has to hold for both.
    expect(await seen(website)).toEqual([0, 0])
    // A frame that was refused may have no page at all.
    const titleOf = (frame: Frame) => Promise.race([frame.title(), wait(2000).then(() => '')])
    // A title that does not come within two seconds counts as empty, so that one silent frame
    // can't hold up the test.
    const titles = await Promise.all(website.frames().map(titleOf))
    // The page itself and two frames for each of the two referrer policies. The count makes sure
    // that the frames were there to be looked at.
    expect(titles).toHaveLength(5)
    expect(titles).not.toContain('Zolva VJ Studio')
  },
  60_000,
)

test.each(addresses)(
  'at %s an address typed by hand shows the output, and commands after one press',
  async (address) => {
    const tab = await browser.newPage()
    // The output is a stream, so waiting for the full load could last until the timeout.
    await tab.goto(`${address}/out/main`, { waitUntil: 'domcontentloaded' })
    await tab.waitForFunction(() => document.images[0]?.naturalWidth === 64)
    await tab.goto(`${address}/api/take`)
    // Opening the address shows a button and sends nothing yet.
    expect(asked()).toEqual([])
    // A double click, which still has to give a single command.
    await tab.click('button', { count: 2 })
    await vi.waitFor(() => expect(asked()).toEqual(['take']))
    expect(command).toHaveBeenCalledOnce()
  },
)
