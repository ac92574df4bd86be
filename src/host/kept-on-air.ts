import type { OnAirRecord } from '#model/bridge'

/** So many starts in a minute count as crashes. After more of them, what was on air may be what breaks the console. */
const PATIENCE = 3

/** It outlives the browser and ends with this process: a desk that was closed begins fresh. */
let onAir: OnAirRecord = {}
let starts: number[] = []

export function keepOnAir(changed: OnAirRecord): void {
  onAir = { ...onAir, ...changed }
}

/** What the console that broke down had on air. */
export function recallOnAir(): OnAirRecord {
  starts = [...starts.filter((time) => Date.now() - time < 60_000), Date.now()]
  return starts.length > PATIENCE ? {} : onAir
}
