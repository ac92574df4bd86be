/*
 * Derives the height of monitors and the CSS variable --main-ar from the master picture in the
 * shared state: a width of 320 with a master of 1920 by 1080 gives 180, unless the lowest height
 * allowed is more.
 */
import { on } from '#state/hub'
import { state } from '#state/state'

/** Every monitor has the shape of the master picture. */
export const monitorSize = (width: number, lowest: number): [number, number] => [
  width,
  Math.max(lowest, Math.round((width * state.masterHeight) / Math.max(1, state.masterWidth))),
]

const updateMonitorAspectRatioCSS = () =>
  document.documentElement.style.setProperty('--main-ar', `${state.masterWidth} / ${state.masterHeight}`)

/**
 * Sets the variable at once, then again whenever "setup" is raised.
 */
export function followMasterShape(): void {
  on('setup', updateMonitorAspectRatioCSS)
  updateMonitorAspectRatioCSS()
}
