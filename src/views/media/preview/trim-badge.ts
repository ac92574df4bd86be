/*
 * Keeps a short-lived note over the monitor that tells where a trim mark was just put.
 * showTrimBadge remembers the mark and starts a timer, and trimBadge draws the note for as long as
 * a mark is remembered.
 */
import { html, nothing } from 'lit-html'
import { previewPlayer } from '#live/media-preview/player'
import { knownLength } from '#model/media/clip-times'
import type { TrimMark } from '#model/media/trim-marks'
import { fmtMediaSec } from '#model/scenes/clock-text'
import { raise } from '#state/hub'
import { state } from '#state/state'

const SHOWN = 1800

let moved: TrimMark | undefined
let timer = 0

/** Tells for a moment where a mark was put. */
export function showTrimBadge(mark: TrimMark): void {
  moved = mark
  // Each movement starts the 1800 ms again, so the badge stays during a drag and goes after the
  // last movement.
  clearTimeout(timer)
  timer = window.setTimeout(() => {
    moved = undefined
    // Forgetting the mark changes nothing on the page by itself: raising the topic is what has the
    // badge drawn away.
    raise('clip')
  }, SHOWN)
}

export function trimBadge() {
  if (!moved) return nothing
  // The mark is read at drawing and not when it was moved. With 0.25 in a file of 120 s the badge
  // tells 30 s and 25%.
  const fraction = state.mediaPvwTransform[moved]
  const time = fmtMediaSec(fraction * knownLength(previewPlayer.duration), true)
  return html`
    <b class="trim-badge ${moved}" id="vidTrimHudBadge">
      ✂ MARCA ${moved === 'trimIn' ? 'IN' : 'OUT'}: ${time} (${Math.round(fraction * 100)}%)
    </b>
  `
}
