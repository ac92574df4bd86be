/*
 * Draws console frames by hand in a bare page, without the console around them. Two canvases get
 * the painters for preview and program, a frame job pushes pictures to viewers, and `renderFrame`
 * runs them all. The first row is taken without a viewer, the second with one, on the same shared
 * state.
 */
import { openBrowserPage, sourceUrl } from '../browser-page.js'

export const title =
  'A frame of the console, in milliseconds: preview and program at 768 x 432, a viewer at 1920 x 1080'

export async function measure() {
  const { page, close } = await openBrowserPage()
  const rows = await page.evaluate(measureFrames, {
    state: sourceUrl('state/state.ts'),
    loop: sourceUrl('live/frames/frame-loop.ts'),
    push: sourceUrl('live/frames/frame-push.ts'),
    pictures: sourceUrl('program/frame-pictures.ts'),
    scene: sourceUrl('scene/render-scene.ts'),
    typeFamilies: sourceUrl('draw/type-families.ts'),
  })
  await close()
  return { rows }
}

/** Runs in the page. */
async function measureFrames(/** @type {Record<string, string>} */ urls) {
  const load = (/** @type {string} */ name) => import(/** @type {string} */ (urls[name]))
  const [{ state }, { addPainter, addFrameJob, renderFrame }, { pushActiveBrowserAndNdiFrames }] = await Promise.all(
    ['state', 'loop', 'push'].map(load),
  )
  const [{ drawProgramPicture }, { renderSceneToContext }] = await Promise.all(['pictures', 'scene'].map(load))
  // Awaited before any frame is drawn, so no font arrives in the middle of a measurement.
  await (await load('typeFamilies')).loadTypeFamilies()

  const monitors = ['preview', 'program'].map((id) => Object.assign(document.createElement('canvas'), { id }))
  // The first call for a context fixes its options, and later calls get the same context. It
  // therefore has to come before the painters, and it keeps the one-pixel reads below cheap.
  for (const monitor of monitors) monitor.getContext('2d', { willReadFrequently: true })
  document.body.append(...monitors)
  const size = () => [768, 432]
  /** @typedef {CanvasRenderingContext2D} Ctx */
  addPainter(
    {
      view: 'home',
      canvas: 'preview',
      size,
      paint: (/** @type {Ctx} */ ctx, /** @type {number} */ w, /** @type {number} */ h, /** @type {number} */ time) =>
        renderSceneToContext(ctx, w, h, state.previewScene, time),
    },
    {
      view: 'home',
      canvas: 'program',
      size,
      paint: (/** @type {Ctx} */ ctx, /** @type {number} */ w, /** @type {number} */ h, /** @type {number} */ time) =>
        drawProgramPicture(ctx, w, h, state, time),
    },
  )
  let pushed = 0
  // Takes the place of the desktop bridge and only counts, so the cost of sending a picture on is
  // not in the times.
  Object.assign(window, { morvaneDesktop: { pushOutputFrame: () => pushed++, tellOutputs: () => undefined } })
  addFrameJob(pushActiveBrowserAndNdiFrames)

  /** Frames at the rate of a display, each with all that it put off until somebody looks. */
  const run = async (/** @type {number} */ frames) => {
    const costs = []
    for (let frame = 0; frame < frames; frame++) {
      // The clock starts after this pause, so waiting is not part of the cost.
      await new Promise((resolve) => setTimeout(resolve, 33))
      const start = performance.now()
      renderFrame(start)
      // A canvas may put off its drawing. Reading one pixel forces it to finish, so the time
      // covers the drawing and not just the calls.
      for (const monitor of monitors) monitor.getContext('2d')?.getImageData(0, 0, 1, 1)
      costs.push(performance.now() - start)
    }
    return costs.sort((a, b) => a - b)
  }
  const row = async () => {
    // Ten frames warm up the code and its caches uncounted. The counter goes back to 0 after them,
    // so it belongs to the 60 that follow.
    await run(10)
    pushed = 0
    const costs = await run(60)
    // The costs come sorted: of 60, the median is index 30, and index 54 has 54 costs before it,
    // nine in ten.
    const at = (/** @type {number} */ part) => Number(costs[Math.floor(part * costs.length)]?.toFixed(1))
    return { median: at(0.5), 'of ten, nine are below': at(0.9), 'frames pushed': pushed }
  }
  const result = { 'monitors alone': await row() }
  // The state keeps this viewer from here on, so the row without one has to be finished first.
  state.browserOutActiveSubscribers = { main: Number.POSITIVE_INFINITY }
  return { ...result, 'with the viewer': await row() }
}
