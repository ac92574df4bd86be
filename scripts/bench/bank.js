/*
 * Grows a library of 800 clips by 200 with an output window open and looks for stalls in both
 * windows. The clips are numbered copies of one file in a temporary folder. Both imports go
 * through the same button, and `chosen` decides which folder it gets, so it has to be set before
 * each click. A watch at rest comes first for comparison, then one over the second import, then
 * the answer times.
 */
import { copyFileSync, mkdirSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'
import { startDesk } from '../started-desk.js'
import { timeAnswers } from '../time-answers.js'
import { longestGaps } from '../watch-windows.js'

const FIRST = 800
const MORE = 200

export const title = `The media bank: ${MORE} clips join ${FIRST} while a scene is on air, then clicks and keys among all of them, in milliseconds`

const clip = fileURLToPath(new URL('../../src/testing/clip.webm', import.meta.url))

/** @type {Record<string, import('../time-answers.js').Step>} */
const steps = {
  'open a clip (goal: below 50)': { selector: '#videoLoopsGrid .picture-card:nth-of-type(-n + 4)' },
  'change the tab (goal: below 50)': { selector: '[data-mbank="media"], [data-mbank="images"]' },
  'search step (goal: below 50)': { selector: '#mediaBankSearchInput', keys: ['1', '2', 'Backspace', 'Backspace'] },
}

export async function measure() {
  const root = mkdtempSync(join(tmpdir(), 'zolva-clips-'))
  let chosen = folderOfClips(root, 'Primeros', FIRST)
  // The desk gets a function rather than a path, so a new value in `chosen` counts from the next
  // click on.
  const desk = await startDesk(async () => chosen)
  try {
    const { main } = desk
    const output = await desk.openOutput()
    await main.click('[data-home-sub="media"]')
    const importFolder = async () => {
      await main.click('#linkLoopsFolderBtn')
      // Clips carry the name of their folder, so this waits for the thumbnail of `Primeros 1`
      // alone; others may still be on their way.
      await main.waitForSelector(`[aria-label="${chosen.split('/').at(-1)} 1"] img[src]`)
    }
    await importFolder()
    await wait(2000)
    chosen = folderOfClips(root, 'Nuevos', MORE)
    const windows = { console: main, 'output window': output }
    const resting = await longestGaps(windows, () => wait(4000))
    const meanwhile = await longestGaps(windows, async () => {
      await main.click('#linkLoopsFolderBtn')
      // The click only starts the import. The watch lasts as long as this callback, so the pause
      // keeps it open while the thumbnails are made.
      await wait(8000)
    })
    /** @type {Record<string, object>} */
    const rows = { 'nothing, for comparison': resting, 'an import and its thumbnails (goal: below 34)': meanwhile }
    for (const [name, step] of Object.entries(steps)) rows[name] = await timeAnswers(main, step)
    return { rows }
  } finally {
    await desk.close()
    // Comes after the desk has closed, so no clip disappears while the desk may still read it.
    rmSync(root, { recursive: true })
  }
}

function folderOfClips(/** @type {string} */ root, /** @type {string} */ name, /** @type {number} */ count) {
  const folder = join(root, name)
  mkdirSync(folder)
  for (let number = 1; number <= count; number++) copyFileSync(clip, join(folder, `${name} ${number}.webm`))
  return folder
}
