import { state } from '#core/state/state'
import { addFrameJob } from './frame-loop'

/** What the host measures. */
interface SystemStats {
  cpuPct: number
  gpuPct: number
  ramMB: number
}

export interface Load {
  fps: number
  cpu: number
  gpu: number
  /** Megabytes; 0 when nobody can tell. */
  ram: number
  isHigh: boolean
}

interface Work {
  frames: number
  milliseconds: number
  span: number
}

const toTenth = (value: number) => Math.round(value * 10) / 10

/** How hard the machine works: by what the host measures, else by how much of each frame the drawing takes. */
export function loadOf(
  { frames, milliseconds, span }: Work,
  targetFPS: number,
  host?: SystemStats,
  heapBytes = 0,
): Load {
  const fps = Math.min(targetFPS, Math.round(frames / Math.max(0.2, span / 1000)))
  const budget = 1000 / Math.max(24, targetFPS)
  const engine = toTenth(Math.min(99, Math.max(0.8, (milliseconds / Math.max(1, frames) / budget) * 100)))
  const cpu = host?.cpuPct ?? toTenth(engine * 0.62)
  const gpu = host && host.gpuPct > 0.2 ? host.gpuPct : engine
  const ram = host?.ramMB || Math.round(heapBytes / 1_048_576)
  return { fps, cpu, gpu, ram, isHigh: cpu > 75 || gpu > 80 || fps < 0.72 * targetFPS }
}

/** Chromium alone tells how much memory the scripts use. */
const heapInUse = () => (performance as { memory?: { usedJSHeapSize: number } }).memory?.usedJSHeapSize ?? 0

/** Tells once a second how the machine is doing. Added last, so that it measures the whole work of a frame. */
export function reportLoad(tell: (load: Load) => void): void {
  let host: SystemStats | undefined
  let reportedAt = performance.now()
  let frames = 0
  let milliseconds = 0

  addFrameJob(({ now, startedAt }) => {
    frames++
    milliseconds += performance.now() - startedAt
    const span = now - reportedAt
    if (span < 1000) return
    tell(loadOf({ frames, milliseconds, span }, state.targetFPS, host, heapInUse()))
    reportedAt = now
    frames = 0
    milliseconds = 0
    window.morvaneDesktop?.getSystemStats().then(
      (stats) => {
        host = stats
      },
      // The last figures stand until the host answers again.
      () => {},
    )
  })
}
