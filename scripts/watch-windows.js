/** @typedef {import('puppeteer-core').Page} Page */
/** @typedef {{ at: number, length: number }} Gap */

/** Output windows are to draw so many frames a second. */
const FRAME = 1000 / 30
/** Milliseconds; a longer one is seen as a stutter. */
const STUTTER = 50

/** Counts the frames of windows until it is asked what became of them. */
export async function watchWindows(/** @type {Record<string, Page>} */ windows) {
  const pages = Object.entries(windows)
  await Promise.all(pages.map(([, page]) => page.evaluate(watchFrames, FRAME, STUTTER)))
  return async () => {
    /** @type {Record<string, { longest: number, missed: number, stutters: Gap[] }>} */
    const seen = {}
    for (const [name, page] of pages) seen[name] = await page.evaluate(() => /** @type {any} */ (window).endWatch())
    return seen
  }
}

/** The longest time for which a window shows one frame during some work. */
export async function longestGap(/** @type {Page} */ page, /** @type {() => Promise<unknown>} */ work) {
  const endWatch = await watchWindows({ page })
  await work()
  return (await endWatch()).page?.longest ?? 0
}

/** The same of several windows, as columns of a table. */
export async function longestGaps(
  /** @type {Record<string, Page>} */ windows,
  /** @type {() => Promise<unknown>} */ work,
) {
  const endWatch = await watchWindows(windows)
  await work()
  const seen = Object.entries(await endWatch())
  return Object.fromEntries(seen.map(([name, { longest }]) => [`longest gap in the ${name}`, Math.round(longest)]))
}

/** Runs in a window. */
function watchFrames(/** @type {number} */ frame, /** @type {number} */ stutter) {
  const seen = { longest: 0, missed: 0, stutters: /** @type {Gap[]} */ ([]) }
  let isWatched = true
  let last = performance.now()
  const look = () => {
    const now = performance.now()
    const length = now - last
    if (length > stutter) seen.stutters.push({ at: performance.timeOrigin + last, length })
    seen.longest = Math.max(seen.longest, length)
    seen.missed += Math.max(0, Math.round(length / frame) - 1)
    last = now
    if (isWatched) requestAnimationFrame(look)
  }
  requestAnimationFrame(look)
  const endWatch = () => {
    isWatched = false
    return seen
  }
  Object.assign(window, { endWatch })
}
