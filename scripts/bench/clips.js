import { setTimeout as wait } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'
import { rounds, startDesk } from '../started-desk.js'

export const title = 'A clip of 1920 x 1080 on air in two output windows, in milliseconds'

/** @typedef {import('puppeteer-core').Page} Page */

/** In it a blue ground comes in from the left, by so many pixels a second. */
const clip = fileURLToPath(new URL('../../src/testing/clip-1080p.webm', import.meta.url))
const SPEED = 192
const FRAMES_PER_SECOND = 30

export async function measure() {
  const desk = await startDesk()
  try {
    const { main } = desk
    const outputs = [await desk.openOutput('left'), await desk.openOutput('right')]
    await main.evaluate(prepareDesk)
    const files = await main.waitForSelector('#uploadLoopsInput')
    await /** @type {import('puppeteer-core').ElementHandle<HTMLInputElement>} */ (files).uploadFile(clip)
    await main.waitForSelector('#videoLoopsGrid [data-id] img[src]')

    const firstFrame = await rounds(async () => {
      const seen = Promise.all(outputs.map((output) => output.evaluate(untilBlue)))
      const clicked = await main.evaluate(doubleClickClip)
      const slowest = Math.max(...(await seen))
      await main.evaluate(() => document.getElementById('pgmVidStopBtn')?.click())
      await wait(700)
      return slowest - clicked
    })

    await main.evaluate(doubleClickClip)
    await wait(5000)
    const followed = await Promise.all(outputs.map((output) => output.evaluate(compareWithSound, SPEED)))
    return {
      rows: {
        'from the double click to the first frame in both (goal: below 300)': firstFrame,
        ...Object.fromEntries(
          followed.map(({ gaps }, index) => [
            `window ${index + 1}: picture behind the sound after 5 s (goal: within 60)`,
            { median: gaps[Math.floor(gaps.length / 2)], worst: gaps.at(-1) },
          ]),
        ),
      },
      summary: followed
        .map(
          ({ frames }, index) =>
            `Window ${index + 1} dropped ${2 * FRAMES_PER_SECOND - frames} of ${2 * FRAMES_PER_SECOND} frames`,
        )
        .join('\n'),
    }
  } finally {
    await desk.close()
  }
}

/** Runs in the console: black on air, no fades, and the media bank open. */
function prepareDesk() {
  const fade = /** @type {HTMLSelectElement} */ (document.getElementById('transitionTypeSelect'))
  fade.value = 'cut'
  fade.dispatchEvent(new Event('change', { bubbles: true }))
  const click = (/** @type {string} */ selector) =>
    /** @type {HTMLElement} */ (document.querySelector(selector)).click()
  click('[data-id="preset_fixed_empty"]')
  click('#takeToProgramBtn')
  click('[data-home-sub="media"]')
  click('[data-mbank="media"]')
}

/** Runs in the console, and answers when it clicked. */
function doubleClickClip() {
  const now = performance.timeOrigin + performance.now()
  const card = /** @type {HTMLElement} */ (document.querySelector('#videoLoopsGrid [data-id]'))
  for (let click = 0; click < 2; click++) card.click()
  return now
}

/** Runs in an output window. */
function untilBlue() {
  const ctx = document.querySelector('canvas')?.getContext('2d')
  return new Promise((/** @type {(at: number) => void} */ resolve) => {
    const look = () => {
      if ((ctx?.getImageData(1, 540, 1, 1).data[2] ?? 0) > 60) resolve(performance.timeOrigin + performance.now())
      else requestAnimationFrame(look)
    }
    look()
  })
}

/** Runs in an output window for two seconds: how far the picture is from the sound, and how many frames were seen. */
async function compareWithSound(/** @type {number} */ speed) {
  const ctx = /** @type {CanvasRenderingContext2D} */ (document.querySelector('canvas')?.getContext('2d'))
  const channel = new BroadcastChannel('zolvavj_live_sync')
  /** @type {{ currentTime: number, toldAt: number } | undefined} */
  let told
  channel.onmessage = ({ data }) => {
    if (data.type === 'VIDEO_SYNC' && data.active) told = data
  }
  const gaps = []
  const frames = new Set()
  for (const end = performance.now() + 2000; performance.now() < end; ) {
    await new Promise(requestAnimationFrame)
    const row = ctx.getImageData(0, 540, 1920, 1).data
    const edge = row.findIndex((value, index) => index % 4 === 2 && value < 60) >> 2
    frames.add(edge)
    if (told) gaps.push(Math.round((told.currentTime - edge / speed) * 1000 + Date.now() - told.toldAt))
  }
  channel.close()
  gaps.sort((a, b) => Math.abs(a) - Math.abs(b))
  return { gaps, frames: frames.size }
}
