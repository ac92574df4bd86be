import { clamp, toTwoDecimals } from '#model/basics/arithmetic'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { partsAt } from '#ui/frame/follow-press'

/** Pixels at 100 %. */
export const USUAL_WIDTH = 820

export function setSetupCanvasZoom(zoom: number): void {
  state.setupZoom = clamp(toTwoDecimals(zoom), 0.35, 3)
  raise('setup')
}

/** The wheel zooms, and what is under the pointer stays there; sideways it scrolls, as long as no key says otherwise. */
export function zoomByWheel(event: WheelEvent): void {
  if (event.deltaY === 0 && !event.ctrlKey && !event.metaKey) return
  event.preventDefault()
  const map = element('multiscreenMap')
  const [x, y] = partsAt(event, map)
  setSetupCanvasZoom(state.setupZoom + (event.deltaY < 0 ? 0.12 : -0.12))
  // Once the canvas has its new size.
  queueMicrotask(() => {
    const { left, top, width, height } = map.getBoundingClientRect()
    element('setupViewport').scrollBy(left + x * width - event.clientX, top + y * height - event.clientY)
  })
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
