/*
 * Times how long the scene editor takes to show a change of a slider, once with 6 layers and once
 * with 12. The app is opened in a browser page, and dragSlider runs inside that page for each
 * count, one after the other. It is given source addresses as arguments because a function
 * evaluated in the page can't reach the imports of this module. It returns raw milliseconds, which
 * measure sorts, rounds and holds against the limits.
 */
import { openBrowserPage, sourceUrl } from '../browser-page.js'

export const title = 'The scene editor: milliseconds from a step of a slider to the large picture that shows it'

/** By how many layers the scene has. */
const limits = { 6: 50, 12: 100 }

export async function measure() {
  const { page, close } = await openBrowserPage({ width: 1920, height: 1080 })
  await page.goto(new URL('/app.html', page.url()).href)
  await page.waitForSelector('.picture-card')
  await new Promise((resolve) => setTimeout(resolve, 4000))

  /** @type {Record<string, { median: number, slowest: number, limit: number }>} */
  const rows = {}
  // Object.entries gives the keys as text, so the count is turned back into a number before it
  // goes to the page.
  for (const [count, limit] of Object.entries(limits)) {
    const times = await page.evaluate(dragSlider, Number(count), {
      stateUrl: sourceUrl('state/state.ts'),
      viewsUrl: sourceUrl('state/views.ts'),
      editUrl: sourceUrl('live/editor/edit-scene.ts'),
      factoryUrl: sourceUrl('model/scenes/entry-layer.ts'),
      catalogueUrl: sourceUrl('model/scenes/layer-catalogue.ts'),
    })
    times.sort((a, b) => a - b)
    // The default of 0 stands in for a missing time, as an empty list would give. With 30 times
    // the median is the one at index 15, the upper of the two in the middle.
    const whole = (/** @type {number | undefined} */ time = 0) => Math.round(time)
    rows[`${count} layers`] = {
      median: whole(times[Math.floor(times.length / 2)]),
      slowest: whole(times.at(-1)),
      limit,
    }
  }
  await close()
  // Only the medians decide; the slowest time is shown but not judged.
  const isLate = Object.values(rows).some(({ median, limit }) => median > limit)
  return { rows, summary: isLate ? 'Later than the limit' : 'All medians within their limits' }
}

/** Runs in the page. */
async function dragSlider(
  /** @type {number} */ count,
  /** @type {Record<'stateUrl' | 'viewsUrl' | 'editUrl' | 'factoryUrl' | 'catalogueUrl', string>} */ urls,
) {
  const { state } = await import(urls.stateUrl)
  const { showStudio } = await import(urls.viewsUrl)
  const { openScene } = await import(urls.editUrl)
  const { layerOfEntry } = await import(urls.factoryUrl)
  const { LAYER_CATEGORIES } = await import(urls.catalogueUrl)
  const { fondos, generadores } = LAYER_CATEGORIES
  const wait = (/** @type {number} */ ms) => new Promise((resolve) => setTimeout(resolve, ms))

  showStudio('fondos')
  // Backgrounds and generators take turns, and the kinds are picked two apart, going round at the
  // end of the list. Index 0 takes kind 2 and index 1 takes kind 4; in a list of five kinds, index
  // 2 would take 6 % 5 = 1.
  const layers = Array.from({ length: count }, (_, index) => {
    const isBackground = index % 2 === 0
    const kinds = isBackground ? fondos : generadores
    return {
      ...layerOfEntry(isBackground ? 'fondos' : 'generadores', kinds[(index * 2 + 2) % kinds.length]),
      opacity: 0.6,
    }
  })
  openScene({ id: 'bench', name: 'Bench', palette: ['#050507', '#1e3a8a', '#3b82f6', '#ffffff'], layers }, count)
  await wait(2500)

  const canvas = /** @type {HTMLCanvasElement} */ (document.getElementById('editorCanvas'))
  const slider = /** @type {HTMLInputElement} */ (document.querySelector('#editorLayerSettings input[type="range"]'))
  const times = []
  for (let step = 0; step < 30; step++) {
    // Read before the event goes out, so that the loop below can tell a new frame from the last
    // one.
    const before = state.lastFrameTime
    const start = performance.now()
    // Walks from the minimum to nine tenths of the range and starts again: step 9 stands at 0.9,
    // step 10 is back at the minimum. Neighbouring steps thus ask for different values.
    slider.value = String(Number(slider.min) + ((step % 10) / 10) * (Number(slider.max) - Number(slider.min)))
    slider.dispatchEvent(new Event('input', { bubbles: true }))
    while (state.lastFrameTime === before) await new Promise((resolve) => requestAnimationFrame(resolve))
    // Drawing is put off until somebody looks.
    canvas.getContext('2d')?.getImageData(0, 0, 1, 1)
    times.push(performance.now() - start)
    // This pause lies outside the measured time and parts one step from the next.
    await wait(20)
  }
  return times
}
