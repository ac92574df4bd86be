import { clamp, toTwoDecimals } from '#model/arithmetic'
import { raise } from '#state/hub'
import { state } from '#state/state'

/** Pixels at 100 %. */
export const USUAL_WIDTH = 820

export function setSetupCanvasZoom(zoom: number): void {
  state.setupZoom = clamp(toTwoDecimals(zoom), 0.35, 3)
  raise('setup')
}

/** The wheel zooms; sideways it scrolls, as long as no key says otherwise. */
export function zoomByWheel(event: WheelEvent): void {
  if (event.deltaY === 0 && !event.ctrlKey && !event.metaKey) return
  event.preventDefault()
  setSetupCanvasZoom(state.setupZoom + (event.deltaY < 0 ? 0.12 : -0.12))
}

/** On a small display the canvas begins as large as it can be seen whole. */
export function zoomToFit(map: HTMLElement, room: HTMLElement): void {
  const beside = { width: room.scrollWidth - map.offsetWidth, height: room.scrollHeight - map.offsetHeight }
  const [across, down] = [
    (room.clientWidth - beside.width) / map.offsetWidth,
    (room.clientHeight - beside.height) / map.offsetHeight,
  ]
  if (Math.min(across, down) < 1) setSetupCanvasZoom(Math.floor(100 * state.setupZoom * Math.min(across, down)) / 100)
}
