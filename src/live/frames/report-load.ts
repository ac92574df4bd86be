import type { SystemStats } from '#model/desk/bridge'
import { state } from '#state/state'
import { addFrameJob } from './frame-loop'
import { type Load, loadOf } from './machine-load'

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
