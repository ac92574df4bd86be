/*
 * Measures what it costs to send the console's state to a second window. Two pages of one browser
 * stand at the same address, so a BroadcastChannel reaches from one to the other. The second page
 * answers on the channel 'bench' when a STATE_UPDATE has arrived, and the first one times itself
 * up to that answer. The state stays in the console page between the two runs, so the run without
 * pictures has to come first.
 */
import { openBrowserPage, sourceUrl } from '../browser-page.js'

export const title = 'One snapshot of 45 scenes to another window, in milliseconds'

export async function measure() {
  const { page, browser, close } = await openBrowserPage()
  const other = await browser.newPage()
  await other.goto(page.url())
  await other.evaluate(listen, sourceUrl('outputs/window/follow-console.ts'))
  await page.bringToFront()
  const urls = { live: sourceUrl('live/windows/live-sync.ts'), state: sourceUrl('state/state.ts') }
  const rows = {
    'built-in scenes': await page.evaluate(measureSnapshots, urls, 0),
    'and 21 pictures of 1 MB': await page.evaluate(measureSnapshots, urls, 21),
  }
  await close()
  return { rows }
}

/** Runs in the other window: it tells when it has a snapshot, as an output window has it. */
async function listen(/** @type {string} */ url) {
  // The page gets this function as text, without the module around it, so what it needs comes by
  // argument or import.
  const { listen } = await import(url)
  const answers = new BroadcastChannel('bench')
  listen().onmessage = (/** @type {MessageEvent} */ { data }) => {
    if (data.type === 'STATE_UPDATE') answers.postMessage('read')
  }
}

/** Runs in the console. */
async function measureSnapshots(/** @type {{ live: string, state: string }} */ urls, /** @type {number} */ pictures) {
  const { broadcastState, scheduleLightBroadcastState } = await import(urls.live)
  const { state } = await import(urls.state)
  // A thousand random characters, repeated a thousand times below, make about 1 MB; the index at
  // the end makes each picture's text differ.
  const letters = Array.from({ length: 1000 }, () => Math.random().toString(36)[2] ?? '0').join('')
  state.presets = state.presets.map(
    (/** @type {import('../../src/model/scenes/scene').ScenePreset} */ scene, /** @type {number} */ index) => {
      if (index >= pictures) return scene
      // Of one piece, as a loaded text is.
      const pngDataUrl = JSON.parse(JSON.stringify(`data:image/png;base64,${letters.repeat(1000)}${index}`))
      return {
        ...scene,
        layers: [...scene.layers, { id: `picture ${index}`, type: 'mod_png', visible: true, pngDataUrl }],
      }
    },
  )

  const answers = new BroadcastChannel('bench')
  // Place 4 is the middle of the nine sorted rounds.
  const median = (/** @type {number[]} */ values) => Number(values.sort((a, b) => a - b)[4]?.toFixed(1))
  const posted = []
  const read = []
  for (let round = 0; round < 9; round++) {
    const start = performance.now()
    broadcastState()
    // Lets promise callbacks that are already waiting run, so their work counts as the console's.
    // An answer comes as a later task, so the handler set below can't miss it.
    await undefined
    posted.push(performance.now() - start)
    await new Promise((resolve) => {
      answers.onmessage = resolve
    })
    read.push(performance.now() - start)
    // The catalogue follows.
    await new Promise((resolve) => setTimeout(resolve, 1000))
  }

  let frames = 0
  let snapshots = 0
  // From here on answers are counted instead of awaited; one that comes after the loop's second is
  // left out.
  answers.onmessage = () => snapshots++
  const start = performance.now()
  while (performance.now() - start < 1000) {
    scheduleLightBroadcastState()
    frames++
    await new Promise(requestAnimationFrame)
  }
  answers.close()
  return {
    'in the console': median(posted),
    'until read there': median(read),
    'a second of dragging': `${snapshots} in ${frames} frames`,
  }
}
