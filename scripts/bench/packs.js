/*
 * Measures the store of packs on a desk with an output window open: how fast it opens and closes,
 * and what the cards, a preview and an install cost the hall in frames. The 100 packs are copies
 * of the shipped ones, and a replaced fetchUrl in the console answers with them, so nothing is
 * asked of the web. That answer must be in place before the store is first opened. The phases
 * build on each other: the preview is opened from a card, and the install is started from the
 * preview.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { setTimeout as wait } from 'node:timers/promises'
import { startDesk } from '../started-desk.js'
import { timeAnswers } from '../time-answers.js'
import { watchWindows } from '../watch-windows.js'

const PACKS = 100

export const title = `The store of packs, with ${PACKS} of them, while a scene is on air`

const folder = new URL('../../packs/', import.meta.url)
const shipped = readdirSync(folder).map((name) => JSON.parse(readFileSync(new URL(name, folder), 'utf8')))
/**
 * The shipped packs are used over and over: with three of them, pack_4 would be a copy of the
 * second, as 4 % 3 = 1. The new id comes after the spread and so replaces the old one, which lets
 * a search by id find exactly one pack.
 */
const offered = Array.from({ length: PACKS }, (_, index) => {
  const pack = shipped[index % shipped.length]
  return { ...pack, id: `pack_${index}`, filename: `pack_${index}`, counts: { presets: pack.presets.length } }
})

/** Runs in the console, which asks the host for what lies on the web. */
function answerForRelay(/** @type {typeof offered} */ packs) {
  // An address whose file names an offered pack gets that pack. Anything else, an unknown file
  // included, gets the whole list, with status 200 in both cases.
  const fetchUrl = async (/** @type {{ url: string }} */ { url }) => {
    const { searchParams } = new URL(url)
    const pack = packs.find(({ id }) => id === searchParams.get('file'))
    return { ok: true, status: 200, body: JSON.stringify(pack ? { ok: true, pack } : { packs }) }
  }
  // Replaces this one function and leaves the rest of the object as it was.
  Object.assign(/** @type {any} */ (window).morvaneDesktop, { fetchUrl })
}

export async function measure() {
  const desk = await startDesk()
  try {
    const { main } = desk
    await main.waitForSelector('#openOnlinePacksModalBtn')
    await main.evaluate(answerForRelay, offered)
    const output = await desk.openOutput()
    const framesDuring = async (/** @type {() => Promise<unknown>} */ work) => {
      const endWatch = await watchWindows({ output })
      await work()
      const seen = (await endWatch()).output
      return {
        'frames a second in the hall': Math.round(seen?.rate ?? 0),
        'longest gap': Math.round(seen?.longest ?? 0),
      }
    }
    // Taken before the store is opened for the first time, as the measure for the rows that
    // follow.
    const resting = await framesDuring(() => wait(4000))
    // A click from within the page needs no pointer and works wherever the button stands.
    const open = () => main.evaluate(() => document.getElementById('openOnlinePacksModalBtn')?.click())
    // Both buttons are there from then on.
    await open()
    await main.waitForSelector('.pack-card')
    const opens = await timeAnswers(main, { selector: '#openOnlinePacksModalBtn, #closeOnlinePacksModalBtn' })
    await open()
    // The watch starts after the click that opens the store, so it sees the cards at work and not
    // the whole of the opening.
    const pictures = await framesDuring(() => wait(5000))
    await main.click('.pack-card .pack-buttons > button')
    await main.waitForSelector('#onlinePackLivePreviewModal[open]')
    const preview = await framesDuring(() => wait(5000))
    // Here the click is part of the watch. It covers the three seconds after it, whether or not
    // the install is done by then.
    const install = await framesDuring(async () => {
      await main.click('#pkPvwInstallAllBtn')
      await wait(3000)
    })
    return {
      rows: {
        'open and close the store (goal: below 100)': opens,
        'nothing, for comparison': resting,
        'pictures of the cards (goal: 30 frames)': pictures,
        'a preview (goal: 30 frames)': preview,
        'an install (goal: 30 frames)': install,
      },
    }
  } finally {
    await desk.close()
  }
}
