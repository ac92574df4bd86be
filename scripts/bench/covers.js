import { setTimeout as wait } from 'node:timers/promises'
import { rounds, startDesk } from '../started-desk.js'

export const title =
  'From a press in the console to the first changed pixel of an output window, in milliseconds (goal: below 100)'

/** @typedef {import('puppeteer-core').Page} Page */

/** What brings the scene back after each. */
const presses = {
  'go to logo': { press: pressButton, undo: 'irALogoBtn', button: 'irALogoBtn' },
  blackout: { press: pressButton, undo: 'blackoutBtn', button: 'blackoutBtn' },
  panic: { press: pressEscapeTwice, undo: 'irALogoBtn', button: '' },
}

export async function measure() {
  const desk = await startDesk()
  try {
    const { main } = desk
    const output = await desk.openOutput()
    await main.evaluate(chooseDarkLogo)
    await wait(1500)
    /** @type {Record<string, Awaited<ReturnType<typeof rounds>>>} */
    const rows = {}
    for (const [name, { press, undo, button }] of Object.entries(presses)) {
      rows[name] = await rounds(async () => {
        await output.evaluate(watchForDark)
        const pressed = await main.evaluate(press, button)
        const seen = await output.evaluate(() => /** @type {any} */ (window).darkAt)
        await wait(700)
        await main.evaluate(pressButton, undo)
        await wait(700)
        return seen - pressed
      })
    }
    return { rows }
  } finally {
    await desk.close()
  }
}

/** Runs in the console: a dark logo over a light scene, without fades, is seen in one frame. */
export async function chooseDarkLogo() {
  const pause = () => new Promise((resolve) => setTimeout(resolve, 700))
  const click = (/** @type {string} */ selector) =>
    /** @type {HTMLElement} */ (document.querySelector(selector)).click()
  const fade = /** @type {HTMLSelectElement} */ (document.getElementById('transitionTypeSelect'))
  fade.value = 'cut'
  fade.dispatchEvent(new Event('change', { bubbles: true }))
  click('[data-id="ref_jesus_stencil_wall"]')
  await pause()
  click('#takeToProgramBtn')
  await pause()
  click('[data-id="preset_fixed_empty"]')
  await pause()
  click('#logoBarBtn')
  await pause()
  click('#assignCurrentAsLogoBtn')
}

/** Runs in the output window. */
export function watchForDark() {
  const ctx = document.querySelector('canvas')?.getContext('2d')
  const isDark = () => !ctx?.getImageData(0, 540, 1920, 1).data.some((value, index) => index % 4 < 3 && value > 8)
  if (isDark()) throw new Error('The scene is not on air')
  const darkAt = new Promise((resolve) => {
    const look = () => (isDark() ? resolve(performance.timeOrigin + performance.now()) : requestAnimationFrame(look))
    requestAnimationFrame(look)
  })
  Object.assign(window, { darkAt })
}

/** Runs in the console, and answers when it pressed. */
function pressButton(/** @type {string} */ id) {
  const now = performance.timeOrigin + performance.now()
  document.getElementById(id)?.click()
  return now
}

/** Runs in the console, and answers when it pressed. */
function pressEscapeTwice() {
  const now = performance.timeOrigin + performance.now()
  for (let press = 0; press < 2; press++)
    document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true }))
  return now
}
