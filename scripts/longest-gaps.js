/** @typedef {import('puppeteer-core').Page} Page */

/** The longest time without a frame in each of the windows meanwhile. */
export async function longestGaps(
  /** @type {Record<string, Page>} */ windows,
  /** @type {() => Promise<unknown>} */ work,
) {
  const pages = Object.entries(windows)
  await Promise.all(pages.map(([, page]) => page.evaluate(watchFrames)))
  await work()
  const gaps = pages.map(async ([name, page]) => [
    `longest gap in the ${name}`,
    Math.round(await page.evaluate(() => /** @type {any} */ (window).endWatch())),
  ])
  return Object.fromEntries(await Promise.all(gaps))
}

/** Runs in a window. */
function watchFrames() {
  let isWatched = true
  let longest = 0
  let last = performance.now()
  const look = () => {
    const now = performance.now()
    longest = Math.max(longest, now - last)
    last = now
    if (isWatched) requestAnimationFrame(look)
  }
  look()
  Object.assign(window, {
    endWatch() {
      isWatched = false
      return longest
    },
  })
}
