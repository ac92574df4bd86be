import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import puppeteer from 'puppeteer-core'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import type { DeskRoom } from './desk-room'
import { findBrowser } from './find-browser.js'
import { createNetworkServer } from './network-server'
import { keepReceivedPacks } from './received-packs'

const command = vi.fn()
const desk = createNetworkServer({
  told: { latestFrames: new Map(), outputKeys: [], bridgeState: {} },
  room: {} as DeskRoom,
  packs: keepReceivedPacks(),
  tellWatched() {},
  command,
  folders: () => [],
  version: () => '',
  ports: () => ({ http: 0, osc: 0 }),
})
await desk.listen(0)

/** Asks by a picture, a script and a form, each with its name and without. */
const page = ['', 'no-referrer'].map(
  (policy) => `
    <img referrerpolicy="${policy}" src="http://127.0.0.1:${desk.port()}/api/picture">
    <form method="post" rel="${policy && 'noreferrer'}" target="${policy || 'named'}" enctype="text/plain"
      action="http://127.0.0.1:${desk.port()}/cmd?cmd=form"><input name="a" value="b"></form>
    <script>
      fetch('http://127.0.0.1:${desk.port()}/cmd?cmd=script', { mode: 'no-cors', referrerPolicy: '${policy}' })
      document.forms[document.forms.length - 1].submit()
    </script>`,
)
const site = createServer((_, response) => response.setHeader('content-type', 'text/html').end(page.join('')))
await once(site.listen(0, '127.0.0.1'), 'listening')
const { port } = site.address() as AddressInfo

const browser = await puppeteer.launch({
  executablePath: findBrowser(),
  args: [
    '--no-sandbox',
    `--host-resolver-rules=MAP website.example 127.0.0.1:${port}`,
    // What this browser refuses by itself others let through.
    '--disable-features=LocalNetworkAccessChecks,BlockInsecurePrivateNetworkRequests',
  ],
})

afterAll(async () => {
  await browser.close()
  site.close()
  desk.close()
})
beforeEach(() => command.mockClear())

const asked = () => [...new Set(command.mock.calls.map(([{ cmd }]) => cmd))].sort()

async function open(address: string): Promise<void> {
  const answers = vi.fn()
  const tab = await browser.newPage()
  browser.on('targetcreated', answers)
  tab.on('response', (response) => response.url().includes(`:${desk.port()}/`) && answers())
  await tab.goto(address)
  await vi.waitFor(() => expect(answers.mock.calls.length).toBeGreaterThanOrEqual(4))
  await new Promise((resolve) => setTimeout(resolve, 500))
}

test('a page of this building drives the desk, a website does not', async () => {
  await open(`http://127.0.0.1:${port}/`)
  await vi.waitFor(() => expect(asked()).toEqual(['form', 'picture', 'script']))
  command.mockClear()
  await open('http://website.example/')
  expect(asked()).toEqual([])
})
