import { openBrowserPage, sourceUrl } from '../browser-page.js'

const SCENES = 2000

export const title = `The console with ${SCENES} scenes in its catalogue: milliseconds from a click or key to the picture that answers it`

const ROUNDS = 15
const LIMIT = 50
/** Milliseconds from one to the next: quicker ones would be double clicks. */
const BETWEEN = 900

/** @typedef {import('puppeteer-core').Page} Page */

/** What is done again and again: the elements, or the keys, take turns. */
/** @type {Record<string, { selector: string, count?: number, keys?: string[] }>} */
const steps = {
  'prepare a scene': { selector: '#presetGrid .picture-card:nth-of-type(-n + 8)' },
  'prepare an overlay': { selector: '#overlayGrid .picture-card:nth-of-type(-n + 8)' },
  'take a scene': { selector: '#presetGrid .picture-card:nth-of-type(-n + 8)', count: 2 },
  'put an overlay on air': { selector: '#overlayGrid .picture-card:nth-of-type(-n + 8)', count: 2 },
  'open folders, every other time all scenes': { selector: '.folder-row:nth-child(-n + 2) .folder-name' },
  'search step': { selector: '#presetSearch', keys: ['a', 'r', 'Backspace', 'o', 'Backspace', 'Backspace'] },
}

export async function measure() {
  const { page, close } = await openBrowserPage({ width: 1280, height: 800 })
  await page.evaluate(fillCatalogue, sourceUrl('state/store.ts'), sourceUrl('model/default-scenes.ts'), SCENES)
  await page.goto(new URL('/app.html', page.url()).href)
  await page.waitForSelector('.picture-card')
  await pause(8000)

  /** @type {Record<string, { median: number, slowest: number }>} */
  const rows = {}
  for (const [name, { selector, count, keys }] of Object.entries(steps)) {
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
    rows[name] = { median: times[Math.floor(ROUNDS / 2)] ?? 0, slowest: times.at(-1) ?? 0 }
  }
  await close()
  const late = Object.keys(rows).filter((name) => (rows[name]?.median ?? 0) > LIMIT)
  return {
    rows,
    summary: late.length ? `Later than ${LIMIT} ms: ${late.join(', ')}` : `All medians within ${LIMIT} ms`,
  }
}

const pause = (/** @type {number} */ milliseconds) => new Promise((resolve) => setTimeout(resolve, milliseconds))

/** Runs in the page. The built-in scenes join these when the console starts. */
async function fillCatalogue(
  /** @type {string} */ storeUrl,
  /** @type {string} */ catalogueUrl,
  /** @type {number} */ count,
) {
  const { store } = await import(storeUrl)
  const { DEFAULT_PRESETS } = await import(catalogueUrl)
  const copies = Array.from({ length: count - DEFAULT_PRESETS.length }, (_, index) => ({
    ...DEFAULT_PRESETS[1 + (index % (DEFAULT_PRESETS.length - 1))],
    id: `copy_${index}`,
    // No two share a picture.
    speed: 1 + index / count,
  }))
  await store.write({ zolvavj_presets_v40: JSON.stringify(copies) })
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
