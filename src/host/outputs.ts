import { randomUUID } from 'node:crypto'
import type { Page } from 'puppeteer-core'
import type { OutputWindow } from '#model/desk/bridge'
import { bringToFront, keepLooking, pageOf, show } from './browser-window'
import { forgetDraft } from './kept-on-air'
import { loadAnew, lookAfter } from './leaving'
import { createPlaces } from './output-places'
import { ORIGIN } from './page-server'
import type { RememberedDisplays } from './remembered-displays'

/** The windows beside the console. */
export function createOutputs(remembered: RememberedDisplays) {
  /** What is open. It outlives the console's page and the browser, and is the truth for both. */
  const outputs = new Map<string, OutputWindow>()
  const pages = new Map<string, Promise<Page>>()
  const places = createPlaces(remembered)
  let main: Page

  function forget(name: string): void {
    outputs.delete(name)
    pages.delete(name)
    places.forget(name)
    forgetDraft(name)
  }

  /** The main page opens the window, so that it looks like one of a program, and lets go of it, so that it runs in a process of its own. */
  async function openEmpty({ name, width, height }: OutputWindow): Promise<Page> {
    const emptyPage = `${ORIGIN}/?${randomUUID()}`
    const opened = main.browser().waitForTarget((target) => target.url() === emptyPage)
    const features = `popup,noopener,width=${width},height=${height}`
    await main.evaluate((...window) => void open(...window), emptyPage, name, features)
    const page = await pageOf(await opened)
    page.on('close', () => forget(name))
    await lookAfter(page)
    return page
  }

  async function focus(name: string): Promise<boolean> {
    const page = await pages.get(name)
    if (!page) return false
    if (outputs.get(name)?.displayIndex === 'besideOperator') await places.clearOperatorDisplay(page, name, main)
    await bringToFront(page)
    await places.giveBackKeyboard(name, main)
    return true
  }

  async function openOutput(output: OutputWindow): Promise<boolean> {
    const { name, address } = output
    if (pages.has(name)) return focus(name)
    const browser = main.browser()
    const opening = openEmpty(output)
    outputs.set(name, output)
    pages.set(name, opening)
    // What this browser could not open the next one will.
    opening.catch(() => browser.connected && forget(name))
    const page = await opening
    const placing = places.put(page, output, main, [...outputs.keys()]).then(() => places.giveBackKeyboard(name, main))
    // It may be closed while it still loads.
    await Promise.allSettled([placing, show(page, address)])
    return true
  }

  async function look(): Promise<void> {
    const opened = [...outputs.values()].map(async (window) => ({
      window,
      page: (await pages.get(window.name)) as Page,
    }))
    await places.look(await Promise.all(opened), main)
  }

  return {
    open: openOutput,
    focus,
    /** The host and the console may both ask for it. */
    close: async (name: string) => (await pages.get(name))?.close().catch(() => {}),
    names: () => [...outputs.keys()],
    /** Shows the output's page as it is now. */
    async reload(name: string): Promise<void> {
      const [page, output] = [await pages.get(name), outputs.get(name)]
      if (page && output) await loadAnew(page, output.address)
    },
    pageOf: (name: string) => pages.get(name),
    /** Opens in the console's browser what the one before it had. */
    async openAgain(consolePage: Page): Promise<void> {
      main = consolePage
      pages.clear()
      await Promise.allSettled([...outputs.values()].map(openOutput))
      keepLooking(main, look)
    },
  }
}
