import { setTimeout as wait } from 'node:timers/promises'
import type { Browser, Page } from 'puppeteer-core'
import { SECOND_CONSOLE } from '#model/desk/bridge'
import { boundsOf, bringToFront, setBounds, show } from './browser-window'
import { consoleIsReplaced, unsavedIn } from './kept-on-air'
import { loadAnew, savePages } from './leaving'
import { MAIN_WINDOW, takeMainWindow } from './main-window'
import { createOutputs } from './outputs'
import { openRememberedDisplays } from './remembered-displays'

/** Begins the names of windows that show a page without the bridge. */
export const DISPLAY_WINDOW = 'display:'

/** Milliseconds for the second console, which may first wait for a tired disk. */
const PATIENCE = 5000
/** Milliseconds for an output's page to stand, also on a tired machine. */
const LONGEST_LOAD = 20_000
const noAnswer = ['Lo último que hiciste ahí: la ventana no responde']

/** The desk's windows, in whichever browser runs now. */
export function createWindows(dataFolder: string) {
  const remembered = openRememberedDisplays(dataFolder)
  const outputs = createOutputs(remembered)
  let main: Page
  const pageOf = async (name: string) => (name === MAIN_WINDOW ? main : outputs.pageOf(name))

  /** Loads the console's page as it is now. What other windows change meanwhile is stored by them. */
  async function reloadMain(): Promise<void> {
    consoleIsReplaced()
    await loadAnew(main, '/app.html')
  }

  return {
    get main() {
      return main
    },
    pageOf,
    async openIn(browser: Browser, whenClosed: () => void): Promise<void> {
      main = await takeMainWindow(browser, remembered)
      main.on('close', whenClosed)
      // The page gets its orders one after the other: to open the windows, then to become the console.
      await Promise.all([outputs.openAgain(main), show(main, '/app.html')])
    },
    nameMain: (title: string) =>
      void main.evaluate((title) => Object.assign(document, { title }), title).catch(() => {}),
    saveAll: async () => savePages(await main.browser().pages(), true),
    reloadMain,
    /** For both consoles to begin with what is stored now. */
    async startAnew() {
      await Promise.all([reloadMain(), outputs.reload(SECOND_CONSOLE)])
    },
    /** What would be lost with the second console, in its operator's words. */
    async unsavedInSecond(): Promise<string[]> {
      const page = await outputs.pageOf(SECOND_CONSOLE)
      if (!page) return []
      const answer = page.evaluate(() => window.unsavedWork?.())
      const unsaved = await Promise.race([answer, wait(PATIENCE, noAnswer)]).catch(() => noAnswer)
      // A page that still loads has nothing but what is kept for it.
      if (unsaved && unsaved !== noAnswer) return unsaved
      return [...(await unsavedIn(SECOND_CONSOLE)), ...(unsaved ?? [])]
    },
    /** One after the other, so that the hall is never dark as a whole. */
    async reloadOutputs(): Promise<void> {
      for (const name of this.listOutputs()) {
        // One that hangs keeps no other from its new page.
        await Promise.race([outputs.reload(name), wait(LONGEST_LOAD)]).catch(() => {})
      }
    },
    focusMain: async () => main && bringToFront(main),
    /** Gives the keyboard back to the console, unless another window of the desk has it. */
    async refocusMain() {
      const hasFocus = (page: Page) => page.evaluate(() => document.hasFocus())
      const answers = await Promise.all((await main.browser().pages()).map(hasFocus))
      if (!answers.includes(true)) await bringToFront(main)
    },
    openOutput: outputs.open,
    focusOutput: outputs.focus,
    closeOutput: outputs.close,
    /** Also those that show a page without the bridge. */
    async closeOutputs() {
      const names = outputs.names().filter((name) => name !== SECOND_CONSOLE)
      await Promise.allSettled(names.map(outputs.close))
    },
    listOutputs: () => outputs.names().filter((name) => !name.startsWith(DISPLAY_WINDOW)),
    async leaveFullScreen(windowName: string) {
      const page = await pageOf(windowName)
      if (page && (await boundsOf(page)).windowState === 'fullscreen') await setBounds(page, { windowState: 'normal' })
    },
    async closeDisplays() {
      const names = outputs.names().filter((name) => name.startsWith(DISPLAY_WINDOW))
      await Promise.allSettled(names.map(outputs.close))
    },
  }
}

export type Windows = ReturnType<typeof createWindows>
