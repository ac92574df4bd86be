import { setTimeout as wait } from 'node:timers/promises'
import type { Browser, Page } from 'puppeteer-core'
import { boundsOf, fillDisplay, keepLooking, pageOf } from './browser-window'
import { arrangementOf, type Display, displayUnder, findDisplay } from './displays'
import { lookAfter } from './leaving'
import { KEEP_ASKING_SCRIPT } from './page-server'
import type { RememberedDisplays } from './remembered-displays'

export const MAIN_WINDOW = 'ZOLVAVJ_MainWin'

/** Milliseconds. A desk that does not ask again is better than none. */
const LONGEST_WAIT = 3000

/** Runs in the empty page, so that the console's own page is looked after from its first file on. */
async function startKeepAsking(script: string): Promise<void> {
  for (let tries = 0; tries < 5; tries++) {
    const worker = await navigator.serviceWorker.register(script).catch(() => undefined)
    if (worker) return void (await navigator.serviceWorker.ready)
  }
}

/** Makes the browser's first window the console's, on the display where the operator had it last. */
export async function takeMainWindow(browser: Browser, remembered: RememberedDisplays): Promise<Page> {
  const main = await pageOf(await browser.waitForTarget((target) => target.type() === 'page'))
  await main.evaluate((name) => {
    window.name = name
  }, MAIN_WINDOW)
  await Promise.race([main.evaluate(startKeepAsking, KEEP_ASKING_SCRIPT), wait(LONGEST_WAIT)])
  await lookAfter(main)
  // A page that broke down hears no key until its window is chosen again.
  main.on('error', () => main.once('domcontentloaded', () => main.bringToFront()))
  const fill = (display: Display) => fillDisplay(main, display, { windowState: 'maximized', width: 1440, height: 900 })
  let displays = await browser.screens()
  const first = findDisplay(displays, remembered.of(MAIN_WINDOW)) ?? displayUnder(displays, await boundsOf(main))
  if (first) await fill(first)

  let isMinimised = false
  /** On another display until its own one, which sleeps, is back. */
  let isGuest = false
  let seenOn = first
  keepLooking(main, async () => {
    const bounds = await boundsOf(main)
    const before = displays
    displays = await browser.screens()
    const display = displayUnder(displays, bounds)
    const known = remembered.of(MAIN_WINDOW)
    const own = findDisplay(displays, known)
    isGuest = !own && (isGuest || findDisplay(before, known) !== undefined)
    if (own && own !== display && arrangementOf(displays) !== arrangementOf(before)) await fill(own)
    // A system moves a window a moment before it tells what became of the displays.
    else if (display && display.id === seenOn?.id && !isGuest) remembered.remember(MAIN_WINDOW, display.id)
    seenOn = display
    // A minimised page gets no frames unless it is told that it has the focus; told always, it would never learn that it lost it.
    if (isMinimised === (bounds.windowState === 'minimized')) return
    isMinimised = !isMinimised
    await main.emulateFocusedPage(isMinimised)
  })
  return main
}
