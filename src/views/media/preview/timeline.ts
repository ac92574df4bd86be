/*
 * Draws the slider for the position in the file, the two trim marks on the same scale, and the
 * times below them. The sliders work in percent of the whole file, while the state keeps the marks
 * as fractions and the player its position in seconds, so values are converted on the way in and
 * out. Moving a slider changes the player or the marks first, and the slider is then drawn from
 * those.
 */
import { html } from 'lit-html'
import { live } from 'lit-html/directives/live.js'
import { openFile } from '#library/media/open-item'
import { moveMark } from '#live/media-preview/edit'
import { hasFile, previewPlayer, previewTimes, scrubPreview } from '#live/media-preview/player'
import { knownLength } from '#model/media/clip-times'
import type { TrimMark } from '#model/media/trim-marks'
import { fmtMediaSec } from '#model/scenes/clock-text'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { showTrimBadge } from './trim-badge'

const numberIn = ({ target }: Event) => (target as HTMLInputElement).valueAsNumber

/**
 * One trim mark. The state holds 0.25 where the slider stands at 25, so the value is multiplied by
 * 100 to draw and divided by 100 to store. live() compares with what the slider shows now, not
 * with what was last drawn, so a mark that was held back still moves its handle. The badge and the
 * mark follow each movement, while loadVideoAhead waits for the change event, when the handle is
 * let go.
 */
const mark = (id: string, name: string, field: TrimMark) => html`
  <input
    type="range"
    class="trim-mark ${field}"
    id=${id}
    min="0"
    max="100"
    step="0.5"
    title=${name}
    aria-label=${name}
    .value=${live(String(state.mediaPvwTransform[field] * 100))}
    @input=${(event: Event) => {
      showTrimBadge(field)
      moveMark(field, numberIn(event) / 100)
    }}
    @change=${() => actions.loadVideoAhead?.(openFile())}
  />
`

/** The way through the file, with the marks between which the clip plays. A picture has none, but its place stays. */
export function timeline() {
  // Handed to the style sheet as fractions through --in and --out, beside the sliders that use
  // percent.
  const { trimIn, trimOut } = state.mediaPvwTransform
  const { from, to } = previewTimes()
  const { currentTime } = previewPlayer
  // The player's own duration is not a number until the file's data has arrived, so it goes
  // through knownLength first. The slider then divides by 1 if the length is 0. At 30 s of 120 s
  // it stands at 25.0, rounded to its own step of 0.1.
  const duration = knownLength(previewPlayer.duration)
  return html`
    <div class="timeline ${hasFile() ? '' : 'gone'}" id="vidTimelineOuterWrap" style="--in:${trimIn};--out:${trimOut}">
      <i id="vidTrimActiveRangeBar"></i>
      <input
        type="range"
        id="vidScrubSlider"
        min="0"
        max="100"
        step="0.1"
        aria-label="Posición"
        .value=${live(((100 * currentTime) / (duration || 1)).toFixed(1))}
        @input=${(event: Event) => scrubPreview(numberIn(event))}
      />
      ${mark('vidTrimInSlider', '✂ Entrada (In)', 'trimIn')} ${mark('vidTrimOutSlider', '✂ Salida (Out)', 'trimOut')}
    </div>
    <div class="timeline-times ${hasFile() ? '' : 'gone'}">
      <span id="vidInTimeTag">[IN <b>${fmtMediaSec(from, true)}</b>]</span>
      <span><b id="vidCurTime">${fmtMediaSec(currentTime)}</b> / <span id="vidDurTime">${fmtMediaSec(duration)}</span></span>
      <span id="vidOutTimeTag">[OUT <b>${fmtMediaSec(to, true)}</b>]</span>
    </div>
  `
}
