/*
 * Times slider steps in two studios of the editor, stream and overlays, with many records in the
 * store. The page writes the records first and then goes to the app, which starts with them. The
 * studios are visited in the order of their list; each is opened by its own clicks and left to
 * settle before its sliders are timed.
 */
import { openBrowserPage, sourceUrl } from '../browser-page.js'
import { timeAnswers } from '../time-answers.js'

const RECORDS = 40

export const title = `The studios of stream and overlays with ${RECORDS} records each: milliseconds from a step of a slider to the picture that answers it (goal: below 50)`

/** Each studio's way in, and sliders that can be seen then. */
/** @type {{ open: string[], sliders: Record<string, string> }[]} */
const studios = [
  {
    open: ['[data-ed-sub="salida_stream"]'],
    sliders: { 'stream: size of the text': '#stSubSizeSlider', 'stream: place of the logo': '#stBugXSlider' },
  },
  {
    open: ['[data-ed-sub="overlays"]', '#ovInspector summary'],
    sliders: { 'overlay: place of the plate': '#ovBlockOffXSlider', 'overlay: its size': '#ovBlockScaleSlider' },
  },
]

export async function measure() {
  const { page, close } = await openBrowserPage({ width: 1280, height: 800 })
  const urls = ['state/store.ts', 'model/stream/stream-themes.ts', 'model/scenes/default-scenes.ts'].map(sourceUrl)
  await page.evaluate(fillStore, urls, RECORDS)
  await page.goto(new URL('/app.html', page.url()).href)
  await page.waitForSelector('.picture-card')
  await page.$eval('[data-view="editor"]', (tab) => /** @type {HTMLElement} */ (tab).click())

  /** @type {Record<string, object>} */
  const rows = {}
  for (const { open, sliders } of studios) {
    for (const button of open) await page.click(button)
    await new Promise((resolve) => setTimeout(resolve, 5000))
    for (const [name, selector] of Object.entries(sliders)) {
      // A slider in a closed section may exist without being seen, so its presence alone isn't
      // enough.
      await page.waitForSelector(selector, { visible: true })
      rows[name] = await timeAnswers(page, { selector, keys: ['ArrowRight', 'ArrowLeft'] })
    }
  }
  await close()
  return { rows }
}

/** Runs in the page. */
async function fillStore(/** @type {string[]} */ urls, /** @type {number} */ count) {
  const [{ store }, { DEFAULT_STREAM_TEXT_THEMES: themes }, { DEFAULT_PRESETS: scenes }] = await Promise.all(
    urls.map((url) => import(url)),
  )
  // Repeats the records in turn: with three of them, copy_3 is made from the first again. The list
  // must not be empty, or a copy would hold nothing but its id.
  const copies = (/** @type {object[]} */ records) =>
    JSON.stringify(
      Array.from({ length: count }, (_, index) => ({ ...records[index % records.length], id: `copy_${index}` })),
    )
  // Scenes are filtered before they are copied, so the full count is made of overlays.
  await store.write({
    zolvavj_stream_text_themes_v56: copies(themes),
    zolvavj_presets_v40: copies(scenes.filter((/** @type {{ isOverlay: boolean }} */ { isOverlay }) => isOverlay)),
  })
}
