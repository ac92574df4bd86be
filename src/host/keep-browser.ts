import type { ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { setTimeout as wait } from 'node:timers/promises'
import type { Browser } from 'puppeteer-core'
import { consoleIsGone } from './kept-on-air'
import type { Windows } from './windows'

/** So many starts may fail before the desk gives up: a system that logs out has no displays any more. */
const PATIENCE = 10

/** Opens the windows in a browser, and in another one whenever that breaks down or is killed, until the console is closed. */
export async function keepBrowser(launch: () => Promise<Browser>, windows: Windows) {
  let isClosing = false
  let browser: Browser
  let ended: Promise<unknown> | undefined

  async function open(): Promise<void> {
    browser = await launch()
    const process = browser.process() as ChildProcess
    ended = once(process, 'exit')
    const brokeDown = ended.then(() => {
      throw new Error('The browser broke down while it started')
    })
    await Promise.race([windows.openIn(browser, closeBrowser), brokeDown]).catch((error) => {
      process.kill('SIGKILL')
      throw error
    })
  }

  async function openAgain(): Promise<void> {
    for (let tries = 1; !isClosing; tries++) {
      console.error('The browser broke down: the desk opens again.')
      consoleIsGone()
      try {
        return await open()
      } catch (error) {
        if (tries === PATIENCE) throw error
        await wait(1000)
      }
    }
  }

  async function closeBrowser(): Promise<void> {
    isClosing = true
    await windows.saveAll().catch(() => {})
    await browser.close().catch(() => {})
  }

  let opening = open()
  await opening
  const closed = (async () => {
    for (;;) {
      await ended
      if (isClosing) return
      opening = openAgain()
      await opening
    }
  })()

  return {
    get browser() {
      return browser
    },
    closed,
    async close(): Promise<void> {
      isClosing = true
      await opening
      await closeBrowser()
      await closed
    },
  }
}
