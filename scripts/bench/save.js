/*
 * Measures what it costs to change and save one scene, first without added pictures and then with
 * 21 large ones in the store. For each case addPictures writes the scenes, the page is loaded
 * anew, and measureSaves edits a scene per round. Both run in the page and import the app's own
 * modules by address. Two times are taken per round: the longest stretch in which the thread was
 * blocked, and the time until setPresets is done.
 */
import { openBrowserPage, sourceUrl } from '../browser-page.js'

export const title =
  'Changing and saving one scene, in milliseconds: how long the console stands still, and until it is kept'

const ROUNDS = 15

export async function measure() {
  const { page, close } = await openBrowserPage()
  const urls = {
    presets: sourceUrl('library/scenes/presets.ts'),
    state: sourceUrl('state/state.ts'),
    store: sourceUrl('state/store.ts'),
  }
  /** @type {Record<string, object>} */
  const rows = {}
  // The case without pictures must come first: addPictures only adds, and both cases write to the
  // same store.
  for (const pictures of [0, 21]) {
    await page.evaluate(addPictures, urls, pictures)
    await page.reload()
    rows[`${pictures} pictures of 1 MB`] = await page.evaluate(measureSaves, urls, ROUNDS)
  }
  await close()
  return { rows }
}

/** @typedef {{ presets: string, state: string, store: string }} Urls */

/** Runs in the console. */
async function addPictures(/** @type {Urls} */ urls, /** @type {number} */ count) {
  const { store } = await import(urls.store)
  const { state } = await import(urls.state)
  // A thousand random letters, repeated a thousand times below, make a million characters a
  // picture. The index at the end keeps the pictures from being equal.
  const letters = Array.from({ length: 1000 }, () => Math.random().toString(36)[2] ?? '0').join('')
  const scenes = state.presets.map((/** @type {{ layers: object[] }} */ scene, /** @type {number} */ index) => {
    const pngDataUrl = `data:image/png;base64,${letters.repeat(1000)}${index}`
    const picture = { id: 'picture', type: 'mod_png', visible: true, pngDataUrl }
    return index < count ? { ...scene, layers: [...scene.layers, picture] } : scene
  })
  // Awaited, so that the page isn't loaded anew before the write is done.
  await store.write({ zolvavj_presets_v40: scenes })
}

/** Runs in the console after a new start. */
async function measureSaves(/** @type {Urls} */ urls, /** @type {number} */ rounds) {
  const { setPresets } = await import(urls.presets)
  const { state } = await import(urls.state)
  const blocked = []
  const kept = []
  for (let round = 0; round < rounds; round++) {
    const start = performance.now()
    let [before, longest] = [start, 0]
    // The two ports keep a message going round: each arrival sends the next. While the thread is
    // free the arrivals lie close together, so the longest time between two of them shows how long
    // it was blocked. Nested timers would be slowed down by the browser and blur this.
    const ticks = new MessageChannel()
    ticks.port1.onmessage = () => {
      const now = performance.now()
      longest = Math.max(longest, now - before)
      before = now
      ticks.port2.postMessage('')
    }
    ticks.port2.postMessage('')
    // The last scene has no picture, the first one has.
    const index = round % 2 ? 1 : state.presets.length - 1
    // with makes a new list and leaves the present one alone. The speed goes from 1 to 2.4 over
    // the 15 rounds, so a scene gets another value each time it comes round.
    await setPresets(state.presets.with(index, { ...state.presets[index], speed: 1 + round / 10 }))
    kept.push(performance.now() - start)
    blocked.push(longest)
    // Ends the messages of this round, which would otherwise run on into the next.
    ticks.port1.close()
  }
  // Sorts the given list itself, not a copy. With 15 rounds, 15 >> 1 is 7, the eighth value.
  const median = (/** @type {number[]} */ values) => Number(values.sort((a, b) => a - b)[rounds >> 1]?.toFixed(1))
  // The order of these entries matters: the first edit is read before median sorts the list, and
  // the values at most are read after it, when the largest stands last.
  return {
    'first edit': Number(blocked[0]?.toFixed(1)),
    'still, median': median(blocked),
    'still, at most': Number(blocked.at(-1)?.toFixed(1)),
    'kept, median': median(kept),
    'kept, at most': Number(kept.at(-1)?.toFixed(1)),
  }
}
