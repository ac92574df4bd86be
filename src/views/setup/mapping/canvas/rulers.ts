/*
 * Draws the ticks and numbers of both rulers from where the map and its viewport stand on the
 * page, so it has to run again after each scroll, zoom or resize.
 */
import { ticksAcross, ticksDown } from '#model/screens/rulers'
import { masterSize } from '#outputs/master-size'
import { state } from '#state/state'
import { element } from '#ui/frame/element'

const THICK = { top: 22, left: 26 }

function cleared(id: string, width: number, height: number): CanvasRenderingContext2D | null {
  const canvas = element<HTMLCanvasElement>(id)
  // Setting the size wipes a canvas and resets its context, so colour and font are set afterwards
  // each time.
  canvas.width = Math.max(1, Math.round(width))
  canvas.height = Math.max(1, Math.round(height))
  const ctx = canvas.getContext('2d')
  if (!ctx) return null
  ctx.fillStyle = '#8591a6'
  ctx.font = '9px "Space Mono", monospace'
  return ctx
}

/** Both rulers, in pixels of the master picture, as it stands in its viewport now. */
export function drawSetupRulers(): void {
  const view = element('setupViewport').getBoundingClientRect()
  const map = element('multiscreenMap').getBoundingClientRect()
  // A hidden viewport has no width and nothing to measure.
  if (view.width === 0) return
  const [masterWidth, masterHeight] = masterSize(state)

  const top = cleared('rulerTopCanvas', view.width, THICK.top)
  for (const { at, isMajor } of ticksAcross(masterWidth)) {
    // With the map scrolled 100 pixels to the left and 820 wide, tick 960 of 1920 lands at -100 +
    // 410 = 310.
    const x = Math.round(map.left - view.left + (at / masterWidth) * map.width)
    top?.fillRect(x, isMajor ? 4 : 13, 1, THICK.top)
    if (isMajor) top?.fillText(String(at), x + 3, 11)
  }

  const left = cleared('rulerLeftCanvas', THICK.left, view.height)
  if (!left) return
  for (const { at, isMajor } of ticksDown(masterHeight)) {
    const y = Math.round(map.top - view.top + (at / masterHeight) * map.height)
    left.fillRect(isMajor ? 4 : 15, y, THICK.left, 1)
    if (!isMajor) continue
    // Saved and restored for each number, or the shifts and turns would add up.
    left.save()
    left.translate(12, y - 3)
    left.rotate(-Math.PI / 2)
    left.fillText(String(at), 0, 0)
    left.restore()
  }
}
