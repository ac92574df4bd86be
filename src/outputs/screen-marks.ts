/*
 * Draws marks over a picture of the outputs: an edge and a name tag for each screen, and a grid
 * for setting up. Whether a screen counts as on is asked of the bus routing for the program, and
 * the caller's set of marks gives the colours and the suffix to go with it.
 */
import type { Ctx } from '#draw/drawing'
import type { ShownState } from '#model/desk/shown-state'
import { reaches } from '#program/routing'
import { placeOf, traceRotatedScreenMaskPath } from './areas'
import { tagOf } from './screen-slices'

/** How the screens are marked in a picture of them: by whether their bus shows the program. */
interface Marks {
  on: { edge: string; text: string }
  off: { edge: string; text: string }
  /** What a muted screen is called. */
  suffix: string
  width: number
}

const muted = { edge: 'rgb(239 68 68 / 0.8)', text: '#fca5a5' }

export const previewMarks: Marks = {
  on: { edge: 'rgb(16 185 129 / 0.85)', text: '#6ee7b7' },
  off: muted,
  suffix: ' OFF',
  width: 155,
}

export const programMarks: Marks = {
  on: { edge: 'rgb(245 158 11 / 0.9)', text: '#fde047' },
  off: muted,
  suffix: ' MUTE',
  width: 165,
}

/** Draws each screen's edge and name. */
export function markScreens(
  ctx: Ctx,
  w: number,
  h: number,
  { screens, busRouting }: Readonly<ShownState>,
  marks: Marks,
): void {
  ctx.save()
  for (const screen of screens) {
    const tag = tagOf(screen)
    const isOn = reaches(busRouting, 'program', tag)
    const { edge, text } = isOn ? marks.on : marks.off
    const area = placeOf(screen, w, h)
    // Only the edge turns with the screen; the name below stays upright at the corner of the
    // unturned area.
    traceRotatedScreenMaskPath(ctx, area, screen.outRot)
    ctx.strokeStyle = edge
    ctx.lineWidth = 2
    ctx.stroke()

    const width = Math.min(area.w - 8, marks.width)
    // The label keeps 4 pixels free on both sides, so an area 100 wide gets one of at most 92. An
    // area of 16 or less keeps its edge but gets no name.
    if (width <= 8) continue
    ctx.fillStyle = 'rgb(9 10 15 / 0.85)'
    ctx.fillRect(area.x + 4, area.y + 4, width, 18)
    ctx.font = '700 10px "Space Mono", monospace'
    ctx.fillStyle = text
    // The name is cut to 12 characters to leave space for tag and suffix; the last argument
    // squeezes what is still too wide.
    ctx.fillText(`${screen.name.slice(0, 12)} [${tag}]${isOn ? '' : marks.suffix}`, area.x + 8, area.y + 16, width - 8)
  }
  ctx.restore()
}

/** Sixteenths and ninths of the picture, and its middle. */
export function drawSetupGrid(ctx: Ctx, w: number, h: number): void {
  const line = (colour: string, part: number, isVertical: boolean) => {
    ctx.fillStyle = colour
    if (isVertical) ctx.fillRect(Math.round(part * w), 0, 1, h)
    else ctx.fillRect(0, Math.round(part * h), w, 1)
  }
  for (let i = 1; i < 16; i++) line('rgb(255 255 255 / 0.08)', i / 16, true)
  for (let i = 1; i < 9; i++) line('rgb(255 255 255 / 0.08)', i / 9, false)
  // Comes last because the upright middle falls on the eighth of the sixteenths and has to cover
  // it. The level one lies between two ninths.
  for (const isVertical of [true, false]) line('rgb(6 182 212 / 0.25)', 0.5, isVertical)
}
