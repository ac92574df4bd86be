import { randomUUID } from 'node:crypto'
import { setTimeout as wait } from 'node:timers/promises'
import type { Browser, Page, ScreenInfo, Target, WindowBounds } from 'puppeteer-core'
import type { OutputWindow } from '#model/bridge'
import { ORIGIN } from './page-server'

export const MAIN_WINDOW = 'ZOLVAVJ_MainWin'
/** Begins the names of windows that show a page without the bridge. */
export const DISPLAY_WINDOW = 'display:'

/** The display at this place in the list, else a second one, else the only one. */
const chooseDisplay = (displays: ScreenInfo[], index: number) =>
  displays[index] ?? displays.find(({ left, top }) => left !== 0 || top !== 0) ?? displays[0]

/** Goes by the middle of the window: the edges of a maximised one lie beyond its display on some systems. */
function isOn(display: ScreenInfo, { left = 0, top = 0, width = 0, height = 0 }: WindowBounds): boolean {
  const [x, y] = [left + width / 2 - display.left, top + height / 2 - display.top]
  return x >= 0 && x < display.width && y >= 0 && y < display.height
}

/** Waits a second at most. */
async function comesTrue(claim: () => Promise<boolean>): Promise<boolean> {
  for (let tries = 0; tries < 50; tries++) {
    if (await claim()) return true
    await wait(20)
  }
  return false
}

/** Answers the window's page as soon as the empty page stands in it: a script sent earlier would be lost. */
async function pageOf(target: Target): Promise<Page> {
  const page = (await target.page()) as Page
  await page.waitForFunction((origin) => location.origin === origin && document.body, { polling: 10 }, ORIGIN)
  return page
}

/** Replaces the empty page, so that going back never leads there. */
const show = (page: Page, address: string) =>
  Promise.all([
    page.waitForNavigation({ waitUntil: 'domcontentloaded', timeout: 0 }),
    page.evaluate((next) => location.replace(next), address),
  ])

/** A page that broke down is loaded again, and the hall sees black instead of white until it stands. */
async function surviveCrashes(page: Page): Promise<void> {
  page.on('error', () => page.reload())
  const session = await page.createCDPSession()
  await session.send('Emulation.setDefaultBackgroundColorOverride', { color: { r: 0, g: 0, b: 0, a: 1 } })
}

export async function takeWindows(browser: Browser) {
  const main = await pageOf(await browser.waitForTarget((target) => target.type() === 'page'))
  const outputs = new Map<string, Promise<Page>>()
  const filledDisplays = new Map<Page, { display: ScreenInfo; isThere: boolean }>()

  const boundsOf = async (page: Page) => browser.getWindowBounds(await page.windowId())
  const setBounds = async (page: Page, bounds: WindowBounds) => browser.setWindowBounds(await page.windowId(), bounds)

  async function bringToFront(page: Page): Promise<void> {
    const { windowState } = await boundsOf(page)
    if (windowState === 'minimized') await setBounds(page, { windowState: 'normal' })
    await page.bringToFront()
  }

  async function displayAt(index: number | 'besideOperator'): Promise<ScreenInfo | undefined> {
    const displays = await browser.screens()
    if (index !== 'besideOperator') return chooseDisplay(displays, index)
    const operator = await boundsOf(main)
    return displays.find((display) => !isOn(display, operator))
  }

  /** On a busy machine the window manager may lose a request. */
  async function fillDisplay(page: Page, display: ScreenInfo): Promise<void> {
    filledDisplays.set(page, { display, isThere: true })
    const isPlaced = async () => isOn(display, await boundsOf(page))
    const isFilled = async () => (await boundsOf(page)).windowState === 'fullscreen' && (await isPlaced())
    for (let tries = 0; tries < 3; tries++) {
      await setBounds(page, { windowState: 'normal' })
      // A window fills the display on which most of it stands.
      const { left, top, width, height } = display
      await setBounds(page, { left, top, width: Math.round(width / 2), height: Math.round(height / 2) })
      await comesTrue(isPlaced)
      await setBounds(page, { windowState: 'fullscreen' })
      if (await comesTrue(isFilled)) break
    }
    await giveBackKeyboard(page)
  }

  /** The operator goes on typing where she was, unless the output fills the display that she works on. */
  async function giveBackKeyboard(page: Page): Promise<void> {
    const filled = filledDisplays.get(page)
    if (filled && !isOn(filled.display, await boundsOf(main))) await main.bringToFront()
  }

  /** An output whose display is unplugged would cover the console: it steps aside until the display is back. */
  async function followDisplays(): Promise<void> {
    const displays = await browser.screens()
    for (const [page, filled] of filledDisplays) {
      const display = displays.find(({ id }) => id === filled.display.id)
      if (filled.isThere === (display !== undefined)) continue
      filled.isThere = !filled.isThere
      if (display) {
        await fillDisplay(page, display)
      } else {
        await setBounds(page, { windowState: 'normal' })
        await setBounds(page, { windowState: 'minimized' })
      }
    }
  }

  /** The main page opens the window, so that it looks like one of a program, and lets go of it, so that it runs in a process of its own. */
  async function openWindow({ name, width, height, displayIndex }: OutputWindow): Promise<Page> {
    const emptyPage = `${ORIGIN}/?${randomUUID()}`
    const opened = browser.waitForTarget((target) => target.url() === emptyPage)
    const features = `popup,noopener,width=${width},height=${height}`
    await main.evaluate((...window) => void open(...window), emptyPage, name, features)
    const page = await pageOf(await opened)
    page.on('close', () => {
      outputs.delete(name)
      filledDisplays.delete(page)
    })
    await surviveCrashes(page)
    const display = displayIndex === undefined ? undefined : await displayAt(displayIndex)
    if (display) await fillDisplay(page, display)
    return page
  }

  async function focusOutput(name: string): Promise<boolean> {
    const page = await outputs.get(name)
    if (!page) return false
    await bringToFront(page)
    await giveBackKeyboard(page)
    return true
  }

  async function openOutput(output: OutputWindow): Promise<boolean> {
    if (outputs.has(output.name)) return focusOutput(output.name)
    const opening = openWindow(output)
    outputs.set(output.name, opening)
    opening.catch(() => outputs.delete(output.name))
    const page = await opening
    // It may be closed while it still loads.
    await show(page, output.address).catch(() => {})
    return true
  }

  const closeOutput = async (name: string) => (await outputs.get(name))?.close()

  await main.evaluate((name) => {
    window.name = name
  }, MAIN_WINDOW)
  await surviveCrashes(main)
  await setBounds(main, { width: 1440, height: 900 })
  await setBounds(main, { windowState: 'maximized' })

  // A minimised page gets no frames unless it is told that it has the focus; told always, it would never learn that it lost it.
  let isMinimised = false
  async function drawWhileMinimised(): Promise<void> {
    const { windowState } = await boundsOf(main)
    if (isMinimised === (windowState === 'minimized')) return
    isMinimised = !isMinimised
    await main.emulateFocusedPage(isMinimised)
  }
  const watch = setInterval(() => {
    // Windows may close at any moment.
    for (const look of [drawWhileMinimised, followDisplays]) look().catch(() => {})
  }, 1000)
  main.on('close', () => clearInterval(watch))

  return {
    main,
    showMain: (address: string) => show(main, address),
    focusMain: () => bringToFront(main),
    /** Gives the keyboard back to the console, unless another window of the desk has it. */
    async refocusMain() {
      const hasFocus = (page: Page) => page.evaluate(() => document.hasFocus())
      const answers = await Promise.all((await browser.pages()).map(hasFocus))
      if (!answers.includes(true)) await bringToFront(main)
    },
    openOutput,
    focusOutput,
    closeOutput,
    listOutputs: () => [...outputs.keys()].filter((name) => !name.startsWith(DISPLAY_WINDOW)),
    async leaveFullScreen(windowName: string) {
      const page = windowName === MAIN_WINDOW ? main : await outputs.get(windowName)
      const { windowState } = page ? await boundsOf(page) : {}
      if (!page || windowState !== 'fullscreen') return
      filledDisplays.delete(page)
      await setBounds(page, { windowState: 'normal' })
    },
    async closeDisplays() {
      const names = [...outputs.keys()].filter((name) => name.startsWith(DISPLAY_WINDOW))
      await Promise.allSettled(names.map(closeOutput))
    },
  }
}

export type Windows = Awaited<ReturnType<typeof takeWindows>>
