/*
 * Compares what a frame of the master output costs as a plain picture, with three screens, and
 * with a test card on one of them. measureOutputs runs in the page, where it loads the app's
 * drawing modules and draws to a canvas that is never put into the document. The layouts take
 * turns within each frame number, and each collects its own times. Those are sorted at the end and
 * given as a median and a value that nine of ten stay below.
 */
import { openBrowserPage, sourceUrl } from '../browser-page.js'

export const title =
  'The master output of 1920 x 1080, in milliseconds a frame (goal: three screens at most 3 above the plain picture)'

export async function measure() {
  const { page, close } = await openBrowserPage()
  const rows = await page.evaluate(measureOutputs, {
    output: sourceUrl('outputs/window/master-output.ts'),
    media: sourceUrl('outputs/window/media-on-air.ts'),
    pictures: sourceUrl('program/frame-pictures.ts'),
    shown: sourceUrl('model/desk/shown-state.ts'),
    typeFamilies: sourceUrl('draw/type-families.ts'),
  })
  await close()
  return { rows }
}

/** Runs in the page. */
async function measureOutputs(/** @type {Record<string, string>} */ urls) {
  const load = (/** @type {string} */ name) => import(/** @type {string} */ (urls[name]))
  const { drawMasterOutput } = await load('output')
  const { nothingPlays } = await load('media')
  const { beginFrame } = await load('pictures')
  const { nothingShown } = await load('shown')
  // Done before the first timed frame, so that loading type doesn't count as drawing.
  await (await load('typeFamilies')).loadTypeFamilies()

  const ctx = Object.assign(document.createElement('canvas'), { width: 1920, height: 1080 }).getContext('2d', {
    alpha: false,
  })
  if (!ctx) throw new Error('This browser offers no 2D drawing')
  const media = nothingPlays()
  // The left screen ends at 0.575 and the right one begins at 0.425, so they share 0.15 of the
  // width, which is about 26 hundredths of a screen's own 0.575.
  const left = { id: 'left', name: 'Izquierda', x: 0, y: 0, w: 0.575, h: 0.75, blendRight: 26 }
  // Takes height and width from the left screen, and has to set its blendRight back to 0, or the
  // spread would carry it over.
  const right = { ...left, id: 'right', name: 'Derecha', x: 0.425, blendRight: 0, blendLeft: 26 }
  const strip = { id: 'strip', name: 'Franja', x: 0, y: 0.78, w: 1, h: 0.22 }
  const layouts = {
    'the plain picture': [],
    'three screens, two of them blended': [left, right, strip],
    'the same, the third with its test card': [left, right, { ...strip, showTestCard: true }],
  }

  /** @type {Record<string, number[]>} */
  const costs = Object.fromEntries(Object.keys(layouts).map((name) => [name, []]))
  // In turns, so that other work on the machine costs each of them the same.
  for (let frame = 0; frame < 70; frame++) {
    for (const [name, screens] of Object.entries(layouts)) {
      const start = performance.now()
      // Called before each drawing, not once per round of layouts, so each layout pays for a frame
      // of its own.
      beginFrame()
      // All three layouts get the same time within a round, and so the same moment of the picture.
      drawMasterOutput(ctx, 1920, 1080, { live: { ...nothingShown(), screens }, media }, frame / 60)
      // Drawing is put off until somebody looks.
      ctx.getImageData(0, 0, 1, 1)
      // The first ten rounds only warm up; 60 times remain for each layout.
      if (frame >= 10) costs[name]?.push(performance.now() - start)
    }
  }
  return Object.fromEntries(
    Object.entries(costs).map(([name, times]) => {
      times.sort((a, b) => a - b)
      // Needs a sorted list and a part below 1. Of 60 times, 0.5 gives index 30 and 0.9 gives
      // index 54, which has 54 times, nine tenths, before it.
      const at = (/** @type {number} */ part) => Number(times[Math.floor(part * times.length)]?.toFixed(1))
      return [name, { median: at(0.5), 'of ten, nine are below': at(0.9) }]
    }),
  )
}
