/*
 * Writes a plate through the same slide drawing that serves the stream's subtitles, and adds the
 * code on top. Turning the plate into a slide and its look is separate from the drawing, because
 * plate.ts passes the same pair to topOfSlide. Both must get equal input, or the reported top
 * would not match what is painted.
 */
import type { LayerFrame } from '#draw/drawing'
import type { ShownState } from '#model/desk/shown-state'
import type { Layer } from '#model/scenes/layer'
import { getActiveWorshipTheme } from '#model/songs/text-theme'
import type { StreamTextTheme } from '#model/stream/stream-records'
import type { SlideLook } from '../slide-text/slide-look'
import { drawSlideTextWithTheme } from '../slide-text/slide-text'
import { getStreamLowerZoneBounds } from './lower-zone'
import { drawCode, type PlateTexts } from './plate-parts'

/** The plate as a slide and its look. The last clock runs beside the first line. */
export function slideOfPlate(
  layer: Readonly<Layer>,
  { texts, clocks }: PlateTexts,
  live: Readonly<ShownState>,
  theme: StreamTextTheme,
): [slide: { text: string; isBlank: boolean }, look: SlideLook] {
  const lines = texts.map(({ text }) => text)
  const clock = clocks.at(-1)
  const [first, ...others] = lines
  // With a clock, texts 'A' and 'B' become 'A   ⏱ 01:00' with 'B' as the reference. Without one,
  // each text starts a new line and the reference stays empty. The filter drops a missing first
  // text, so a lone clock has no spaces before it.
  const text = clock ? [first, `⏱ ${clock.text}`].filter(Boolean).join('   ') : lines.join('\n')
  return [
    { text, isBlank: false },
    {
      theme: getActiveWorshipTheme(live.worshipThemes, live.liveWorshipState.themeId),
      alpha: layer.opacity,
      reference: clock ? others.join('  ·  ') : '',
      // A title keeps its line for itself.
      stream: { live, theme: { ...theme, compactLines: lines.length < 2 && theme.compactLines } },
    },
  ]
}

/** A plate written as the stream writes its subtitles. */
export function drawPlateSubtitle(
  frame: LayerFrame,
  texts: PlateTexts,
  live: Readonly<ShownState>,
  theme: StreamTextTheme,
): void {
  const { ctx, w, h, layer } = frame
  drawSlideTextWithTheme(ctx, w, h, ...slideOfPlate(layer, texts, live, theme))
  if (!layer.showQr) return
  const unit = h / 720
  const size = 76 * unit
  // At 720 high the code begins 90 to the left of the zone's right edge: 76 for itself and 14 of
  // air. Its middle lies at the height of the style, so 85% puts its top at 612 - 38 = 574.
  const x = getStreamLowerZoneBounds(w, h, live).rightPx - size - 14 * unit
  const y = ((theme.yPct ?? 85) / 100) * h - size / 2
  drawCode(ctx, layer, { x, y, w: size, h: size }, { mat: 4 * unit, radius: 6 * unit, hasPattern: true })
}
