import { setTimeout as wait } from 'node:timers/promises'
import type { Browser, CDPSession, Page } from 'puppeteer-core'
import { SECOND_CONSOLE } from '#model/desk/bridge'
import { loadUnasked } from './ask-before-closing'
import { boundsOf, bringToFront, setBounds, show } from './browser-window'
import { MAIN_WINDOW, takeMainWindow } from './main-window'
import { createOutputs } from './outputs'
import { openRememberedDisplays } from './remembered-displays'
import { LONGEST_SAVING, savePages } from './save-pages'

/** Begins the names of windows that show a page without the bridge. */
export const DISPLAY_WINDOW = 'display:'

/** The desk's windows, in whichever browser runs now. */
export function createWindows(dataFolder: string) {
  const remembered = openRememberedDisplays(dataFolder)
  const outputs = createOutputs(remembered)
  let main: Page
  /** Ends what runs in the console. A page that hangs accepts no new one. */
  let scripts: CDPSession
  const pageOf = async (name: string) => (name === MAIN_WINDOW ? main : outputs.pageOf(name))

  return {
    get main() {
      return main
    },
    pageOf,
    async openIn(browser: Browser, whenClosed: () => void): Promise<void> {
      main = await takeMainWindow(browser, remembered)
      main.on('close', whenClosed)
      scripts = await main.createCDPSession()
      // The page gets its orders one after the other: to open the windows, then to become the console.
      await Promise.all([outputs.openAgain(main), show(main, '/app.html')])
    },
    nameMain: (title: string) =>
      void main.evaluate((title) => Object.assign(document, { title }), title).catch(() => {}),
    saveAll: async () => savePages(await main.browser().pages()),
    /** Loads the console's page as it is now. What other windows change meanwhile is stored by them. */
    async reloadMain(): Promise<void> {
      // A script that never ends would let the page go nowhere.
      if (!(await Promise.race([main.evaluate(() => true), wait(LONGEST_SAVING)]))) {
        await scripts.send('Runtime.terminateExecution')
      }
      await savePages([main])
      await loadUnasked(main, () => show(main, '/app.html'))
    },
    /** One after the other, so that the hall is never dark as a whole. */
    async reloadOutputs(): Promise<void> {
      for (const name of this.listOutputs()) await outputs.reload(name).catch(() => {})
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
