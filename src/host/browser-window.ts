import { setTimeout as wait } from 'node:timers/promises'
import type { Page, Target, WindowBounds, WindowState } from 'puppeteer-core'
import { type Display, displayUnder } from './displays'
import { ORIGIN } from './page-server'

/** Answers the window's page as soon as the empty page stands in it: a script sent earlier would be lost. */
export async function pageOf(target: Target): Promise<Page> {
  const page = (await target.page()) as Page
  await page.waitForFunction((origin) => location.origin === origin && document.body, { polling: 10 }, ORIGIN)
  return page
}

/** Replaces the empty page, so that going back never leads there. */
export const show = (page: Page, address: string) =>
  Promise.all([
    page.waitForNavigation({ waitUntil: 'domcontentloaded', timeout: 0 }),
    page.evaluate((next) => location.replace(next), address),
  ])

export const boundsOf = async (page: Page) => page.browser().getWindowBounds(await page.windowId())

export const setBounds = async (page: Page, bounds: WindowBounds) =>
  page.browser().setWindowBounds(await page.windowId(), bounds)

export async function bringToFront(page: Page): Promise<void> {
  const { windowState } = await boundsOf(page)
  if (windowState === 'minimized') await setBounds(page, { windowState: 'normal' })
  await page.bringToFront()
}

/** Out of the way of the operator, who can still bring it back. */
export async function stepAside(page: Page): Promise<void> {
  await setBounds(page, { windowState: 'normal' })
  await setBounds(page, { windowState: 'minimized' })
}

/** Waits a second at most. */
async function comesTrue(claim: () => Promise<boolean>): Promise<boolean> {
  for (let tries = 0; tries < 50; tries++) {
    if (await claim()) return true
    await wait(20)
  }
  return false
}

/** Fills a display; the size is the one that the window has when it is made smaller again. On a busy machine the window manager may lose a request. */
export async function fillDisplay(
  page: Page,
  display: Display,
  { windowState = 'fullscreen' as WindowState, width = display.width / 2, height = display.height / 2 } = {},
): Promise<void> {
  const { left, top } = display
  const isPlaced = async () => displayUnder([display], await boundsOf(page)) !== undefined
  const isFilled = async () => (await boundsOf(page)).windowState === windowState && (await isPlaced())
  for (let tries = 0; tries < 3; tries++) {
    await setBounds(page, { windowState: 'normal' })
    // A window fills the display on which most of it stands.
    await setBounds(page, { left, top, width: Math.round(width), height: Math.round(height) })
    await comesTrue(isPlaced)
    await setBounds(page, { windowState })
    if (await comesTrue(isFilled)) return
  }
}

/** Looks once a second for as long as the window is open. */
export async function keepLooking(page: Page, look: () => Promise<void>): Promise<void> {
  while (page.browser().connected && !page.isClosed()) {
    // Windows may close at any moment.
    await look().catch(() => {})
    await wait(1000)
  }
}
