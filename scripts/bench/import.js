/*
 * Imports a file of 3000 made-up songs twice through the dialogs of the console and measures the
 * whole time and the longest gaps between frames in both windows. A stretch of rest is measured
 * first, for comparison. The second import takes the same file with another way of cutting, so it
 * meets the songs of the first one. The file lies in a temporary folder that is removed once the
 * desk is closed.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { startDesk } from '../started-desk.js'
import { longestGaps } from '../watch-windows.js'

const SONGS = 3000

export const title = `An import of ${SONGS} songs while a scene is on air, in milliseconds`

/** @typedef {import('puppeteer-core').Page} Page */

const steps = { 'new songs': 'original', 'the same again, cut anew': 'smart_short' }

export async function measure() {
  // mkdtempSync adds random letters to the name, so each run has a folder of its own.
  const folder = mkdtempSync(join(tmpdir(), 'zolva-songs-'))
  const file = join(folder, 'songs.json')
  // Written before the desk starts, so that making the songs doesn't fall into any measurement.
  writeFileSync(file, JSON.stringify({ songs: Array.from({ length: SONGS }, (_, index) => song(index)) }))
  const desk = await startDesk()
  try {
    const { main } = desk
    const output = await desk.openOutput()
    await main.click('[data-view="worship"]')
    await wait(3000)
    const windows = { console: main, 'output window': output }
    const rest = await longestGaps(windows, () => wait(4000))
    /** @type {Record<string, object>} */
    const rows = { 'nothing, for comparison': rest }
    // Text keys keep the order in which they are written, and the second step needs the first:
    // without it there would be nothing to import again.
    for (const [name, cut] of Object.entries(steps)) {
      const start = performance.now()
      const gaps = await longestGaps(windows, () => importSongs(main, file, cut))
      // The time in all holds the clicks through the dialogs and the watching itself, not just the
      // work of the import.
      rows[name] = { 'in all (goal: below 5,000)': Math.round(performance.now() - start), ...gaps }
      // Gives work that goes on after the message time to end before the next import is timed.
      await wait(3000)
    }
    return { rows }
  } finally {
    await desk.close()
    rmSync(folder, { recursive: true })
  }
}

/** As another program exports it. */
const song = (/** @type {number} */ index) => ({
  id: index,
  title: `Canción ${index}`,
  artist: 'Anónimo',
  paragraphs: Array.from({ length: 12 }, (_, place) => ({
    description: `Verso ${place + 1}`,
    text: `Dejamos la lámpara encendida para quien viene tarde\nhay pan en la mesa, una silla vacía y tiempo de sobra ${index}`,
    chords: 'G    D/F#    Em7   C',
  })),
})

/**
 * Choosing the file opens the options, and confirming them starts the import. The message that
 * opens afterwards is taken as its end. It is closed again because the next import waits for it to
 * open, and one left open would end that wait at once.
 */
async function importSongs(/** @type {Page} */ main, /** @type {string} */ file, /** @type {string} */ cut) {
  const input = await main.$('#importHolyricsInput')
  await /** @type {import('puppeteer-core').ElementHandle<HTMLInputElement>} */ (input).uploadFile(file)
  await main.waitForSelector('#holyricsImportOptionsModal[open]')
  await main.click(`[name="holyricsImpCutMode"][value="${cut}"]`)
  await main.click('#confirmHolyricsImpModalBtn')
  await main.waitForSelector('#zolvaMessageModal[open]')
  await main.click('#zolvaMessageModal button')
}
