/*
 * Translates the pointer's place over the map into pixels of the master picture and writes it
 * below the canvas, in a line that other code can fill too.
 */
import { clamp } from '#model/basics/arithmetic'
import { masterSize } from '#outputs/master-size'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { partsAt } from '#ui/frame/follow-press'

export function showCursorText(text: string): void {
  element('setupCursorCoords').textContent = text
}

/** Tells which pixel of the master picture is under the pointer. */
export function showCursor(event: PointerEvent): void {
  const [x, y] = partsAt(event, element('multiscreenMap'))
  const [masterWidth, masterHeight] = masterSize(state)
  // Clamped first, so a pointer beyond the edge reads as the edge: with a size of 1920, 0.5 gives
  // 960 and 1.02 gives 1920.
  const pixel = (part: number, size: number) => Math.round(clamp(part, 0, 1) * size)
  showCursorText(`X: ${pixel(x, masterWidth)}px · Y: ${pixel(y, masterHeight)}px`)
}
