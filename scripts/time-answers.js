const ROUNDS = 15
/** Milliseconds from one to the next: quicker ones would be double clicks. */
const BETWEEN = 900

/** @typedef {import('puppeteer-core').Page} Page */

/**
 * What is done again and again: the elements, or the keys, take turns.
 * @typedef {{ selector: string, count?: number, keys?: string[] }} Step
 */

/** How long the page takes to show what answers it, in milliseconds. */
export async function timeAnswers(/** @type {Page} */ page, /** @type {Step} */ { selector, count, keys }) {
  const targets = await page.$$(selector)
  const times = []
  for (let round = 0; round < ROUNDS; round++) {
    const target = targets[(round + 1) % targets.length]
    const key = /** @type {import('puppeteer-core').KeyInput} */ (keys?.[round % keys.length])
    times.push(
      key
        ? await timeAnswer(page, 'keydown', () => target?.press(key))
        : await timeAnswer(page, 'click', () => target?.click({ count })),
    )
  }
  times.sort((a, b) => a - b)
  return { median: times[Math.floor(ROUNDS / 2)] ?? 0, slowest: times.at(-1) ?? 0 }
}

/**
 * From the event to the display of the frame that answers it; of two clicks the longer time.
 * @param {Page} page
 * @param {string} event
 * @param {() => Promise<void> | undefined} act
 */
async function timeAnswer(page, event, act) {
  const answered = page.evaluate(
    (name, wait) =>
      new Promise((resolve) => {
        // The browser tells nothing of what it answers within 16 ms.
        let longest = 16
        const observer = new PerformanceObserver((list) => {
          for (const { duration } of list.getEntriesByName(name)) longest = Math.max(longest, duration)
        })
        observer.observe(/** @type {PerformanceObserverInit} */ ({ type: 'event', durationThreshold: 16 }))
        setTimeout(() => {
          observer.disconnect()
          resolve(longest)
        }, wait)
      }),
    event,
    BETWEEN,
  )
  await act()
  return Number(await answered)
}
