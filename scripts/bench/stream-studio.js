/*
 * Times how soon the stream studio's picture follows a slider. The store is filled from inside the
 * page before the app is opened at the same origin, so that the app starts with these presets.
 * After the editor has settled, each slider is stepped in turn by timeAnswers.
 */
import { openBrowserPage, sourceUrl } from '../browser-page.js'
import { timeAnswers } from '../time-answers.js'

const PRESETS = 40

export const title = `The studio of the stream with ${PRESETS} presets: milliseconds from a step of a slider to the picture that answers it (goal: below 50)`

const sliders = { 'size of the text': '#stSubSizeSlider', 'place of the logo': '#stBugXSlider' }

export async function measure() {
  const { page, close } = await openBrowserPage({ width: 1280, height: 800 })
  const urls = ['state/store.ts', 'model/stream/stream-themes.ts'].map(sourceUrl)
  await page.evaluate(fillStore, urls, PRESETS)
  await page.goto(new URL('/app.html', page.url()).href)
  await page.waitForSelector('.picture-card')
  await page.$eval('[data-view="editor"]', (tab) => /** @type {HTMLElement} */ (tab).click())
  await page.click('[data-ed-sub="salida_stream"]')
  await new Promise((resolve) => setTimeout(resolve, 5000))

  /** @type {Record<string, object>} */
  const rows = {}
  for (const [name, selector] of Object.entries(sliders)) {
    // One step right and one left bring the slider back to its value.
    rows[name] = await timeAnswers(page, { selector, keys: ['ArrowRight', 'ArrowLeft'] })
  }
  await close()
  return { rows }
}

/** Runs in the page. */
async function fillStore(/** @type {string[]} */ urls, /** @type {number} */ count) {
  const [{ store }, { DEFAULT_STREAM_TEXT_THEMES: built }] = await Promise.all(urls.map((url) => import(url)))
  // The built-in themes repeat in turn; the id comes after the spread, so it replaces the
  // original's and stays unique.
  const presets = Array.from({ length: count }, (_, index) => ({ ...built[index % built.length], id: `copy_${index}` }))
  await store.write({ zolvavj_stream_text_themes_v56: JSON.stringify(presets) })
}
