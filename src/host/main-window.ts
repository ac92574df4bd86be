import type { Browser, Page } from 'puppeteer-core'
import { boundsOf, fillDisplay, keepLooking, pageOf, surviveCrashes } from './browser-window'
import { displayUnder, findDisplay } from './displays'
import type { RememberedDisplays } from './remembered-displays'

export const MAIN_WINDOW = 'ZOLVAVJ_MainWin'

/** Makes the browser's first window the console's, on the display where the operator had it last. */
export async function takeMainWindow(browser: Browser, remembered: RememberedDisplays): Promise<Page> {
  const main = await pageOf(await browser.waitForTarget((target) => target.type() === 'page'))
  await main.evaluate((name) => {
    window.name = name
  }, MAIN_WINDOW)
  await surviveCrashes(main)
  const displays = await browser.screens()
  const display = findDisplay(displays, remembered.of(MAIN_WINDOW)) ?? displayUnder(displays, await boundsOf(main))
  if (display) await fillDisplay(main, display, { windowState: 'maximized', width: 1440, height: 900 })

  let isMinimised = false
  keepLooking(main, async () => {
    const bounds = await boundsOf(main)
    const display = displayUnder(await browser.screens(), bounds)
    if (display) remembered.remember(MAIN_WINDOW, display.id)
    // A minimised page gets no frames unless it is told that it has the focus; told always, it would never learn that it lost it.
    if (isMinimised === (bounds.windowState === 'minimized')) return
    isMinimised = !isMinimised
    await main.emulateFocusedPage(isMinimised)
  })
  return main
}
