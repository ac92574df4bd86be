import { setTimeout as wait } from 'node:timers/promises'
import type { CDPSession, Page } from 'puppeteer-core'
import { keepLooking, show } from './browser-window'

/**
 * A page goes in one of three ways: the host loads it anew, it breaks down, or somebody closes its window. Pages never load
 * themselves, so one that is asked whether it may go is being closed, unless the host is loading it.
 */

/** Milliseconds for pages that no longer answer. */
const LONGEST_SAVING = 5000
/** A system without memory ends several processes at once: one of them would load the page. */
const LAST_ENDS = 100
/** Until a page of which nothing is heard is asked for again. */
const PATIENCE = 2000
/** One a second. Long work may hold up a page for some of them. */
const MOST_SILENT_LOOKS = 20

/** Has them store what is due. */
export const savePages = (pages: readonly Page[], isClosing: boolean) =>
  Promise.race([
    Promise.all(pages.map((page) => page.evaluate((isClosing) => window.saveAll?.(isClosing), isClosing))),
    wait(LONGEST_SAVING),
  ]).catch(() => {})

const loading = new WeakSet<Page>()
/** A page that hangs accepts no new one. */
const sessions = new WeakMap<Page, CDPSession>()

async function loadUnasked(page: Page, load: () => Promise<unknown>): Promise<void> {
  loading.add(page)
  const isLoaded = () => loading.delete(page)
  // From then on a question is about the next page.
  page.once('framenavigated', isLoaded)
  await load().finally(isLoaded)
}

async function replace(page: Page, load: () => Promise<unknown>): Promise<void> {
  // A script that never ends would let the page go nowhere.
  if (!(await Promise.race([page.evaluate(() => true), wait(LONGEST_SAVING)]))) {
    await sessions.get(page)?.send('Runtime.terminateExecution')
  }
  await savePages([page], false)
  await loadUnasked(page, load)
}

/** Puts another page, or the same one as it is now, in the place of the one that stands there. */
export const loadAnew = (page: Page, address: string): Promise<void> => replace(page, () => show(page, address))

/** The address of the next page that stands in the window. It may still be too busy to answer. */
const nextAddress = (page: Page) =>
  new Promise<string>((resolve) => page.once('framenavigated', (frame) => resolve(frame.url())))

/** What loads a page may break down, too: the browser's own page stands there, or nothing comes and nobody tells. */
async function loadAgain(page: Page): Promise<void> {
  let patience = PATIENCE
  for (;;) {
    await wait(LAST_ENDS)
    if (!page.browser().connected || page.isClosed()) return
    const coming = nextAddress(page)
    loadUnasked(page, () => page.reload()).catch(() => {})
    const address = await Promise.race([coming, wait(patience, '')])
    if (address.startsWith('http')) return
    if (!address) patience *= 2
  }
}

/** The browser would ask in its own words, and in its own language. */
async function askToClose(page: Page): Promise<void> {
  // One that goes away meanwhile has not said yes.
  const mayClose = await page.evaluate(() => window.mayClose?.() ?? true).catch(() => false)
  if (!mayClose) return
  await savePages([page], true)
  await page.close().catch(() => {})
}

/** One that hangs can't even be closed, and the browser tells nobody. A computer that slept has not looked meanwhile. */
function endHanging(page: Page, session: CDPSession): void {
  let silentLooks = 0
  let isAsked = false
  keepLooking(page, async () => {
    if (!isAsked) {
      silentLooks = 0
      isAsked = true
      const isAnswered = () => {
        isAsked = false
      }
      // Of a page that nobody has used yet, the browser closes the window without a question.
      session.send('Runtime.evaluate', { expression: '0', userGesture: true }).then(isAnswered, isAnswered)
    } else if (++silentLooks >= MOST_SILENT_LOOKS && !loading.has(page)) {
      silentLooks = 0
      console.error(`${page.url()} hangs and is loaded anew.`)
      await replace(page, () => page.reload())
    }
  })
}

/** Looks after a page in a window of the desk, whichever way it goes. */
export async function lookAfter(page: Page): Promise<void> {
  let isAsking = false
  page.on('dialog', async (dialog) => {
    if (dialog.type() !== 'beforeunload') return
    if (loading.has(page)) return dialog.accept()
    await dialog.dismiss()
    if (isAsking) return
    isAsking = true
    await askToClose(page)
    isAsking = false
  })
  page.on('error', () => loadAgain(page))
  const session = await page.createCDPSession()
  sessions.set(page, session)
  endHanging(page, session)
  // Until a page stands, the hall sees black instead of white.
  await session.send('Emulation.setDefaultBackgroundColorOverride', { color: { r: 0, g: 0, b: 0, a: 1 } })
}
