/*
 * Fills the stored catalogue up to 2000 scenes, opens the console on it and times each kind of
 * click or key. The catalogue has to be written before the console loads. All steps run in one
 * page, so each starts from what the one before has left.
 */
import { openBrowserPage, sourceUrl } from '../browser-page.js'
import { timeAnswers } from '../time-answers.js'

const SCENES = 2000

export const title = `The console with ${SCENES} scenes in its catalogue: milliseconds from a click or key to the picture that answers it`

const LIMIT = 50
/** @type {Record<string, import('../time-answers.js').Step>} */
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
  // The function runs inside the page and sees nothing of this module, so addresses and count go
  // in as arguments.
  await page.evaluate(fillCatalogue, sourceUrl('state/store.ts'), sourceUrl('model/scenes/default-scenes.ts'), SCENES)
  await page.goto(new URL('/app.html', page.url()).href)
  await page.waitForSelector('.picture-card')
  // Cards appear before the console has necessarily settled, and work left over from the start
  // would count as slow answers.
  await pause(8000)

  /** @type {Record<string, { median: number, slowest: number }>} */
  const rows = {}
  for (const [name, step] of Object.entries(steps)) {
    rows[name] = await timeAnswers(page, step)
  }
  await close()
  // Only the median decides, and exactly 50 ms is still within the limit; a slow single answer
  // shows in the table alone.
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
  // The built-in scenes count towards the total. The copies go round all of them but the first:
  // with five built in, copies 0 to 3 take numbers 1 to 4 and copy 4 takes number 1 again. Speeds
  // rise from 1 to just under 2.
  const copies = Array.from({ length: count - DEFAULT_PRESETS.length }, (_, index) => ({
    ...DEFAULT_PRESETS[1 + (index % (DEFAULT_PRESETS.length - 1))],
    id: `copy_${index}`,
    // No two share a picture.
    speed: 1 + index / count,
  }))
  await store.write({ zolvavj_presets_v40: JSON.stringify(copies) })
}
