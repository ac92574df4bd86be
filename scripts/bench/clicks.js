import { openBrowserPage, sourceUrl } from '../browser-page.js'

export const title =
  'The console with 400 scenes in its catalogue: milliseconds from a click to the picture that answers it'

const SCENES = 400
const ROUNDS = 15
const LIMIT = 50

/** What is clicked again and again: the elements take turns. */
/** @type {Record<string, { selector: string, isDouble?: boolean }>} */
const clicks = {
  'prepare a scene': { selector: '#presetGrid .preset-card:nth-of-type(-n + 8)' },
  'prepare an overlay': { selector: '#overlayGrid .preset-card:nth-of-type(-n + 8)' },
  'take a scene': { selector: '#presetGrid .preset-card:nth-of-type(-n + 8)', isDouble: true },
  'put an overlay on air': { selector: '#overlayGrid .preset-card:nth-of-type(-n + 8)', isDouble: true },
  'open folders, every other time all scenes': { selector: '.folder-row:nth-child(-n + 2) .folder-name' },
}

/** @typedef {import('puppeteer-core').Page} Page */

export async function measure() {
  const { page, close } = await openBrowserPage({ width: 1280, height: 800 })
  await page.evaluate(fillCatalogue, sourceUrl('state/store.ts'), sourceUrl('model/default-scenes.ts'), SCENES)
  await page.goto(new URL('/app.html', page.url()).href)
  await page.waitForSelector('.preset-card')
  await pause(4000)

  /** @type {Record<string, { median: number, slowest: number }>} */
  const rows = {}
  for (const [name, { selector, isDouble }] of Object.entries(clicks)) {
    const targets = await page.$$(selector)
    const times = []
    for (let round = 0; round < ROUNDS; round++) {
      const target = targets[(round + 1) % targets.length]
      if (target) times.push(await timeClick(page, target, isDouble))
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
 * From the last click to the display of the frame that answers it.
 * @param {Page} page
 * @param {import('puppeteer-core').ElementHandle} target
 */
async function timeClick(page, target, isDouble = false) {
  const answered = page.evaluate(
    (name) =>
      new Promise((resolve) => {
        const observer = new PerformanceObserver((list) => {
          const [event] = list.getEntriesByName(name)
          if (!event) return
          observer.disconnect()
          resolve(event.duration)
        })
        observer.observe(/** @type {PerformanceObserverInit} */ ({ type: 'event', durationThreshold: 16 }))
      }),
    isDouble ? 'dblclick' : 'click',
  )
  await target.click({ count: isDouble ? 2 : 1 })
  // The browser tells nothing of what it answers within 16 ms.
  const time = await Promise.race([answered, pause(700).then(() => 16)])
  await pause(200)
  return Number(time)
}
