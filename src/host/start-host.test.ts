import { once } from 'node:events'
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { cpus, tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { pathToFileURL } from 'node:url'
import type { Page } from 'puppeteer-core'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { WebSocketServer } from 'ws'
import { MOST_WAITING, type MorvaneDesktop } from '#model/desk/bridge'
import { mediaAddress } from '#model/media/media-address'
import { freePort } from '#testing/free-port'
import { openMediaFolders } from './media-folders'
import { startHost } from './start-host'

declare global {
  interface Window {
    bridgeAtStart: string
    heard: string[]
    pickedFiles?: Record<number, readonly File[]>
  }
}

const folder = mkdtempSync(join(tmpdir(), 'zolva-host-'))
const pagesFolder = join(folder, 'pages')
const mediaFolder = join(folder, 'Música #1')

/** How often each path is still left without an answer. */
const dropped = new Map<string, number>()
vi.mock('./send-first', async (load) => {
  const { sendFirst } = await load<typeof import('./send-first')>()
  return {
    sendFirst(...[request, response, wanted]: Parameters<typeof sendFirst>) {
      const left = dropped.get(wanted.path) ?? 0
      dropped.set(wanted.path, left - 1)
      if (left > 0) request.socket.destroy()
      else sendFirst(request, response, wanted)
    },
  }
})

const openOutside = vi.fn(async () => {})
const settings = {
  dataFolder: folder,
  pagesFolder,
  isHeadless: true,
  chooseFolder: async () => mediaFolder,
  openOutside,
}

/** A page of another program on this machine, which looks for a way in. */
const stranger = createServer(({ url }, response) => {
  if (url === '/silent') return
  response.setHeader('content-type', 'text/html')
  response.end(
    '<script src="http://desk.localhost/desktop.js"></script><script src="http://desk.localhost/app.js"></script>',
  )
})

/** Silence, eight bits a sample. */
function silence(seconds: number): Buffer {
  const samples = Buffer.alloc(8000 * seconds, 128)
  const head = Buffer.alloc(44)
  head.write('RIFF____WAVEfmt ', 'latin1')
  head.writeUInt32LE(samples.length + 36, 4)
  for (const [value, at] of [
    [16, 16],
    [8000, 24],
    [8000, 28],
  ] as const)
    head.writeUInt32LE(value, at)
  for (const [value, at] of [
    [1, 20],
    [1, 22],
    [1, 32],
    [8, 34],
  ] as const)
    head.writeUInt16LE(value, at)
  head.write('data', 36, 'latin1')
  head.writeUInt32LE(samples.length, 40)
  return Buffer.concat([head, samples])
}

let host: NonNullable<Awaited<ReturnType<typeof startHost>>>
let main: Page
const connections = vi.spyOn(WebSocketServer.prototype, 'handleUpgrade')
const strangerAddress = () => `http://127.0.0.1:${(stranger.address() as AddressInfo).port}/`

beforeAll(async () => {
  // As on a fresh system, which has no language yet.
  for (const name of ['LC_ALL', 'LC_CTYPE', 'LANG']) vi.stubEnv(name, '')
  for (const path of [pagesFolder, mediaFolder]) mkdirSync(path)
  const page =
    '<!doctype html><html><head><title>Desk</title><script src="app.js"></script></head><body><a href="https://example.org/">x</a>'
  for (const name of ['app.html', 'out.html']) writeFileSync(join(pagesFolder, name), page)
  writeFileSync(join(pagesFolder, 'app.js'), 'window.bridgeAtStart = typeof morvaneDesktop')
  writeFileSync(join(pagesFolder, 'late.js'), 'export default "here"')
  writeFileSync(join(mediaFolder, 'Coro.wav'), silence(10))
  writeFileSync(join(mediaFolder, 'Noche.wav'), silence(7200))
  writeFileSync(
    join(mediaFolder, 'luz.svg'),
    '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><rect width="9" height="9" fill="lime"/></svg>',
  )
  await once(stranger.listen(0, '127.0.0.1'), 'listening')

  await openDesk()
}, 30_000)

async function openDesk(): Promise<void> {
  const started = await startHost(settings)
  if (!started) throw new Error('Another desk runs on this data')
  host = started
  main = host.windows.main
}

afterAll(async () => {
  stranger.close()
  stranger.closeAllConnections()
  await host?.close()
  rmSync(folder, { recursive: true, maxRetries: 5 })
})

const pages = async () => (await host.browser.pages()).map((page) => page.url()).sort()

const pageAt = async (address: string) =>
  (await (await host.browser.waitForTarget((target) => target.url() === address)).page()) as Page

test('pages find the bridge before their own scripts run, and the main window alone hears commands', async () => {
  expect(await main.evaluate(() => [window.bridgeAtStart, document.title])).toEqual([
    'object',
    'Zolva VJ Studio v7.5.7',
  ])
  await host.windows.openOutput({ name: 'second', address: '/out.html', width: 640, height: 360 })
  const second = await pageAt('http://desk.localhost/out.html')
  for (const page of [main, second]) {
    await page.evaluate(() => {
      const { onExternalCommand } = window.morvaneDesktop as MorvaneDesktop
      window.heard = []
      onExternalCommand(() => {
        throw new Error('as expected')
      })
      onExternalCommand(({ cmd }) => window.heard.push(cmd))
    })
    // An answer means that the page's connection stands.
    expect(await page.evaluate(() => window.morvaneDesktop?.listOutputWindows())).toEqual(['second'])
  }
  await host.clearDisplays()
  await main.waitForFunction(() => window.heard.includes('close_all_outputs_hotkey'))
  expect(await second.evaluate(() => window.heard)).toEqual([])
  await host.windows.closeOutput('second')
})

test('a broken connection to the host is made anew, and what is asked meanwhile waits for it', async () => {
  await main.evaluate(() => window.morvaneDesktop?.listOutputWindows())
  connections.mockImplementationOnce((_request, stream) => void stream.destroy())
  for (const [, stream] of connections.mock.calls) stream.destroy()
  // Until the page has heard of it.
  await wait(100)
  expect(await main.evaluate(() => window.morvaneDesktop?.listOutputWindows())).toEqual([])
  host.sendExternalCommand({ cmd: 'take_vivo' })
  await main.waitForFunction(() => window.heard.includes('take_vivo'))
})

test('commands are refused while the console is behind, and come again when it has caught up', async () => {
  await main.evaluate(() => {
    window.heard = []
    const caughtUp = new Promise((resolve) => addEventListener('caughtup', resolve, { once: true }))
    window.morvaneDesktop?.onExternalCommand(() => caughtUp)
  })
  const http = await freePort()
  await main.evaluate((http) => window.morvaneDesktop?.setServerPorts({ http }), http)
  const take = async () => (await fetch(`http://127.0.0.1:${http}/api/take`)).status
  const answers = await Promise.all(Array.from({ length: MOST_WAITING + 30 }, take))
  expect(answers.filter((status) => status === 503)).toHaveLength(30)
  await main.waitForFunction((count) => window.heard.length === count, {}, MOST_WAITING)
  await main.evaluate(() => dispatchEvent(new Event('caughtup')))
  await vi.waitFor(async () => expect(await take()).toBe(200))
})

test('what the network drops is asked for again, and a refusal is taken for an answer', async () => {
  dropped.set('/late.js', 3).set('/gone.js', 0)
  expect(await main.evaluate("import('/late.js').then((late) => late.default)")).toBe('here')
  expect(await main.evaluate(async () => (await fetch('/gone.js')).status)).toBe(404)
  expect(dropped.get('/gone.js')).toBe(-1)
})

test('frames and files keep their bytes on the way to the host and back', async () => {
  await main.evaluate(() =>
    window.morvaneDesktop?.pushOutputFrame({ outKey: 'main', imgBuf: new Uint8Array([10, 0, 255]) }),
  )
  await vi.waitFor(() =>
    expect(host.told.latestFrames.get('main')).toEqual({ buf: Buffer.from([10, 0, 255]), mime: 'image/jpeg' }),
  )
  const file = await main.evaluate(async () => {
    const host = window.morvaneDesktop as MorvaneDesktop
    await host.saveBibleDisk(new Blob([new Uint8Array([10, 0, 255])]))
    return Array.from(new Uint8Array((await (await host.loadBibleDisk())?.arrayBuffer()) ?? []))
  })
  expect(file).toEqual([10, 0, 255])
})

test('other sites open in the own browser of the operator, other programs of this machine in a window without the bridge', async () => {
  const before = await pages()
  await main.evaluate(() => window.open('https://example.com/', 'help'))
  await main.click('a')
  await vi.waitFor(() => expect(openOutside.mock.calls).toEqual([['https://example.com/'], ['https://example.org/']]))
  expect(await pages()).toEqual(before)

  await main.evaluate((address) => void window.open(address), strangerAddress())
  const page = await pageAt(strangerAddress())
  await page.waitForFunction(() => document.readyState === 'complete')
  expect(await page.evaluate(() => [typeof window.morvaneDesktop, typeof window.bridgeAtStart, opener])).toEqual([
    'undefined',
    'undefined',
    // It could put itself in the place of the console.
    null,
  ])
  const isLetIn = await page.evaluate(() => {
    const socket = new WebSocket('ws://desk.localhost/bridge?window=ZOLVAVJ_MainWin')
    return new Promise((resolve) => {
      socket.onopen = () => resolve(true)
      socket.onerror = () => resolve(false)
    })
  })
  expect(isLetIn).toBe(false)

  // To a browser, names below the desk's own belong to it: they share its cookie.
  await page.goto(strangerAddress().replace('127.0.0.1', 'x.desk.localhost'))
  await Promise.all([page.waitForNavigation(), page.evaluate(() => location.assign('http://desk.localhost/app.html'))])
  expect(await page.evaluate(() => typeof window.morvaneDesktop)).toBe('undefined')
  await page.close()
})

test('the load is that of the browser, too', async () => {
  const measure = () => main.evaluate(() => window.morvaneDesktop?.getSystemStats())
  // Two consoles ask at the same time.
  for (let round = 0; round < 3; round++) await Promise.all([measure(), measure()])
  await main.evaluate(() => {
    const end = performance.now() + 1000
    while (performance.now() < end);
  })
  const oneCore = 100 / cpus().length
  expect((await measure())?.cpuPct).toBeGreaterThan(oneCore / 20)
})

test('media of a picked folder seek, and pictures of it can be drawn and read back', async () => {
  const picked = await main.evaluate(() => window.morvaneDesktop?.pickMediaFolder('audio'))
  const [song, picture] = ['Coro.wav', 'luz.svg'].map((file) =>
    mediaAddress(picked?.files.find(({ name }) => name === file)?.url ?? ''),
  )
  const seen = await main.evaluate(
    async ([song = '', picture = '']) => {
      const player = document.createElement('video')
      player.preload = 'metadata'
      player.src = song
      await new Promise((resolve) => player.addEventListener('loadedmetadata', resolve, { once: true }))
      player.currentTime = 7
      await new Promise((resolve) => player.addEventListener('seeked', resolve, { once: true }))

      const image = new Image()
      image.src = picture
      await image.decode()
      const ctx = new OffscreenCanvas(1, 1).getContext('2d') as OffscreenCanvasRenderingContext2D
      ctx.drawImage(image, 0, 0)
      return { time: player.currentTime, colour: [...ctx.getImageData(0, 0, 1, 1).data] }
    },
    [song, picture],
  )
  expect(seen).toEqual({ time: 7, colour: [0, 255, 0, 255] })
})

test('a window with something on air asks in its own words before it closes', async () => {
  await host.windows.openOutput({ name: 'asks', address: 'out.html?asks', width: 640, height: 360 })
  const page = await pageAt('http://desk.localhost/out.html?asks')
  await page.evaluate(() => {
    addEventListener('beforeunload', (event) => event.preventDefault())
    const answers = [false, true]
    window.heard = []
    window.mayClose = async () => window.heard.push('asked') > 0 && answers.shift() === true
  })
  // The browser asks only where somebody has pressed something.
  await page.mouse.click(300, 300)
  await page.close({ runBeforeUnload: true })
  await vi.waitFor(async () => expect(await page.evaluate(() => window.heard)).toEqual(['asked']))
  await page.close({ runBeforeUnload: true })
  await vi.waitFor(() => expect(page.isClosed()).toBe(true))
})

test('files that were picked by themselves are there again after a restart, until the operator deletes them', async () => {
  const cross = join(folder, 'Cruz #1.svg')
  writeFileSync(cross, '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')
  const input = await main.evaluateHandle(() =>
    Object.assign(document.createElement('input'), { type: 'file', multiple: true }),
  )
  await input.uploadFile(cross, join(mediaFolder, 'Coro.wav'))
  const kept = await main.evaluate((input) => {
    window.pickedFiles = { 3: [...(input.files ?? []), new File(['x'], 'made here.png')] }
    return window.morvaneDesktop?.keepPickedFiles({ pick: 3, windowName: window.name, kind: 'loop', folder: 'Logos' })
  }, input)
  const address = pathToFileURL(cross).href
  expect(kept).toEqual([address, pathToFileURL(join(mediaFolder, 'Coro.wav')).href, null])

  const saved = openMediaFolders(folder)
  expect(await saved.filesOf('images')).toEqual([
    { name: 'Cruz #1.svg', url: address, mediaType: 'image', folder: 'Logos' },
  ])
  const load = (path: string) => main.evaluate(async (path) => (await fetch(path)).status, path)
  expect([await load(mediaAddress(address)), await load(mediaAddress(pathToFileURL(folder).href))]).toEqual([200, 404])

  await main.evaluate((address) => window.morvaneDesktop?.forgetMediaFiles([address]), address)
  await vi.waitFor(async () => expect(await openMediaFolders(folder).filesOf('images')).toEqual([]))
})

test('however many players run, the browser can still load something', async () => {
  const picked = await main.evaluate(() => window.morvaneDesktop?.pickMediaFolder('audio'))
  const song = mediaAddress(picked?.files.find(({ name }) => name === 'Noche.wav')?.url ?? '')
  const status = await main.evaluate(async (song) => {
    const players = Array.from({ length: 8 }, (_, index) => new Audio(`${song}?${index}`))
    await Promise.all(players.map((player) => player.play()))
    const { status } = await fetch('out.html')
    for (const player of players) player.src = ''
    return status
  }, song)
  expect(status).toBe(200)
})

test.each([1, 'besideOperator'] as const)(
  'an output fills display %s, once, until it is closed',
  async (displayIndex) => {
    const stage = { name: 'ZOLVA_SecOut_stage', address: 'out.html', width: 640, height: 360, displayIndex }
    await main.evaluate(async (window) => {
      const { openOutputWindow } = globalThis.window.morvaneDesktop as MorvaneDesktop
      await Promise.all([openOutputWindow(window), openOutputWindow(window)])
    }, stage)
    const page = await pageAt('http://desk.localhost/out.html')
    await vi.waitFor(async () =>
      expect(await page.evaluate(() => [screenX, innerWidth, innerHeight])).toEqual([1920, 1920, 1080]),
    )
    expect(await pages()).toHaveLength(2)
    await main.evaluate((name) => window.morvaneDesktop?.closeOutputWindow(name), stage.name)
    expect(await pages()).toEqual([main.url()])
    expect(host.windows.listOutputs()).toEqual([])
  },
)

const standsOn = (page: Page, bounds: object) =>
  vi.waitFor(async () => expect(await host.browser.getWindowBounds(await page.windowId())).toMatchObject(bounds), 9000)

test('at a start all outputs open together, each on the display that it had last', async () => {
  const output = (name: string) =>
    ({ name, address: `/out.html?${name}`, width: 640, height: 360, displayIndex: 'besideOperator' }) as const
  const opened = async (...names: string[]) => {
    await Promise.all(names.map((name) => host.windows.openOutput(output(name))))
    return Promise.all(names.map((name) => pageAt(`http://desk.localhost/out.html?${name}`)))
  }
  const closeAll = () => host.windows.closeOutputs()

  // The stage's window had the projector by mistake, before the hall's.
  await opened('stage')
  await closeAll()
  await opened('hall')
  await closeAll()
  const [stage, hall] = await opened('stage', 'hall')
  await standsOn(hall as Page, { windowState: 'fullscreen', left: 1920 })
  await standsOn(stage as Page, { windowState: 'normal', width: 960 })
  await closeAll()
})

test('an output leaves the display to which the console was dragged once it is called', async () => {
  const hall = { name: 'hall', address: '/out.html', width: 640, height: 360, displayIndex: 'besideOperator' } as const
  await host.windows.openOutput(hall)
  const page = await pageAt('http://desk.localhost/out.html')
  await standsOn(page, { windowState: 'fullscreen', left: 1920 })
  const move = async (left: number) => {
    const id = await main.windowId()
    await host.browser.setWindowBounds(id, { windowState: 'normal' })
    await host.browser.setWindowBounds(id, { left, top: 0, width: 1280, height: 720 })
  }
  await move(2000)
  await host.windows.openOutput(hall)
  await standsOn(page, { windowState: 'fullscreen', left: 0 })
  await host.windows.closeOutput('hall')
  await move(0)
})

test('an output follows its display, and loads again after a crash', async () => {
  const hall = { name: 'hall', address: '/out.html', width: 640, height: 360, displayIndex: 'besideOperator' } as const
  await host.windows.openOutput(hall)
  const page = await pageAt('http://desk.localhost/out.html')
  await standsOn(page, { windowState: 'fullscreen', left: 1920 })
  const [, projector] = await host.browser.screens()
  await host.browser.removeScreen(projector?.id ?? '')
  await standsOn(page, { windowState: 'minimized' })
  await host.browser.addScreen({ left: 1920, top: 0, width: 1280, height: 720 })
  await standsOn(page, { windowState: 'fullscreen', left: 1920, width: 1280 })

  const loaded = page.waitForNavigation()
  const session = await page.createCDPSession()
  session.send('Page.crash').catch(() => {})
  await loaded
  expect(await page.evaluate(() => [screenX, window.bridgeAtStart])).toEqual([1920, 'object'])
  await host.windows.closeOutput('hall')
})

test('a console that broke down hears the keys again', async () => {
  const hasKeyboard = () => main.evaluate(() => document.hasFocus())
  await main.bringToFront()
  await vi.waitFor(async () => expect(await hasKeyboard()).toBe(true))
  const loaded = main.waitForNavigation()
  const session = await main.createCDPSession()
  session.send('Page.crash').catch(() => {})
  await loaded
  await vi.waitFor(async () => expect(await hasKeyboard()).toBe(true))
})

test('a console that is busy while it starts again is loaded once', async () => {
  const { identifier } = await main.evaluateOnNewDocument(() => {
    const start = performance.now()
    while (performance.now() < start + 3000);
  })
  const loaded = vi.fn()
  main.on('framenavigated', loaded)
  const session = await main.createCDPSession()
  session.send('Page.crash').catch(() => {})
  await wait(4500)
  main.off('framenavigated', loaded)
  await main.removeScriptToEvaluateOnNewDocument(identifier)
  expect(loaded).toHaveBeenCalledOnce()
  expect(await main.evaluate(() => window.bridgeAtStart)).toBe('object')
})

test("the desk's pages open again after the browser's network process broke down", async () => {
  const session = await host.browser.target().createCDPSession()
  const { processInfo } = await session.send('SystemInfo.getProcessInfo')
  for (const { type, id } of processInfo) if (type.startsWith('network')) process.kill(id, 'SIGKILL')
  // By then nothing is left of the old one.
  await wait(3000)
  const ask = () => fetch('/app.html', { cache: 'no-store' }).then(({ status }) => status)
  expect(await main.evaluate(ask)).toBe(200)
})

test('every window stands again after all of them broke down at once', async () => {
  const names = ['a', 'b', 'c', 'd', 'e']
  for (const name of names)
    await host.windows.openOutput({ name, address: `/out.html?${name}`, width: 640, height: 360 })
  const session = await host.browser.target().createCDPSession()
  const stands = (page: Page) => page.evaluate(() => window.bridgeAtStart).catch(() => '')
  for (let times = 0; times < 6; times++) {
    const { processInfo } = await session.send('SystemInfo.getProcessInfo')
    for (const { type, id } of processInfo) if (type === 'renderer') process.kill(id, 'SIGKILL')
    for (const page of await host.browser.pages()) {
      await expect.poll(() => Promise.race([stands(page), wait(500)]), { timeout: 10_000 }).toBe('object')
    }
  }
  for (const name of names) await host.windows.closeOutput(name)
}, 60_000)

test.each(['SIGKILL', 'SIGTERM'] as const)('every window stands again after the browser got a %s', async (signal) => {
  await host.windows.openOutput({ name: 'hall', address: '/out.html', width: 640, height: 360, displayIndex: 1 })
  await host.windows.openOutput({ name: 'stream', address: '/out.html?stream', width: 640, height: 360 })
  const before = await pages()
  const { browser } = host
  browser.process()?.kill(signal)
  await vi.waitFor(async () => {
    expect(host.browser).not.toBe(browser)
    expect(await pages()).toEqual(before)
  }, 30_000)
  main = host.windows.main
  await standsOn(await pageAt('http://desk.localhost/out.html'), { windowState: 'fullscreen', left: 1920 })
  expect(await main.evaluate(() => window.morvaneDesktop?.listOutputWindows())).toEqual(['hall', 'stream'])
  for (const name of ['hall', 'stream']) await host.windows.closeOutput(name)
})

test('a display can show any page, which gets no bridge, until the emergency key clears it', async () => {
  await main.evaluate((url) => window.morvaneDesktop?.openOutputOnDisplay({ displayIndex: 7, url }), '/out.html')
  const page = await pageAt('http://desk.localhost/out.html')
  expect(await page.evaluate(() => [screenX, window.bridgeAtStart])).toEqual([1920, 'undefined'])

  const silent = { winKey: 'silent', url: `${strangerAddress()}silent` }
  const opening = main.evaluate((output) => window.morvaneDesktop?.openOutputOnDisplay(output), silent)
  await vi.waitFor(async () => expect(await pages()).toHaveLength(3), 5000)
  await host.clearDisplays()
  await opening
  expect(await pages()).toEqual([main.url()])
})

test('a minimised console goes on drawing', async () => {
  const drawsAgain = main.evaluate(async () => {
    await new Promise<void>((resolve) => {
      document.addEventListener('visibilitychange', () => document.hidden || resolve())
    })
    return new Promise(requestAnimationFrame)
  })
  await host.browser.setWindowBounds(await main.windowId(), { windowState: 'minimized' })
  expect(await drawsAgain).toBeGreaterThan(0)
})

test('a second start calls the first one, and closing the console ends everything once all is saved', async () => {
  expect(await startHost(settings)).toBeUndefined()
  await vi.waitFor(async () =>
    expect((await host.browser.getWindowBounds(await main.windowId())).windowState).toBe('normal'),
  )
  await host.windows.openOutput({ name: 'left open', address: '/out.html', width: 640, height: 360 })
  const leftOpen = await pageAt('http://desk.localhost/out.html')
  await leftOpen.evaluate(() => {
    const { updateBridgeState, listOutputWindows } = window.morvaneDesktop as MorvaneDesktop
    window.saveAll = async () => {
      await new Promise((resolve) => setTimeout(resolve, 500))
      updateBridgeState({ isSaved: true })
      await listOutputWindows()
    }
  })
  const browser = host.browser.process()
  await main.close()
  await host.closed
  expect(host.told.bridgeState).toEqual({ isSaved: true })
  expect(browser?.exitCode).toBe(0)
})
