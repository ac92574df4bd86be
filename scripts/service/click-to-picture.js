import { setTimeout as wait } from 'node:timers/promises'

/** @typedef {import('puppeteer-core').Page} Page */

/** Milliseconds. */
const BEFORE = 500
const AFTER = 1500

/** Milliseconds from a click in the console to the first frame in which the hall sees something else; nothing when it sees no change. */
export async function clickToPicture(
  /** @type {Page} */ main,
  /** @type {Page} */ hall,
  /** @type {() => Promise<unknown>} */ press,
) {
  await Promise.all([main.evaluate(noteClick), hall.evaluate(keepPictures)])
  await wait(BEFORE)
  await press()
  await wait(AFTER)
  const clickedAt = await main.evaluate(() => /** @type {any} */ (window).clickedAt)
  const changedAt = await hall.evaluate((at) => /** @type {any} */ (window).changedSince(at), clickedAt)
  return changedAt && Math.round(changedAt - clickedAt)
}

/** Runs in the console. */
function noteClick() {
  const note = (/** @type {Event} */ event) =>
    Object.assign(window, { clickedAt: performance.timeOrigin + event.timeStamp })
  addEventListener('click', note, { capture: true, once: true })
}

/** Runs in an output window. Scenes move all the time: only what differs by more than that is a change. */
function keepPictures() {
  const [w, h] = [64, 36]
  const canvas = /** @type {HTMLCanvasElement} */ (document.querySelector('canvas'))
  const options = { willReadFrequently: true }
  const small = /** @type {OffscreenCanvasRenderingContext2D} */ (new OffscreenCanvas(w, h).getContext('2d', options))
  /** @type {{ at: number, pixels: Uint8ClampedArray }[]} */
  const pictures = []
  let isWatched = true
  const look = () => {
    small.drawImage(canvas, 0, 0, w, h)
    pictures.push({ at: performance.timeOrigin + performance.now(), pixels: small.getImageData(0, 0, w, h).data })
    if (isWatched) requestAnimationFrame(look)
  }
  requestAnimationFrame(look)

  const changedSince = (/** @type {number} */ time) => {
    isWatched = false
    const before = pictures.filter(({ at }) => at < time)
    const last = before.at(-1)?.pixels ?? new Uint8ClampedArray()
    // In a loop without calls: it runs in the hall's window.
    const changeOf = (/** @type {(typeof pictures)[number]} */ { pixels }) => {
      let sum = 0
      for (let i = 0; i < pixels.length; i++) sum += Math.abs(Number(pixels[i]) - Number(last[i]))
      return sum / pixels.length
    }
    const usual = Math.max(...before.map(changeOf))
    return pictures.find((picture) => picture.at >= time && changeOf(picture) > 1.5 * usual + 0.3)?.at
  }
  Object.assign(window, { changedSince })
}
