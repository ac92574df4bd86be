/*
 * Times the start of the console without and with a stored Bible, then typing in its search, then
 * the import of one more version. The order carries the result: the first starts run before the
 * cache file is written, and the import comes last because it changes what is stored. Each import
 * yields two times, kept in `imports` and condensed into rows at the end.
 */
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { rounds, runSource, startDesk, timeLetter } from '../started-desk.js'
import { longestGap } from '../watch-windows.js'

export const title = 'A Bible of four versions, and a fifth one that comes in, in milliseconds'

const VERSIONS = ['NTV', 'RVR60', 'NVI', 'LBLA']

/** @typedef {import('puppeteer-core').Page} Page */

export async function measure() {
  /** @type {typeof import('../../src/testing/generated-bible')} */
  const { bibleFile, generatedBible } = await runSource('testing/generated-bible.ts')
  const verses = generatedBible([...VERSIONS, 'DHH'])
  const desk = await startDesk()
  const { main, dataFolder } = desk
  try {
    const withoutBible = await rounds(() => start(main))
    // DHH is left out of the cache so that it is new to the desk when imported; `verses` keeps it
    // for the XML file.
    const stored = verses.map(({ DHH, ...verse }) => verse)
    writeFileSync(join(dataFolder, 'zolva_bible_cache.json'), JSON.stringify({ versions: VERSIONS, verses: stored }))
    // The first start with the new cache is not counted, nor is what follows it within three
    // seconds.
    await start(main)
    await wait(3000)
    const withBible = await rounds(() => start(main))

    await main.click('[data-view="worship"]')
    await main.click('[data-wlib="bible"]')
    // One button for each of the 66 books, so typing begins only when the whole list is drawn.
    await main.waitForFunction(() => document.querySelectorAll('#bibleVersesList .book-grid button').length === 66)
    await wait(3000)
    await main.focus('#bibleQuickTypeInput')
    // Each round types the next character of the phrase: round 0 gives `y`, round 1 the space,
    // round 2 `c`. After the eighth there is nothing left to type.
    const letter = await rounds((round) => timeLetter(main, 'y camino'[round] ?? ''))

    const file = join(dataFolder, 'DHH.xml')
    writeFileSync(file, bibleFile(verses, 'DHH'))
    const output = await desk.openOutput()
    /** @type {{ whole: number, still: number }[]} */
    const imports = []
    // `rounds` gets only the gap from here, so the times of the import itself go into `imports`,
    // to be read back by round.
    const gap = await rounds(() => longestGap(output, async () => void imports.push(await importFile(main, file))))
    return {
      rows: {
        'start without it': withoutBible,
        'start (goal: 300 longer at most)': withBible,
        'a letter of a phrase (goal: below 50)': letter,
        'import (goal: below 3000)': await rounds(async (round) => imports[round]?.whole ?? 0),
        'a click waits meanwhile (goal: below 500)': await rounds(async (round) => imports[round]?.still ?? 0),
        'longest gap in an output window meanwhile (goal: below 34)': gap,
      },
    }
  } finally {
    await desk.close()
  }
}

/** Until the catalogue is there. */
async function start(/** @type {Page} */ main) {
  await main.reload()
  await main.waitForSelector('#presetGrid [data-id]')
  // The clock of a page begins anew with each load, so its reading is already the length of the
  // start.
  return main.evaluate(() => performance.now())
}

async function importFile(/** @type {Page} */ main, /** @type {string} */ file) {
  const input = await main.$('#importBibleJsonInput')
  // Not awaited yet: the clock in the console has to run before the file is handed over.
  const done = main.evaluate(untilMessage)
  await /** @type {import('puppeteer-core').ElementHandle<HTMLInputElement>} */ (input).uploadFile(file)
  return done
}

/** Runs in the console: how long until the import is reported, and how long a click would have waited at most. */
function untilMessage() {
  const begin = performance.now()
  let [before, still] = [begin, 0]
  // Each message is a task that queues like a click and posts the next one, so the time between
  // two is what a click would have waited. Messages at 10, 12 and 95 ms give 83. Nested timers
  // would add their own minimum delay.
  const { port1, port2 } = new MessageChannel()
  return new Promise((/** @type {(times: { whole: number, still: number }) => void} */ resolve) => {
    port1.onmessage = () => {
      const now = performance.now()
      still = Math.max(still, now - before)
      before = now
      const button = /** @type {HTMLElement | null} */ (document.querySelector('#zolvaMessageModal[open] .btn-primary'))
      if (!button) {
        port2.postMessage('')
        return
      }
      // Closes the report, which would otherwise end the watch of the next round at once.
      button.click()
      port1.close()
      resolve({ whole: now - begin, still })
    }
    port2.postMessage('')
  })
}
