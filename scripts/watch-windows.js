import { machinePauses } from './machine-pauses.js'

/** @typedef {import('puppeteer-core').Page} Page */
/** @typedef {{ at: number, length: number }} Gap */

/** Output windows are to draw so many frames a second. */
const FRAME = 1000 / 30
/** Milliseconds; a longer one is seen as a stutter. */
const STUTTER = 50

/** Watches the frames of windows until it is asked what became of them. Gaps that the machine itself made are left out. */
export async function watchWindows(/** @type {Record<string, Page>} */ windows) {
  const pages = Object.entries(windows)
  await Promise.all(pages.map(([, page]) => page.evaluate(noteFrames)))
  return async () => {
    const times = await Promise.all(
      pages.map(([, page]) => page.evaluate(() => /** @type {any} */ (window).endWatch())),
    )
    const pauses = await machinePauses()
    return Object.fromEntries(pages.map(([name], index) => [name, framesOf(times[index], pauses)]))
  }
}

function framesOf(/** @type {number[]} */ times, /** @type {import('./machine-pauses.js').Pause[]} */ pauses) {
  const all = times.slice(1).map((time, index) => {
    const at = Number(times[index])
    return { at, length: time - at }
  })
  const isOwn = (/** @type {Gap} */ { at, length }) => !pauses.some(({ from, to }) => at < to && at + length > from)
  const gaps = all.filter(isOwn)
  return {
    rate: (1000 * all.length) / (Number(times.at(-1)) - Number(times[0])),
    longest: Math.max(0, ...gaps.map(({ length }) => length)),
    missed: gaps.reduce((sum, { length }) => sum + Math.max(0, Math.round(length / FRAME) - 1), 0),
    stutters: gaps.filter(({ length }) => length > STUTTER),
  }
}

/** The longest time for which a window shows one frame during some work. */
export async function longestGap(/** @type {Page} */ page, /** @type {() => Promise<unknown>} */ work) {
  const endWatch = await watchWindows({ page })
  await work()
  return (await endWatch()).page?.longest ?? 0
}

/** The same of several windows, as columns of a table. */
export async function longestGaps(
  /** @type {Record<string, Page>} */ windows,
  /** @type {() => Promise<unknown>} */ work,
) {
  const endWatch = await watchWindows(windows)
  await work()
  const seen = Object.entries(await endWatch())
  return Object.fromEntries(seen.map(([name, { longest }]) => [`longest gap in the ${name}`, Math.round(longest)]))
}

/** Runs in a window. */
function noteFrames() {
  /** @type {number[]} */
  const times = []
  let isWatched = true
  const note = () => {
    times.push(performance.timeOrigin + performance.now())
    if (isWatched) requestAnimationFrame(note)
  }
  note()
  const endWatch = () => {
    isWatched = false
    return times
  }
  Object.assign(window, { endWatch })
}
