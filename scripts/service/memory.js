import { setFlagsFromString } from 'node:v8'
import { runInNewContext } from 'node:vm'
import { runSource } from '../started-desk.js'

/** @typedef {import('puppeteer-core').Browser} Browser */
/** @typedef {import('puppeteer-core').Page} Page */

const MARK = 2 ** 26

setFlagsFromString('--expose-gc')
/** The host runs in this process. */
const collectGarbage = runInNewContext('gc')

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
  for (const page of Object.values(windows)) {
    const own = await page.createCDPSession()
    await own.send('HeapProfiler.collectGarbage')
    await own.detach()
  }
  collectGarbage()
  /** @type {Record<string, number>} */
  const megabytes = { host: Math.round((await memoryInUse([process.pid])) / 1e6) }
  for (const [index, size] of (await sizes()).entries()) {
    const name = names[index] ?? ''
    megabytes[name] = (megabytes[name] ?? 0) + Math.round(size / 1e6)
  }
  return megabytes
}
