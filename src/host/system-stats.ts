import { cpus } from 'node:os'
import type { Browser, CDPSession } from 'puppeteer-core'
import { toOneDecimal } from '#model/basics/arithmetic'
import { chance } from '#model/basics/chance'
import type { SystemStats } from '#model/desk/bridge'
import { memoryInUse } from './memory-in-use'

/** Some systems start a program to list their processes. */
const memoryHoldsFor = 10_000

/** One for each browser, and for good: whoever leaves such a session may lose the way to the browser itself. */
const sessions = new WeakMap<Browser, Promise<CDPSession>>()

function sessionWith(browser: Browser): Promise<CDPSession> {
  const session = sessions.get(browser) ?? browser.target().createCDPSession()
  sessions.set(browser, session)
  return session
}

/** The seconds that each process has worked since it started: this one, and those of the browser, which draw. */
async function workByProcess(browser: Browser): Promise<Map<number, number>> {
  const session = await sessionWith(browser)
  const { processInfo } = await session.send('SystemInfo.getProcessInfo').catch((error) => {
    if (browser.connected) throw error
    // The desk is being closed.
    return { processInfo: [] }
  })
  const { user, system } = process.cpuUsage()
  return new Map(processInfo.map(({ id, cpuTime }) => [id, cpuTime] as const)).set(process.pid, (user + system) / 1e6)
}

/** Answers, at each call, what the desk took of the machine since the call before. */
export function measureDesk(browser: () => Browser): () => Promise<SystemStats> {
  let workBefore = new Map<number, number>()
  let measuredAt = chance.monotonic()
  let memoryAt = Number.NEGATIVE_INFINITY
  let ramMB = 0

  return async () => {
    const work = await workByProcess(browser())
    const now = chance.monotonic()
    const seconds = Math.max(1, now - measuredAt) / 1000
    const worked = [...work].reduce((sum, [pid, time]) => sum + time - (workBefore.get(pid) ?? 0), 0)
    workBefore = work
    measuredAt = now
    if (now - memoryAt > memoryHoldsFor) {
      memoryAt = now
      ramMB = Math.round((await memoryInUse([...work.keys()])) / 1_048_576)
    }
    const cpuPct = toOneDecimal(Math.min(99, (worked / seconds / Math.max(1, cpus().length)) * 100))
    return { cpuPct, gpuPct: toOneDecimal(cpuPct * 0.85), ramMB }
  }
}
