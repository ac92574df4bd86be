/*
 * Starts one desk and measures it with 0, 4 and then 500 viewers, which connect from a child
 * process. Each run notes the event loop delay of this process and the console's frame rate. The
 * runs share the desk, so each must end before the next begins.
 */
import { fork } from 'node:child_process'
import { once } from 'node:events'
import { monitorEventLoopDelay } from 'node:perf_hooks'
import { setTimeout as wait } from 'node:timers/promises'
import { startDesk } from '../started-desk.js'
import { watchWindows } from '../watch-windows.js'

export const title =
  'Viewers on the network, half of them stalled (goals: the host late by less than 50 ms, the console at 30 frames a second)'

const PORT = 8090
const OUTPUTS = ['main', 'stream', 'screen/scr_1', 'made/up']

/** @typedef {Awaited<ReturnType<typeof startDesk>>} Desk */

export async function measure() {
  const desk = await startDesk()
  try {
    await desk.main.waitForSelector('#presetGrid [data-id]')
    const nobody = await measureWith(desk, 0)
    return { rows: { nobody, 'one for each output': await measureWith(desk, 4), 500: await measureWith(desk, 500) } }
  } finally {
    await desk.close()
  }
}

async function measureWith(/** @type {Desk} */ { main }, /** @type {number} */ count) {
  // Viewer 5 gets 5 % 4 = 1, so /out/stream; 500 viewers make 125 for each output.
  const paths = Array.from({ length: count }, (_, index) => `/out/${OUTPUTS[index % OUTPUTS.length]}`)
  // In a process of their own: here they would be late with the host.
  const viewers = fork(new URL('../network-viewers.js', import.meta.url), [String(PORT), ...paths])
  await once(viewers, 'message')
  await wait(2000)
  const delay = monitorEventLoopDelay({ resolution: 5 })
  const endWatch = await watchWindows({ main })
  // Enabled only now, so that setting up the watch isn't counted.
  delay.enable()
  await wait(6000)
  delay.disable()
  const { main: frames } = await endWatch()
  viewers.kill()
  // kill() only sends a signal; the connections need time to go before the next run.
  await wait(1000)
  // Nanoseconds to whole milliseconds: 48,600,000 gives 49.
  const late = (/** @type {number} */ nanoseconds) => Math.round(nanoseconds / 1e6)
  return {
    'host late, most of the time': late(delay.percentile(99)),
    'host late, at worst': late(delay.max),
    'frames a second in the console': Math.round(Number(frames?.rate)),
  }
}
