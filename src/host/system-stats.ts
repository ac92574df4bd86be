import { cpus } from 'node:os'
import { chance } from '#model/chance'

const toOneDecimal = (value: number) => Math.round(value * 10) / 10

/** Answers, at each call, what this process took of the machine since the call before. */
export function measureProcess() {
  let usedBefore = process.cpuUsage()
  let measuredAt = chance.monotonic()

  return () => {
    const now = chance.monotonic()
    const microseconds = Math.max(1000, (now - measuredAt) * 1000)
    const { user, system } = process.cpuUsage(usedBefore)
    usedBefore = process.cpuUsage()
    measuredAt = now
    const cpuPct = toOneDecimal(Math.min(99, ((user + system) / microseconds / Math.max(1, cpus().length)) * 100))
    return { cpuPct, gpuPct: toOneDecimal(cpuPct * 0.85), ramMB: Math.round(process.memoryUsage.rss() / 1_048_576) }
  }
}
