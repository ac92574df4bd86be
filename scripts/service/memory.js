import { setTimeout as wait } from 'node:timers/promises'
import { setFlagsFromString } from 'node:v8'
import { runInNewContext } from 'node:vm'
import { runSource } from '../started-desk.js'

/** @typedef {import('puppeteer-core').Browser} Browser */
/** @typedef {import('puppeteer-core').Page} Page */

const MARK = 2 ** 26
/** Milliseconds in which a process gives back to the system what it has cleaned up. */
const GIVING_BACK = 1500

setFlagsFromString('--expose-gc')
/** The host runs in this process. */
const collectGarbage = runInNewContext('gc')

async function cleanUp(/** @type {Page} */ page) {
  const session = await page.createCDPSession()
  await session.send('HeapProfiler.collectGarbage')
  await session.detach()
}

/** Answers, for each of these windows and for the browser's other processes, the megabytes that it takes once all garbage is gone. */
export async function readMemory(/** @type {Browser} */ browser, /** @type {Record<string, Page>} */ windows) {
  /** @type {typeof import('../../src/host/memory-in-use')} */
  const { memoryInUse } = await runSource('host/memory-in-use.ts')
  const session = await browser.target().createCDPSession()
  const { processInfo } = await session.send('SystemInfo.getProcessInfo')
  const sizes = () => Promise.all(processInfo.map(({ id }) => memoryInUse([id])))

  /** A browser never tells which process is whose, so each window takes a known piece for a moment. */
  async function processOf(/** @type {Page} */ page) {
    const before = await sizes()
    await page.evaluate((size) => Object.assign(window, { mark: new Uint8Array(size).fill(1) }), MARK)
    const grown = (await sizes()).map((size, index) => size - Number(before[index]))
    await page.evaluate(() => Reflect.deleteProperty(window, 'mark'))
    return grown.indexOf(Math.max(...grown))
  }

  const names = processInfo.map(({ type }) => type)
  for (const [name, page] of Object.entries(windows)) names[await processOf(page)] = name
  // The first time leaves behind what the cleaning itself needed.
  for (let time = 0; time < 2; time++) {
    await Promise.all(Object.values(windows).map(cleanUp))
    collectGarbage()
    await wait(GIVING_BACK)
  }
  // The rest of this process belongs to the tools that have built the pages.
  const { heapUsed, external } = process.memoryUsage()
  /** @type {Record<string, number>} */
  const megabytes = { host: Math.round((heapUsed + external) / 1e6) }
  for (const [index, size] of (await sizes()).entries()) {
    const name = names[index] ?? ''
    megabytes[name] = (megabytes[name] ?? 0) + Math.round(size / 1e6)
  }
  return megabytes
}
