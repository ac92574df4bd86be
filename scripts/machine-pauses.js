import { readdirSync, readFileSync } from 'node:fs'
import { setTimeout as wait } from 'node:timers/promises'
import { isMainThread, parentPort, Worker } from 'node:worker_threads'

/** @typedef {{ from: number, to: number }} Pause */

/**
 * Some virtual machines have a kernel thread that looks through all their memory twice a second. Meanwhile every window
 * stands still for 20 to 50 ms, whatever it draws.
 */
function memoryMonitor() {
  if (process.platform !== 'linux') return undefined
  const nameOf = (/** @type {string} */ id) => {
    try {
      return readFileSync(`/proc/${id}/comm`, 'utf8')
    } catch {
      return ''
    }
  }
  return readdirSync('/proc').find((id) => Number(id) && nameOf(id).startsWith('kdamond'))
}

/** Milliseconds without work after which a run of the thread is over. */
const OVER = 20
/** The kernel notes work so many milliseconds late. */
const LATE = 4

/** Runs beside everything else, for as long as this process. */
function tellPauses(/** @type {string} */ monitor) {
  const clock = new Int32Array(new SharedArrayBuffer(4))
  const worked = () => readFileSync(`/proc/${monitor}/schedstat`, 'utf8').split(' ')[0]
  /** @type {Pause | undefined} */
  let pause
  for (let before = worked(); ; Atomics.wait(clock, 0, 0, 1)) {
    const now = performance.timeOrigin + performance.now()
    const latest = worked()
    if (latest !== before) pause = { from: pause?.from ?? now - LATE, to: now }
    else if (pause && now - pause.to > OVER) {
      parentPort?.postMessage(pause)
      pause = undefined
    }
    before = latest
  }
}

/** @type {Pause[]} */
const pauses = []

const monitor = memoryMonitor()
if (!isMainThread && monitor) tellPauses(monitor)
if (isMainThread && monitor) {
  const watcher = new Worker(new URL(import.meta.url))
  watcher.on('message', (pause) => pauses.push(pause))
  watcher.unref()
}

/** The pauses that the machine itself has made so far. */
export async function machinePauses() {
  if (monitor) await wait(4 * OVER)
  return pauses
}
