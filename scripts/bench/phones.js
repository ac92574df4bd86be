/*
 * Measures the time from a blackout command to a dark picture in the hall, and the hall's frame
 * rate, first without phones and then with ten that keep asking for the state. The phones are
 * timers in this process that send real requests to the desk. tapsAndFrames does the same work
 * both times, so the two rows differ only by those requests.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { choosePorts, rounds, startDesk } from '../started-desk.js'
import { watchWindows } from '../watch-windows.js'
import { chooseDarkLogo, watchForDark } from './covers.js'

/** @typedef {import('puppeteer-core').Page} Page */

const PORTS = { http: 18291, osc: 18301 }
const PHONES = 10
const address = `http://127.0.0.1:${PORTS.http}/api`

export const title = `${PHONES} phones that look at the desk: milliseconds from a tap to the first changed pixel in the hall (goal: below 150), and frames a second there (goal: 30)`

export async function measure() {
  const desk = await startDesk()
  try {
    const hall = await desk.openOutput()
    await choosePorts(desk.main, PORTS)
    // Transitions are cuts from here on: a fade would be timed, not the answer.
    await desk.main.evaluate(chooseDarkLogo)
    const before = await tapsAndFrames(hall)
    // Ten timers of 850 ms make about 12 requests a second. They start together, so the requests
    // come in bursts.
    const phones = Array.from({ length: PHONES }, () =>
      setInterval(() => fetch(`${address}/remote_state`).then((answer) => answer.text()), 850),
    )
    const meanwhile = await tapsAndFrames(hall)
    for (const phone of phones) clearInterval(phone)
    // Lets the last answers arrive before the desk is closed.
    await wait(500)
    return { rows: { 'no phone': before, [`${PHONES} phones`]: meanwhile } }
  } finally {
    await desk.close()
  }
}

/**
 * The same command switches the blackout on and off, so the calls have to come in pairs.
 */
const tapBlackout = () => fetch(`${address}/remote_cmd`, { method: 'POST', body: '{"cmd":"blackout"}' })

async function tapsAndFrames(/** @type {Page} */ hall) {
  const endWatch = await watchWindows({ hall })
  const taps = await rounds(async () => {
    // Set up before the tap, or a quick change could be missed.
    await hall.evaluate(watchForDark)
    // Milliseconds since the epoch, because the hall's page runs in another process, where
    // performance.now() counts from another start. The difference below holds only if darkAt is
    // counted in the same way.
    const tappedAt = performance.timeOrigin + performance.now()
    await tapBlackout()
    const seenAt = await hall.evaluate(() => /** @type {any} */ (window).darkAt)
    await wait(700)
    // Brings the light back, so that the next round can go dark again; the pauses let each change
    // settle.
    await tapBlackout()
    await wait(700)
    return seenAt - tappedAt
  })
  const { rate = 0 } = (await endWatch()).hall ?? {}
  return { ...taps, 'frames a second': Math.round(rate) }
}
