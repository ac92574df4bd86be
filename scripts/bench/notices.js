/*
 * Compares a desk at rest with one that gets 100 requests a second: how fast the console answers
 * clicks, and how many frames the hall's window draws. The same measurement, answersAndFrames,
 * runs first without calls and then while callAgainAndAgain sends them. The latter returns the
 * function that stops the calls, which has to run before the desk is closed.
 */
import { choosePorts, startDesk } from '../started-desk.js'
import { timeAnswers } from '../time-answers.js'
import { watchWindows } from '../watch-windows.js'

const PORTS = { http: 18290, osc: 18300 }
/** Requests a second. */
const CALLS = 100

export const title = `Phones that ask for ${CALLS} notices a second: milliseconds from a click to its answer (goal: below 50), and frames a second in the hall (goal: 30)`

export async function measure() {
  const desk = await startDesk()
  try {
    const { main } = desk
    const hall = await desk.openOutput()
    await choosePorts(main, PORTS)
    await main.keyboard.press('F3')
    const before = await answersAndFrames(main, hall)
    const endCalls = callAgainAndAgain()
    const meanwhile = await answersAndFrames(main, hall)
    // Waits for the answers still on their way, which closing the desk would cut off.
    await endCalls()
    return { rows: { 'no calls': before, [`${CALLS} calls a second`]: meanwhile } }
  } finally {
    await desk.close()
  }
}

async function answersAndFrames(
  /** @type {import('puppeteer-core').Page} */ main,
  /** @type {import('puppeteer-core').Page} */ hall,
) {
  // The watch spans all the timed clicks, so frame rate and answers belong to the same stretch of
  // time. Without a result for the hall, both of its values are 0.
  const endWatch = await watchWindows({ hall })
  const { median, slowest } = await timeAnswers(main, { selector: '#tickerToggleLiveBtn, #fullMsgToggleLiveBtn' })
  const { rate = 0, longest = 0 } = (await endWatch()).hall ?? {}
  return { median, slowest, 'frames a second': Math.round(rate), 'longest gap': Math.round(longest) }
}

function callAgainAndAgain() {
  let number = 0
  /** @type {Promise<unknown>[]} */
  const calls = []
  // Every 10 ms a call goes out without waiting for the one before, so a slow desk has several to
  // answer at once.
  const timer = setInterval(() => {
    const target = number % 2 ? 'kids' : 'vehicles'
    // The number goes up only after the target has been chosen from it: the first call sends 0 to
    // vehicles, the second 1 to kids.
    const body = JSON.stringify({ cmd: 'zolva_mobile_trigger', target, value: String(number++), visible: true })
    calls.push(fetch(`http://127.0.0.1:${PORTS.http}/cmd`, { method: 'POST', body }).then((answer) => answer.text()))
  }, 1000 / CALLS)
  return async () => {
    clearInterval(timer)
    await Promise.all(calls)
  }
}
