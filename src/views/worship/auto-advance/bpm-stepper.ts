/*
 * Turns pointer presses into tempo changes: a press starts a timer that renews itself until the
 * pointer is released, leaves or is cancelled. The timer and the flag are shared by the buttons,
 * so a new press replaces a hold that still waits.
 */
import { html } from 'lit-html'
import { setWorshipAutoBpm } from '#live/worship/metronome/metronome'
import { state } from '#state/state'

const HELD = 350
const REPEAT = 115

let timer = 0
let isHeld = false

const change = (by: number) => setWorshipAutoBpm(state.worshipAutoBarsState.bpm + by)

/**
 * A press of 600 ms steps at 350, 465 and 580, which makes 30 beats.
 */
function hold(direction: number, pause = HELD): void {
  clearTimeout(timer)
  timer = window.setTimeout(() => {
    isHeld = true
    change(10 * direction)
    hold(direction, REPEAT)
  }, pause)
}

const release = () => clearTimeout(timer)

/** A click changes the tempo by one, a held button by tens. */
export const bpmStep = (id: string, direction: -1 | 1, sign: string) => html`
  <button
    class="btn quiet square small"
    id=${id}
    aria-label=${direction < 0 ? 'Más lento' : 'Más rápido'}
    @pointerdown=${() => {
      isHeld = false
      hold(direction)
    }}
    @pointerup=${release}
    @pointerleave=${release}
    @pointercancel=${release}
    @click=${() => {
      if (!isHeld) change(direction)
      isHeld = false
    }}
  >
    ${sign}
  </button>
`
