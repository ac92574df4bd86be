/*
 * Measures how output windows hold up as more of them stand open: three, then four, then five.
 * Each call of openAll adds to one shared list, and measureAll watches everything in that list, so
 * later rows include the earlier windows. The layout with two projectors is chosen in the console
 * before the first window opens. Each row tells of the worst window, not of the average one.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { rounds, startDesk } from '../started-desk.js'
import { watchWindows } from '../watch-windows.js'

export const title =
  'Output windows that stand open together, the slowest of them (goals: 30 frames a second, no gap above 50 ms)'

/** @typedef {import('puppeteer-core').Page} Page */

const MASTER_AND_SCREENS = ['', '?screen=scr_1', '?screen=scr_2']

export async function measure() {
  const desk = await startDesk()
  const { main } = desk
  /** @type {Page[]} */
  const windows = []
  const openAll = async (/** @type {string[]} */ addresses) => {
    // Opened one after the other, each under a name made from its address, such as
    // bench?screen=scr_1. The master has an empty address and is just bench.
    for (const address of addresses) windows.push(await desk.openOutput(`bench${address}`, address))
    await wait(2000)
  }
  try {
    await main.waitForSelector('#presetGrid [data-id]')
    await main.evaluate(splitInTwo)
    await openAll(MASTER_AND_SCREENS)
    const three = await measureAll(main, windows)
    await openAll(['?stream'])
    const four = await measureAll(main, windows)
    await openAll(['?stage=stage_band'])
    const five = await measureAll(main, windows)
    return { rows: { 'master and two screens': three, 'and the stream': four, 'and a stage display': five } }
  } finally {
    await desk.close()
  }
}

/** Runs in the console: the layout of two projectors side by side. */
async function splitInTwo() {
  // An element that isn't there makes this throw, which ends the whole measurement instead of
  // measuring the wrong layout.
  const press = (/** @type {string} */ selector) =>
    /** @type {HTMLElement} */ (document.querySelector(selector)).click()
  press('[data-view="setup"]')
  // Leaves the setup view time to appear before its layout button is looked for.
  await new Promise((resolve) => setTimeout(resolve, 500))
  press('#outputLayoutsBar [title^="3. "]')
  press('[data-view="home"]')
}

async function measureAll(/** @type {Page} */ main, /** @type {Page[]} */ windows) {
  // The keys only serve the watch; during gives back the bare values.
  const named = Object.fromEntries(windows.map((page, index) => [index, page]))
  const during = async (/** @type {() => Promise<unknown>} */ work) => {
    const endWatch = await watchWindows(named)
    await work()
    return Object.values(await endWatch())
  }
  const longestOf = (/** @type {{ longest: number }[]} */ seen) => Math.max(...seen.map(({ longest }) => longest))
  // Each round counts its slowest window, and the median is taken over the rounds: windows at 60,
  // 58 and 41 frames make a round of 41. An average would hide the one that lags.
  const { median: rate } = await rounds(async () =>
    Math.min(...(await during(() => wait(1000))).map((seen) => seen.rate)),
  )
  const { median: gap } = await rounds(async () => longestOf(await during(() => wait(1000))))
  // The console is blocked for the whole watch here, so a gap shows how far the output windows
  // depend on its thread.
  const { median: busy } = await rounds(async () => longestOf(await during(() => main.evaluate(beBusy, 800))))
  return { 'frames a second': rate, 'longest gap': gap, 'longest gap, console busy for 800 ms': busy }
}

/** Runs in the console. */
function beBusy(/** @type {number} */ milliseconds) {
  // The loop never gives the thread back, so timers, events and frames of the console wait until
  // it ends.
  const end = performance.now() + milliseconds
  while (performance.now() < end);
}
