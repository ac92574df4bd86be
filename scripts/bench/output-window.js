import { setTimeout as wait } from 'node:timers/promises'
import { rounds, startDesk, storeList } from '../started-desk.js'
import { longestGap } from '../watch-windows.js'

export const title = 'An output window of 1920 x 1080 beside the console, in milliseconds'

/** @typedef {import('puppeteer-core').Page} Page */

const BLACK_SCENE = 'preset_fixed_empty'
const FIRST_SCENE = 'ref_jesus_stencil_wall'

export async function measure() {
  const desk = await startDesk()
  try {
    const { main } = desk
    const output = await desk.openOutput()
    const rows = {
      'longest gap between two frames, console at rest': await rounds(() => longestGap(output, () => wait(800))),
      'longest gap, console busy for 800 ms (goal: below 34)': await rounds(() =>
        longestGap(output, () => main.evaluate(beBusy, 800)),
      ),
      'from a take to the first changed pixel (goal: below 100)': await rounds((round) =>
        output.evaluate(takeUntilSeen, round % 2 ? FIRST_SCENE : BLACK_SCENE),
      ),
    }
    const summary = await slowestTakes(main, output)
    await storeList(main, 'zolvavj_presets_v40', scenesWithPictures(21))
    await main.reload()
    await main.waitForSelector('#presetGrid [data-id]')
    await wait(1500)
    const takes = await rounds((round) =>
      longestGap(output, () => output.evaluate(take, round % 2 ? FIRST_SCENE : BLACK_SCENE).then(() => wait(1000))),
    )
    const seen = await rounds((round) =>
      wait(3000).then(() => output.evaluate(takeUntilSeen, round % 2 ? FIRST_SCENE : BLACK_SCENE)),
    )
    const withPictures = {
      'longest gap at a take, 21 MB of pictures stored (goal: below 34)': takes,
      'and from that take to the first changed pixel (goal: below 100)': seen,
    }
    return { rows: { ...rows, ...withPictures }, summary }
  } finally {
    await desk.close()
  }
}

/** Runs in the console. */
function beBusy(/** @type {number} */ milliseconds) {
  const end = performance.now() + milliseconds
  while (performance.now() < end);
}

/** What is on air stands still while a new scene is drawn for the first time. */
async function slowestTakes(/** @type {Page} */ main, /** @type {Page} */ output) {
  const presetIds = await main.$$eval('#presetGrid [data-id]', (cards) =>
    cards.map((card) => card.getAttribute('data-id') ?? ''),
  )
  const gaps = []
  for (const presetId of presetIds) {
    gaps.push({ presetId, gap: await longestGap(output, () => output.evaluate(take, presetId).then(() => wait(700))) })
  }
  gaps.sort((a, b) => b.gap - a.gap)
  const slowest = gaps.slice(0, 8).map(({ presetId, gap }) => `${presetId} ${Math.round(gap)}`)
  return `Longest gap at the first take of a scene: ${slowest.join(', ')}`
}

/** With a picture of 1 MB each. */
function scenesWithPictures(/** @type {number} */ count) {
  const letters = Array.from({ length: 1000 }, () => Math.random().toString(36)[2] ?? '0').join('')
  return Array.from({ length: count }, (_, index) => {
    const pngDataUrl = `data:image/png;base64,${letters.repeat(1000)}${index}`
    const picture = { id: `picture ${index}`, type: 'mod_png', visible: true, pngDataUrl }
    return { id: `scene ${index}`, name: '', layers: [picture] }
  })
}

/** Runs in the output window, which must not hear the answer on this thread. */
function take(/** @type {string} */ presetId) {
  const channel = new BroadcastChannel('zolvavj_live_sync')
  channel.postMessage({ type: 'COMPANION_CMD', cmd: 'take_preset', presetId, goLive: true })
  channel.close()
}

/** Runs in the output window: the second console's command makes the main one take a scene, dark after light or light after dark. */
function takeUntilSeen(/** @type {string} */ presetId) {
  const ctx = document.querySelector('canvas')?.getContext('2d')
  const isDark = () => !ctx?.getImageData(0, 540, 1920, 1).data.some((value, index) => index % 4 < 3 && value > 8)
  const wasDark = isDark()
  const channel = new BroadcastChannel('zolvavj_live_sync')
  const start = performance.now()
  channel.postMessage({ type: 'COMPANION_CMD', cmd: 'take_preset', presetId, goLive: true })
  channel.close()
  return new Promise((/** @type {(milliseconds: number) => void} */ resolve) => {
    const look = () => {
      if (isDark() === wasDark) requestAnimationFrame(look)
      else resolve(performance.now() - start)
    }
    requestAnimationFrame(look)
  })
}
