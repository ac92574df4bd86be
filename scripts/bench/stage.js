/*
 * Times the drawing of the stage displays with a slide, a film, or both. The outer function sends
 * measureDisplays into a page with the addresses of modules and clip. There it builds one song and
 * one playing video, and row draws a display profile with whichever of them a case passes. The
 * cases share the canvas and the video, so they are awaited one after another.
 */
import { openBrowserPage, sourceUrl } from '../browser-page.js'

export const title =
  'A display for band or preacher at 1920 x 1080, in milliseconds a frame (goals: a slide 2, a film 15)'

export async function measure() {
  const { page, close } = await openBrowserPage()
  const rows = await page.evaluate(measureDisplays, {
    display: sourceUrl('outputs/stage/secondary-output.ts'),
    profiles: sourceUrl('model/stage/secondary-outputs.ts'),
    tags: sourceUrl('model/stage/slide-tags.ts'),
    shown: sourceUrl('model/desk/shown-state.ts'),
    typeFamilies: sourceUrl('draw/type-families.ts'),
    clip: sourceUrl('testing/clip-1080p.webm'),
  })
  await close()
  return { rows }
}

/** Runs in the page. */
async function measureDisplays(/** @type {Record<string, string>} */ urls) {
  const load = (/** @type {string} */ name) => import(/** @type {string} */ (urls[name]))
  const { renderSecondaryOutputCanvas } = await load('display')
  const { secondaryOutputsAtStart } = await load('profiles')
  const { DEFAULT_CUSTOM_SLIDE_TAGS } = await load('tags')
  const { nothingShown } = await load('shown')
  await (await load('typeFamilies')).loadTypeFamilies()

  const live = nothingShown()
  // The shown state starts empty; profiles and tags are the same for each case, while the slide or
  // film is added for each row.
  Object.assign(live, { secondaryOutputsConfig: secondaryOutputsAtStart(), customSlideTags: DEFAULT_CUSTOM_SLIDE_TAGS })
  const words = ['Hay pan en la mesa y un lugar a', 'La lámpara sigue encendida hoy', 'Todo lo que soy te lo debo a ti']
  const interleavedLines = words.flatMap((text) => [
    { kind: 'chords_plain', text: 'G       D/F#       Em7    Cadd9' },
    { kind: 'lyric', text },
  ])
  // Holds the words twice: as plain text, and as six lines in which chords and lyrics take turns.
  const slide = { tag: 'CORO', text: words.join('\n'), isBlank: false, metaTags: { CUE: 'Suave' }, interleavedLines }
  const song = { ...live.liveWorshipState, active: true, title: 'Hay pan en la mesa', slides: [slide, slide] }

  // Muted, so that the browser lets it play without a click; looped, so that new pictures keep
  // coming for as long as the rows wait for them.
  const vidEl = Object.assign(document.createElement('video'), { src: urls.clip, muted: true, loop: true })
  await vidEl.play()
  // The numbers fit each other: 5 s gone and 60 s left make 65 s, and 5 / 65 is about 8 percent.
  const times = { elapsedSec: 5, effectiveDur: 65, remSec: 60, progressPct: 8, paused: false, loopItem: false }
  const video = { ...times, name: 'Clip', isLiveStream: false, audioEnabled: true, vuLevel: 60, vidEl }

  const ctx = Object.assign(document.createElement('canvas'), { width: 1920, height: 1080 }).getContext('2d', {
    alpha: false,
  })
  if (!ctx) throw new Error('This browser offers no 2D drawing')
  const row = async (/** @type {string} */ profile, /** @type {object} */ onAir, /** @type {object} */ playing) => {
    /** @type {number[]} */
    const costs = []
    for (let frame = 0; frame < 70; frame++) {
      // Copying the film's next picture is most of the work.
      await new Promise((resolve) => vidEl.requestVideoFrameCallback(resolve))
      const start = performance.now()
      // The case's fields replace whole fields of live, and an empty object leaves nothing on air.
      // The time passed on moves by a sixtieth a frame, however long the wait was.
      renderSecondaryOutputCanvas(ctx, 1920, 1080, profile, { ...live, ...onAir }, frame / 60, playing)
      // Drawing is put off until somebody looks.
      ctx.getImageData(0, 0, 1, 1)
      // The first ten frames are drawn but not counted. Of the 60 that remain, the median is
      // costs[30], and costs[54] has 54 before it.
      if (frame >= 10) costs.push(performance.now() - start)
    }
    costs.sort((a, b) => a - b)
    const at = (/** @type {number} */ part) => Number(costs[Math.floor(part * costs.length)]?.toFixed(1))
    return { median: at(0.5), 'of ten, nine are below': at(0.9) }
  }
  return {
    'a slide with chords': await row('stage_band', { liveWorshipState: song }, {}),
    'a slide without': await row('stage_pastor', { liveWorshipState: song }, {}),
    'a film': await row('stage_pastor', {}, { video }),
    'a slide beside a film': await row('stage_pastor', { liveWorshipState: song }, { video }),
  }
}
