/*
 * Measures the frame rates of the console and of one output window through five phases: calm, a
 * flood of OSC messages, calm, a flood of requests, calm. Each flood comes from a child process,
 * so sending it doesn't hold up the process that measures. Both floods and watches use the same
 * desk, which is why the calm phases in between can show what a flood leaves behind.
 */
import { fork } from 'node:child_process'
import { once } from 'node:events'
import { setTimeout as wait } from 'node:timers/promises'
import { choosePorts, startDesk } from '../started-desk.js'
import { watchWindows } from '../watch-windows.js'

export const title = 'Frames a second while one sender floods the desk with commands, and right after it (goal: 30)'

const PORTS = { http: 18490, osc: 18491 }
const SECONDS = 5

export async function measure() {
  const desk = await startDesk()
  try {
    const { main } = desk
    await main.waitForSelector('#presetGrid [data-id]')
    await choosePorts(main, PORTS)
    const hall = await desk.openOutput()
    await wait(6000)
    // The watch begins before the act and ends after it. A window without a result counts as 0
    // frames.
    const framesWhile = async (/** @type {() => Promise<unknown>} */ act) => {
      const endWatch = await watchWindows({ main, hall })
      await act()
      const { main: ofMain, hall: ofHall } = await endWatch()
      return { console: Math.round(ofMain?.rate ?? 0), hall: Math.round(ofHall?.rate ?? 0) }
    }
    // Arguments of a child process are text, hence the String: the OSC flood gets osc, 18491,
    // 17000 and 5. Waiting for its exit makes the watch last as long as the flood.
    const flood = (/** @type {keyof typeof PORTS} */ kind, /** @type {number} */ rate) =>
      once(fork(new URL('../flood.js', import.meta.url), [kind, PORTS[kind], rate, SECONDS].map(String)), 'exit')
    const calm = () => wait(3000)
    // The rows are awaited from top to bottom, so their order is also the order of the phases;
    // moving one changes what it measures.
    return {
      rows: {
        nobody: await framesWhile(calm),
        '17,000 OSC messages a second': await framesWhile(() => flood('osc', 17_000)),
        'after them': await framesWhile(calm),
        '6,000 requests a second': await framesWhile(() => flood('http', 6000)),
        'after these': await framesWhile(calm),
      },
    }
  } finally {
    await desk.close()
  }
}
