import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'
import { build, runnerImport } from 'vite'
import { handOn } from './service/hand.js'

// Else the first source file that runs in here makes the pages a slower build, for development.
process.env.NODE_ENV = 'production'

/** @typedef {import('puppeteer-core').Page} Page */

/**
 * What a source file exports, for use in here.
 * @template Module
 * @param {string} file
 * @returns {Promise<Module>}
 */
export async function runSource(file) {
  const path = fileURLToPath(new URL(`../src/${file}`, import.meta.url))
  return /** @type {Module} */ ((await runnerImport(path, { configFile: false, logLevel: 'error' })).module)
}

/**
 * The whole desk as it is delivered, with an empty store: host, console and output windows, without a graphics card.
 * @param {() => Promise<string | undefined>} [chooseFolder]
 * @param {string[]} [browserSwitches]
 * @param {Partial<Parameters<typeof import('../src/host/start-host').startHost>[0]>} [more]
 */
export async function startDesk(chooseFolder = async () => undefined, browserSwitches = [], more = {}) {
  const dataFolder = mkdtempSync(join(tmpdir(), 'zolva-bench-'))
  const pagesFolder = join(dataFolder, 'pages')
  await build({ logLevel: 'error', build: { outDir: pagesFolder } })
  /** @type {typeof import('../src/host/start-host')} */
  const { startHost } = await runSource('host/start-host.ts')
  async function start() {
    const started = await startHost({
      dataFolder,
      pagesFolder,
      isHeadless: true,
      browserSwitches,
      chooseFolder,
      openOutside: async () => {},
      ...more,
    })
    if (!started) throw new Error('Another desk runs on this data')
    const { main } = started.windows
    // The console asks before it leaves an output alone: a measurement reloads it all the same.
    main.removeAllListeners('dialog')
    main.on('dialog', (dialog) => dialog.accept())
    return started
  }
  let host = await start()

  return {
    get main() {
      return host.windows.main
    },
    get host() {
      return host
    },
    dataFolder,

    /** Closes the desk and opens it on the same data, as on the next Sunday. */
    async restart() {
      await host.close()
      host = await start()
    },

    /** `which` follows the output's page in its address. */
    async openOutput(name = 'bench', which = '') {
      const { windows, browser } = host
      const before = await browser.pages()
      await windows.openOutput({ name, address: `/output.html${which}`, width: 1920, height: 1080, displayIndex: 1 })
      const output = (await browser.pages()).find((page) => !before.includes(page))
      if (!output) throw new Error('The host opened no output window')
      await wait(1500)
      return output
    },

    async close() {
      await host.close()
      rmSync(dataFolder, { recursive: true })
    },
  }
}

/** By the desk's own screen: a port that only the host is told of closes as soon as the console asks for the chosen ones. */
export async function choosePorts(
  /** @type {Page} */ main,
  /** @type {{ http: number, osc: number }} */ { http, osc },
) {
  const hand = handOn(main)
  await hand.press('#studioDropdownBtn')
  await hand.press('[data-view="external"]')
  await hand.press('[data-ext-sub="in"]')
  await hand.write('#httpPortInput', String(http))
  await hand.write('#oscPortInput', String(osc))
  await hand.press('#applyServerPortsBtn')
  await hand.seen('#zolvaMessageModal', `HTTP :${http} | OSC UDP :${osc}`)
  await hand.press('#zolvaMessageModal .btn-primary')
  await hand.press('[data-view="home"]')
}

/** Puts a list into the console's store, for its next start. */
export async function storeList(
  /** @type {Page} */ main,
  /** @type {string} */ key,
  /** @type {readonly object[]} */ list,
) {
  // Before that, the console may not have made its database.
  await main.waitForSelector('#blackoutBtn')
  await main.evaluate(putText, key, JSON.stringify(list))
}

/** Runs in the console. */
function putText(/** @type {string} */ key, /** @type {string} */ text) {
  return new Promise((resolve) => {
    indexedDB.open('zolvavj_store').onsuccess = ({ target }) => {
      const { result: database } = /** @type {IDBOpenDBRequest} */ (target)
      const writing = database.transaction('kv', 'readwrite')
      writing.objectStore('kv').put(text, key)
      writing.oncomplete = resolve
    }
  })
}

/** Other work on the machine costs a frame now and then: the median tells of the desk, the worst of both. */
export async function rounds(/** @type {(round: number) => Promise<number>} */ measureOnce) {
  const values = []
  for (let round = 0; round < 8; round++) values.push(Math.round(await measureOnce(round)))
  values.sort((a, b) => a - b)
  return { median: values[4], worst: values.at(-1) }
}

/** From a letter to the display of the frame that answers it. */
export async function timeLetter(/** @type {Page} */ main, /** @type {string} */ letter) {
  const answered = main.evaluate(
    () =>
      new Promise((resolve) => {
        const observer = new PerformanceObserver((list) => {
          const [event] = list.getEntriesByName('input')
          if (!event) return
          observer.disconnect()
          resolve(event.duration)
        })
        observer.observe(/** @type {PerformanceObserverInit} */ ({ type: 'event', durationThreshold: 16 }))
      }),
  )
  await main.keyboard.type(letter)
  // The browser tells nothing of what it answers within 16 ms.
  const time = await Promise.race([answered, wait(700).then(() => 16)])
  await wait(300)
  return Number(time)
}
