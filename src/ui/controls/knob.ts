/*
 * Draws a knob for a time in seconds and hands what each gesture asks for to `set`. It stores
 * nothing itself: wheel and arrows add to the seconds it was drawn with, so steps only add up if
 * the caller draws it again with the new value.
 */
import { html, type TemplateResult } from 'lit-html'
import { clamp, toOneDecimal } from '#model/basics/arithmetic'

interface Knob {
  id: string
  needleId: string
  shownId: string
  title: string
  value: number
  set: (seconds: number) => void
}

const [LEAST, MOST, USUAL] = [0.3, 3.5, 1]
/** Degrees from one end to the other. */
const TURN = 270
/** Seconds for each pixel that it is dragged upwards. */
const PER_PIXEL = 0.02

/**
 * Rounded so that steps leave no float dust: 1.1 + 0.1 would be 1.2000000000000002.
 */
const inBounds = (seconds: number) => clamp(toOneDecimal(seconds), LEAST, MOST)

const arrows: Partial<Record<string, number>> = { ArrowUp: 0.1, ArrowRight: 0.1, ArrowDown: -0.1, ArrowLeft: -0.1 }

/** How fast something blinks: dragged up and down, by the wheel or by arrows. A double click brings back one second. */
export function blinkKnob({ id, needleId, shownId, title, value, set }: Knob): TemplateResult {
  // 0 and NaN become 1 here, not the least.
  const seconds = clamp(value || USUAL, LEAST, MOST)
  // Zero degrees is mid-range: 0.3 gives -135, 3.5 gives 135, and 1 about -76.
  const angle = TURN * ((seconds - LEAST) / (MOST - LEAST) - 0.5)
  const drag = (down: PointerEvent) => {
    down.preventDefault()
    const knob = down.currentTarget as HTMLElement
    knob.setPointerCapture(down.pointerId)
    // Measured from the press, not the last move, so redraws meanwhile don't count twice: 50
    // pixels up from 1 gives 2.
    const follow = ({ clientY }: PointerEvent) => set(inBounds(seconds + PER_PIXEL * (down.clientY - clientY)))
    knob.addEventListener('pointermove', follow)
    knob.addEventListener('lostpointercapture', () => knob.removeEventListener('pointermove', follow), { once: true })
  }
  return html`
    <span class="knob-row" title=${title}>
      <span
        class="knob"
        id=${id}
        role="slider"
        tabindex="0"
        aria-label=${title}
        aria-valuemin=${LEAST}
        aria-valuemax=${MOST}
        aria-valuenow=${seconds}
        @pointerdown=${drag}
        @dblclick=${() => set(USUAL)}
        @wheel=${(event: WheelEvent) => {
          event.preventDefault()
          set(inBounds(seconds + (event.deltaY < 0 ? 0.1 : -0.1)))
        }}
        @keydown=${(event: KeyboardEvent) => {
          const step = arrows[event.key]
          if (!step) return
          event.preventDefault()
          set(inBounds(seconds + step))
        }}
      >
        <i id=${needleId} style="rotate:${angle}deg"></i>
      </span>
      <output id=${shownId}>${seconds.toFixed(1)}s</output>
    </span>
  `
}
