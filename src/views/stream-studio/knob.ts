/*
 * Draws a round knob and its readout for one axis of the small window, and turns drags and wheel
 * steps into new positions. Both ways end in `turnTo`, which limits the number and passes it to
 * `movePip`.
 */
import { html } from 'lit-html'
import { clamp, toOneDecimal } from '#model/basics/arithmetic'
import { state } from '#state/state'
import { followPress } from '#ui/frame/follow-press'
import { movePip } from './writers'

/**
 * A drag of 20 pixels upwards gives a dy of -20 and so adds 7 percent.
 */
const PERCENT_PER_PIXEL = 0.35

/** Turns the small window's place finely: drawn up or down, or by the wheel. */
export function knob(axis: 'X' | 'Y') {
  const field = `presPip${axis}` as const
  const id = `stPipPos${axis}Knob`
  const value = state.streamOutputConfig[field]
  // Holds the place between 8 and 92 with one decimal, whichever way it was turned.
  const turnTo = (percent: number) => movePip({ [field]: toOneDecimal(clamp(percent, 8, 92)) })

  const drag = (down: PointerEvent) => {
    down.preventDefault()
    // Read once at the press: the distance is counted from here, not from the place that the last
    // move set.
    const start = state.streamOutputConfig[field]
    followPress(down, { move: (_, __, dy) => turnTo(start - dy * PERCENT_PER_PIXEL), end: () => undefined })
  }
  const wheel = (event: WheelEvent) => {
    event.preventDefault()
    turnTo(state.streamOutputConfig[field] + (event.deltaY < 0 ? 1 : -1))
  }
  // The needle stands upright at 50 and turns 135 degrees for 40 percent: 90 gives 135deg and 10
  // gives -135deg.
  return html`
    <span
      class="knob"
      id=${id}
      title="Arrastrá arriba/abajo o girá la rueda del mouse para mover la posición ${axis} del PiP"
      @pointerdown=${drag}
      @wheel=${wheel}
    >
      <i id="${id}Needle" style="rotate:${(((value - 50) / 40) * 135).toFixed(1)}deg"></i>
    </span>
    <output id="${id}Lbl">${Math.round(value)}%</output>
  `
}
