/*
 * Times clicks and a slider step around the look of song texts, with many backgrounds and styles
 * stored. The store is filled in the page before the app opens, and a double click on the one
 * stored song comes before the steps. For each step its buttons are clicked, the view gets two
 * seconds to settle, and timeAnswers does the rest. The steps go from the worship view to the
 * editor, so their order counts.
 */
import { openBrowserPage, sourceUrl } from '../browser-page.js'
import { timeAnswers } from '../time-answers.js'

const SCENES = 200
const STYLES = 40

export const title = `The texts with ${SCENES} backgrounds and ${STYLES} styles: milliseconds from a click to the picture that answers it (goal: below 50)`

/** Each in the part of the view that its button opens. */
/** @type {Record<string, { open: string[], step: import('../time-answers.js').Step }>} */
const steps = {
  'step a slide': { open: ['[data-worship-rctx="styles_only"]'], step: { selector: '#prevSlideBtn, #nextSlideBtn' } },
  'choose a text style': {
    open: ['[data-worship-rctx="styles_only"]'],
    step: { selector: '#bibleTextThemesGrid [data-id]:nth-of-type(-n + 4)' },
  },
  'prepare a background': {
    open: ['[data-worship-rctx="bgs_only"]'],
    step: { selector: '#bibleBgThemesGrid [data-id]:nth-of-type(-n + 4)' },
  },
  'step a slider of the style on air': {
    open: ['#studioDropdownBtn', '[data-view="editor"]'],
    step: { selector: '#ttMainSizeSlider', keys: ['ArrowRight'] },
  },
  'open a style in the studio': { open: [], step: { selector: '#ttThemesList [data-id]:nth-of-type(-n + 4)' } },
}

const pause = (/** @type {number} */ milliseconds) => new Promise((resolve) => setTimeout(resolve, milliseconds))

export async function measure() {
  const { page, close } = await openBrowserPage({ width: 1280, height: 800 })
  const urls = ['state/store.ts', 'model/scenes/default-scenes.ts', 'model/songs/default-text-themes.ts'].map(sourceUrl)
  await page.evaluate(fillStore, urls, SCENES, STYLES)
  await page.goto(new URL('/app.html', page.url()).href)
  await page.waitForSelector('.picture-card')
  await page.click('[data-view="worship"]')
  await pause(5000)
  await page.click('#worshipLibraryList [data-id]', { count: 2 })

  /** @type {Record<string, object>} */
  const rows = {}
  for (const [name, { open, step }] of Object.entries(steps)) {
    for (const button of open) await page.click(button)
    await pause(2000)
    rows[name] = await timeAnswers(page, step)
  }
  await close()
  return { rows }
}

/** Runs in the page. */
async function fillStore(/** @type {string[]} */ urls, /** @type {number} */ scenes, /** @type {number} */ styles) {
  const [{ store }, { DEFAULT_PRESETS }, { DEFAULT_WORSHIP_THEMES }] = await Promise.all(urls.map((url) => import(url)))
  const copies = (/** @type {object[]} */ records, /** @type {number} */ count) =>
    JSON.stringify(
      Array.from({ length: count }, (_, index) => ({ ...records[index % records.length], id: `copy_${index}` })),
    )
  // Three slides give the buttons for back and forward somewhere to go.
  const slides = ['Hay pan en la mesa', 'y una silla más', 'para quien viene tarde'].map((text) => ({
    tag: 'VERSO',
    text,
  }))
  // The number of built-in scenes is taken off the copies: if there were 45, then 155 would be
  // written for a total of 200.
  await store.write({
    zolvavj_presets_v40: copies(DEFAULT_PRESETS.slice(1), scenes - DEFAULT_PRESETS.length),
    zolvavj_themes_v40: copies(DEFAULT_WORSHIP_THEMES, styles),
    zolvavj_songs_v55: JSON.stringify([{ id: 'a', title: 'Canción', slides }]),
  })
}
