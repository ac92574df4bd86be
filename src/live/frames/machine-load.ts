import { toOneDecimal } from '#model/basics/arithmetic'
import type { SystemStats } from '#model/desk/bridge'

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

/** How hard the machine works: by what the host measures, else by how much of each frame the drawing takes. */
export function loadOf(
  { frames, milliseconds, span }: Work,
  targetFPS: number,
  host?: SystemStats,
  heapBytes = 0,
): Load {
  const fps = Math.min(targetFPS, Math.round(frames / Math.max(0.2, span / 1000)))
  const budget = 1000 / Math.max(24, targetFPS)
  const engine = toOneDecimal(Math.min(99, Math.max(0.8, (milliseconds / Math.max(1, frames) / budget) * 100)))
  const cpu = host?.cpuPct ?? toOneDecimal(engine * 0.62)
  const gpu = host && host.gpuPct > 0.2 ? host.gpuPct : engine
  const ram = host?.ramMB || Math.round(heapBytes / 1_048_576)
  return { fps, cpu, gpu, ram, isHigh: cpu > 75 || gpu > 80 || fps < 0.72 * targetFPS }
}
