import type { Ctx } from '#draw/drawing'
import type { ShownState } from '#model/desk/shown-state'
import { getEffectiveStreamRoutingFadeMs, modeFields, type StreamChannel } from '#model/stream/stream-modes'
import type { StreamMode } from '#model/stream/stream-records'
import { drawFaded, ease, type PaintAt, SEEN } from '../moves'
import { drawPipWindow } from './draw-pip-window'
import { getStreamPipPixelRect, type PipWindow } from './pip-window'

/** Starts the way of each channel whose mode was changed, and moves the others on. One that turns back half-way starts anew. */
export function stepStreamModes(live: ShownState, dt: number): void {
  for (const channel of Object.keys(modeFields) as StreamChannel[]) {
    const change = live.streamModeTransitions[channel]
    const mode = live.streamOutputConfig[modeFields[channel]] || 'full'
    if (mode !== change.toMode) {
      const durMs = getEffectiveStreamRoutingFadeMs(live)
      Object.assign(change, { fromMode: change.toMode, toMode: mode, durMs, progress: 0 })
    }
    if (change.progress < 1) change.progress = change.durMs > 0 ? Math.min(1, change.progress + dt / change.durMs) : 1
  }
}

/** Whether the stream has this channel over its whole picture. */
export function fillsStream({ streamModeTransitions }: Readonly<ShownState>, channel: StreamChannel): boolean {
  const { toMode, progress } = streamModeTransitions[channel]
  return toMode === 'full' && progress === 1
}

/** Puts media or a deck where the stream has them: over all, in the small window, or nowhere. */
export function drawVisualInStreamMode(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  channel: StreamChannel,
  paint: PaintAt,
): void {
  const { fromMode, toMode, progress } = live.streamModeTransitions[channel]
  // A deck for the hall alone goes at once; media fade.
  if (channel === 'pres' && toMode === 'main_only') return
  const part = ease(progress)
  const between = (from: number, to: number) => from + (to - from) * part
  const share = (has: (mode: StreamMode) => boolean) => between(Number(has(fromMode)), Number(has(toMode)))
  const opacity = share((mode) => mode !== 'main_only')
  const framed = share((mode) => mode === 'pip')
  if (opacity <= SEEN) return

  drawFaded({ ctx, w, h }, opacity, (on) => {
    if (framed === 0) {
      paint(on, w, h)
      return
    }
    const pip = getStreamPipPixelRect(w, h, live.streamOutputConfig, live.pipLift)
    const full = { x: 0, y: 0, w, h, radius: 0 }
    // What comes or goes does so in its place.
    const areaOf = (mode: StreamMode, other: StreamMode) =>
      (mode === 'main_only' ? other : mode) === 'pip' ? pip : full
    const [from, to] = [areaOf(fromMode, toMode), areaOf(toMode, fromMode)]
    const mixed = (field: keyof typeof full) => between(from[field], to[field])
    const area: PipWindow = {
      ...pip,
      x: mixed('x'),
      y: mixed('y'),
      w: mixed('w'),
      h: mixed('h'),
      radius: mixed('radius'),
    }
    drawPipWindow(on, area, pip, framed, live.streamOutputConfig, paint)
  })
}
