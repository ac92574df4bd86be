/*
 * Times how long a live text slide takes to draw on a canvas in a browser page. The outer function
 * sends measureSlides into the page with the addresses of the modules to import there. In the
 * page, frame draws one state and returns its cost, and row repeats a draw and sums up the costs.
 * The cases share one canvas and one replaced clock, and the case that moves the clock runs last.
 */
import { openBrowserPage, sourceUrl } from '../browser-page.js'

export const title =
  'A full slide (six lines with shadow, outline, extrusion and box) at 1920 x 1080, in milliseconds a frame'

export async function measure() {
  const { page, close } = await openBrowserPage()
  const rows = await page.evaluate(measureSlides, {
    slide: sourceUrl('program/slide-text/live-slide.ts'),
    shown: sourceUrl('model/desk/shown-state.ts'),
    chance: sourceUrl('model/basics/chance.ts'),
    typeFamilies: sourceUrl('draw/type-families.ts'),
  })
  await close()
  return { rows }
}

/** Runs in the page. */
async function measureSlides(
  /** @type {{ slide: string, shown: string, chance: string, typeFamilies: string }} */ urls,
) {
  const { renderLiveWorshipSlide } = await import(urls.slide)
  const { nothingShown } = await import(urls.shown)
  const { chance } = await import(urls.chance)
  await (await import(urls.typeFamilies)).loadTypeFamilies()

  const line = 'Hay pan en la mesa y un lugar a'
  const slideOf = (/** @type {number} */ number) => ({
    text: Array.from({ length: 6 }, (_, index) => `${line} ${number}${index}`).join('\n'),
  })
  const theme = { id: 'th', mainSize: 56, strokeW: 3, extrudeDepth: 12, shadowBlur: 18, boxStyle: 'fit', boxOp: 0.8 }
  const ctx = Object.assign(document.createElement('canvas'), { width: 1920, height: 1080 }).getContext('2d', {
    willReadFrequently: true,
  })
  if (!ctx) throw new Error('This browser offers no 2D drawing')

  // Starts from a new state each time; worship is laid over a masterFadeAlpha of 1, so a case can
  // bring its own. The clock starts after this preparation.
  const frame = (/** @type {object} */ worship, entrance = 'fade') => {
    const live = nothingShown()
    Object.assign(live.liveWorshipState, { masterFadeAlpha: 1 }, worship)
    live.worshipThemes = [{ ...theme, inOutAnim: entrance }]
    const start = performance.now()
    renderLiveWorshipSlide(ctx, 1920, 1080, live)
    // Drawing is put off until somebody looks.
    ctx.getImageData(0, 0, 1, 1)
    return performance.now() - start
  }
  // Sorted costs are read by their place: of 30 draws the median is times[15], and times[27] has
  // 27 before it.
  const row = (/** @type {(index: number) => number} */ draw, count = 30) => {
    const times = Array.from({ length: count }, (_, index) => draw(index)).sort((a, b) => a - b)
    const at = (/** @type {number} */ part) => Number(times[Math.floor(part * count)]?.toFixed(1))
    return { median: at(0.5), 'of ten, nine are below': at(0.9) }
  }

  let now = 0
  chance.monotonic = () => now
  const nextSlide = (/** @type {number} */ index) => {
    // Each one stays for ten seconds.
    now += 10_000
    return frame({ slides: [slideOf(index)] })
  }

  const slides = [slideOf(100), slideOf(101)]
  const changing = (/** @type {number} */ slideFadeAlpha) => ({ slides, prevSlideObj: slides[1], slideFadeAlpha })
  // The result of these three draws is dropped, which keeps the costs of a first use out of the
  // rows.
  row(() => frame(changing(0.5)), 3)
  // The added half keeps the alphas off both ends: index 0 gives 0.017, index 29 gives 0.983.
  return {
    'on air': row(() => frame({ slides })),
    'two that crossfade': row((index) => frame(changing((index + 0.5) / 30))),
    'pushed in': row((index) => frame({ slides, masterFadeAlpha: (index + 0.5) / 30 }, 'push_up')),
    'zoomed in': row((index) => frame({ slides, masterFadeAlpha: (index + 0.5) / 30 }, 'zoom_soft')),
    'its first frame': row(nextSlide, 15),
  }
}
