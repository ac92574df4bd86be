import { setTimeout as wait } from 'node:timers/promises'
import { rounds, startDesk } from '../started-desk.js'
import { watchWindows } from '../watch-windows.js'

/** @typedef {import('puppeteer-core').Page} Page */

const PORT = 18291
const PHONES = 10
const address = `http://127.0.0.1:${PORT}/api`

export const title = `${PHONES} phones that look at the desk: milliseconds from a tap to the first changed pixel in the hall (goal: below 150), and frames a second there (goal: 30)`

export async function measure() {
  const desk = await startDesk()
  try {
    const hall = await desk.openOutput()
    await desk.main.evaluate((http) => window.morvaneDesktop?.setServerPorts({ http }), PORT)
    const before = await tapsAndFrames(hall)
    const phones = Array.from({ length: PHONES }, () =>
      setInterval(() => fetch(`${address}/remote_state`).then((answer) => answer.text()), 850),
    )
    const meanwhile = await tapsAndFrames(hall)
    for (const phone of phones) clearInterval(phone)
    await wait(500)
    return { rows: { 'no phone': before, [`${PHONES} phones`]: meanwhile } }
  } finally {
    await desk.close()
  }
}

async function tapsAndFrames(/** @type {Page} */ hall) {
  const endWatch = await watchWindows({ hall })
  const taps = await rounds(async () => {
    const seenAt = hall.evaluate(untilSeen)
    await wait(500)
    const tappedAt = Date.now()
    await fetch(`${address}/remote_cmd`, { method: 'POST', body: '{"cmd":"blackout"}' })
    return (await seenAt) - tappedAt
  })
  const { rate = 0 } = (await endWatch()).hall ?? {}
  return { ...taps, 'frames a second': Math.round(rate) }
}

/** Runs in the output window: when it turns dark, or light again. */
function untilSeen() {
  const ctx = document.querySelector('canvas')?.getContext('2d')
  const isDark = () => !ctx?.getImageData(0, 540, 1920, 1).data.some((value, index) => index % 4 < 3 && value > 8)
  const wasDark = isDark()
  return new Promise((/** @type {(time: number) => void} */ resolve) => {
    const look = () => {
      if (isDark() === wasDark) requestAnimationFrame(look)
      else resolve(Date.now())
    }
    requestAnimationFrame(look)
  })
}
